// One piece of work at a time on a thread of its own, whose end is told on the main thread.
//
// Made, used and destroyed on the main thread. Destroying it waits for the work: tell the work to end first.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <thread>

#include "base/clock.h"

class Worker {
public:
    Worker() : link(std::make_shared<Worker *>(this)) {}
    ~Worker();
    Worker(const Worker &) = delete;
    Worker &operator=(const Worker &) = delete;

    bool busy() const { return thread.joinable(); }
    // False, and nothing happens, while it is busy. `done` runs on the main thread, unless the worker is gone by then.
    bool start(std::function<void()> work, std::function<void()> done);
    void wait();  // for the work; `done` isn't called any more
    // The same for work that was told to end, but may hang at a drive that doesn't answer: then it is left behind.
    // Several that are left together get the same `until`, so that all of them hold up the page only once.
    void leave(int64_t until = clock_usec() + PATIENCE);
    static constexpr int64_t PATIENCE = 200'000;  // microseconds: work that doesn't hang has ended by then
    // Once all workers are gone, this is work that was left behind. It may come back at any time, so the program ends
    // with std::_Exit then, which takes nothing away from under it.
    static bool any_at_work();

private:
    std::thread thread;
    std::shared_ptr<std::atomic<bool>> ended;
    std::shared_ptr<Worker *> link;  // read and changed on the main thread only
};
