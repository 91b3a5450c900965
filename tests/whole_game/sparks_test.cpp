// Tests that each spark (a flying purification power) cures land exactly once, even if the player leaves the map during
// its flight.

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/select/chapter_select_ui_ctrl.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "game/anniversary_trip.h"
#include "game/board_rules.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/land/released_powers.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/batterball_mgr.h"
#include "map/reports/data_convert.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"

namespace {

// `power` is how far the need of the land must fall once all sparks of one crystal have landed.
struct Crystal {
    int id, power;
};
// The totals are 35, 125 and 25.
constexpr Crystal kSmall{10104, 7 * 5}, kLarge{10105, 5 * 25}, kLight{10703, 5 * 5};

constexpr int kTree = 20602, kPowerOfThrow = 4 * 5;

/// Puts an object on a free cell and reports it to the server.
MapObject& Put(int id) {
    MapGridList room;
    MapMgr::GetPlacableGrids(Point{8, 4}, *TableDataMgr::GetSingleMapObjectData(id), nullptr, room);
    // `at` throws if there is no free cell, so the test stops here instead of using an invalid
    // one.
    MapObject& object = *MapMgr::AddMapObjectOnGrid(room.at(0)->point, id);
    DataConvert::addList().push_back(&object);
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
    Game::Wait(0.5);
    return object;
}

// A failed assertion leaves only this function, so the calling test continues after it.
void TapNew(const Crystal& crystal) {
    ASSERT_TRUE(Game::Tap(Put(crystal.id)));
}

class Sparks : public VeteranGame {
protected:
    void SetUp() override {
        VeteranGame::SetUp();
        // `SetUp` runs again in the process after a kill, but the run before has already removed
        // the purifiers and reported it.
        if (!IsAfterKill()) RemovePurifiers();
    }

    /// Waits until all sparks on the current map have landed.
    static void WaitForSparks() {
        // Takes at least 8 seconds. The tests compare the land right afterwards, so a spark that
        // is still flying then would count as lost.
        Wait(3);
        WaitForRest();
        Wait(5);
    }

    static void OpenGallery() {
        Press("chapterButton");
        WaitFor("the gallery", [] { return CanPress("goLastChapterButton"); });
    }
    static void LeaveGallery() {
        Press("backBaseCampButton");
        UntilPlaying();
    }
    static void OpenChapter() {
        OpenGallery();
        Press(Row(ChapterSelectUICtrl::CHAPTER_START_INDEX), "itemButton");
        WaitFor("the chapter's panel", [] { return CanPress("startButton"); });
        Wait(0.4);
        Press("startButton");
        WaitFor("the chapter", [] { return ChapterModel::ChapterStatus() == ChapterState::ChapterRun; });
        Wait(2);
    }
    static void LeaveChapter() {
        Press("backBaseCampButton");
        Press("returnCmapButton");
        UntilPlaying();
        Wait(3);
    }

    static void EnterFestival() {
        // The test enters twice. The first time, the festival may have to be started by a command,
        // and the client must ask for its data to learn of it. The second time it is already open.
        if (!MajorFestivalsModel::IsActivityOpen()) {
            Order("festival 1");
            MonthlyActivityModel::RequestMajorDestivalsBaseData();
            WaitFor("the festival", MajorFestivalsModel::IsActivityOpen);
        }
        Press("majorFestival/festivalButton");
        Press("levelChangeEnterButton");
        WaitForWindow("MajorFestivalsSceneUI");
        Wait(3);
    }
    static void LeaveFestival() {
        Press("backBaseCampButton");
        WaitForWindow("MainUI");
        Wait(3);
    }

private:
    /// Removes the purifiers, because they would cure land as well.
    static void RemovePurifiers() {
        // Loops over a copy of the list, because removing an object may change the original during
        // the loop.
        for (MapObject* purifier : std::vector(MapMgr::entityMapObjectDic()[MapObject::OBJECT_ID_PURIFIER])) {
            // The object is noted for the report while it still exists on the map. The report
            // itself follows after the removal.
            DataConvert::StartAddObjectUpdate(*purifier, false);
            MapMgr::RemoveMapObjectEntity(*purifier);
            DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_DELETE);
        }
    }
};

TEST_F(Sparks, AreCreditedWhenThePlayerLeavesEarly) {
    static constexpr struct {
        const char* name;
        void (*go)();
    } kWays[] = {
        {"the player stays", [] {}},
        {"to the anniversary map", [] { AnniversaryTrip::GoThere(), AnniversaryTrip::GoHome(); }},
        {"to the chapters", [] { OpenGallery(), LeaveGallery(); }},
        {"the game is loaded again", [] { ReloadNow("test"), Reconnect(); }},
        {"the connection is lost", [] { CutConnection(), Reconnect(); }},
        {"the player signs out", [] { SignOut(), SignInAgain(); }},
    };
    // Each way starts with a new crystal and a new reading of the land, so an error in one does
    // not carry over to the next.
    for (const auto& [name, go] : kWays) {
        SCOPED_TRACE(name);
        const int before = NeedOfLand();
        TapNew(kLarge);
        // Leaves the map while sparks are still under way.
        Wait(1);
        go();
        WaitForSparks();
        // The comparison is exact: less than 125 means that a spark was lost, and more means that
        // one was counted twice.
        EXPECT_EQ(before - NeedOfLand(), kLarge.power);
        ExpectAgreement();
    }
}

/// The player leaves after the last spark has landed, but before the cured land is reported.
TEST_F(Sparks, AreCreditedWhenThePlayerLeavesAsTheLastOneLands) {
    const int before = NeedOfLand();
    TapNew(kLight);
    // The list of flying sparks is already empty, while the game still has powers to settle. This
    // is the short moment that the test needs.
    WaitFor("the last one", [] { return ArePowersInTheAir() && ReleasedPowers::InTheAir().empty(); });
    OpenGallery();
    LeaveGallery();
    WaitForSparks();
    EXPECT_EQ(before - NeedOfLand(), kLight.power);
    ExpectAgreement();
}

TEST_F(Sparks, CureOnlyTheMapOnWhichTheyWereReleased) {
    static constexpr struct {
        const char* name;
        Crystal crystal;
        void (*enter)();
        void (*leave)();
    } kMaps[] = {
        {"the anniversary map", kLight, AnniversaryTrip::GoThere, AnniversaryTrip::GoHome},
        {"a chapter", kSmall, OpenChapter, LeaveChapter},
        {"the festival", kSmall, EnterFestival, LeaveFestival},
    };
    for (const auto& [name, crystal, enter, leave] : kMaps) {
        SCOPED_TRACE(name);
        enter();
        // Read after entering, because the need belongs to the current map. The second reading
        // follows a second visit to the same map. If a chapter needs 100 at first, it must need 65
        // then; a spark that cured the home map instead would leave a higher number.
        const int before = NeedOfLand();
        TapNew(crystal);
        Wait(1);
        leave();
        enter();
        WaitForSparks();
        EXPECT_EQ(before - NeedOfLand(), crystal.power);
        leave();
    }
}

// The body has two roles. In a process after a kill, it only compares the land with the note that
// was passed to `Kill`. Otherwise it releases sparks and writes down, before they have landed,
// what the land must need in the end.
TEST_F(Sparks, AreCreditedAfterAKill) {
    if (IsAfterKill()) {
        for (const bool isFirst : {true, false}) {
            // The second pass shows that another start neither loses the credited sparks nor
            // credits them again.
            if (!isFirst) Restart();
            WaitForSparks();
            // The spaces around the number keep 85 from matching a note of " 855 ".
            EXPECT_THAT(NoteBeforeKill(), testing::HasSubstr(Format(" {0} ", NeedOfLand())));
        }
        return;
    }
    // With a need of 1000, the notes are " 875 " after the crystal, " 855 " after the throw of the
    // tree, and " 854 853 " after the combo ball.
    const int left = NeedOfLand() - kLarge.power;
    TapNew(kLarge);
    Kill(Format(" {0} ", left));
    Wait(1.5);
    Put(kTree).DerivativeOutPutData();
    Kill(Format(" {0} ", left - kPowerOfThrow));
    BatterballMgr::AddBatterBall(2, {8, 4});  // a combo ball, which holds one or two sparks
    // Either number is accepted, because the ball may hold one spark or two.
    Kill(Format(" {0} {1} ", left - kPowerOfThrow - 1, left - kPowerOfThrow - 2));
    WaitForSparks();
}

}  // namespace
