/*
 * Runs three small tool scenes as a user would, pressing their buttons by simulated taps and
 * reading the result from the scene or from files on disk. Each test opens its scene through
 * ToolScene, whose frames last 0.1 seconds, so the frame counts below are spans of time.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "engine/draw/pixels.h"
#include "engine/draw/window.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "tools/test_scenes/build_grid_test.h"
#include "tools/tool_scene.h"

namespace {
TEST_F(ToolScene, TheGridTestFindsTheNearestPlace) {
    Open("BuildGridTest");
    BuildGrid_Test& grid = *BuildGrid_Test::Instance;
    std::ranges::fill(grid.mgsArray, BuildGrid_Test::kObstacle);
    // Only this block of two by two cells is free, and it lies two rows away from the start at
    // 5,5.
    for (const Point free : {Point(5, 7), Point(5, 8), Point(4, 7), Point(4, 8)}) grid.mgsArray[free] = 0;
    grid.inputOne->SetText("5,5");
    grid.inputTwo->SetText("3");
    Press(*Find("checkButton").Get<Button>());
    EXPECT_THAT(BuildGrid_Test::allFindPostion,
                testing::ElementsAre(Point(5, 7), Point(4, 7), Point(4, 8), Point(5, 8)));
    // The same inputs are checked again, and now no place may be found.
    grid.Check();
    EXPECT_FALSE(BuildGrid_Test::FindIt);
}

TEST_F(ToolScene, TheBenchAnimatesItsPanelAndChangesPages) {
    Open("TestBench");
    Press(*Find("setButton").Get<Button>());
    EXPECT_TRUE(IsShown("settingsPage") && !IsShown("setButton"));
    Press(*Find("hideButton").Get<Button>());
    Frames(6);
    EXPECT_FALSE(IsShown("tagertPanel"));
    Press(*Find("appearButton").Get<Button>());
    Frames(8);
    EXPECT_NEAR(Find("tagertPanel").LocalScale().x, 1.1, 0.11);
}

TEST_F(ToolScene, AnEffectIsExportedWithItsTransparency) {
    const auto folder = std::filesystem::path(testing::TempDir()) / Format("export{0}", getpid());
    std::filesystem::create_directories(folder);
    std::filesystem::current_path(folder);
    // This must come before the scene opens, because Open makes its own window only if none is
    // open yet.
    GameWindow::Open({.width = 200, .height = 100, .offscreen = true});
    Open("ParticleExport");
    Frames(55);
    EXPECT_NEAR(ListFiles("exported_sparkles").size(), 50, 1);
    const Pixels frame = DecodePixels(ReadFile("exported_sparkles/0025.png"));
    EXPECT_EQ(frame.At(0, 0).a, 0);
    EXPECT_TRUE(std::ranges::any_of(frame.data, [](Pixel pixel) { return pixel.a > 250; }));
    std::filesystem::remove_all(folder);
}
}  // namespace
