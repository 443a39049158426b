/*
 * Hands out the words of the ending and of the two title pages, taking what data holds first and
 * the texts written here otherwise. finale_pages swaps its list as a whole and gives each page a
 * height in its window, while title_pages decides for each of its two pages alone. Both leave data
 * as it is and return copies, so the caller may keep the result after data is gone. The built-in
 * texts are static and are set up once, on the first call.
 */
#include "games/dreams/game/drm_story.h"

#include <array>

namespace dreams {

std::vector<StoryPage> finale_pages(const DreamsData &data) {
    // KING and MORNING go into both lists, so an edit here changes both endings. They have to
    // stand before LATER and FIRST, which copy them when they are set up.
    static const std::string KING =
        "The last bomb rolls up to\n"
        "King Duravi Zirid.\n"
        "He picks it up and looks.\n"
        "\n"
        "When the smoke is gone, a\n"
        "small crown lies there,\n"
        "still spinning. Nobody\n"
        "wants it.";
    static const std::string MORNING =
        "Something warm lies on\n"
        "Zuvu's face. It is the sun.\n"
        "\n"
        "His own bed, his own window,\n"
        "and his pyjamas smell of\n"
        "flowers.\n"
        "\n"
        "\"Breakfast!\" calls Mom.";
    static const std::vector<std::string> LATER = {KING,
                                                   "All over Ziravev they put\n"
                                                   "down what they were\n"
                                                   "throwing. The carrots dance.\n"
                                                   "The melons hum along.\n"
                                                   "\n"
                                                   "\"Stay for dinner!\" says a\n"
                                                   "tater in a helmet.\n"
                                                   "\n"
                                                   "\"Gladly,\" says Zuvu. \"What\n"
                                                   "is there to eat?\"\n"
                                                   "\n"
                                                   "It becomes very quiet.",
                                                   MORNING + "\n\nTHE END"};
    static const std::vector<std::string> FIRST = {KING,
                                                   "One by one the vegetables\n"
                                                   "come out of hiding. They\n"
                                                   "carry Zuvu three times\n"
                                                   "around the throne.\n"
                                                   "\n"
                                                   "\"Be our king!\" they shout.\n"
                                                   "\n"
                                                   "\"I can't,\" says Zuvu. \"I\n"
                                                   "have to be in bed by nine.\"",
                                                   MORNING,
                                                   "On his plate there lies a\n"
                                                   "single sprout. It winks.\n"
                                                   "\n"
                                                   "THE END\n"
                                                   "\n"
                                                   "Thank you for playing.\n"
                                                   "Sleep well!",
                                                   "P.S.\n"
                                                   "He ate his cake first.\n"
                                                   "The sprout still lives\n"
                                                   "on the window sill."};
    static constexpr std::array DOWN = {4, 9, 23, 18, 53};

    // Only the id e193 gets the three pages of LATER; any other version gets the five of FIRST.
    const std::vector<std::string> &ours = data.version.id == "e193" ? LATER : FIRST;
    std::vector<StoryPage> pages;
    // A list found in data replaces ours completely, even if it is shorter. pages.size() is read
    // before the push, so it is the index of the page being added: the first gets 4, the fifth 53,
    // and a sixth would start again at 4.
    for (const std::string &text : data.pages.finale.empty() ? ours : data.pages.finale)
        pages.push_back({text, DOWN[pages.size() % DOWN.size()]});
    return pages;
}

TitlePages title_pages(const DreamsData &data) {
    // Neighbouring literals join into one string, so the comma after Broccolash is what parts
    // credits from publisher.
    static const TitlePages OURS = {
        "The dreamer\n"
        "Zuvu\n"
        "\n"
        "The king\n"
        "Duravi Zirid\n"
        "\n"
        "On his nose\n"
        "Tomatooth\n"
        "\n"
        "On the vine\n"
        "Grape\n"
        "\n"
        "As himself\n"
        "Broccolash",
        "Dere Zavazo\n"
        "\n"
        "A dream in\n"
        "sixteen levels\n"
        "\n"
        "\n"
        "Press F1 for Help\n"
        "SPACE to Start"};
    const ProgramPages &found = data.pages;
    // With credits found but no publisher page, the result has the found credits beside our
    // publisher page.
    return {found.credits.empty() ? OURS.credits : found.credits,
            found.publisher.empty() ? OURS.publisher : found.publisher};
}

}  // namespace dreams
