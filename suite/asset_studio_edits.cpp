// The player's pictures.
#include "suite/asset_studio.h"

#include "base/not_ported.h"

std::string AssetStudio::my_dir() const {
    not_ported("AssetStudio::my_dir");
    return {};
}
PictureCheck AssetStudio::check(const std::string & /*path*/, const std::string & /*name*/) const {
    not_ported("AssetStudio::check");
    return {};
}
PictureCheck AssetStudio::replace(const std::string & /*path*/, const std::string & /*name*/, Settings & /*settings*/) {
    not_ported("AssetStudio::replace");
    return {};
}
AssetStudio::Replaced AssetStudio::replace_files(const std::vector<std::string> & /*paths*/,
                                                 const std::string & /*picked*/, Settings & /*settings*/) {
    not_ported("AssetStudio::replace_files");
    return {};
}
SuiteResult AssetStudio::revert(const std::string & /*name*/, const Settings & /*settings*/) {
    not_ported("AssetStudio::revert");
    return {};
}
std::string AssetStudio::export_template(const std::string & /*name*/) const {
    not_ported("AssetStudio::export_template");
    return {};
}
bool AssetStudio::put_my_pack_on(Settings & /*settings*/) const {
    not_ported("AssetStudio::put_my_pack_on");
    return {};
}
int AssetStudio::_fits(const std::string & /*name*/, int /*width*/, int /*height*/) const {
    not_ported("AssetStudio::_fits");
    return {};
}
