# room(NAME LIBRARIES...): the library of one top folder, made of every source file in it.
function(room name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${name}/*.cpp)
    list(REMOVE_ITEM sources ${CMAKE_SOURCE_DIR}/harness/main.cpp)
    add_library(${name} STATIC ${sources})
    target_link_libraries(${name} PUBLIC ${ARGN})
endfunction()

set(STANDARD_HEADERS <algorithm> <array> <atomic> <cmath> <cstdint> <functional> <map> <memory> <mutex> <optional>
    <nlohmann/json.hpp> <ranges> <set> <span> <string> <string_view> <thread> <utility> <variant> <vector>)
