// Tests that the player can continue if the connection is lost or the game is closed at any step of any guide.
//
// By default, tries each step only on its own map, and reloads the guides instead of restarting the game. With
// GUIDES=all, restarts the game, and also loses the connection on the other maps. This takes half an hour.

#include "../features/tutorial/guided_game.h"
#include "config/rows/chapter_rows.h"
#include "engine/base/regex.h"
#include "engine/draw/window.h"
#include "features/island/ms_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "game/anniversary_trip.h"
#include "game/game.h"
#include "game/opened_windows.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "sight.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

const bool triesAll = std::getenv("GUIDES");

/// Each list holds guides that the player completes in this order.
const std::vector<TutorialSection> kOrders[] = {
    {Save, NewMandatory_Merge, NewMandatory_UnLockForest, Evilforest, NewMandatory_MoveMap,
     NewMandatory_MergeNotPurified, NewMandatory_MergeFlame, NewMandatory_DoubleCollect, NewMandatory_ClickCrystal,
     NewMandatory_FiveNerge},
    {UnlockingPlunder, PlunderFighting, PlunderWin, PlunderFail},
    {Anniversary, AnniversarySkip},
    {MSEntranceGuide, MSMergeNpcGuide, MSCropGuide, MSCollectCropGuide, MSNpcOrderGuide, MSWorkerGuide,
     MSCollectTipGuide, MSCollectTipFinishGuide}};

struct Place {
    const char* screen;
    void (*goThere)();
    bool (*isHere)(const TutorialTableData& step);
};
void PrintTo(const Place& place, std::ostream* out) {
    *out << place.screen;
}

void GoToIsland() {
    MSModel::Initialize(false);
    GuidedGame::GoToIsland();
}

bool IsOnIsland(const TutorialTableData& step) {
    return step.section > static_cast<int>(MSEntranceGuide) && step.section < static_cast<int>(NewMandatory_Merge);
}
bool IsAtOutpost(const TutorialTableData& step) {
    return step.id >= GuideStep::TapOutpost && step.section <= static_cast<int>(AnniversarySkip) &&
           step.section >= static_cast<int>(Anniversary);
}

constexpr Place kPlaces[] = {
    {"MainUI", [] {}, [](const TutorialTableData& step) { return !IsOnIsland(step) && !IsAtOutpost(step); }},
    {"MSUI", GoToIsland, IsOnIsland},
    {"AnniversaryUI", AnniversaryTrip::GoThere, IsAtOutpost}};

void StandAt(const TutorialTableData& step, TutorialState state, const char* screen) {
    const auto section = TutorialSection{step.section};
    auto& steps = GuideProgress::TutorialCurrentIndexDict();
    UIMgr::BackwardToUI(screen);
    GuideProgress::HideAllSteps();
    for (const auto& [each, name] : AllTutorialSections()) {
        steps[each] = GuideProgress::TutorialIndexEndDict()[each] + 10;
        GuideProgress::TutorialStateDict()[each] = TutorialState::Finish;
    }
    for (const auto& order : kOrders) {
        const auto found = std::ranges::find(order, section);
        for (auto later = found; later != order.end(); ++later) {
            steps[*later] = GuideProgress::GetTutorialStartIndex(*later);
            GuideProgress::LockTutorial(*later);
        }
    }
    steps[section] = step.id;
    GuideProgress::TutorialStateDict()[section] = state;
    GuideProgress::ShowCurrentStep(section);
    GuideProgress::RequestSaveTutorialData();
}

void LoadGuidesAnew() {
    const TutorialGameData saved{GuideProgress::TutorialCurrentIndexDict(), GuideProgress::VersionNumber};
    TutorialMgr::RestInitValue();
    TutorialModel::InitTutorialData(saved.ToText());
    TutorialMgr::CheckToShowTutorialUI();
}

bool SeesHand() {
    const auto hand = Sight::Guide();
    return hand && Rect(0, 0, GameWindow::Size().x, GameWindow::Size().y).Contains(hand->from);
}

/// Presses a button that closes or continues, such as OK or Next. If there is none, taps the middle of the screen.
void TurnPage() {
    static const TextPattern wayOn("(?i)/(ok|go|next|end|entrance|confirm|close)button");
    for (const Control& control : Sight::Controls()) {
        if (!wayOn.IsIn(control.name)) continue;
        if (const auto point = Sight::Reach(control)) return Game::Tap(*point);
    }
    Game::Tap(GameWindow::Size() / 2);
}

/// Clicks through the pages of a guide until the player can use the board or a guide's hand shows what to do. Returns
/// false if neither happens.
bool CanGoOn() {
    for (int pages = 0; pages < 12; ++pages) {
        if (Sight::IsBoardFree() || SeesHand()) return true;
        TurnPage();
        Game::Wait(1);
    }
    return false;
}

class EveryStep : public VeteranGame, public testing::WithParamInterface<Place> {
protected:
    EveryStep() { OpenedWindows::LeaveToChance(); }

    /// Cuts the connection at this step, and checks that the player can continue. `Lock` means that the guide has not
    /// begun.
    static void LoseLineAt(const TutorialTableData& step, TutorialState state) {
        StandAt(step, state, GetParam().screen);
        Wait(0.2);
        CutConnection();
        Reconnect();
        EXPECT_TRUE(CanGoOn()) << "after a lost connection: " << Sight::Describe();
    }
    static void CloseGameAt(const TutorialTableData& step) {
        StandAt(step, TutorialState::Unlock, GetParam().screen);
        if (triesAll) {
            Restart();
            EXPECT_TRUE(CanGoOn()) << "after a restart: " << Sight::Describe();
            UIMgr::BackwardToUI("MainUI");
            GetParam().goThere();
        } else {
            LoadGuidesAnew();
        }
        EXPECT_TRUE(CanGoOn()) << "at the next visit: " << Sight::Describe();
    }
};

TEST_P(EveryStep, LetsThePlayerContinueAfterAnInterruption) {
    GetParam().goThere();
    for (const auto& step : std::vector(GuideProgress::TutorialDataList())) {
        const bool isHere = GetParam().isHere(*step);
        if (!triesAll && !isHere) continue;
        SCOPED_TRACE(Format("{0}, {1}", NameOf(TutorialSection{step->section}), step->id));
        LoseLineAt(*step, TutorialState::Lock);
        LoseLineAt(*step, TutorialState::Unlock);
        if (isHere) CloseGameAt(*step);
    }
    for (const std::string& error : TakeLoggedFailures()) {
        EXPECT_THAT(error, testing::HasSubstr("引导数据异常"))
            << "the only expected error: a lesson's object is not on this board";
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryStep, testing::ValuesIn(kPlaces),
                         [](const auto& info) { return std::string(info.param.screen); });

}  // namespace
