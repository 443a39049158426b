// The numbers come from the releases themselves. Should one be wrong, the table is found by its shape (dreams_tables.cpp).
#include "games/dreams/data/dreams_versions.h"

namespace dreams {

// Each table has its place in the unpacked image, its length in bytes and its CRC-32. EGAHEAD,
// AUDIOHHD, EGADICT and AUDIODCT are the same in both releases and only lie elsewhere; MAPHEAD and
// MAPDICT differ.
const Versions VERSIONS = {{
    {"e100",
     "EGA v1.00",
     "EGAGRAPH.KDR",
     "GAMEMAPS.KDR",
     "AUDIO.KDR",
     168768,
     {
         {"PIRACY", 84336, 4001, 2487586287u},
         {"EGAHEAD", 103952, 12068, 3117910510u},
         {"MAPHEAD", 116032, 11824, 1268555454u},
         {"AUDIOHHD", 127856, 340, 1235094719u},
         {"CONTEXT", 128208, 4759, 1538138935u},
         {"GAMETEXT", 132976, 4686, 74208040u},
         {"STORY", 137664, 2487, 3977160190u},
         {"EGADICT", 164232, 1024, 2795172354u},
         {"MAPDICT", 165256, 1020, 2326213451u},
         {"AUDIODCT", 166276, 1024, 2338395863u},
     }},
    {"e193",
     "EGA v1.93",
     "VADADIR.EGA",
     "VADADIR.MAP",
     "VADADIR.AUD",
     0,
     {
         {"EGAHEAD", 113712, 12068, 3117910510u},
         {"MAPHEAD", 125792, 11824, 729947689u},
         {"AUDIOHHD", 137616, 340, 1235094719u},
         {"CONTEXT", 137968, 1283, 1513309085u},
         {"GAMETEXT", 139264, 4256, 3219599252u},
         {"STORY", 143520, 2526, 3405520149u},
         {"EGADICT", 169918, 1024, 2795172354u},
         {"MAPDICT", 170942, 1020, 1806753330u},
         {"AUDIODCT", 171962, 1024, 2338395863u},
     }},
}};

// Changes a copy, so VERSIONS stays as it is. A known release's list replaces that of both
// versions as a whole, not table by table; without a release, or with an empty list, the built-in
// numbers hold.
Versions versions_of(const KnownRelease *known) {
    Versions versions = VERSIONS;
    if (known && !known->embedded.empty())
        for (DreamsVersion &version : versions) version.embedded = known->embedded;
    return versions;
}

}  // namespace dreams
