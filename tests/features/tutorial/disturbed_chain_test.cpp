// Changes the board during forced lessons. The player must not get stuck.
#include "beginner.h"
#include "features/tutorial/tutorial_mgr.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_progress.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

using enum TutorialSection;

namespace {

constexpr int kDriftingBox = 70030;

// One row of the table: what happens, and during which lesson. The name becomes part of the test's
// name.
struct Trouble {
    const char* name;
    TutorialSection lesson;
    void (*happens)();
};

// The cell is a template argument because Trouble holds a plain function pointer, which cannot
// carry coordinates.
template <int x, int y>
void Vanish() {
    MapMgr::RemoveMapObjectEntity(x, y);
}
template <int x, int y>
void DriftTo() {
    MapMgr::AddMapObjectOnGrid({x, y}, kDriftingBox);
}
void StraySprout() {
    // Moves the sprout from (6, 2) to (5, 1) without letting it merge there.
    MapMgr::GetMapGridData(Point(6, 2))->Entity()->MoveEnd_NoMergeForGuid(*MapMgr::GetMapGridData(Point(5, 1)));
}
void LoseCrystals() {
    // Removes one crystal per round until the search finds none, so the loop relies on each
    // removal taking effect at once.
    while (const MapObject* crystal = MapMgr::GetMapObjectEntityByIDForUnlock(TutorialMgr::clickCrystalId))
        MapMgr::RemoveMapObjectEntity(crystal->StaticPos());
}

constexpr Trouble kTroubles[] = {{"TheEggIsGone", NewMandatory_MergeNotPurified, Vanish<5, 0>},
                                 {"ItsPartnerIsGone", NewMandatory_MergeNotPurified, Vanish<8, 3>},
                                 {"ABoxLiesBetweenTheEggs", NewMandatory_MergeNotPurified, DriftTo<7, 3>},
                                 {"ASproutHasStrayed", NewMandatory_MergeFlame, StraySprout},
                                 {"ABoxLiesBetweenTheSprouts", NewMandatory_MergeFlame, DriftTo<5, 2>},
                                 {"TheFlowerIsGone", NewMandatory_DoubleCollect, Vanish<5, 2>},
                                 {"NoCrystalIsLeft", NewMandatory_ClickCrystal, LoseCrystals},
                                 {"OneOfTheFiveIsGone", NewMandatory_FiveNerge, Vanish<7, 0>}};

// The tests declared with TEST_F share this fixture and run once each; they must not call
// GetParam, which is set only for TEST_P.
class DisturbedLesson : public Beginner, public testing::WithParamInterface<Trouble> {
protected:
    // Plays the lessons before the given one, but not that one: for NewMandatory_MergeNotPurified
    // these are the first three. The section must be in kLessons, since nothing else ends the
    // loop.
    static void LearnUntil(TutorialSection section) {
        for (const Lesson* lesson = kLessons; lesson->section != section; ++lesson) {
            Go(*lesson);
            DoAsShown(*lesson);
        }
    }
    static void ExpectWayOut() {
        FollowToTheEnd();
        // Each also accepts an empty list, so a trouble that causes no failure passes; any failure
        // of another kind does not.
        EXPECT_THAT(TakeLoggedFailures(), testing::Each(testing::HasSubstr("引导数据异常"))) << "only the board is odd";
        Press("shopButton");
        WaitForWindow("ShopUI");
    }
};

TEST_P(DisturbedLesson, MakesWayForTheNext) {
    LearnUntil(GetParam().lesson);
    WaitForWindow("NewMandatoryGuideUI");
    Press("goButton");
    // The trouble must strike while the hand is showing, not while the page still covers the
    // board.
    WaitForPointer(GetParam().lesson);
    GetParam().happens();
    ExpectWayOut();
}

// The names must be unique and consist of letters, digits or underscores, or the test framework
// rejects them.
INSTANTIATE_TEST_SUITE_P(, DisturbedLesson, testing::ValuesIn(kTroubles),
                         [](const auto& info) { return std::string(info.param.name); });

TEST_F(DisturbedLesson, IsCoveredByItsPageFromTheFirstFrame) {
    LearnUntil(NewMandatory_MergeNotPurified);
    WaitFor("the page", [] { return IsOpen("NewMandatoryGuideUI"); });
    // A drag that succeeded here would change the board before the lesson has begun.
    EXPECT_FALSE(Drag(*MapMgr::GetMapGridData(Point(5, 0))->Entity(), {2, 1}));
    EXPECT_FALSE(Drag(*MapMgr::GetMapGridData(Point(8, 1))->Entity(), {8, 0}));
}

TEST_F(DisturbedLesson, MakesWayForTheNextWhenItsEggIsLostUnderThePage) {
    LearnUntil(NewMandatory_MergeNotPurified);
    WaitForWindow("NewMandatoryGuideUI");
    // Unlike the troubles in the table, this one comes before the button is pressed;
    // FollowToTheEnd presses it if it is still there.
    Vanish<5, 0>();
    ExpectWayOut();
}

TEST_F(DisturbedLesson, KeepsTheBoardForTheNextOnesWhileACreatureHarvests) {
    LearnUntil(NewMandatory_DoubleCollect);
    WaitForWindow("NewMandatoryGuideUI");
    Press("goButton");
    // Keeps the position, because the hand is gone once the step is hidden.
    const Vec2 flower = HandOf(WaitForPointer(NewMandatory_DoubleCollect));
    int repeats = 0;
    GuideProgress::Event_ShowTutorial.Add([&](int, TutorialSection) { ++repeats; });
    Tap(flower);
    Tap(flower);
    WaitFor("the creature at work", [] { return !ShowsStep(NewMandatory_DoubleCollect); });
    EXPECT_EQ(repeats, 0) << "the spotlight would begin again, as if the taps had been wrong";
    // Picks the flower up and lets it go by code, which has the effect of one more tap.
    for (const bool isHeld : {true, false}) MapMgr::GetMapGridData(Point(5, 2))->Entity()->SetIsSelected(isHeld);
    EXPECT_FALSE(ShowsStep(NewMandatory_DoubleCollect)) << "another tap on the flower must not repeat the step";
    // The result is ignored on purpose: whether or not the drag is allowed, the last two lessons
    // must still be playable.
    Drag(*MapMgr::GetMapGridData(Point(8, 1))->Entity(), {8, 0});
    for (const Lesson& lesson : {kLessons[6], kLessons[7]}) {
        Go(lesson);
        DoAsShown(lesson);
    }
}

}  // namespace
