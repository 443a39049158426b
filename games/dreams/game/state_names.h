// The states that objects go through, by name, in the order of the DOS program. What each of them is stands in
// actors/drm_states.cpp.
#pragma once

#include <cstdint>

namespace dreams {

// clang-format off
enum StateName : int16_t {
    // Score box
    s_score,
    // Flower power and Dadivo bombs thrown by Zuvu
    s_flowerpower1, s_flowerpower2, s_dadivobomb1, s_dadivobomb2, s_bombexplode, s_bombexplode2, s_bombexplode3,
    s_bombexplode4, s_bombexplode5, s_bombexplode6, s_powerblink1, s_powerblink2,
    // Zuvu on the world map
    s_worldzuvu, s_worldzuvuwave1, s_worldzuvuwave2, s_worldzuvuwave3, s_worldzuvuwave4, s_worldzuvuwave5,
    s_worldzuvuwait, s_worldzuvusleep1, s_worldzuvusleep2, s_worldwalk,
    // Zuvu in levels
    s_zuvuzee1, s_zuvuzee2, s_zuvuzee3, s_zuvustand, s_zuvupauselook, s_zuvuyawn1, s_zuvuyawn2, s_zuvuyawn3,
    s_zuvuyawn4, s_zuvuwait1, s_zuvuwait2, s_zuvuwait3, s_zuvuwait4, s_zuvuwait5, s_zuvuwait6, s_zuvugosleep1,
    s_zuvugosleep2, s_zuvusleep1, s_zuvusleep2, s_zuvugetup, s_zuvudie1, s_zuvudie2, s_zuvudie3, s_zuvulookup,
    s_zuvuduck, s_zuvudrop, s_zuvupole, s_zuvuclimb1, s_zuvuclimb2, s_zuvuclimb3, s_zuvuslide1, s_zuvuslide2,
    s_zuvuslide3, s_zuvuslide4, s_zuvupolethrow1, s_zuvupolethrow2, s_zuvupolethrow3, s_zuvupolethrowup1,
    s_zuvupolethrowup2, s_zuvupolethrowup3, s_zuvupolethrowdown1, s_zuvupolethrowdown2, s_zuvupolethrowdown3,
    s_zuvuwalk1, s_zuvuwalk2, s_zuvuwalk3, s_zuvuwalk4, s_zuvuthrow1, s_zuvuthrow2, s_zuvuthrow3, s_zuvuthrow4,
    s_zuvuthrowup1, s_zuvuthrowup2, s_zuvuthrowup3, s_zuvujumpup1, s_zuvujumpup2, s_zuvujumpup3, s_zuvujump1,
    s_zuvujump2, s_zuvujump3, s_zuvuairthrow1, s_zuvuairthrow2, s_zuvuairthrow3, s_zuvuairthrowup1,
    s_zuvuairthrowup2, s_zuvuairthrowup3, s_zuvuairthrowdown1, s_zuvuairthrowdown2, s_zuvuairthrowdown3,
    // Door
    s_door, s_doorraise,
    // Flower transformation: the flower an enemy turns into, the poof into it and the poof back
    s_flower1, s_flower2, s_flower3, s_flower4, s_flower5, s_flower6, s_poofto1, s_poofto2, s_poofto3, s_poofto4,
    s_pooffrom1, s_pooffrom2, s_pooffrom3, s_pooffrom4, s_pooffrom5, s_pooffrom6, s_pooffrom7,
    // Bonus items
    s_bonus, s_bonusrise,
    // Broccolash
    s_broccowalk1, s_broccowalk2, s_broccowalk3, s_broccowalk4, s_broccosmash1, s_broccosmash2, s_broccosmash3,
    s_broccosmash4, s_broccosmash5, s_broccosmash6, s_broccosmash7, s_broccosmash8, s_broccosmash9,
    // Tomatooth
    s_tomatbounce, s_tomatbounce2,
    // Carrot
    s_carrotwalk1, s_carrotwalk2, s_carrotwalk3, s_carrotwalk4, s_carrotleap,
    // Asparagus
    s_asparwalk1, s_asparwalk2, s_asparwalk3, s_asparwalk4,
    // Grape
    s_grapewait, s_grapefall, s_grapesit, s_graperise,
    // Tater trooper
    s_taterwalk1, s_taterwalk2, s_taterwalk3, s_taterwalk4, s_taterattack1, s_taterattack2, s_taterattack3,
    // Cart
    s_cartroll1, s_cartroll2,
    // Frenchy
    s_frenchywalk1, s_frenchywalk2, s_frenchywalk3, s_frenchywalk4, s_frenchyrun1, s_frenchyrun2, s_frenchyrun3,
    s_frenchyrun4, s_frenchythrow1, s_frenchythrow2, s_frenchythrow3, s_fry1, s_fry2,
    // Melon
    s_melonside, s_melonsidespit, s_melonsidespit2, s_melondown, s_melondownspit, s_melondownspit2, s_melonseed1,
    s_melonseed2, s_melonseedd1, s_melonseedd2,
    // Squasher
    s_squasherwalk1, s_squasherwalk2, s_squasherjump1, s_squasherjump2, s_squasherwait,
    // Apel
    s_apelwalk1, s_apelwalk2, s_apelwalk3, s_apelclimb1, s_apelclimb2, s_apelslide1, s_apelslide2, s_apelslide3,
    s_apelslide4, s_apelfall,
    // Pea brain
    s_peabrainfly, s_peabrainwalk1, s_peabrainwalk2, s_peabrainwalk3, s_peabrainwalk4, s_peapodwalk1, s_peapodwalk2,
    s_peapodwalk3, s_peapodwalk4, s_peapodspit1, s_peapodspit2,
    // Duravi Zirid
    s_dadivowalk1, s_dadivowalk2, s_dadivowalk3, s_dadivowalk4, s_dadivojump, s_dadivodie, s_dadivodie2,
    s_dadivodie3, s_deathboom1, s_deathboom2, s_deathboom3, s_deathboom4, s_deathboom5, s_deathboom6,

    NUMSTATES,
    no_state = NUMSTATES  // whoever comes into it is removed at his frame's end
};
// clang-format on

}  // namespace dreams
