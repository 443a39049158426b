/*
 * Runs work on a thread, then defers a step to the main thread that joins it and calls `done`.
 * That step reaches the worker through `link`, which wait() sets to null, so a step that comes
 * late does nothing.
 */
#include "base/worker.h"

#include "base/main_thread.h"

static std::atomic<int> at_work = 0;

Worker::~Worker() { wait(); }

void Worker::wait() {
    *link = nullptr;
    if (thread.joinable()) thread.join();
    // The next start() needs a fresh link; the old one stays null for a step still queued.
    link = std::make_shared<Worker *>(this);
}

void Worker::leave(int64_t until) {
    while (busy() && !*ended && clock_usec() < until) sleep_usec(1000);
    if (busy() && !*ended) thread.detach();
    wait();
}

bool Worker::any_at_work() { return at_work > 0; }

bool Worker::start(std::function<void()> work, std::function<void()> done) {
    if (busy()) return false;
    ended = std::make_shared<std::atomic<bool>>(false);
    ++at_work;
    thread = std::thread([work = std::move(work), done = std::move(done), link = link, ended = ended]() mutable {
        work();
        call_deferred([done = std::move(done), link = std::move(link)] {
            Worker *worker = *link;
            if (!worker) return;
            // Joined first, so that busy() is false and `done` can start the next work.
            worker->thread.join();
            if (done) done();
        });
        *ended = true;
        --at_work;
    });
    return true;
}
