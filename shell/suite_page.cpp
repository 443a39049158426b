/*
 * Answers each call to the page with a not_ported() report that names the method, and leaves the
 * shown game, the settings and the label and button pointers untouched. Methods with a result then
 * hand back an empty one, so callers can go on.
 */
#include "shell/suite_page.h"

#include "base/not_ported.h"

void SuitePage::show_game(const std::string & /*id*/) { not_ported("SuitePage::show_game"); }
void SuitePage::choose_share_folder(Ui & /*ui*/, const std::string & /*game_id*/, const std::string & /*pack*/,
                                    std::function<void(const std::string &)> /*chosen*/) {
    not_ported("SuitePage::choose_share_folder");
}
// `chosen` is dropped without being called, so nothing that waits for a path may depend on it.
void SuitePage::choose_pack(Ui & /*ui*/, const std::string & /*start*/,
                            std::function<void(const std::string &)> /*chosen*/) {
    not_ported("SuitePage::choose_pack");
}
Row &SuitePage::add_game_row(Column &column, const std::string & /*page_title*/,
                             const std::string & /*without_game*/) {
    not_ported("SuitePage::add_game_row");
    // The result is a reference and needs a real row, so an empty one joins the caller's column.
    return column.add<Row>();
}
Label &SuitePage::add_message_line(Column &column) {
    not_ported("SuitePage::add_message_line");
    return column.add<Label>();
}
void SuitePage::say(Kind /*kind*/, const std::string & /*text*/) { not_ported("SuitePage::say"); }
bool SuitePage::saved(bool /*done*/, const std::string & /*message*/) {
    not_ported("SuitePage::saved");
    return {};
}
const FoundGame *SuitePage::found() const {
    not_ported("SuitePage::found");
    // This is a null pointer, so callers must test it before use.
    return {};
}
void SuitePage::step(int /*by*/) { not_ported("SuitePage::step"); }
