// One window for all tests that draw: opening it takes the driver longer than all of them together.
#pragma once

#include <gtest/gtest.h>

#include "platform/window.h"

inline Window &test_window() {
    static Window window;
    if (window.w() == 0) {
        std::string error;
        EXPECT_TRUE(window.open("Test", 64, 48, false, &error)) << error;
    }
    return window;
}
