// The shell's own picker of a folder or a file, for mouse, keys and pad alike. It looks for games in the folder shown.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/worker.h"
#include "platform/ui/controls.h"
#include "shell/library/game_finder.h"

class FolderChooser : public Control {
public:
    // Set all of these, then call start() once it is on a page.
    std::string title_text = "Choose a folder with Zuvu games in it";
    std::string accept_text = "Add this folder";
    std::string start_dir;
    bool look_for_games = true;
    std::string file_name;                // the caller will write it into the folder: is it there already?
    std::string note_text;                // shown when there is nothing else to say
    std::vector<std::string> file_types;  // lower case: files of these types are listed and can be chosen
    bool allow_folder = false;            // with file_types: the folder will do as well

    std::function<void(const std::string &path)> chosen;
    std::function<void()> canceled;

    FolderChooser();
    ~FolderChooser() override;
    void start();

    bool open(const std::string &folder);
    void open_and_focus(const std::string &folder);
    void open_item(int index);
    std::string picked_file() const;  // "" when the selection is none
    void go_up();
    void choose();
    void cancel();

    const std::string &current() const { return folder; }
    std::string note() const { return note_line->text(); }
    std::string preview_text() const { return caption ? caption->text() : ""; }

    static std::string parent_of(const std::string &folder);  // "" at the top
    static std::string home_folder();
    static int scale_for(float w, float h);
    static std::string short_name(const std::string &game_id);

    bool input(const Event &event) override;

private:
    void follow_size();
    void build();
    void build_path(Column &column);
    void build_list(Column &column);
    void build_preview(Control &parent);
    Button &build_answers(Column &column);  // the one that cancels
    void lead_focus(Flow &places, Button &stop);
    float px(float units) const { return units * float(scale); }
    void fill_list();
    void show_path();
    void look();
    void leave_look();
    void update_note();
    void update_preview();
    std::string games_note(Color &color) const;
    std::string types_text() const;

    int scale = 0;
    std::string folder, message;
    std::vector<std::string> folders, files;
    std::vector<FoundGame> games_found;
    bool looking = false;
    std::shared_ptr<GameFinder> finder;
    Worker worker;

    Label *path_line = nullptr, *note_line = nullptr, *caption = nullptr;
    Button *up = nullptr, *accept = nullptr;
    ItemList *list = nullptr;
    PictureBox *preview = nullptr;
};

// Opens a chooser over all that the window shows. `set_up` sets its options; `chosen` is told the path when the chooser
// has gone, and nothing when the player cancels.
void choose_folder(Ui &ui, const std::function<void(FolderChooser &)> &set_up,
                   std::function<void(const std::string &path)> chosen);
