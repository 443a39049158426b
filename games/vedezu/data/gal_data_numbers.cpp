// The lists GFXCHUNK*.CK4: a number for the name of each picture, sprite, text and sound of one release. The owner of a copy
// writes his own (docs/lists.md) and lays it beside the game's files, or into the program's folder.
//
// A list gives numbers, nothing else: it may come from anybody, and it may be half done. What it leaves out is 0, which draws
// and plays nothing.
#include <algorithm>

#include "base/log.h"
#include "base/text.h"
#include "games/releases/owners_list.h"
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

static std::string parse_list(std::string_view text, const std::string &name, VarFile &list) {
    constexpr std::string_view UTF8_MARK = "\xEF\xBB\xBF";  // some editors begin with it
    if (text.starts_with(UTF8_MARK)) text.remove_prefix(UTF8_MARK.size());
    if (text.find('\0') != std::string::npos) return name + " is no plain text: save it as UTF-8";
    if (text.find("%include") != std::string::npos) return name + ": %include has no place in a list";
    list.parse(text, name);
    // Speeds, chances and places are the game's own: a 0 among them could end the program.
    std::erase_if(list.ints, [](const auto &number) {
        return number.first.starts_with("CK") || number.first.starts_with("ck") || number.first.starts_with("us_");
    });
    return list.error;
}

std::vector<std::vector<int32_t>> GalData::listed_infos(const ReleaseFiles &files) const {
    std::vector<std::vector<int32_t>> infos;
    for (const std::string &name : files.names()) {
        if (owners_list_type(name) != ext) continue;
        VarFile list;
        if (parse_list(text_of(files.read(name).value_or(Bytes())), name, list).empty())
            infos.push_back(list.int_arrays["gfxInfo"]);
    }
    return infos;
}

void GalData::find_numbers(const ReleaseFiles &files, const std::string &vars_folder) {
    std::vector<std::string> faults;
    std::optional<std::pair<std::string, VarFile>> unmarked;  // it doesn't say which release it is for
    const auto take = [&](const std::string &name, VarFile &list) {
        stage.names = AssetStage::vedezu_names(list, gfx.offSprites, gfx.numSprites);
        episode.ints = std::move(list.ints), episode.int_order = std::move(list.int_order);
        episode.int_arrays = std::move(list.int_arrays);
        list_name = name;
        has_numbers = true;
    };
    const auto judge = [&](const std::string &name, const std::optional<Bytes> &bytes, const std::string &unread) {
        VarFile list;
        std::string fault = bytes ? parse_list(text_of(*bytes), name, list) : name + ": cannot open (" + unread + ")";
        if (fault.empty()) fault = fault_of(name, list);
        if (!fault.empty())
            faults.push_back(fault);
        else if (list.int_arrays.contains("gfxInfo"))
            take(name, list);
        else if (!unmarked)
            unmarked.emplace(name, std::move(list));
    };
    const auto may_fit = [&](const std::string &name) { return !has_numbers && owners_list_type(name) == ext; };
    std::string why;
    for (const std::string &name : files.names())
        if (may_fit(name)) judge(name, files.read(name, &why), why);
    if (!has_numbers && unmarked) take(unmarked->first, unmarked->second);
    for (const FileEntry &file : list_folder(vars_folder))
        if (may_fit(file.name)) judge(file.name, read_file(join_path(vars_folder, file.name), 1u << 20, &why), why);
    if (has_numbers) return;
    for (const std::string &fault : faults) log_line(text_format("%s: %s", files.place, fault));
    if (faults.empty())
        faults = {"Can be read, but not played: GFXCHUNK." + ext + " is missing, the list of its pictures and sounds"};
    why_waits = faults.front();
}

// Texts lie among demos and the like, but only they say where they end.
std::string GalData::fault_of_texts(const std::string &list_name, const VarFile &list) const {
    std::vector<std::string> texts;
    for (int number = gfx.offBinaries; number < num_chunks(); ++number)
        if (upper_case(text_of(chunk(number))).find("^E") != std::string::npos) texts.push_back(std::to_string(number));
    for (const std::string &name : list.int_order) {
        const int64_t number = list.get_int(name);
        if (!name.starts_with("TEXT_") || !number || texts.empty()) continue;
        if (std::ranges::find(texts, std::to_string(number)) == texts.end())
            return text_format("%s: %s can't be %d. The texts of this copy have the numbers %s", list_name, name,
                               number, join(texts, ", "));
    }
    return "";
}

// A number of another kind would end the game half-way.
std::string GalData::fault_of(const std::string &list_name, const VarFile &list) const {
    const auto wanted = gfx.numbers();
    const auto info = list.int_arrays.find("gfxInfo");
    if (info != list.int_arrays.end() && !std::ranges::equal(info->second, wanted)) {
        std::vector<std::string> numbers;
        for (const int32_t number : wanted) numbers.push_back(std::to_string(number));
        return text_format(
            "%s is for another version of the game. The list for this copy begins: %%intarray gfxInfo %s", list_name,
            join(numbers, ", "));
    }
    const struct {
        const char *names, *what;
        int first, count;
    } kinds[] = {{"SPR_", "sprites", gfx.offSprites, gfx.numSprites},
                 {"PIC_", "pictures", gfx.offBitmaps, gfx.numBitmaps},
                 {"MPIC_", "masked pictures", gfx.offMasked, gfx.numMasked},
                 {"EXTERN_", "large words", gfx.offBinaries, num_chunks() - gfx.offBinaries},
                 {"DEMOSTART", "demos", gfx.offBinaries, num_chunks() - gfx.offBinaries - 3}};
    for (const std::string &name : list.int_order)
        for (const auto &kind : kinds) {
            const int64_t number = list.get_int(name), last = kind.first + kind.count - 1;
            if (name.starts_with(kind.names) && number && (number < kind.first || number > last))
                return text_format("%s: %s can't be %d. The %s of this copy have the numbers %d to %d", list_name, name,
                                   number, kind.what, kind.first, last);
        }
    return fault_of_texts(list_name, list);
}

std::vector<std::string> GalData::sprites_without_number() const {
    std::vector<std::string> names;
    const auto add = [&](const std::string &name) {
        if (!episode.get_int(name) && std::ranges::find(names, name) == names.end()) names.push_back(name);
    };
    constexpr size_t LEFT = 1, RIGHT = 2;  // fields of an action
    for (const std::string &action : episode.action_order) {
        const std::vector<std::string> &fields = episode.actions.find(action)->second.fields;
        for (const size_t field : {LEFT, RIGHT})
            if (field < fields.size() && fields[field].starts_with("@SPR_")) add(fields[field].substr(1));
    }
    for (const Name name : MAP_ZUVU) add(std::string(name.text));
    add("SPR_MAPZUVU_STAND_W");
    return names;
}

// Zuvu's own sprites are as tall as he is: without one of them he can fall through the floor.
void GalData::check_numbers(const std::string &place) {
    if (!has_numbers) return;
    std::vector<std::string> names = sprites_without_number();
    std::erase_if(names, [](auto &name) { return !name.starts_with("SPR_ZUVU") && !name.starts_with("SPR_MAPZUVU"); });
    if (names.empty()) return;
    log_line(text_format("%s: %s lacks these of Zuvu's own sprites: %s", place, list_name, join(names, ", ")));
    const size_t count = names.size();
    names.resize(std::min<size_t>(count, 3));
    why_waits = text_format("%s lacks %d of Zuvu's own sprites: %s%s", list_name, count, join(names, ", "),
                            count > names.size() ? " ..." : "");
}

// Without a title the game would begin with seconds of darkness. The first picture that fills the screen is most likely it.
void GalData::guess_title() {
    const auto fills = [](const PictureSize &size) { return size.width * 8 == 320 && size.height == 200; };
    const auto first = std::ranges::find_if(bitmap_table, fills);
    if (has_numbers && !episode.get_int("PIC_TITLESCREEN") && first != bitmap_table.end())
        episode.ints["PIC_TITLESCREEN"] = gfx.offBitmaps + (first - bitmap_table.begin());
}

}  // namespace vedezu
