// What the page offers.
#include "suite/zuvu_closet.h"

#include "base/not_ported.h"

Clothes ZuvuCloset::random_outfit(std::mt19937 & /*random*/) {
    not_ported("ZuvuCloset::random_outfit");
    return {};
}
std::vector<std::string> ZuvuCloset::simple_parts(const std::string & /*item*/) {
    not_ported("ZuvuCloset::simple_parts");
    return {};
}
int ZuvuCloset::simple_look(const std::string & /*item*/, const Clothes & /*clothes*/) {
    not_ported("ZuvuCloset::simple_look");
    return {};
}
Clothes ZuvuCloset::with_look(const std::string & /*item*/, const Clothes & /*clothes*/, int /*look*/) {
    not_ported("ZuvuCloset::with_look");
    return {};
}
