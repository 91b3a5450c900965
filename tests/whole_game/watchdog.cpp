#include "watchdog.h"

#include <pthread.h>
#include <sys/resource.h>

#include <csignal>
#include <cstdio>
#include <ctime>

using namespace std::chrono_literals;

namespace {

constexpr std::clock_t kLongestStep = 60 * CLOCKS_PER_SEC;  ///< processor time; the first login takes a tenth of this
constexpr long kMostKilobytes = 1'500'000;                  ///< a long play needs a third of this

long KilobytesAtMost() {
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss;
}

}  // namespace

Watchdog::Watchdog() {
    thread = std::jthread([this, game = pthread_self()](std::stop_token stop) {
        for (std::clock_t fedAt = std::clock(); !stop.stop_requested(); std::this_thread::sleep_for(100ms)) {
            if (isFed.exchange(false)) fedAt = std::clock();
            const bool hangs = std::clock() - fedAt > kLongestStep;
            if (!hangs && KilobytesAtMost() < kMostKilobytes) continue;
            std::fputs(hangs ? "watchdog: the game hangs\n" : "watchdog: the game takes too much memory\n", stderr);
            pthread_kill(game, SIGBUS);
            return;
        }
    });
}
