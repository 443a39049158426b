// Demos: controls that were recorded, frame by frame.
#include "games/vedezu/core/gal_io.h"

namespace vedezu {

bool GalIO::IN_DemoStartRecording(int /*bufferSize*/) { not_ported("IN_DemoStartRecording"); }

void GalIO::IN_DemoStartPlaying(ByteView /*pairs*/) { not_ported("IN_DemoStartPlaying"); }

void GalIO::IN_DemoStopPlaying() { not_ported("IN_DemoStopPlaying"); }

void GalIO::IN_DemoFreeBuffer() { not_ported("IN_DemoFreeBuffer"); }

void GalIO::IN_DemoSaveToFile(const std::string & /*fileName*/, int /*mapNumber*/) { not_ported("IN_DemoSaveToFile"); }

void GalIO::_play_demo_frame(IN_ControlFrame & /*frame*/) { not_ported("_play_demo_frame"); }

void GalIO::_record_demo_frame(const IN_ControlFrame & /*frame*/) { not_ported("_record_demo_frame"); }

}  // namespace vedezu
