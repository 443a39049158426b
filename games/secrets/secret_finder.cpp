#include "games/secrets/secret_finder.h"

#include "base/not_ported.h"

std::optional<LevelAnalysis> SecretFinder::analyse(const GameContents & /*contents*/, int /*level*/,
                                                   SecretOptions /*options*/, ErrorText /*error*/) {
    not_ported("SecretFinder::analyse");
    return {};
}

const char *kind_name(SecretRegion::Kind kind) {
    static constexpr const char *NAMES[] = {"area", "shortcut", "dent", "way up"};
    return NAMES[kind];
}
