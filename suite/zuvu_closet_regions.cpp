#include "suite/zuvu_closet.h"

#include "base/not_ported.h"

ZuvuCloset::Regions ZuvuCloset::regions(GameFamily /*family*/, const ImageRecord & /*img*/) {
    not_ported("ZuvuCloset::regions");
    return {};
}
Rgb ZuvuCloset::shade(Rgb /*color*/, int /*tone*/) {
    not_ported("ZuvuCloset::shade");
    return {};
}
