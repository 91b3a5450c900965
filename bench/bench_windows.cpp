#include <algorithm>
#include <cstdio>

#include "engine/base/debug.h"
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

constexpr double kFirstLimit = 75, kAgainLimit = 2;
constexpr int kProcesses = 3, kTries = 3, kSlowestShown = 5;
constexpr const char* kWindowsOfTheStart[] = {"LoginUI", "MainUI"};

/// Counts the frames, and the milliseconds in which they upload new pictures to the graphics card.
int frames = 0;
double uploading = 0;
const FrameSystem uploads{Phase::Show, [] {
                              ++frames;
                              uploading += Milliseconds(&Pages::Bind);
                          }};

/// Times of opening a window, in milliseconds.
struct Times {
    double first = 0, firstUploads = 0, again = 0;
    bool isWindow = false;
};

/// Returns the processor time until the window has appeared, minus that of as many frames of an idle screen. Adds the
/// uploads to `uploading` instead.
double OpenAndClose(const std::string& name) {
    constexpr int kIdleFrames = 20;
    const double idleFrame = Milliseconds([] { WindowScene::Run(kIdleFrames); }) / kIdleFrames;
    SeedRandom(1);  // so that random texts are the same each time
    frames = 0;
    uploading = 0;
    const double time = Milliseconds([&] {
        WindowSample::Open(name);
        WindowScene::Settle();
    });
    const double more = time - uploading - frames * idleFrame;
    UIMgr::HideAllUI();
    WindowScene::Settle();
    return more;
}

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
    double slowness = Slowness();
    times.first = Milliseconds([&] { times.isWindow = IsWindow(name); });
    if (!times.isWindow) return times;
    times.first += OpenAndClose(name);
    times.firstUploads = uploading;
    // The second opening may still load something, and some samples show another page at the third one.
    times.again = std::min({OpenAndClose(name), OpenAndClose(name), OpenAndClose(name)});
    slowness = (slowness + Slowness()) / 2;
    times.first /= slowness;
    times.firstUploads /= slowness;
    times.again /= slowness;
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
        least.firstUploads = std::min(least.firstUploads, times.firstUploads);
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
    const auto uploadsOf = [](const auto& window) { return window.second.firstUploads; };
    const auto& [name, times] = *std::ranges::max_element(windows, {}, uploadsOf);
    Figure("  the longest upload of new pictures meanwhile: " + name, times.firstUploads, "ms");
    Report("again", &Times::again, kAgainLimit);
}
