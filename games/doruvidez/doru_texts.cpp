// The wording of Zuvu 1-3 that is this program's own: short, warm and a little funny. Each text fits its window to the
// letter; tests/games/doru_texts_test.cpp holds the sizes.
#include "games/doruvidez/doru_texts.h"

namespace doru {

namespace {
// Keeps the wording as pairs of key and text in one compile-time table, and hands out a text by
// its key. A caller names the key as a literal, as the finale of Zuvu 1 does, or builds it from a
// number, as ShowMessage does from the level; the lookup walks the table and gives back a view of
// the stored letters. Nothing is loaded or changed while the program runs, so there is no order of
// calls to keep. Lines are broken by hand in the entries, since the lookup neither wraps nor trims
// what it returns.
struct Text {
    // Both are views of string literals, which live as long as the program, so the table can be
    // constexpr and owns no memory. Entries are filled by position, key before text, and the
    // compiler cannot tell a swapped pair, as both have one type. Neighbouring literals are
    // joined: a line without its \n runs into the next, and a comma lost after the key would glue
    // the text to the key and leave the text empty. Spaces at the ends of a line and a closing \n
    // belong to the text and reach the caller as written.
    std::string_view key, text;
};

// clang-format off
constexpr Text TEXTS[] = {
    {"about",
     "Zuvu is made by people who like\n"
     "small games. Copy this one for your\n"
     "friends: that is how games travel.\n"
     "Please copy all of it.\n"
     "\n"
     "If you still play it after a week,\n"
     "write to us. We read every letter,\n"
     "mostly about the pogo stick, and it\n"
     "makes the next game come sooner.\n"
     "\n"
     "Nobody here wears a tie, but we are\n"
     "quite serious about jumping.\n"
     "Thank you, and mind the ice!"},
    {"z1.finale.1",
     "With all four parts aboard, Zuvu\n"
     "tightens the last bolt. The Bean-\n"
     "Bag Rocket coughs, spits a little\n"
     "sand, and hums like new."},
    {"z1.finale.2",
     "Home at last! All the\n"
     "windows are dark. Time\n"
     "for bed, fast..."},
    {"z1.finale.3",
     "\"Did you hear that,\n"
     "dear? It came from\n"
     "Zuvu's room.\""},
    {"z1.finale.4",
     "\"Zuvu? Are you up?\"\n"
     "WHY IS THERE\n"
     "SAND ON THE\n"
     "STAIRS?!"},
    {"z1.finale.5",
     "\"Homework, Mum. It's\n"
     "geology.\""},
    {"z1.finale.6",
     "\"At midnight? Off with\n"
     "that helmet, teeth, and\n"
     "bed. Not one word!\""},
    {"z1.finale.7",
     "\"Yes, Mum.\""},
    {"z1.finale.8",
     "\"Good night, dear.\""},
    {"z1.finale.9",
     "But high above his bed\n"
     "hangs a ship that is no\n"
     "star, and it takes aim\n"
     "at a very small\n"
     "planet..."},
    {"z1.finale.10",
     "More in Zuvu 2!"},
    {"z1.order",  // a ziva stands in the middle of the last five lines
     "            ZUVU HAS MORE TO DO!\n"
     "            Three episodes make one\n"
     "            story, and you hold the\n"
     "            first of them:\n"
     "            1 Lost on Mars         yours\n"
     "            2 Earth Has a Problem $ 1.00\n"
     "            3 Zuvu Must Fly       $ 1.00\n"
     "     All three, in a box with a ribbon: $ 2\n"
     "    * Forty-eight levels, all of them jumpy\n"
     "    * A hint sheet with a map and a joke\n"
     "    * Secrets that even we forgot\n"
     "    * Our lasting gratitude\n"
     "\n"
     "     SMALL GAMES SHED      Terms: coins,\n"
     "     Third Door Left       stamps and, on\n"
     "     Anytown               Fridays, soup.\n"
     "     Which size of         disk do you use?\n"
     "     Or telephone.         Let it ring."},
    {"z1.message.2",
     "You hear in your\n"
     "mind:\n"
     "\n"
     "It is too bad that\n"
     "you cannot read the\n"
     "Standard Galactic\n"
     "Alphabet, human."},
    {"z1.message.6",
     "A message echoes in\n"
     "your head:\n"
     "\n"
     "The teleporter in\n"
     "the ice will send\n"
     "you to the dark side\n"
     "of Mars."},
    {"z1.message.9",
     "A voice buzzes in\n"
     "your mind:\n"
     "\n"
     "There is a hidden\n"
     "city. Look in the\n"
     "dark area of the\n"
     "city to the south."},
    {"z1.message.10",
     "You see these words\n"
     "in your head:\n"
     "\n"
     "You will need a\n"
     "raygun in the end,\n"
     "but not to shoot the\n"
     "Doruvide..."},
    {"z1.message.11",
     "You hear in your\n"
     "mind:\n"
     "\n"
     " GAAARRRRRGG!"},
    {"z1.message.12",
     "A Zivaish whisper\n"
     "says:\n"
     "\n"
     "Look for dark, hidden\n"
     "bricks. You can see\n"
     "naught but their\n"
     "upper left corner."},
    {"z1.message.15",
     "A Zivay mind-thought\n"
     "bellows:\n"
     "\n"
     "You cannot kill the\n"
     "Doruvide Duvurodud\n"
     "directly."},
    {"z2.elder.8",
     "The Elder Doruvide\n"
     "whispers:\n"
     "\n"
     "Turn off the lights,\n"
     "little human. In the\n"
     "dark the guards are\n"
     "afraid to jump.\n"
     "Are you?"},
    {"z2.elder.10",
     "The Elder Doruvide\n"
     "whispers:\n"
     "\n"
     "We are not wicked. The\n"
     "Great Mind thinks for\n"
     "us, and it thinks such\n"
     "nasty thoughts.\n"
     "Where it hides we do\n"
     "not know. It calls\n"
     "itself a friend.\n"
     "Find it, please!"},
    {"z2.finale.1",
     "The last ray is scrap metal,\n"
     "and eight cities go on with\n"
     "their breakfast.\n"
     "Zuvu waves at the mothership,\n"
     "in case somebody waves back,\n"
     "and turns for home."},
    {"z2.finale.2",
     "The mothership limps off as\n"
     "well, slowly, with a bucket\n"
     "under every leak. Nobody on\n"
     "board can remember why they\n"
     "were so angry."},
    {"z2.finale.3",
     "\"Zuvu? Wake up, dear!\n"
     "You are late for school\n"
     "again.\""},
    {"z2.finale.4",
     "\"But Mum, I saved the\n"
     "Earth last night!\n"
     "There was a ship as big\n"
     "as the moon, and eight\n"
     "rays, and robots,\n"
     "and a lot of them threw\n"
     "things at me!\""},
    {"z2.finale.5",
     "\"That is nice, dear.\n"
     "Did you thank the people\n"
     "for having you?\n"
     "Now put your shoes on.\""},
    {"z2.finale.6",
     "\"Oh, Mum.\""},
    {"z2.finale.7",
     "More in Zuvu 3!"},
    {"z2.order",
     "        THE ZUVU TRILOGY\n"
     "\n"
     " 1  Lost on Mars\n"
     " 2  The Earth Has a Problem\n"
     " 3  Zuvu Must Fly\n"
     "\n"
     "Send for all three and you get the\n"
     "end of the story, a map that can be\n"
     "folded wrongly, and our warm thanks.\n"
     "\n"
     "     THE SMALL GAMES SHED\n"
     "     Third Door on the Left\n"
     "     Anytown\n"
     "\n"
     "Or telephone. If nobody answers, we\n"
     "are playing, and will be right back."},
    {"z3.boss.1",
     "Uh-oh"},
    {"z3.boss.2",
     "Not... you!?"},
    {"z3.boss.3",
     "RAVODUR THE AWFUL!"},
    {"z3.boss.4",
     "You hid my lunch in the first class. I\n"
     "won the spelling prize. You glued down\n"
     "my pogo stick, and I won at that too.\n"
     "Then you left for the stars, and we\n"
     "all thought that you were at the spa.\n"},
    {"z3.boss.5",
     "And all the time it was YOU! My sky\n"
     "full of rays, my bedtime in ruins,\n"
     "my friends the Doruvidez under a spell\n"
     "that makes them rude! It ends today,\n"
     "believe me!\n"},
    {"z3.boss.6",
     "\"Why the Earth, Ravodur? Always\n"
     "on a school night, as well!?\"\n"},
    {"z3.boss.7",
     "Because it is THERE, small one,\n"
     "and because you are fond of it...\n"
     "My mind moved every one of them.\n"
     "Yours was the one that it missed!"},
    {"z3.boss.8",
     "Then I will come up and unplug it!"},
    {"z3.boss.9",
     "Come up then, do! Only one very small\n"
     "thing stands in your way. Do you like\n"
     "the new CRUSHING MACHINE?"},
    {"z3.ship.1",
     "Zuvu rests in his ship. He eats\n"
     "half a sandwich, and a whole\n"
     "one after that, and goes on to\n"
     "find the Great Mind."},
    {"z3.ship.2",
     "The pilot's seat is warm. Zuvu\n"
     "shuts one eye, then the next,\n"
     "and wakes up for a Great Mind."},
    {"z3.ship.3",
     "Zuvu tidies the ship: he pushes\n"
     "the heap to the far side. \n"
     "Then he looks for the Great Mind\n"
     "again, now much tidier too."},
    {"z3.ship.4",
     "The radio plays a slow waltz\n"
     "that Zuvu dances with his pogo.\n"
     "Then he is off again, for \n"
     "there is a Great Mind about."},
    {"z3.finale.1",
     "With Ravodur gone, the Doruvidez shake\n"
     "their heads. Nobody tells them what \n"
     "to think any more, and the first thing\n"
     "that they think is: where's breakfast?\n"},
    {"z3.finale.2",
     "\"Zuvu, little one with the round hat! \n"
     "You came alone, you jumped on most of \n"
     "us, and you were right to do it. So  \n"},
    {"z3.finale.3",
     "we wish to give you the highest honour\n"
     "that we have: the Big Shiny Medal, and\n"
     "a lifetime of free pizza!\"\n"},
    {"z3.finale.4",
     "\"Oh, wow...\"\n"},
    {"z3.finale.end",
     "The end...\n"
     " (or so?)\n"},
    {"z3.order",
     "            THE ZUVU TRILOGY\n"
     "    is complete: three episodes, and\n"
     "      this is how the story ends.\n"
     "\n"
     " Missing one? All three cost $ 2, with\n"
     "   * every level we could think of\n"
     "   * a poster of the sea monster\n"
     "   * a hint sheet, for emergencies\n"
     "   * a handwritten thank-you\n"
     "\n"
     " THE SMALL GAMES SHED   We take coins,\n"
     " Third Door             stamps or soup.\n"
     " on the Left            No cheques over\n"
     " Anytown                a million.\n"
     "\n"
     " Any size of disk, and one of biscuit.\n"
     " Or telephone. Let it ring a while."},
};
// clang-format on
}  // namespace

// The result points into the table's literals, so a caller may keep it or cut it with substr
// without copying, as _finale_home does to type the first line of z1.finale.4 and print the rest.
// The key is read during the call alone and may be a temporary, such as the one that ShowMessage
// formats: on level 6 it asks for z1.message.6. Keys must match to the letter, case and dots
// included. A key that is renamed in the table must be renamed at its callers too, since the
// compiler does not link the two.
std::string_view doru_text(std::string_view key) {
    // A plain scan from the top is enough for a few dozen entries that are asked for once per
    // window. The first match wins, so a second entry with the same key would compile and stay
    // unreachable; apart from that the order of entries has no effect. The comparison covers the
    // whole length: z1.finale.1 has 11 characters and z1.finale.10 has 12, so the shorter key does
    // not find the longer one. The loop's reference ends with the loop, but the returned view is a
    // copy of pointer and length and stays valid.
    for (const Text &entry : TEXTS)
        if (entry.key == key) return entry.text;
    // A key without an entry is no error here: the caller gets an empty view and no report, so a
    // misspelt key shows up as missing words. Zuvu 1 has messages for levels 2, 6, 9, 10, 11, 12
    // and 15, so a message tile on level 3 would ask for z1.message.3 and end here. Code that cuts
    // the result must bear the empty case.
    return "";
}

}  // namespace doru
