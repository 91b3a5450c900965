#include "watchdog.h"

#include <pthread.h>
#include <sys/resource.h>

#include <csignal>
#include <cstdio>
#include <ctime>

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

namespace {

constexpr std::clock_t kLongestStep = 60 * CLOCKS_PER_SEC;  ///< processor time; the first login takes a tenth of this
constexpr auto kLongestWait = 10min;                        ///< real time, long enough for a busy machine
constexpr long kMostKilobytes = 1'500'000;                  ///< a long play needs a third of this

long KilobytesAtMost() {
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss;
}

}  // namespace

Watchdog::Watchdog() {
    thread = std::jthread([this, game = pthread_self()](std::stop_token stop) {
        std::clock_t workedAt = std::clock();
        for (Clock::time_point fedAt = Clock::now(); !stop.stop_requested(); std::this_thread::sleep_for(100ms)) {
            if (isFed.exchange(false)) {
                workedAt = std::clock();
                fedAt = Clock::now();
            }
            const bool hangs = std::clock() - workedAt > kLongestStep || Clock::now() - fedAt > kLongestWait;
            if (!hangs && KilobytesAtMost() < kMostKilobytes) continue;
            std::fputs(hangs ? "watchdog: the game hangs\n" : "watchdog: the game takes too much memory\n", stderr);
            pthread_kill(game, SIGBUS);
            return;
        }
    });
}
