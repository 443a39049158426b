// Android's document trees: a folder that the player picked on the phone, which ordinary file access can't read.
// On other systems there is none; tests put their own in its place.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// One file or folder below a picked folder.
struct SourceEntry {
    std::string path;  // below the picked folder, "/" between the parts; comes from outside
    std::string name;  // its last part
    uint64_t size = 0;
    bool folder = false;
    std::string doc;  // what copy() takes
};

class AndroidSaf {
public:
    virtual ~AndroidSaf() = default;
    virtual std::vector<SourceEntry> list_tree(const std::string &tree, int depth = 2);
    virtual bool copy(const std::string &tree, const std::string &doc, const std::string &destination);
    std::string error = "not an Android build";

    static bool available();
    static std::shared_ptr<AndroidSaf> bridge();  // never none: without Android one that answers "not an Android build"
    static void replace(std::shared_ptr<AndroidSaf> bridge);  // for tests; none: the system's own again
};
