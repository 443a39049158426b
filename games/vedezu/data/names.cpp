/*
 * Fills an episode's look-up tables from its variable files and answers from them. Numbers are
 * copied, but texts and lists stay in the VarFile and are only pointed to, so it must not change
 * while they are in use.
 */
#include "games/vedezu/data/names.h"

namespace vedezu {

// Starts from empty tables, since `put` only adds or replaces: names of an earlier episode would
// otherwise remain.
void EpisodeVars::take(const VarFile &files) {
    *this = {};
    for (const auto &[name, value] : files.ints) ints.put(Name(name), int(value));
    for (const auto &[name, text] : files.strings) texts.put(Name(name), &text);
    for (const auto &[name, list] : files.int_arrays) int_lists.put(Name(name), &list);
    for (const auto &[name, list] : files.string_arrays) text_lists.put(Name(name), &list);
}

std::string_view EpisodeVars::text(Name name, std::string_view or_else) const {
    const std::string *const *found = texts.find(name);
    // `find` points to the table's cell, which itself holds a pointer, hence two steps to the
    // text.
    return found ? std::string_view(**found) : or_else;
}

std::span<const int32_t> EpisodeVars::int_list(Name name) const {
    const std::vector<int32_t> *const *found = int_lists.find(name);
    return found ? std::span<const int32_t>(**found) : std::span<const int32_t>();
}

std::span<const std::string> EpisodeVars::text_list(Name name) const {
    const std::vector<std::string> *const *found = text_lists.find(name);
    return found ? std::span<const std::string>(**found) : std::span<const std::string>();
}

}  // namespace vedezu
