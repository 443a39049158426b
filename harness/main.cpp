// Where the program begins: a tool named with --tool=NAME, else the main screen.
#include <SDL_main.h>  // on Windows it turns the arguments into UTF-8

#include "harness/tools.h"

int main(int argc, char **argv) { return run_program(argc, argv); }
