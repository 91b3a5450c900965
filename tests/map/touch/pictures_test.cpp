/*
 * Plays drags, merges and selections and saves pictures of the moments between, so that a person
 * can judge them. The moments are chosen by counting frames, so a longer or shorter animation
 * changes what a picture shows. The few checks in code confirm that a merge took place and that a
 * dragged creature is drawn in front.
 */
#include "engine/motion/skeleton.h"
#include "map/touch/hand.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

namespace {

/// Takes pictures for a visual check; their names begin with "touch-".
class TouchPictures : public Hand {
public:
    TouchPictures() : Hand(kWithPictures) {}
    static TestMap Garden() {
        TestMap map{"......", "......", "......", "......", ".....1", "....11"};
        // The bushes at (3, 3) and (4, 3) wait for the one from (1, 1). Dropped at (2, 3), it
        // completes a row of three, which becomes a tree there.
        map.With({1, 1}, kBush).With({3, 3}, kBush).With({4, 3}, kBush).With({2, 3}, kFlower).With({0, 4}, kStore);
        return map.With({4, 0}, 10105).With({5, 1}, kRock);
    }
};

TEST_F(TouchPictures, ShowADragFromTheLiftToTheMerge) {
    Play(Garden());
    int count = 0;
    // Runs the frames first, so shoot(0) takes the moment that the last gesture left behind.
    const auto shoot = [&](int frames) { Run(frames), Photograph(Format("touch-drag-{0}", count++)); };
    Press(OnScreen(Point(1, 1)));
    shoot(0);
    MoveTo(fingertip + Vec2{14, 0});
    shoot(0);
    MoveTo(OnScreen(Point(5, 4)));
    shoot(8);
    MoveTo(OnScreen(Point(2, 3)));
    shoot(10);
    Release();
    // The pauses add up: the pictures show 3, 10, 13, 16 and 46 frames after Release has returned.
    for (const int frames : {3, 7, 3, 3, 30}) shoot(frames);
    EXPECT_EQ(IdAt(2, 3), kTree);
}

/// Saves one picture with six steps of a merge, from the untouched object to the merged one.
TEST_F(TouchPictures, ShowTheStepsOfAMergeSideBySide) {
    constexpr int kShots = 6, kCut = 600, kSide = 400, kGap = 6;
    TestMap map = TestMap::Lawn(7, 7);
    Play(map.With({2, 2}, kBush).With({3, 4}, kBush).With({4, 3}, kBush));
    LookAt(MapMgr::GetWorldPosByPointCenter({3, 3}), 3.6f);
    // The last shot has no gap after it: 6 * 406 - 6 = 2430 pixels. The gaps keep the white of the
    // background.
    Pixels strip(kShots * (kSide + kGap) - kGap, kSide, {255, 255, 255, 255});
    int left = 0;
    const auto shootAfter = [&](int frames) {
        Run(frames);
        const Pixels screen = Renderer::ReadScreen();
        const Pixels shot =
            screen.Part((screen.width - kCut) / 2, (screen.height - kCut) / 2, kCut, kCut).Shrunk(kSide, kSide);
        // Copies row by row, because a row of the strip is longer than a row of the shot.
        for (int y = 0; y < kSide; ++y) std::copy_n(&shot.At(0, y), kSide, &strip.At(left, y));
        left += kSide + kGap;
    };
    shootAfter(1);
    Press(OnScreen(Point(2, 2)));
    MoveTo(fingertip + Vec2{24, 0});
    shootAfter(3);
    MoveTo(OnScreen(Point(3, 3)));
    shootAfter(11);
    Release();
    // With the three shots above, this makes kShots. Another one would start at 2436, beyond the
    // strip, so change both together.
    for (const int frames : {5, 13, 24}) shootAfter(frames);
    EXPECT_EQ(IdAt(3, 3), kTree);

    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
    std::filesystem::create_directories(folder);
    WriteFile(folder / "touch-merge-strip.png", EncodePng(strip));
}

TEST_F(TouchPictures, ShowTheSelectedObjectOnTheMainScreen) {
    Keep(Garden(), BaseCampModel::SceneData());
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    // Makes the tap on the valuable object at (4, 0) ask first instead of collecting it.
    GlobalVariable::isConfirmClick = true;
    UIMgr::ShowUI("MainUI");
    Run(2);
    FinishLoad();
    LookAt(MapMgr::GetWorldPosByPoint(2, 3));
    RunSeconds(1);
    Photograph("touch-home-0");
    Tap(Point(3, 3));
    Photograph("touch-home-1");
    Tap(Point(4, 0));
    Photograph("touch-home-2");
    MapObject& creature = MapMgr::AddMapObjectOnPosition(Point(2, 1), 50102);
    Run(2);
    Press(OnScreen(creature.Object().Position() + Vec3{0, 0.5f, 0}));
    Photograph("touch-home-3");
    MoveTo(OnScreen(Point(5, 1)));
    Photograph("touch-home-4");
    EXPECT_GT(creature.MeshRender()->SortingLayer(), At(4, 0)->entitySprite->SortingLayer());
    Release();
    Tap(Point(1, 1));
    Tap(OnScreen(Point(2, 0)));
    Run(3);
    Photograph("touch-home-5");
}

}  // namespace
