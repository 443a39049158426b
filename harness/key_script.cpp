/*
 * Turns a script into a list of keys in the order of its lines and stops at the first line that
 * can't be read.
 */
#include "harness/key_script.h"

#include <sstream>

#include "base/files.h"
#include "base/text.h"

bool read_key_script(const std::string &path, std::vector<ScriptedKey> &keys, std::string &error) {
    const auto text = read_text(path, 16 << 20, &error);
    if (!text) return false;
    int number = 0;
    for (const std::string &line : split(*text, '\n')) {
        ++number;
        if (strip(line).empty() || strip(line)[0] == '#') continue;
        std::istringstream in(line);
        ScriptedKey key;
        std::string way;
        // Further words are ignored: "1.5 28 down enter" is a press at 1.5 seconds.
        if (!(in >> key.at >> key.scancode >> way) || (way != "down" && way != "up")) {
            error = text_format("line %d is not \"SECONDS SCANCODE down|up\"", number);
            return false;
        }
        key.down = way == "down";
        // After a later error, the keys read so far stay in the list.
        keys.push_back(key);
    }
    return true;
}
