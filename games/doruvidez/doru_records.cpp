// The byte forms of saved games and high scores, and the texts of routine names.
#include "games/doruvidez/doru_records.h"

#include <algorithm>
#include <string_view>

namespace doru {

// Saved games and score tables are written and read field by field, so each to_bytes and its
// from_bytes must name the same fields in the same order and width, and SIZE must change with
// them. Both readers check the length before they assign anything, which leaves the object as it
// was when a buffer is refused. Routine names are made from the same DORU_ROUTINES list as the Fn
// enum, so a name's index is its enum value.
static constexpr const char *NAMES[] = {"",
#define DORU_ROUTINE(name) #name,
                                        DORU_ROUTINES(DORU_ROUTINE)
#undef DORU_ROUTINE
};

const char *fn_name(Fn routine) { return routine < Fn::COUNT ? NAMES[size_t(routine)] : ""; }

std::optional<Fn> fn_by_name(std::string_view name) {
    for (size_t i = 0; i < size_t(Fn::COUNT); ++i)
        if (name == NAMES[i]) return Fn(i);
    return std::nullopt;
}

Bytes GameState::to_bytes() const {
    ByteWriter out;
    for (const bool flag : {gotJoystick, gotVacuum, gotEverclear, gotPogo, gotBattery}) out.u16(flag);
    for (const bool flag : keys) out.u16(flag);
    for (const bool flag : leveldone) out.u16(flag);
    out.i16(lives), out.i16(ammo);
    for (const int32_t value : {score, worldx, worldy, worldoriginx, worldoriginy}) out.i32(value);
    for (const int16_t city : citySaved) out.i16(city);
    out.i16(spare);
    return out.data;
}

bool GameState::from_bytes(ByteView bytes) {
    // 25 flags of 2 bytes take 50, lives and ammo 4, five 32-bit values 20, eight cities 16 and
    // the spare word 2: 92 in all.
    if (bytes.size() != SIZE) return false;
    ByteReader in(bytes);
    for (bool *flag : {&gotJoystick, &gotVacuum, &gotEverclear, &gotPogo, &gotBattery}) *flag = in.u16() != 0;
    for (bool &flag : keys) flag = in.u16() != 0;
    for (bool &flag : leveldone) flag = in.u16() != 0;
    lives = in.i16(), ammo = in.i16();
    for (int32_t *value : {&score, &worldx, &worldy, &worldoriginx, &worldoriginy}) *value = in.i32();
    for (int16_t &city : citySaved) city = in.i16();
    spare = in.i16();
    return true;
}

size_t HighScores::place_of(int32_t score) const {
    size_t place = 0;
    while (place < rows.size() && score <= rows[place].score) ++place;
    return place;
}

void HighScores::add(const Row &row) {
    const size_t place = place_of(row.score);
    if (place == rows.size()) return;
    // Moving from the back keeps the overlapping rows intact, and the last row drops out: with
    // place 2, rows 2 to 5 go to 3 to 6 and the old row 6 is lost.
    std::move_backward(rows.begin() + ptrdiff_t(place), rows.end() - 1, rows.end());
    rows[place] = row;
}

// The table is stored column by column.
static constexpr int16_t HighScores::Row::*COLUMNS[] = {&HighScores::Row::gotJoystick,  &HighScores::Row::gotBattery,
                                                        &HighScores::Row::gotEverclear, &HighScores::Row::gotVacuum,
                                                        &HighScores::Row::citiesSaved,  &HighScores::Row::spare};
static constexpr size_t NAME_FIELD = 13;

Bytes HighScores::to_bytes() const {
    ByteWriter out;
    for (const Row &row : rows) out.i32(row.score);
    for (const auto column : COLUMNS)
        for (const Row &row : rows) out.i16(row.*column);
    for (const Row &row : rows) {
        const size_t end = out.data.size() + NAME_FIELD;
        out.text(std::string_view(row.name).substr(0, NAME_FIELD));
        out.fill_to(end);
    }
    out.u8(0);
    return out.data;
}

bool HighScores::from_bytes(ByteView bytes) {
    // Scores take 28 bytes, columns 84 and names 91, which makes 203; the closing byte isn't read,
    // so it may be absent.
    if (bytes.size() < SIZE - 1) return false;
    ByteReader in(bytes);
    for (Row &row : rows) row.score = in.i32();
    for (const auto column : COLUMNS)
        for (Row &row : rows) row.*column = in.i16();
    for (Row &row : rows) {
        row.name = in.text(NAME_FIELD);
        // A name that fills all 13 bytes has no zero to cut at and stays whole.
        row.name.resize(row.name.find('\0') == std::string::npos ? row.name.size() : row.name.find('\0'));
    }
    return true;
}

}  // namespace doru
