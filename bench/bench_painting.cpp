/*
 * Plays the game in an offscreen window, adds up what the renderer reports for each drawn item,
 * and compares the sums with limits. One test looks at the login, the other at the home map from
 * two distances and then with one window at a time over it. The window measurements rely on the
 * camera staying where the near view left it, and on each window being closed again. main starts
 * the tests one after the other in separate processes.
 */
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>
#include <cstdio>
#include <set>

#include "engine/draw/drawable.h"
#include "engine/draw/renderer.h"
#include "engine/draw/shaders/shaders.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/window.h"
#include "game/game.h"
#include "map/camera/camera_gesture_mgr.h"
#include "own_process.h"
#include "promises.h"
#include "windows/all_windows.h"
#include "windows/window_sample.h"

// Measures how often a frame paints each pixel, on average. More painting drains a phone's battery faster.

namespace {

constexpr double kAtHome = 3.5, kBelowWindows = 4.5;
/// How often each pixel shader may paint a pixel of the home map, on average. The fastest shader comes first.
constexpr double kByProgram[] = {kAtHome, 1.8, 0.6, 0.1, 0.1};
constexpr int kMostNamed = 5;

/// Windows that are not measured, because opening them with their sample data would leave the home map.
const std::set<std::string> kOtherScenes = {
    "LoginUI",         "ChapterSelectUI",     "ChapterSceneUI", "MajorFestivalsSceneUI",
    "PlunderBattleUI", "PlunderInProgressUI", "AnniversaryUI",  "MSUI"};

class Painting : public VeteranGame {
protected:
    Painting() { GameWindow::Open({.offscreen = true}); }
    const UnseenFrames unseen;

    // Adds the shares of all drawables. Shares of 1, 1 and 0.5 give 2.5, which means that a pixel
    // is painted two and a half times on average.
    static double Painted() {
        double sum = 0;
        Renderer::TellPainted([&](const Drawable&, ShaderLevel, double share) { sum += share; });
        return sum;
    }
    // Moves the camera to the middle of its view range, keeping its z, before it zooms. The half
    // second lets frames with the new view pass before the sum is taken.
    static double PaintedAtZoom(float zoom) {
        auto& camera = *CameraGestureMgr::Instance();
        const Vec2 middle = camera.ViewRange().Center();
        camera.MoveCameraInstant({middle.x, middle.y, camera.CameraPosition().z});
        camera.ScaleCameraInstant(zoom);
        Wait(0.5);
        return Painted();
    }
    // Splits the current sum by shader, so it has to follow the measurement that it explains. The
    // value of each enumerator is the index into kByProgram, whose limits must therefore keep the
    // order of ShaderLevel and cover all its values.
    static void PromisePrograms() {
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<ShaderLevel>>([](auto program) {
            double sum = 0;
            Renderer::TellPainted(
                [&](const Drawable&, ShaderLevel by, double share) { sum += by == program.value ? share : 0; });
            Promise("  of that with the program " + std::string(program.name), sum,
                    kByProgram[static_cast<int>(program.value)]);
        });
    }
    static double PaintedWithWindow(const std::string& window) {
        WindowSample::Open(window);
        Wait(0.8);
        const double painted = Painted();
        // Opening one window may bring up others, so this hides the top one until MainUI is on
        // top. The limit of five rounds ends the loop even if a window does not close.
        for (int i = 0; i < 5 && UIMgr::CurrentUI() && Top() != "MainUI"; ++i) UIMgr::HideUI(Top());
        return painted;
    }
};

TEST_F(Painting, AtTheLogin) {
    SignOut();
    Wait(1);
    Promise("painted for each pixel: login", Painted(), kAtHome);
}

TEST_F(Painting, AtHomeAndWithEachWindow) {
    Wait(3);
    const auto& camera = *CameraGestureMgr::Instance();
    Promise("painted for each pixel: home from afar", PaintedAtZoom(camera.maxOrthographicSize / 2), kAtHome);
    PromisePrograms();
    Promise("painted for each pixel: home, near", PaintedAtZoom(CameraGestureMgr::ENTER_GAME_ORTHOGRAPHIC_SIZE),
            kAtHome);
    PromisePrograms();
    Promise("the same with a festival's invitation over it", PaintedWithWindow("InGameMajorFestivalsAccouncementUI"),
            kBelowWindows);
    Promise("the same with the shop over it", PaintedWithWindow("ShopUI"), kBelowWindows);

    // The number comes first in the pair, so that sorting orders the windows by painting and uses
    // the name only for ties.
    std::vector<std::pair<double, std::string>> windows;
    for (const std::string& name : AllWindows()) {
        if (kOtherScenes.contains(name) || !IsWindow(name)) continue;
        windows.emplace_back(PaintedWithWindow(name), name);
        std::printf("%-40s %.2f\n", name.c_str(), windows.back().first);
        // Written out at once, so that the output still names the windows measured so far if a
        // later one ends the process.
        std::fflush(stdout);
    }
    TakeLoggedFailures();
    std::ranges::sort(windows, std::greater());
    Promise(Format("the same with any of {0} windows over it: {1}", windows.size(), windows.at(0).second),
            windows.at(0).first, kBelowWindows);
    // Reads windows[1] to windows[4], so at least five windows must have been measured.
    for (int i = 1; i < kMostNamed; ++i) Figure("  then " + windows[i].second, windows[i].first);
}

}  // namespace

/// Runs each test in its own process, with a new game.
int main(int count, char** words) {
    testing::InitGoogleMock(&count, words);
    bool isGood = true;
    for (const char* test : {"Painting.AtTheLogin", "Painting.AtHomeAndWithEachWindow"}) {
        const auto play = [test] {
            GTEST_FLAG_SET(filter, test);
            const int result = RUN_ALL_TESTS();
            std::fflush(nullptr);
            return result;
        };
        // The call stands on the right of &=, which does not short-circuit, so the second test
        // runs even if the first one failed.
        isGood &= InOwnProcess(play).get() == 0;
    }
    return isGood ? 0 : 1;
}
