#include "games/secrets/revealed_secrets.h"

#include "base/not_ported.h"

struct RevealedSecrets::Search {};

RevealedSecrets::RevealedSecrets(GameContentsPtr from) : contents(std::move(from)) {}
RevealedSecrets::~RevealedSecrets() = default;
RevealedSecrets::Cells RevealedSecrets::cells(int /*level*/) {
    not_ported("RevealedSecrets::cells");
    return {};
}
