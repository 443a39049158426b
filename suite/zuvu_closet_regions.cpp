// Which pixel of a frame belongs to which of Zuvu's clothes. His colours tell most of them; where two clothes share one, the
// pixels around decide, and where shirt and pants are one garment, the waist does.
#include "suite/zuvu_closet.h"

#include <algorithm>

#include "base/text.h"

namespace {

using Choice = ClothesRule::Choice;

class Dresser {
public:
    Dresser(GameFamily family, const ImageRecord &img) : img(img), worn(img.pixels.size(), Choice{NO_CLOTHES, 0}) {
        for (const ClothesRules &known : CLOTHES_RULES)
            if (known.family == family) rules = &known;
    }

    ZuvuCloset::Regions sort() {
        if (!rules) return {Bytes(worn.size()), ""};
        sort_by_color();
        ask_neighbours();
        if (rules->waist > 0) split_at_waist();
        check_order();
        ZuvuCloset::Regions result{Bytes(worn.size()), join(notes, "; ")};
        for (size_t i = 0; i < worn.size(); ++i)
            if (worn[i].region) result.codes[i] = uint8_t(ZuvuCloset::code_of(worn[i].region, worn[i].tone));
        return result;
    }

private:
    void sort_by_color() {
        for (size_t i = 0; i < worn.size(); ++i) {
            const auto rule = std::ranges::find(rules->rules, int(img.pixels[i]), &ClothesRule::color);
            if (!img.cover[i] || rule == rules->rules.end()) continue;
            if (rule->choices.size() == 1)
                worn[i] = rule->choices[0];
            else
                open.push_back({i, &rule->choices});
        }
    }

    // Each pixel that was decided helps its neighbours, those after it in the same pass.
    void ask_neighbours() {
        const auto decide = [&](const OpenPixel &pixel) {
            const std::optional<Choice> choice = most_around(pixel);
            if (choice) worn[pixel.at] = *choice;
            return choice.has_value();
        };
        while (std::erase_if(open, decide) > 0) {
        }
        if (!open.empty()) note(text_format("%d pixels of a shared colour no neighbour settles", open.size()));
    }

    struct OpenPixel {
        size_t at;
        const std::vector<Choice> *choices;
    };
    std::optional<Choice> most_around(const OpenPixel &pixel) const {
        const int x = int(pixel.at) % img.w, y = int(pixel.at) / img.w;
        std::array<int, CLOTHES_REGIONS.size() + 1> votes{};
        for (int row = std::max(0, y - 1); row <= std::min(img.h - 1, y + 1); ++row)
            for (int column = std::max(0, x - 1); column <= std::min(img.w - 1, x + 1); ++column)
                ++votes[worn[size_t(row) * img.w + column].region];
        std::optional<Choice> winner;
        int most = 0;
        for (const Choice &choice : *pixel.choices) {
            const int count = votes[choice.region];
            if (count == most) winner.reset();
            if (count > most) winner = choice, most = count;
        }
        return winner;
    }

    void split_at_waist() {
        int top = img.h, bottom = -1, left = img.w, right = -1;
        each(SHIRT, [&](int x, int y, Choice &) {
            top = std::min(top, y), bottom = std::max(bottom, y);
            left = std::min(left, x), right = std::max(right, x);
        });
        if (bottom < 0) return;
        const bool flat = 2 * (right - left) > 3 * (bottom - top);  // also with his arms out, or on the map
        const double head = helmet_column();
        const bool upright = head >= left && head <= right;
        if (flat && !upright) return note("pajamas half again wider than tall (lying down): no waist found");
        if (upright) top = body_top(top, int(head));
        const double waist = top + rules->waist * (bottom - top + 1);
        each(SHIRT, [&](int, int y, Choice &pixel) {
            if (y >= waist) pixel.region = PANTS;
        });
    }

    // Its middle; -1 without a helmet.
    double helmet_column() {
        int64_t columns = 0, count = 0;
        each(HELMET, [&](int x, int, Choice &) { columns += x, ++count; });
        return count > 0 ? double(columns) / double(count) : -1;
    }

    // An arm raised beside the helmet would move the waist up to his neck: then the body begins under the helmet's middle.
    int body_top(int top, int head) {
        int brim = -1, body = img.h;
        for (const ClothesPart part : {HELMET, TRIM})
            each(part, [&](int, int y, Choice &) { brim = std::max(brim, y); });
        if (top > brim) return top;
        each(SHIRT, [&](int x, int y, Choice &) {
            if (x == head && y > brim) body = std::min(body, y);
        });
        return body < img.h ? body : top;  // he may be upside down
    }

    // From the helmet down to the shoes; what isn't so is hardly standing, or hardly sorted.
    void check_order() {
        int before = NO_CLOTHES;
        double row_before = 0;
        for (const ClothesPart part : {HELMET, SHIRT, PANTS, SHOES}) {
            int64_t rows = 0, count = 0;
            const auto add = [&](int, int y, Choice &) { rows += y, ++count; };
            each(part, add);
            if (part == HELMET) each(TRIM, add);
            if (count == 0) continue;
            const double row = double(rows) / double(count);
            if (before && row < row_before)
                note(text_format("%s above %s (out of the top-to-bottom order)", CLOTHES_REGIONS[size_t(part - 1)].name,
                                 CLOTHES_REGIONS[size_t(before - 1)].name));
            before = part, row_before = row;
        }
    }

    template <typename Use>
    void each(ClothesPart part, Use use) {
        for (size_t i = 0; i < worn.size(); ++i)
            if (worn[i].region == part) use(int(i) % img.w, int(i) / img.w, worn[i]);
    }
    void note(const std::string &text) { notes.push_back(text); }

    const ImageRecord &img;
    const ClothesRules *rules = nullptr;
    std::vector<Choice> worn;     // by pixel
    std::vector<OpenPixel> open;  // of a colour that several clothes have
    std::vector<std::string> notes;
};

}  // namespace

ZuvuCloset::Regions ZuvuCloset::regions(GameFamily family, const ImageRecord &img) {
    return Dresser(family, img).sort();
}

// The shader GAME_IMAGES does the same.
Rgb ZuvuCloset::shade(Rgb color, int tone) {
    const auto part = [&](uint8_t value) {
        const double shaded = tone < 0    ? value + (255 - value) * 0.4
                              : tone == 0 ? value
                              : tone == 1 ? value * 0.62
                                          : value * 0.4;
        return uint8_t(shaded + 0.5);
    };
    return {part(color.r), part(color.g), part(color.b)};
}
