# What makes tovaglider a program as Windows knows them: no console, an icon, and the details that its properties show.
enable_language(RC)
configure_file(${CMAKE_SOURCE_DIR}/platform/windows/tovaglider.rc.in ${CMAKE_BINARY_DIR}/tovaglider.rc @ONLY)
target_sources(tovaglider PRIVATE ${CMAKE_BINARY_DIR}/tovaglider.rc)
set_target_properties(tovaglider PROPERTIES WIN32_EXECUTABLE ON)
find_library(SDL2_MAIN SDL2main REQUIRED)
target_link_libraries(tovaglider PRIVATE mingw32 ${SDL2_MAIN})  # the way into main() of such a program, in this order
