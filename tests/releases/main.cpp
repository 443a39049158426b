// made_up_releases FOLDER: writes the made-up games and the table that lets the program know them.
// made_up_releases --sheet=FILE.png: everything drawn in them, to look at.
// made_up_releases --walk: what is wrong with a level for whoever plays it.
#include <cstdio>
#include <string>

#include "tests/releases/build.h"

int main(int count, char **words) {
    const std::string what = count == 2 ? words[1] : "";
    if (what.rfind("--sheet=", 0) == 0) {
        write_sheets(what.substr(8));
        return 0;
    }
    if (what == "--walk") {
        for (const std::string &id : MADE_UP_IDS) printf("%s", walk_report(id).c_str());
        return 0;
    }
    if (what.empty() || what[0] == '-') {
        fprintf(stderr, "made_up_releases FOLDER | --sheet=FILE.png | --walk\n");
        return 2;
    }
    std::string error;
    if (!write_releases(what, &error)) {
        fprintf(stderr, "%s\n", error.c_str());
        return 1;
    }
    printf("Play them with: tovaglider --sample=%s\n", what.c_str());
}
