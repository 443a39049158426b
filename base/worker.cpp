#include "base/worker.h"

#include "base/main_thread.h"

Worker::~Worker() { wait(); }

void Worker::wait() {
    *link = nullptr;
    if (thread.joinable()) thread.join();
    link = std::make_shared<Worker *>(this);
}

bool Worker::start(std::function<void()> work, std::function<void()> done) {
    if (busy()) return false;
    thread = std::thread([work = std::move(work), done = std::move(done), link = link]() mutable {
        work();
        call_deferred([done = std::move(done), link = std::move(link)] {
            Worker *worker = *link;
            if (!worker) return;
            worker->thread.join();
            if (done) done();
        });
    });
    return true;
}
