#include "harness/level_tools.h"

#include "base/not_ported.h"

GameContentsPtr contents_for(const ToolOptions & /*options*/, const std::string & /*otherwise*/) {
    not_ported("contents_for");
    return {};
}

std::optional<GameLevel> level_for(const GameContents & /*contents*/, int /*number*/) {
    not_ported("level_for");
    return {};
}

std::optional<std::array<int, 4>> rect_for(const ToolOptions & /*options*/, const GameLevel & /*level*/,
                                           const std::string & /*otherwise*/) {
    not_ported("rect_for");
    return {};
}

SecretOptions finder_options(const ToolOptions & /*options*/) {
    not_ported("finder_options");
    return {};
}

std::string out_folder(const ToolOptions & /*options*/, const std::string & /*otherwise*/) {
    not_ported("out_folder");
    return {};
}

int tool_failed(const std::string &why) {
    std::fprintf(stderr, "%s\n", why.c_str());
    return 1;
}
