// The files of saved games, and what is known of them before they are loaded.
#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

// Names of 23 characters at most; the last three are the episode's: "SAVEGAM?.CK4"
std::string GalUS::FS_AdjustExtension(const std::string &filename) const {
    const std::string name = filename.substr(0, FS_MAX_FILENAME_LEN - 1);
    return name.substr(0, name.size() - std::min<size_t>(name.size(), 3)) + data->ext;
}

std::string GalUS::US_GetSavefileName(int index) {
    const std::string usual = FS_AdjustExtension("SAVEGAM?.EXT");
    std::string pattern(vars.text("us_saveFile", usual));
    if (pattern.size() >= size_t(FS_MAX_FILENAME_LEN))
        Quit(text_format("Savegame filename \"%s\" too long! (Maximum length %d)", pattern, FS_MAX_FILENAME_LEN));
    if (!plain_name(pattern)) pattern = usual;  // it must not lead into another folder
    return replace_all(pattern, "?", std::to_string(index));
}

US_Savefile GalUS::_savefile(const UserFiles::File &file) const {
    const int offset = vars.integer("ck_exe_printXOffset", 61453);  // tells versions of the DOS program apart
    US_Savefile place{.id = data->ext, .printXOffset = uint16_t(offset), .name = "Empty"};
    if (file.unreadable()) {
        place.unreadable = true;
        place.name = "CAN'T BE READ";
    }
    if (file.bytes.size() < SAVE_HEADER) return place;
    ByteReader in(file.bytes);
    const std::string id = in.text(4).c_str();
    if (id.substr(0, 3) != data->ext.substr(0, 3) || in.u16() != place.printXOffset) return place;
    in.skip(2);  // whether it is used: it is
    place.used = true;
    place.name = in.text(US_MAX_SAVEDGAMENAME_LEN + 1).c_str();
    return place;
}

// What _savefile reads.
Bytes GalUS::_savefile_header(const std::string &name) const {
    ByteWriter out;
    out.text(data->ext);
    out.fill_to(4);
    out.u16(uint16_t(vars.integer("ck_exe_printXOffset", 61453)));
    out.u16(1);
    out.text(name.substr(0, US_MAX_SAVEDGAMENAME_LEN));
    out.fill_to(SAVE_HEADER);
    return out.data;
}

void GalUS::US_GetSavefiles() {
    for (int i = 0; i < US_MAX_NUM_OF_SAVED_GAMES; ++i)
        us_savefiles[size_t(i)] = _savefile(user_files.read(US_GetSavefileName(i)));
}

std::optional<GalLib::FS_File> GalUS::FS_OpenUserFile(const std::string &fileName) {
    const UserFiles::File &file = user_files.held(fileName);
    if (!file.whole() || file.bytes.empty()) return {};
    return FS_File{file.bytes};
}

// What lies there and is no game of ours is kept under another name.
bool GalUS::FS_CloseFile(const std::string &fileName, const FS_File &file, ErrorText error) {
    const UserFiles::File &old = user_files.held(fileName);
    if (old.whole() && !old.bytes.empty() && !_savefile(old).used && !user_files.put_aside(fileName, error))
        return false;
    return user_files.write(fileName, file.data, error);
}

bool GalUS::remove(const std::string &fileName, ErrorText error) { return user_files.remove(fileName, error); }

}  // namespace vedezu
