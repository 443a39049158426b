// The log: lines on standard output and in logs/tovaglider.log of the system's own data folder.
#pragma once

#include <string>

void start_log();  // opens the file (the last few runs' files are kept); without it, standard output only
void log_line(const std::string &text);   // written whole, from any thread; line breaks inside become blanks
void log_error(const std::string &text);  // a broken internal expectation: on the error output, and the program goes on
std::string log_path();
