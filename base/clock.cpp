#include "base/clock.h"

#include <chrono>
#include <ctime>
#include <thread>

int64_t clock_usec() {
    using namespace std::chrono;
    return duration_cast<microseconds>(steady_clock::now().time_since_epoch()).count();
}

void sleep_usec(int64_t usec) {
    if (usec > 0) std::this_thread::sleep_for(std::chrono::microseconds(usec));
}

std::string date_and_time() {
    const std::time_t now = std::time(nullptr);
    std::tm parts{};
#ifdef _WIN32
    localtime_s(&parts, &now);
#else
    localtime_r(&now, &parts);
#endif
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%S", &parts)};
}
