/*
 * Checks that twenty workers whose jobs don't end can be left with one shared deadline, so that
 * their waits don't add up to twenty times PATIENCE.
 */
#include "base/worker.h"

#include <gtest/gtest.h>

#include <array>

TEST(Worker, ManyThatHangAreLeftAfterOneWait) {
    std::atomic<bool> silent = true;
    {
        std::array<Worker, 20> workers;
        for (Worker &worker : workers)
            worker.start(
                [&] {
                    while (silent) sleep_usec(1000);
                },
                nullptr);
        const int64_t begun = clock_usec(), until = begun + Worker::PATIENCE;
        for (Worker &worker : workers) worker.leave(until);
        EXPECT_LT(clock_usec() - begun, 10 * Worker::PATIENCE);
        EXPECT_TRUE(Worker::any_at_work());
    }
    // The jobs left behind still read this flag by reference, so all must end before it goes out
    // of scope.
    silent = false;
    while (Worker::any_at_work()) sleep_usec(1000);
}
