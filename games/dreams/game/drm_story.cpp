#include "games/dreams/game/drm_story.h"

#include <algorithm>
#include <array>
#include <string_view>

namespace dreams {

static bool is_page(std::string_view text) {
    constexpr size_t SHORTEST = 24, LONGEST = 700, FEWEST_LINES = 3;
    const auto printable = [](char c) { return c == '\n' || (c >= ' ' && c <= '~'); };
    return text.size() >= SHORTEST && text.size() <= LONGEST && std::ranges::all_of(text, printable) &&
           size_t(std::ranges::count(text, '\n')) + 1 >= FEWEST_LINES;
}

// Texts lie one after the other, each with a 0 behind it. Gives `count` of them, of which the one with `mark` in it is
// number `place`; none unless all of them look like pages.
static std::vector<std::string> pages_around(ByteView image, std::string_view mark, size_t place, size_t count) {
    const std::string_view program(reinterpret_cast<const char *>(image.data()), image.size());
    for (size_t at = program.find(mark); at != program.npos; at = program.find(mark, at + 1)) {
        size_t start = at;
        for (size_t zeros = 0; start > 0; --start)
            if (!program[start - 1] && zeros++ == place) break;
        std::vector<std::string> pages;
        while (pages.size() < count) {
            const std::string_view page = program.substr(start, program.find('\0', start) - start);
            if (!is_page(page)) break;
            pages.emplace_back(page);
            start = std::min(start + page.size() + 1, program.size());
        }
        if (pages.size() == count) return pages;
    }
    return {};
}

std::vector<StoryPage> finale_pages(const DreamsData &data) {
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
        "and his pajamas smell of\n"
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

    const std::vector<std::string> &ours = data.version.id == "e193" ? LATER : FIRST;
    const size_t the_end = data.version.id == "e193" ? 2 : 3;
    std::vector<std::string> texts = pages_around(data.image, "THE END", the_end, ours.size());
    if (texts.empty()) texts = ours;
    std::vector<StoryPage> pages;
    for (std::string &text : texts) pages.push_back({std::move(text), DOWN[pages.size()]});
    return pages;
}

TitlePages title_pages(const DreamsData &data) {
    const std::vector<std::string> found = pages_around(data.image, "SPACE to Start", 1, 2);
    if (!found.empty()) return {found[0], found[1]};
    return {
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
}

}  // namespace dreams
