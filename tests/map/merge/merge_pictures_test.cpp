/*
 * Stages a merge and a set of balls, bubbles and chests, and saves pictures of them for a person
 * to look at. The scenes are set up through the normal board calls and run on simulated time;
 * apart from a final count, nothing is asserted.
 */
#include "map/merge/merge_data.h"
#include "map/merge/merge_scene.h"
#include "protocol/messages.h"

namespace {

/// Saves pictures for a visual check in build/dev/tests/pictures.
class MergePictures : public MergeScene {
protected:
    MergePictures() : MergeScene(kWithPictures) {}
};

TEST_F(MergePictures, ShowAMergeFrameByFrame) {
    Start({".......", "..bb...", "..b.bA.", ".b.b...", "...o..."});
    Put({5, 1}, kFlower2);
    MapMgr::RemoveMapObjectEntity(5, 2);
    RunSeconds(1.5);
    LookAt(MapMgr::GetWorldPosByPointCenter({3, 2}), 4);
    MapObject& held = *At(1, 3);
    held.Object().SetPosition(MapMgr::GetWorldPosByPoint({3, 2}));
    held.DragStartChangePosition(Cell(3, 2));
    int number = 0;
    // The number runs on across calls, so 2, 3 and 7 pictures become merge_00 to merge_11. After
    // each picture one frame less than the distance is run.
    const auto film = [&](int pictures, int framesBetween) {
        while (pictures-- > 0) Photograph(Format("merge_{0:D2}", number++)), BoardScene::Run(framesBetween - 1);
    };
    film(2, 14);
    // Ends the staged hold, so that the real drop starts from the object's own cell.
    held.DragEndChangePosition();
    Drop({1, 3}, {3, 2});
    film(3, 5);
    film(7, 3);
    EXPECT_EQ(Count(kFlower3), 2);
}

TEST_F(MergePictures, ShowBallsAndBubbles) {
    Start({".....", ".....", ".....", ".....", "....."});
    LookAt(MapMgr::GetWorldPosByPointCenter({2, 2}), 4);
    TrophyBallMgr::AddTrophyBall(Point(3, 4), kFlower3);
    TrophyBallMgr::AddTrophyBall(Point(4, 3), 30103);
    TrophyBallMgr::AddTrophyBall(Point(1, 4), kSpirit);
    for (const Point cell : {Point(0, 2), Point(2, 0)}) {
        Put(cell, kBubble).SpecialBallInit(MergeData(kFlower3, GameProto::RANDOM_ACTION_MERGE_SPECIAL, 0));
    }
    // Buys one of the two bubbles, which works without gems at a price of 0, so the picture shows
    // both states.
    At(2, 0)->UnlockCallback();
    for (const int y : {0, 1}) Put({4, y}, 40702);
    At(4, 0)->ShowUnlocked();
    RunSeconds(20);
    Photograph("balls_and_bubbles");
}

}  // namespace
