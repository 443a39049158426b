// Real time: a steady clock in microseconds, sleeping, and the date for log lines and file names.
#pragma once

#include <cstdint>
#include <string>

int64_t clock_usec();
void sleep_usec(int64_t usec);
std::string date_and_time();  // local, YYYY-MM-DDTHH:MM:SS
