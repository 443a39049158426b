#include "maker/maker_library.h"

#include "base/not_ported.h"

std::string MakerLibrary::dir_for(const std::string & /*game*/) {
    not_ported("MakerLibrary::dir_for");
    return {};
}
std::string MakerLibrary::shared_dir() {
    not_ported("MakerLibrary::shared_dir");
    return {};
}
std::string MakerLibrary::inbox_dir() {
    not_ported("MakerLibrary::inbox_dir");
    return {};
}
std::vector<SavedLevel> MakerLibrary::list(const std::string & /*game*/) {
    not_ported("MakerLibrary::list");
    return {};
}
std::string MakerLibrary::new_path(const std::string & /*game*/) {
    not_ported("MakerLibrary::new_path");
    return {};
}
bool MakerLibrary::save(const std::string & /*path*/, const ZuvuLevel & /*level*/, const LevelNotes & /*notes*/,
                        const Trail & /*trail*/) {
    not_ported("MakerLibrary::save");
    return {};
}
std::optional<MakerLibrary::Loaded> MakerLibrary::load_level(const std::string & /*path*/) {
    not_ported("MakerLibrary::load_level");
    return {};
}
bool MakerLibrary::rename(const std::string & /*path*/, const std::string & /*name*/) {
    not_ported("MakerLibrary::rename");
    return {};
}
std::string MakerLibrary::duplicate_level(const std::string & /*path*/) {
    not_ported("MakerLibrary::duplicate_level");
    return {};
}
bool MakerLibrary::delete_level(const std::string & /*path*/) {
    not_ported("MakerLibrary::delete_level");
    return {};
}

std::string packed_text(ByteView /*bytes*/) {
    not_ported("packed_text");
    return {};
}

std::optional<Bytes> unpacked_text(const std::string & /*text*/, size_t /*bytes*/) {
    not_ported("unpacked_text");
    return {};
}
