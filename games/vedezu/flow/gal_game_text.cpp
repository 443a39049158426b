// Pages of text with pictures: they are laid out by commands in the text.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::RipToEOL() { not_ported("RipToEOL"); }

int GalGame::ParseNumber() { not_ported("ParseNumber"); }

void GalGame::ParsePicCommand() { not_ported("ParsePicCommand"); }

void GalGame::ParseTimedCommand() { not_ported("ParseTimedCommand"); }

void GalGame::TimedPicCommand() { not_ported("TimedPicCommand"); }

void GalGame::HandleCommand() { not_ported("HandleCommand"); }

void GalGame::NewLine() { not_ported("NewLine"); }

void GalGame::HandleChar() { not_ported("HandleChar"); }

void GalGame::HandleWord() { not_ported("HandleWord"); }

void GalGame::PageLayout(bool /*show_status*/) { not_ported("PageLayout"); }

void GalGame::BackPage() { not_ported("BackPage"); }

void GalGame::CacheLayoutGraphics() { not_ported("CacheLayoutGraphics"); }

}  // namespace vedezu
