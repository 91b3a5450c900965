/*
 * Checks how the seconds away from a map are counted, saved and reset. The fixture begins on the
 * home map with nothing counted; the tests then switch maps, move the clock and compare the
 * running counter with the saved entry.
 */
#include "storage/map_object_timer_control.h"

#include "storage/player_profile.h"
#include "storage/storage_test.h"

namespace {
class TimeAway : public StorageTest {
protected:
    using Control = MapObjectTimerControl;
    TimeAway() {
        GlobalVariable::SetGameState(GameState::MainSceneMode);
        Control::StartCountingExitTime();
        Step(0);
        Control::EnterBaseCamp();
    }
    // The control itself is given 0, so the time it counts must come from the clock.
    void Step(double seconds) {
        ClockControl::Jump(seconds);
        control.Step(0);
    }
    void Go(GameState map) {
        GlobalVariable::SetGameState(map);
        Step(0);
    }
    Control control;
};
}  // namespace

TEST_F(TimeAway, IsSavedOnceAMinuteAndCompletelyOnReturn) {
    Go(GameState::LevelModel);
    Step(59.9);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 0);
    Step(0.1);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 60);
    Step(60);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 120);
    // 60 + 60 + 30.9 s are 150.9, kept as 150. The island's count also gets the next 100 s: 250.9,
    // saved as 250.
    ClockControl::Jump(30.9);
    Go(GameState::MainSceneMode);
    EXPECT_EQ(Control::baseCampExitTime, 150);
    Step(100);
    EXPECT_EQ(Control::baseCampExitTime, 150) << "until the map is built";
    Control::EnterBaseCamp();
    EXPECT_EQ(Control::baseCampExitTime, 0);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 0);
    EXPECT_EQ(PlayerProfile::LoadMountainsSeasExitTime(), 250) << "the time away from the island keeps counting";
}

TEST_F(TimeAway, IsNotCountedTwiceByASave) {
    Go(GameState::AnniversaryScene);
    Step(40);
    // This saves at once but counting goes on, with a new minute: 59 s more save nothing, 60 s
    // give 40 + 60 = 100.
    Control::StopCountingExitTime();
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 40);
    Step(59);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 40);
    Step(1);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 100);
}

TEST_F(TimeAway, StopsDuringTheLoginAndContinuesAtTheNextStart) {
    Go(GameState::LevelModel);
    Step(70);
    Go(GameState::LoginModel);
    Step(500);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 70);
    // Counting resumes from the saved 70 and leaves out the 500 s of the login: 70 + 60 = 130.
    Control::StartCountingExitTime();
    GlobalVariable::SetGameState(GameState::LevelModel);
    Step(60);
    EXPECT_EQ(PlayerProfile::LoadBaseCampExitTime(), 130);
}
