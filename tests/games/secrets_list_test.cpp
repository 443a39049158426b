/*
 * Reads tables of secrets from JSON text and checks which cells and kinds each level gets, and
 * that entries of the wrong shape add nothing while sound ones beside them still count.
 */
#include "games/secrets/secrets_list.h"

#include <gtest/gtest.h>

using Cells = SecretsList::Cells;

TEST(SecretsList, ReadsTheCellsOfEachLevel) {
    const auto levels = SecretsList::read(R"({"game": "zuvu1", "levels": {
        "3": [{"id": "a", "cells": [[2, 5, 3, 5], [7, 1, 7, 2]]},
              {"kind": "trap", "cells": [[3, 5, 4, 5]]},
              {"kind": "secret", "cells": [[4, 5, 4, 5]]}],
        "12": [{"kind": "trap"}]}})");
    // An entry without a kind is a secret, and where entries overlap the later one wins: (3, 5)
    // turns from secret to trap, (4, 5) from trap to secret.
    const Cells expected = {{{2, 5}, SecretsList::SECRET},
                            {{3, 5}, SecretsList::TRAP},
                            {{4, 5}, SecretsList::SECRET},
                            {{7, 1}, SecretsList::SECRET},
                            {{7, 2}, SecretsList::SECRET}};
    ASSERT_EQ(levels.size(), 2u);
    EXPECT_EQ(levels.at(3), expected);
    EXPECT_TRUE(levels.at(12).empty());
}

TEST(SecretsList, TakesNothingFromWhatIsNotSound) {
    const auto cells = [](const std::string &cells) {
        return SecretsList::read("{\"levels\": {\"1\": [{\"cells\": [" + cells + "]}]}}").at(1).size();
    };
    EXPECT_EQ(cells("[5, 1, 4, 1]"), 0u) << "ends before it begins";
    EXPECT_EQ(cells("[1, 2, 3]"), 0u) << "too short";
    EXPECT_EQ(cells("[0, 0, \"a\", 1], 7, [1, 1, 1, 1]"), 1u);
    // Rectangles are cut to columns and rows 0-511, so these huge numbers give 512 * 512 = 262144
    // cells and no endless loop.
    EXPECT_EQ(cells("[-9, -9, 1e300, 9000000000]"), 512u * 512u) << "no level is larger";

    for (const char *text :
         {"", "[]", "{", "{}", "{\"levels\": []}", "{\"levels\": {\"one\": [], \"2\": {}, \"\": []}}"})
        EXPECT_TRUE(SecretsList::read(text).empty()) << text;
    EXPECT_EQ(SecretsList::cells("CK9", 1), nullptr);
    EXPECT_EQ(SecretsList::cells("CK1", 1), nullptr) << "the program comes without a table";
}
