// What looks solid or empty.
#include "games/secrets/secret_finder.h"

#include "base/not_ported.h"

SecretFinder::CellModel SecretFinder::_blank(int /*w*/, int /*h*/) {
    not_ported("SecretFinder::_blank");
    return {};
}
std::string SecretFinder::_key(ByteView /*pixels*/) {
    not_ported("SecretFinder::_key");
    return {};
}
Bytes SecretFinder::_seen_lines(int /*lines*/, int /*view*/, const std::vector<int> & /*blocks*/) {
    not_ported("SecretFinder::_seen_lines");
    return {};
}
SecretFinder::Pictures SecretFinder::_near_pics(const Pictures & /*candidates*/, const Pictures & /*targets*/,
                                                int /*limit*/) {
    not_ported("SecretFinder::_near_pics");
    return {};
}
SecretFinder::Solidity SecretFinder::_solidity(int /*w*/, int /*h*/, CellModel & /*model*/,
                                               const SecretOptions & /*options*/) {
    not_ported("SecretFinder::_solidity");
    return {};
}
