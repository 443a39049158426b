#include "games/secrets/revealed_secrets.h"

#include "base/not_ported.h"

SecretsList::Cells RevealedSecrets::find(const GameContents & /*contents*/, int /*level*/) {
    not_ported("RevealedSecrets::find");
    return {};
}
