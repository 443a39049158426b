// The episode's action rows, and the routines that they name.
//
// A row of the ACTION file is  %action NAME  and 13 fields: what saved games call it, the sprite facing left, the one facing
// right, type, protectAnimation, stickToGround, timer, velX, velY, think, collide, draw, next. A field "NULL" names none.
#include <algorithm>

#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/play/gal_ck.h"

namespace vedezu {

// Turns the episode's parsed aliases and action rows into linked records that objects run through.
// Setting up goes in a fixed order: routines register under their names, aliases are added to
// them, and then rows are filled, with names replaced by pointers to routines and to following
// actions. Play code later finds an action by name, or by the number that saved games hold, and
// runs its routines through call. The tables point into the two deques, so these must be emptied
// and refilled together.
static constexpr size_t ACTION_FIELDS = 13;

// Emptying the deques destroys the old records, so a currentAction kept from before must not be
// used afterwards.
void GalCK::set_up_actions() {
    ck_functionTable.clear(), ck_functions.clear();
    ck_actionsByName.clear(), ck_actionData.clear();
    add_all_routines();
    CK_VAR_LoadVars();
}

// The table keeps the address of the deque's entry, which stays valid as more are added at the
// end; a vector would move them.
void GalCK::CK_ACT_AddFunction(const CK_Routine &routine) {
    ck_functionTable.put(Name(routine.name), &ck_functions.emplace_back(routine));
}

// Null means either an unknown name or an alias of "NULL".
const CK_Routine *GalCK::CK_FUNCTION(Name name) const {
    const CK_Routine *const *found = ck_functionTable.find(name);
    return found ? *found : nullptr;
}

// Nothing is checked here: the caller makes sure that there is a routine and that its think is
// set. Draw routines use this slot too.
void GalCK::call(const CK_Routine *routine, CK_object &obj) { (this->*routine->think)(obj); }

void GalCK::call(const CK_Routine *routine, CK_object &obj, CK_object &other) { (this->*routine->collide)(obj, other); }

const CK_action *GalCK::CK_GetActionByName(Name name) const {
    CK_action *const *found = ck_actionsByName.find(name);
    return found ? *found : nullptr;
}

const CK_action *GalCK::CK_ACTION(Name name) {
    const CK_action *action = CK_GetActionByName(name);
    if (!action) Quit("action missing: " + std::string(name.text));
    return action;
}

// Searches from the front, so the earliest record made wins where several share a number, as those
// with 0 may.
const CK_action *GalCK::CK_LookupActionFrom16BitOffset(int offset) const {
    const auto found = std::ranges::find(ck_actionData, offset, &CK_action::compatDosPointer);
    return found == ck_actionData.end() ? nullptr : &*found;
}

// A row may name an action that comes later: it is made now, and filled when its own row comes.
CK_action *GalCK::CK_GetOrCreateActionByName(const std::string &name) {
    // The name may be known and still hold null, left by an alias that led nowhere; such a name
    // gets a new record.
    if (CK_action *const *found = ck_actionsByName.find(Name(name)); found && *found) return *found;
    if (ck_actionData.size() == CK_VAR_MAXACTIONS) Quit("Too many actions!");
    CK_action &made = ck_actionData.emplace_back();
    made.name = name;
    ck_actionsByName.put(Name(made.name), &made);
    return &made;
}

void GalCK::CK_VAR_LoadVars() {
    const VarFile &files = data->episode;
    const auto refuse = [&](const std::string &row, const std::string &why) {
        Quit(text_format("ACTION.%s: %s %s", data->ext, row, why));
    };
    // File order matters, as an alias can only build on names that are already in the table.
    for (const std::string &alias : files.function_order) {  // of a routine or an earlier alias
        const std::string &routine = files.functions.find(alias)->second;
        const CK_Routine *found = CK_FUNCTION(Name(routine));
        if (!found && routine != "NULL") refuse(alias, "names the routine " + routine + ", which doesn't exist");
        ck_functionTable.put(Name(alias), found);
    }

    for (const std::string &name : files.action_order) {
        const VarFile::Action &row = files.actions.find(name)->second;
        // An alias shares its target's record rather than copying it. The target must have been
        // made already, by its own row or as the next of an earlier one; otherwise the name holds
        // null and CK_ACTION ends the game on it.
        if (!row.alias.empty()) {
            CK_action *const *other = ck_actionsByName.find(Name(row.alias));
            if (!other) log_line("Warning: Couldn't resolve action variable reference " + row.alias);
            ck_actionsByName.put(Name(name), other ? *other : nullptr);
            continue;
        }
        if (row.fields.size() < ACTION_FIELDS)
            refuse(name, text_format("has %d fields, not %d", row.fields.size(), ACTION_FIELDS));
        const auto number = [&](size_t field) { return int(files.number(row.fields[field]).value_or(0)); };
        // The place in TYPES is the stored value, so "Frame" gives 2 and the order must match the
        // AT_ constants. Another word is read as a plain number.
        const auto type = [&](const std::string &word) {
            static constexpr std::string_view TYPES[] = {"UnscaledOnce", "ScaledOnce", "Frame", "UnscaledFrame",
                                                         "ScaledFrame"};
            const auto found = std::ranges::find(TYPES, word);
            return found == std::end(TYPES) ? number(3) : int(found - TYPES);
        };
        const auto routine = [&](size_t field, bool collides) -> const CK_Routine * {
            if (row.fields[field] == "NULL") return nullptr;
            const CK_Routine *found = CK_FUNCTION(Name(row.fields[field]));
            if (!found) refuse(name, "names the routine " + row.fields[field] + ", which doesn't exist");
            // Each routine has just one of its two pointers set. CK_TurretShotCol as a think would
            // make call go through a null one, so the mix-up is refused while loading.
            if (collides != (found->collide != nullptr))
                refuse(name, "names " + row.fields[field] + (collides ? " for collisions" : " for one object"));
            return found;
        };

        // Filling the record in place keeps the pointers good that earlier rows took as their
        // next.
        CK_action &action = *CK_GetOrCreateActionByName(name);
        action.compatDosPointer = number(0);
        action.chunkLeft = number(1), action.chunkRight = number(2);
        action.type = type(row.fields[3]);
        action.protectAnimation = number(4), action.stickToGround = number(5);
        action.timer = std::max(number(6), 0);  // one below 0 would never let a frame end
        action.velX = number(7), action.velY = number(8);
        action.think = routine(9, false), action.collide = routine(10, true), action.draw = routine(11, false);
        // With no next, an action that runs out leaves currentAction null, and CK_RunAction
        // removes the object.
        action.next = row.fields[12] == "NULL" ? nullptr : CK_GetOrCreateActionByName(row.fields[12]);
    }

    for (const CK_action &action : ck_actionData) {  // a saved game would go on with the first of two
        const CK_action *first = CK_LookupActionFrom16BitOffset(action.compatDosPointer);
        if (first == &action || action.compatDosPointer == 0) continue;
        // Counts up to the first unused number for the message: with 100, 100 and 101 taken, it
        // suggests 102.
        int free = action.compatDosPointer;
        while (CK_LookupActionFrom16BitOffset(free)) ++free;
        refuse(action.name,
               text_format("has the number %d of %s; %d is free", action.compatDosPointer, first->name, free));
    }
}

}  // namespace vedezu
