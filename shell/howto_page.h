// "How to add games": where the program looks for them, and what it needs of each.
#pragma once

#include <string>
#include <vector>

#include "shell/launcher_page.h"

class HowtoPage : public LauncherPage {
public:
    explicit HowtoPage(bool phone) : phone(phone) {}
    void open() override;

    struct Line {
        bool heading;
        std::string text;
    };
    static std::vector<Line> lines(bool phone);

private:
    const bool phone;
};
