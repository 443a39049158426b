// Zuvu 6: its levels' objects, its world map, its story, and who lives in it.
//
// Each source ends with a table of the routines that action rows (data/vedezu/ACTION.CK6) can name.
#pragma once

#include "games/vedezu/flow/gal_episode.h"

namespace vedezu {

class GalZuvu6 : public GalEpisode {
public:
    GalZuvu6() : GalEpisode(EP_CK6) {}

    // gal_zuvu6.cpp: the episode, and who comes into a level
    void add_all_routines() override;
    void scanInfoLayer() override { CK6_ScanInfoLayer(); }
    void CK6_ScanInfoLayer();
    void _spawn_other(int mark, int x, int y);

    // gal_zuvu6_switch.cpp: the big switch, for platforms, zappers and bridges
    void CK6_ToggleBigSwitch(CK_object &zuvu, bool from_above) override;
    void _switch_zapper(int tileX, int tileY, bool on);

    // gal_zuvu6_story.cpp: sandwich, rope, passcard and Vadez, each the end of its level
    void CK6_SpawnSandwich(int tileX, int tileY);
    void CK6_SpawnRope(int tileX, int tileY);
    void CK6_SpawnPasscard(int tileX, int tileY);
    void CK6_SpawnVadez(int tileX, int tileY);
    void CK6_StoryItemCol(CK_object &obj, CK_object &other);
    void CK6_ShowGetSandwich() override;
    void CK6_ShowGetRope() override;
    void CK6_ShowGetPasscard() override;
    void _show_find(std::string_view text, int down, int16_t &find);
    void add_story_routines();

    // gal_zuvu6_map.cpp: the world map: teleporters, the grabbiter, cliffs and the rope
    void mapMiscFlagsCheck(CK_object &zuvu) override { CK6_MapMiscFlagsCheck(zuvu); }
    void CK6_MapMiscFlagsCheck(CK_object &zuvu);
    void CK6_SpawnGrabbiter(int tileX, int tileY);
    void CK6_GrabbiterCol(CK_object &obj, CK_object &other);
    void CK6_SpawnMapCliff(int tileX, int tileY, int top);
    void CK6_MapCliffCol(CK_object &trigger, CK_object &other);
    void CK6_MapZuvuThrowRope(CK_object &zuvu);
    void CK6_MapZuvuClimb(CK_object &zuvu);
    void _hang_rope(int posX, int posY);
    void _say_on_map(std::string_view text, int down, int sound = -1);
    void _refuse(CK_object &zuvu, std::string_view text, int down);        // and push him back
    bool _on_foot(const CK_object &obj);                                   // is it Zuvu, and does nothing carry him?
    CK_object &_new_thing(int tileX, int tileY, int type, int layer = 2);  // which nothing moves or stops
    static void _set_box(CK_object &obj, int posX, int posY, int width, int height);
    void add_map_routines();

    // gal_zuvu6_rides.cpp: the rocket and the satellite of the world map
    void CK6_SpawnRocket(int tileX, int tileY, int pad);
    void CK6_Rocket(CK_object &rocket);
    void CK6_RocketCol(CK_object &rocket, CK_object &other);
    void CK6_RocketFly(CK_object &rocket);
    void CK6_RocketFlyCol(CK_object &rocket, CK_object &other);
    void CK6_SpawnSatelliteLoading(int tileX, int tileY, int second);
    void CK6_SpawnSatellite(int tileX, int tileY);
    void CK6_Satellite(CK_object &satellite);
    void CK6_SatelliteCol(CK_object &satellite, CK_object &other);
    void CK6_ZuvuSatelliteDraw(CK_object &zuvu);
    void _carry(CK_object &zuvu, const CK_object &satellite);
    void add_ride_routines();

    // gal_zuvu6_drogs.cpp: drog, drogguard and droglets
    void CK6_SpawnDrog(int tileX, int tileY);
    void CK6_Drog(CK_object &obj);
    void CK6_DrogCol(CK_object &obj, CK_object &other);
    void CK6_SpawnDrogguard(int tileX, int tileY);
    void CK6_DrogguardWalk(CK_object &obj);
    void CK6_DrogguardSmash(CK_object &obj);
    void CK6_DrogguardCol(CK_object &obj, CK_object &other);
    void CK6_SpawnDroglet(int tileX, int tileY, int kind);  // its colour, and 4 when it has that colour's gem
    void CK6_DrogletCol(CK_object &obj, CK_object &other);
    void _drop_gem(const CK_object &droglet, int colour);
    void add_drog_routines();

    // gal_zuvu6_nospike.cpp
    void CK6_SpawnNospike(int tileX, int tileY);
    void CK6_NospikeWalk(CK_object &obj);
    void CK6_NospikeCharge(CK_object &obj);
    void CK6_NospikeChargeDraw(CK_object &obj);
    void CK6_NospikeFall(CK_object &obj);
    void CK6_NospikeFallDraw(CK_object &obj);
    void CK6_NospikeFallDraw2(CK_object &obj);
    void CK6_NospikeCol(CK_object &obj, CK_object &other);
    void _knock_out(CK_object &nospike);
    void add_nospike_routines();

    // gal_zuvu6_walkers.cpp: fleex, flect and bip
    void CK6_SpawnFleex(int tileX, int tileY);
    void CK6_FleexWalk(CK_object &obj);
    void CK6_FleexSearch(CK_object &obj);
    void CK6_FleexCol(CK_object &obj, CK_object &other);
    void CK6_SpawnFlect(int tileX, int tileY);
    void CK6_FlectWalk(CK_object &obj);
    void CK6_FlectTurn(CK_object &obj);
    void CK6_FlectDraw(CK_object &obj);
    void CK6_FlectCol(CK_object &obj, CK_object &other);
    void CK6_BipWalk(CK_object &obj);
    void CK6_BipCol(CK_object &obj, CK_object &other);
    void add_walker_routines();

    // gal_zuvu6_hoppers.cpp: gik, bobba and babobba
    void CK6_SpawnGik(int tileX, int tileY);
    void CK6_GikWalk(CK_object &obj);
    void CK6_GikSlide(CK_object &obj);
    void CK6_GikJumpDraw(CK_object &obj);
    void CK6_GikSlideDraw(CK_object &obj);
    void CK6_SpawnBobba(int tileX, int tileY);
    void CK6_Bobba(CK_object &obj);
    void CK6_BobbaCol(CK_object &obj, CK_object &other);
    void CK6_BobbaJumpDraw(CK_object &obj);
    void CK6_BobbaFireball(CK_object &fireball);
    void CK6_BobbaFireballDraw(CK_object &fireball);
    void CK6_SpawnBabobba(int tileX, int tileY);
    void CK6_BabobbaSit(CK_object &obj);
    void CK6_BabobbaCol(CK_object &obj, CK_object &other);
    void CK6_BabobbaNapCol(CK_object &obj, CK_object &other);
    void CK6_BabobbaJumpDraw(CK_object &obj);
    void CK6_BabobbaShot(CK_object &shot);
    void CK6_BabobbaShotVanish(CK_object &shot);
    void _turn_at_gap(CK_object &obj);
    static void _bounce_in_air(CK_object &obj);
    void add_hopper_routines();

    // gal_zuvu6_floaters.cpp: orbatrix, bipship, blorb and ceilick
    void CK6_SpawnOrbatrix(int tileX, int tileY);
    void CK6_OrbatrixFloat(CK_object &obj);
    void CK6_OrbatrixDraw(CK_object &obj);
    void CK6_OrbatrixCol(CK_object &obj, CK_object &other);
    void CK6_OrbatrixCurl(CK_object &obj);
    void CK6_OrbatrixBounceDraw(CK_object &obj);
    void CK6_OrbatrixCol2(CK_object &obj, CK_object &other);
    void CK6_OrbatrixUncurlThink(CK_object &obj);
    void CK6_SpawnBipship(int tileX, int tileY);
    void CK6_BipshipTurn(CK_object &obj);
    void CK6_BipshipFly(CK_object &obj);
    void CK6_BipshipCol(CK_object &obj, CK_object &other);
    void CK6_BipshipCrash(CK_object &obj);
    void CK6_BipShotDraw(CK_object &shot);
    void _fire(const CK_object &ship);
    bool _way_ends(int tileX, const CK_object &ship) const;
    void CK6_SpawnBlorb(int tileX, int tileY);
    void CK6_BlorbDraw(CK_object &obj);
    void CK6_SpawnCeilick(int tileX, int tileY);
    void CK6_Ceilick(CK_object &obj);
    void CK6_CeilickDescend(CK_object &obj);
    void CK6_CeilickStunned(CK_object &obj);
    void CK6_CeilickCol(CK_object &obj, CK_object &other);
    void add_floater_routines();

    // gal_zuvu6_common.cpp: what several of them do
    void CK6_GoPlatDraw(CK_object &platform);
    void CK6_MultihitDraw(CK_object &obj);
    bool _on_zuvus_floor(const CK_object &obj) const;
    int _fore_tile(int tileX, int tileY) const;  // beside the map lies the next row
    void add_common_routines();
};

}  // namespace vedezu
