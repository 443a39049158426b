// Every sprite as a picture to paint over, and sheets of those that belong together.
#include "suite/asset_packs.h"

#include "base/not_ported.h"

TemplatesWritten AssetPacks::export_templates(const GameContents & /*contents*/) {
    not_ported("AssetPacks::export_templates");
    return {};
}
