// Zuvu 4: its levels' objects, its world map, its story, and who lives in it.
//
// Each source of creatures ends with a table of the routines that their action rows (data/vedezu/ACTION.CK4) can name.
#pragma once

#include "games/vedezu/flow/gal_episode.h"

namespace vedezu {

// Gathers the episode's behaviour in one object that has no fields of its own. What must last from
// one call to the next sits in the CK_object that a routine gets (user1 to user4, speed,
// directions, current action) or in globals such as ck_zuvuObj. A spawn method creates an object
// and gives it a first action; from then on the action rows choose the routines, and these switch
// actions in turn. A row can name a routine only if one of the add_..._routines methods lists it.
// Routines with a second CK_object are for collisions, and that second one is what the first has
// met.
class GalZuvu4 : public GalEpisode {
public:
    GalZuvu4() : GalEpisode(EP_CK4) {}

    // gal_zuvu4.cpp: the episode, and who comes into a level
    void add_all_routines() override;
    void scanInfoLayer() override { CK4_ScanInfoLayer(); }
    void CK4_ScanInfoLayer();
    // Tries the easy, normal and hard ranges of each entry in turn, and hands the distance from
    // the range's start to the spawn method as direction.
    bool _spawn_with_direction(int info, int x, int y);
    // Handles numbers that need more than one table row can say, such as several lumps or single
    // graphics chunks.
    bool _spawn_other(int info, int x, int y);

    // gal_zuvu4_story.cpp: what people say
    void CK4_ShowPrincessMessage() override;
    void CK4_ShowJanitorMessage() override;
    void CK4_ShowCantSwimMessage();
    void CK4_ShowWetsuitMessage();
    void CK4_ShowCouncilMessage() override;

    // gal_zuvu4_map.cpp: the world map: swimming, the ride on the foot, and Zerivuz, a mirage
    void mapMiscFlagsCheck(CK_object &zuvu) override { CK4_MapMiscFlagsCheck(zuvu); }
    void CK4_MapMiscFlagsCheck(CK_object &zuvu);
    void CK4_MapZuvuSwim(CK_object &zuvu);
    void CK4_MapZuvuFoot(CK_object &zuvu);
    void CK4_SpawnZerivuz(int tileX, int tileY);
    void CK4_Zerivuz0(CK_object &obj);
    // The seven phases differ only in the column, in steps of six: from 14 up to 26, then back
    // down to 2.
    void CK4_Zerivuz1(CK_object &obj) { _show_mirage(obj, 14); }
    void CK4_Zerivuz2(CK_object &obj) { _show_mirage(obj, 20); }
    void CK4_Zerivuz3(CK_object &obj) { _show_mirage(obj, 26); }
    void CK4_Zerivuz4(CK_object &obj) { _show_mirage(obj, 20); }
    void CK4_Zerivuz5(CK_object &obj) { _show_mirage(obj, 14); }
    void CK4_Zerivuz6(CK_object &obj) { _show_mirage(obj, 8); }
    void CK4_Zerivuz7(CK_object &obj) { _show_mirage(obj, 2); }
    // Takes the object as const, so a phase can't move it or change its action.
    void _show_mirage(const CK_object &obj, int column);
    void add_map_routines();

    // gal_zuvu4_swimmer.cpp: Zuvu under water
    void CK4_SpawnScubaZuvu(int tileX, int tileY);
    void CK4_ZuvuSwim(CK_object &zuvu);
    void CK4_ZuvuSwimFast(CK_object &zuvu);
    void CK4_SpawnZuvuBubble(CK_object &zuvu);
    void CK4_ZuvuSwimCol(CK_object &zuvu, CK_object &other);
    void CK4_ZuvuSwimDraw(CK_object &zuvu);
    void _breathe(CK_object &zuvu);
    void add_swimmer_routines();

    // gal_zuvu4_walkers.cpp: council member, slug, arachnut, wormmouth, inchworms and the foot
    void CK4_SpawnCouncilMember(int tileX, int tileY);
    void CK4_CouncilWalk(CK_object &obj);
    void CK4_SpawnSlug(int tileX, int tileY);
    void CK4_SlugMove(CK_object &obj);
    void CK4_SlugSlime(CK_object &obj);
    void CK4_SlugCol(CK_object &obj, CK_object &other);
    void CK4_SpawnArachnut(int tileX, int tileY);
    void CK4_ArachnutSearch(CK_object &obj);
    void CK4_ArachnutCol(CK_object &obj, CK_object &other);
    void CK4_ArachnutStunnedCol(CK_object &obj, CK_object &other);
    void CK4_SpawnWormmouth(int tileX, int tileY);
    void CK4_WormmouthMove(CK_object &obj);
    void CK4_WormmouthLookRight(CK_object &obj);
    void CK4_WormmouthLookLeft(CK_object &obj);
    void CK4_WormmouthGoToPlayer(CK_object &obj);
    void CK4_WormmouthCheckShot(CK_object &obj, CK_object &other);
    void CK4_WormmouthCol(CK_object &obj, CK_object &other);
    void CK4_SpawnInchworm(int tileX, int tileY);
    void CK4_InchwormMove(CK_object &obj);
    void CK4_InchwormCol(CK_object &obj, CK_object &other);
    void _become_foot(CK_object &worm);
    void CK4_SpawnFoot(int tileX, int tileY);
    void CK4_FootCol(CK_object &foot, CK_object &other);
    void add_walker_routines();

    // gal_zuvu4_hoppers.cpp: mushroom, bounder, lick
    void CK4_SpawnMushroom(int tileX, int tileY);
    void CK4_MushroomMove(CK_object &obj);
    void CK4_MushroomCol(CK_object &obj, CK_object &other);
    void CK4_MushroomDraw(CK_object &obj);
    void CK4_SpawnBounder(int tileX, int tileY);
    void CK4_BounderCheckShot(CK_object &obj, CK_object &other);
    void CK4_BounderDraw(CK_object &obj);
    void _bounce(CK_object &obj);
    void CK4_SpawnLick(int tileX, int tileY);
    void CK4_LickMove(CK_object &obj);
    void CK4_LickCheckShot(CK_object &obj, CK_object &other);
    void CK4_LickCol(CK_object &obj, CK_object &other);
    void CK4_LickDraw(CK_object &obj);
    void add_hopper_routines();

    // gal_zuvu4_birds.cpp: egg and bluebird, skypest
    void CK4_SpawnEgg(int tileX, int tileY);
    // Uses the egg itself as the empty shell and creates only the bird and three splinters anew.
    void CK4_EggCol(CK_object &egg, CK_object &other);
    void CK4_EggshellDraw(CK_object &shell);
    void CK4_SpawnBird(int tileX, int tileY);
    void CK4_BirdWalk(CK_object &obj);
    void CK4_BirdFly(CK_object &obj);
    void CK4_BirdRecover(CK_object &obj);
    void CK4_BirdCol(CK_object &obj, CK_object &other);
    // Knows only the stunning by a shot; CK4_BirdCol adds the deadly touch and then relies on this
    // one.
    void CK4_BirdHatchedCol(CK_object &obj, CK_object &other);
    void CK4_BirdDraw(CK_object &obj);
    void CK4_BirdLandingDraw(CK_object &obj);
    void CK4_BirdFlyingDraw(CK_object &obj);
    // Overwrites ck_nextX and ck_nextY for its test. If there is no ground, the flight's action
    // and clipping come back.
    void _try_to_land(CK_object &bird);
    void CK4_SpawnSkypest(int tileX, int tileY);
    void CK4_SkypestFly(CK_object &obj);
    void CK4_SkypestTakeoff(CK_object &obj);
    void CK4_SkypestAirCol(CK_object &obj, CK_object &other);
    // Looks at the other object's action, not at its type: only the three pogo actions count.
    void CK4_SkypestGroundCol(CK_object &obj, CK_object &other);
    void CK4_SkypestDraw(CK_object &obj);
    void add_bird_routines();

    // gal_zuvu4_floaters.cpp: thundercloud, berkeloid, sprite
    void CK4_SpawnCloud(int tileX, int tileY);
    void CK4_CloudCol(CK_object &obj, CK_object &other);
    void CK4_CloudMove(CK_object &obj);
    void CK4_CloudCheckStrike(CK_object &obj);
    void CK4_CloudStrike(CK_object &obj);
    void CK4_CloudDraw(CK_object &obj);
    void CK4_SpawnBerkeloid(int tileX, int tileY);
    void CK4_BerkeloidMove(CK_object &obj);
    void CK4_BerkeloidThrow(CK_object &obj);
    void CK4_BerkeloidThrowDone(CK_object &obj);
    void CK4_BerkeloidCol(CK_object &obj, CK_object &other);
    void CK4_BerkeloidDraw(CK_object &obj);
    void CK4_BerkeloidHover(CK_object &obj);
    void CK4_FireballDraw(CK_object &obj);
    void CK4_SpawnSprite(int tileX, int tileY);
    void CK4_SpritePatrol(CK_object &obj);
    void CK4_SpriteAim(CK_object &obj);
    void CK4_SpriteShoot(CK_object &obj);
    bool _level_with_zuvu(const CK_object &obj) const;
    void add_floater_routines();

    // gal_zuvu4_rogues.cpp: smirky, who steals, and mimrock, who sneaks up from behind
    void CK4_SpawnSmirky(int tileX, int tileY);
    void CK4_SmirkySearch(CK_object &obj);
    void CK4_SmirkyTeleport(CK_object &obj);
    void CK4_SmirkyCol(CK_object &obj, CK_object &other);
    void CK4_SmirkyCheckTiles(CK_object &obj);
    void CK4_SmirkyDraw(CK_object &obj);
    bool _is_item_tile(int x, int y) const;
    bool _item_above(const CK_object &obj) const;
    bool _footing_ahead(const CK_object &obj) const;
    void CK4_SpawnMimrock(int tileX, int tileY);
    void CK4_MimrockWait(CK_object &obj);
    void CK4_MimrockCheckJump(CK_object &obj);
    void CK4_MimrockCol(CK_object &obj, CK_object &other);
    void CK4_MimrockAirCol(CK_object &obj, CK_object &other);
    void CK4_MimrockJumpDraw(CK_object &obj);
    void CK4_MimrockBounceDraw(CK_object &obj);
    void add_rogue_routines();

    // gal_zuvu4_fish.cpp: gulpfish and schoolfish
    void CK4_SpawnGulpfish(int tileX, int tileY);
    // First step of a round: CK4_GulpfishCol picks a victim, CK4_GulpfishEat goes to it, and
    // CK4_GulpfishAfterBurp brings the fish back to where it was.
    void CK4_GulpfishMove(CK_object &obj);
    void CK4_GulpfishCol(CK_object &obj, CK_object &other);
    void CK4_GulpfishEat(CK_object &obj);
    void CK4_GulpfishBurp(CK_object &obj);
    // Needs user2 and user3 as CK4_GulpfishCol left them; nothing else may write to them in
    // between.
    void CK4_GulpfishAfterBurp(CK_object &obj);
    void CK4_KillZuvuUnderwater(CK_object &zuvu);
    void CK4_Bubbles(CK_object &bubble);
    void CK4_SpawnSchoolfish(int tileX, int tileY);
    void CK4_SchoolfishMove(CK_object &obj);
    // Writes the user1 that _chase_zuvu reads at the next move, so a fish that chases needs both.
    void CK4_FishDraw(CK_object &obj);
    void add_fish_routines();

    // gal_zuvu4_things.cpp: platforms' flames, mines, dart guns, Riraviz, the wetsuit.
    // Directions: 0 up, 1 right, 2 down, 3 left
    void CK4_SpawnAxisPlatform(int tileX, int tileY, int direction);
    void CK4_PlatformDraw(CK_object &obj);
    void CK4_SpawnMine(int tileX, int tileY, int direction);
    void CK4_MineCol(CK_object &obj, CK_object &other);
    // Three ranges lead here, 53 to 56, 79 to 82 and 83 to 86, one for each difficulty.
    void CK4_SpawnDartGun(int tileX, int tileY, int direction);
    void CK4_DartGun(CK_object &obj);
    void CK4_ProjectileDraw(CK_object &shot);
    void CK4_SpawnRiraviz(int tileX, int tileY);
    void CK4_RiravizFloat(CK_object &obj);
    void CK4_SpawnWetsuit(int tileX, int tileY);
    void CK4_WetsuitCol(CK_object &obj, CK_object &other);
    void add_thing_routines();

    // gal_zuvu4_common.cpp: what several of them do
    void _stun_with_hop(CK_object &obj, CK_object &shot, const CK_action *action, int hop);
    // Sideways it follows xDirection, which it renews only while user1 is 0; up and down it always
    // heads for Zuvu. The caller's draw routine has to keep user1 up to date.
    void _chase_zuvu(CK_object &obj, int fastestX, int fastestY);
    // Turns only beyond the radius: with a home of 1000 and a radius of 64, at 935 and at 1065. As
    // user1 is the home height here, an object can't use this and _chase_zuvu at once.
    void _bob(CK_object &obj, int fastest, int radius);
    // False for a dx of 0, whichever way the object faces.
    static bool _ahead(const CK_object &obj, int dx);  // is that the way it faces?
    // Positive when Zuvu is to the right.
    int _to_zuvu_x(const CK_object &obj) const { return s16(ck_zuvuObj->posX - obj.posX); }
    // Positive when Zuvu is lower, as posY grows downwards.
    int _to_zuvu_y(const CK_object &obj) const { return s16(ck_zuvuObj->posY - obj.posY); }
    // Compares lower edges, so on the same floor the result is 0 even if the two differ in height.
    int _to_zuvus_feet(const CK_object &obj) const { return s16(ck_zuvuObj->clipRects.unitY2 - obj.clipRects.unitY2); }
};

}  // namespace vedezu
