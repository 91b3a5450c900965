#include <algorithm>
#include <cstdio>

#include "core/log/debug.h"
#include "engine/draw/pages.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/window.h"
#include "own_process.h"
#include "promises.h"
#include "windows/all_windows.h"
#include "windows/window_sample.h"
#include "windows/window_scene.h"

// Measures how long each window takes to open with its sample data. To measure only some windows, pass their names as
// arguments.

namespace {

constexpr double kFirstLimit = 50, kAgainLimit = 2;
constexpr int kProcesses = 3, kTries = 3, kSlowestShown = 5;
constexpr const char* kWindowsOfTheStart[] = {"LoginUI", "MainUI"};

/// Times of all frames since `OpenAndClose` was called, in milliseconds.
std::vector<double> frames;
double frameStart = 0, inFrames = 0;
const FrameSystem frameBegins{Phase::Input, [] { frameStart = ThreadMilliseconds(); }, -1000};
const FrameSystem frameEnds{Phase::Show, [] {
                                frames.push_back(ThreadMilliseconds() - frameStart);
                                // Upload new pictures to the graphics card. This does not count towards the frame's
                                // time.
                                Pages::Bind();
                                inFrames += ThreadMilliseconds() - frameStart;
                            }};

/// Returns the delay that a player notices, in milliseconds: the time of the call that shows the window, plus the
/// longest frame until the window has appeared.
double OpenAndClose(const std::string& name) {
    SeedRandom(1);  // so that random texts are the same each time
    frames.clear();
    inFrames = 0;
    const double sample = Milliseconds([&] { WindowSample::Open(name); });
    const double call = sample - inFrames;
    WindowScene::Settle();
    const double time = call + std::ranges::max(frames);
    UIMgr::HideAllUI();
    WindowScene::Settle();
    return time;
}

struct Times {
    double first = 0, again = 0;
    bool isWindow = false;
};

Times MeasureOnce(const std::string& name) {
    GameWindow::Open({.offscreen = true});
    const UnseenFrames unseen;
    const WindowScene scene;
    Debug::Enabled = false;
    for (const char* seenBefore : kWindowsOfTheStart) {
        if (name == seenBefore) break;
        OpenAndClose(seenBefore);
    }
    Times times;
    times.first = Milliseconds([&] { times.isWindow = IsWindow(name); });
    if (!times.isWindow) return times;
    times.first += OpenAndClose(name);
    times.again = OpenAndClose(name);
    return times;
}

std::map<std::string, Times> windows;

/// Measures the windows, `atOnce` at a time. If a window was measured before, keeps the shorter times, because other
/// programs can only make them longer.
void Measure(const std::vector<std::string>& names, std::size_t atOnce) {
    std::vector<std::future<Times>> running;
    for (std::size_t i = 0; i < names.size(); ++i) {
        while (running.size() < std::min(i + atOnce, names.size())) {
            running.push_back(InOwnProcess([name = names[running.size()]] { return MeasureOnce(name); }));
        }
        const Times times = running[i].get();
        if (!times.isWindow) continue;
        std::printf("%-36s first %6.1f ms, again %5.2f ms\n", names[i].c_str(), times.first, times.again);
        Times& least = windows.try_emplace(names[i], times).first->second;
        least.first = std::min(least.first, times.first);
        least.again = std::min(least.again, times.again);
    }
}

std::vector<std::string> WindowsOverALimit() {
    std::vector<std::string> names;
    for (const auto& [name, times] : windows) {
        if (times.first > kFirstLimit || times.again > kAgainLimit) names.push_back(name);
    }
    return names;
}

void Report(const std::string& occasion, double Times::* time, double limit) {
    std::vector<std::pair<double, std::string>> slowest;
    for (const auto& [name, times] : windows) slowest.emplace_back(times.*time, name);
    std::ranges::sort(slowest, std::greater());
    Promise(Format("the slowest of {0} windows opens {1}: {2}", slowest.size(), occasion, slowest.at(0).second),
            slowest.at(0).first, limit, "ms");
    for (int i = 1; i < kSlowestShown && i < std::ssize(slowest); ++i) {
        Figure("  then " + slowest[i].second, slowest[i].first, "ms");
    }
}

}  // namespace

int main(int count, char** words) {
    Measure(count > 1 ? std::vector<std::string>(words + 1, words + count) : AllWindows(), kProcesses);
    for (int i = 1; i < kTries; ++i) Measure(WindowsOverALimit(), 1);
    Report("for the first time", &Times::first, kFirstLimit);
    Report("again", &Times::again, kAgainLimit);
}
