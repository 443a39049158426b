// Notices a second copy of the program: a file in the user folder that holds the running one's process id.
#pragma once

#include <string>

class ProgramLock {
public:
    ProgramLock();
    ~ProgramLock();  // gives it back, if it is this program's
    ProgramLock(const ProgramLock &) = delete;

    bool other_copy_running() const;
    void take();

private:
    const std::string path;
};
