// The shell's option pages as every game shows them inside its own menus: the rows of each page, what stepping and
// changing a row does, and the Classic and Enhanced modes. Changes are saved at once and reach the host on the main
// thread.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "games/engine/engine_links.h"
#include "games/releases/known_games.h"
#include "shell/play/controls_model.h"
#include "shell/play/model_settings.h"

class OptionsModel : public OptionPages {
public:
    // engine: "doruvidez" (Zuvu 1-3), "vedezu" (Zuvu 4-6) or "dreams" (Dere Zavazo).
    OptionsModel(ModelSettings &settings, const std::string &game_id, const std::string &engine,
                 ControlsModel *controls = nullptr)
        : game_id(game_id), engine(engine), controls(controls), store(settings) {}

    // options_model_pages.cpp: what the pages show
    OptionRows page(const std::string &name) override;  // no rows for a page it doesn't know
    OptionRows binding_rows(const Binding &binding) override;
    OptionRows main_rows(bool in_game) override;
    std::string mode_text() const;
    std::string action_label(const std::string &action) override;
    std::string capture_prompt(const Binding &binding) override;

    // options_model.cpp: what the player changes
    Json get_value(const std::string &key) const { return store.settings.get_value(key, game_id); }
    bool get_bool(const std::string &key) const { return store.settings.get_bool(key, game_id); }
    int get_int(const std::string &key) const { return store.settings.get_int(key, game_id); }
    std::string get_text(const std::string &key) const { return store.settings.get_text(key, game_id); }
    bool is_on(const std::string &key) override { return get_bool(key) && !(for_maker && key == "quicksave"); }
    void step(const std::string &key, int direction) override;
    void cycle(const std::string &key) override;
    std::string capture_done(const Binding &binding, int code) override;
    void clear_binding(const Binding &binding) override;
    void reset_controls() override;
    FixSwitches fixes() const;

    const std::string game_id, engine;
    const KnownFamily &family = known_family(engine);
    ControlsModel *const controls;

    // Why a Zuvu 1-3 game can't have Zuvu 4 and 5's effects ("vedezu_sfx") or songs ("vedezu_music"); "" when it can.
    static constexpr char NO_VEDEZU[] = "Needs Zuvu 4 or Zuvu 5";
    std::function<std::string(const std::string &option)> why_no_vedezu = [](const std::string &) { return NO_VEDEZU; };

private:
    using Changes = std::vector<std::string>;
    void put(const std::string &key, const Json &value, Changes &changes);
    void change(const std::string &key, int direction, Changes &changes);
    void change_mode(Changes &changes);
    void find_mode(Changes &changes);
    bool matches(const std::string &mode) const;
    void finish(Changes &changes);

    OptionRows display_rows() const;
    OptionRows sound_rows() const;
    OptionRows controls_rows() const;
    OptionRows touch_rows() const;
    OptionRows gameplay_rows() const;
    OptionRows fixes_rows() const;
    OptionRows extras_rows() const;
    OptionRows device_rows(const std::string &device) const;
    OptionRow on_off(const std::string &key, const std::string &label, const std::string &desc = "") const;
    OptionRow percent(const std::string &key, const std::string &label, const std::string &desc = "") const;

    ModelSettings &store;
};
