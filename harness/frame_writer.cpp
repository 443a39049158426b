#include "harness/frame_writer.h"

#include "base/not_ported.h"

FrameWriter::~FrameWriter() {
    if (file) std::fclose(file);
}
bool FrameWriter::open(const std::string & /*folder*/) {
    not_ported("FrameWriter::open");
    return {};
}
void FrameWriter::start_level() { not_ported("FrameWriter::start_level"); }
bool FrameWriter::add(ByteView /*rgb*/, const std::string & /*kind*/) {
    not_ported("FrameWriter::add");
    return {};
}
bool FrameWriter::add_indexed(ByteView /*indices*/, ByteView /*palette*/, const std::string & /*kind*/) {
    not_ported("FrameWriter::add_indexed");
    return {};
}
bool FrameWriter::close(const Json & /*meta*/) {
    not_ported("FrameWriter::close");
    return {};
}
bool FrameWriter::store(Bytes /*picture*/, const std::string & /*kind*/) {
    not_ported("FrameWriter::store");
    return {};
}
