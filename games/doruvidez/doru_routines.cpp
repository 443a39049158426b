// Which engine routine each name of doru_creatures.h stands for, and what the modules and episodes set at the start.
#include "games/doruvidez/doru_zuvu1.h"
#include "games/doruvidez/doru_zuvu2.h"
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

// Each constructor adds its own layer's routines under their Fn values, and the episode class
// comes last with what differs between the games. Base constructors run first, so episode is set
// before DoruActs tests it. The costs, random_start and the object settings such as shotobj get
// their episode's values only after the base constructors have finished, so code in those can't
// count on them.
DoruLib::DoruLib(int episode_number)
    : DosGame("Doruvidez"),
      episode(episode_number),
      P(doru_names(episode_number).P),
      S(doru_names(episode_number).S),
      SND(doru_names(episode_number).SND) {
    spritelist.reserve(MAXOBJECTS * 2);
    tilelist.reserve(PORTTILECOUNT * 4);
    sprite_world.reserve(MAXOBJECTS * 2);
}

DoruMain::DoruMain(int episode_number) : DoruLib(episode_number) {}

// Loading differs by episode; frames cost the same in all three.
static DoruCosts costs_of(int64_t loadgraphics, int64_t demoloop_load, int64_t worldmap_load) {
    return {.loadgraphics = loadgraphics,
            .demoloop_load = demoloop_load,
            .worldmap_load = worldmap_load,
            .mapframe = 190909,
            .levelframe = 50000,
            .levelthink = 71600,
            .levelobject = 103400,
            .levelskip = 13200};
}

// The lists put their entries one after the other with nothing between them, so the semicolon
// belongs in the macro. Module is the alias that the constructor declares, and it must stand
// before the list.
#define HOOK(name) add_hook(Fn::name, &Module::name);
#define ROUTINE(name) add(Fn::name, &Module::name);

DoruScreens::DoruScreens(int episode_number) : DoruMain(episode_number) {
    using Module = DoruScreens;
    SCREENS_HOOKS(HOOK)
    shell_rows.edit = [this](const ShellPage &page, OptionRows &rows) { _edit_page(page, rows); };
}

DoruDemo::DoruDemo(int episode_number) : DoruScreens(episode_number) {
    using Module = DoruDemo;
    DEMO_HOOKS(HOOK)
}

DoruActs::DoruActs(int episode_number) : DoruDemo(episode_number) {
    using Module = DoruActs;
    ACTS_ROUTINES(ROUTINE)
    add(Fn::BadThink, &DoruActs::BadPThink);
    // Only what holds for all three episodes may stand above this return; whatever follows it is
    // skipped for episode 1.
    if (episode == 1) return;  // it has neither grunts nor youths
    ZUVU2_AND_3_CREATURES(NO_CREATURE, ROUTINE)
}

DoruZuvu1::DoruZuvu1() : DoruActs(1) {
    using Module = DoruZuvu1;
    ZUVU1_CREATURES(NO_CREATURE, ROUTINE)

    volatileobj = ep1_volatileobj;
    shotobj = ep1_shotobj;
    enemyshotobj = ep1_enemyshotobj;
    splashobj = ep1_splashobj;
    deadobj = ep1_deadobj;
    costs = costs_of(21 * DosMachine::VBL_PERIOD, 5 * 8192 * DosMachine::UNIT, 4355114);
    random_start = 22;
}

DoruZuvu2::DoruZuvu2() : DoruActs(2) {
    using Module = DoruZuvu2;
    // The names in ZUVU2_AND_3_NAMES are bound here and not in DoruActs, so that Module looks them
    // up from this class.
    ZUVU2_CREATURES(NO_CREATURE, ROUTINE)
    ZUVU2_AND_3_NAMES(ROUTINE)

    volatileobj = ep2_volatileobj;
    shotobj = ep2_shotobj;
    enemyshotobj = ep2_enemyshotobj;
    splashobj = ep2_splashobj;
    deadobj = ep2_deadobj;
    costs = costs_of(367727040, 5 * 8192 * DosMachine::UNIT, 4355114);
    dosbox_timing.timer_offset = -2539712;
    random_start = 3;
}

DoruZuvu3::DoruZuvu3() : DoruActs(3) {
    using Module = DoruZuvu3;
    ZUVU3_CREATURES(NO_CREATURE, ROUTINE)
    ZUVU2_AND_3_NAMES(ROUTINE)

    volatileobj = ep3_volatileobj;
    shotobj = ep3_shotobj;
    enemyshotobj = ep3_enemyshotobj;
    splashobj = ep3_splashobj;
    deadobj = ep3_deadobj;
    costs = costs_of(366559357, 33792000, 13750000);
    // The constructors of episodes 1 and 2 don't set this or map_anim0, so a changed default would
    // reach those two only.
    spawn_scan_per_tile = 130;
    map_anim0 = 1;
    dosbox_timing.timer_offset = -4662762;
    random_start = 4;
}

}  // namespace doru
