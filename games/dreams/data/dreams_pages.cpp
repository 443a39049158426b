#include "games/dreams/data/dreams_pages.h"

#include <algorithm>

namespace dreams {

// A text in the program ends at a zero; the next one follows at once, or behind further zeros.
struct TextPlace {
    size_t from = 0, to = 0;
};

static TextPlace text_around(std::string_view image, size_t at) {
    const size_t before = image.rfind('\0', at), after = image.find('\0', at);
    return {before == std::string_view::npos ? 0 : before + 1, std::min(after, image.size())};
}

static TextPlace neighbour(std::string_view image, const TextPlace &text, int way) {
    const size_t at = way > 0     ? image.find_first_not_of('\0', text.to)
                      : text.from ? image.find_last_not_of('\0', text.from - 1)
                                  : std::string_view::npos;
    return at == std::string_view::npos ? TextPlace{} : text_around(image, at);
}

// A page of a window or two, in letters that can be printed. Other texts of the program hardly have lines.
static std::string page_at(std::string_view image, const TextPlace &text) {
    constexpr size_t SHORTEST = 16, LONGEST = 900;
    const std::string page(image.substr(text.from, text.to - text.from));
    const auto printable = [](char c) { return (c >= ' ' && c < 127) || c == '\n' || c == '\r' || c == '\t'; };
    const bool good = page.size() >= SHORTEST && page.size() <= LONGEST && std::ranges::all_of(page, printable) &&
                      std::ranges::count(page, '\n') > 1;
    return good ? page : "";
}

ProgramPages find_pages(ByteView image_bytes, bool later) {
    const std::string_view image(reinterpret_cast<const char *>(image_bytes.data()), image_bytes.size());
    ProgramPages pages;
    if (const size_t at = image.find("SPACE to Start"); at != std::string_view::npos) {
        const TextPlace text = text_around(image, at);
        pages.publisher = page_at(image, text);
        for (const int way : {-1, 1})
            if (pages.credits.empty()) pages.credits = page_at(image, neighbour(image, text, way));
    }
    const int before = later ? 2 : 3, after = later ? 0 : 1;  // pages around the one that says so
    for (size_t at = 0; pages.finale.empty() && (at = image.find("THE END", at)) != std::string_view::npos; ++at) {
        TextPlace text = text_around(image, at);
        for (int i = 0; i < before; ++i) text = neighbour(image, text, -1);
        for (int i = 0; i <= before + after; ++i, text = neighbour(image, text, 1))
            pages.finale.push_back(page_at(image, text));
        if (std::ranges::find(pages.finale, "") != pages.finale.end()) pages.finale.clear();
    }
    return pages;
}

}  // namespace dreams
