#include <malloc.h>

#include <cstdio>
#include <set>

#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/log.h"
#include "engine/draw/pages.h"
#include "engine/draw/unseen_frames.h"
#include "engine/draw/window.h"
#include "engine/scene/scene.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/select/chapter_select_ui_ctrl.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/island/ms_model.h"
#include "game/anniversary_trip.h"
#include "game/game.h"
#include "map/board/map_mgr.h"
#include "promises.h"
#include "protocol/messages.h"
#include "server/feature.h"
#include "server/game_server.h"
#include "windows/all_windows.h"
#include "windows/window_sample.h"

// Measures whether memory keeps growing while a player repeatedly visits every map and opens every window. Counts the
// whole heap, including that of the local server, which runs in this process.

namespace {

constexpr int kRounds = 10, kRoundsToFillPools = 5, kEnergyForAChapter = 50;

/// Windows that are not opened, because opening them with their sample data would sign in as another player, load a
/// missing map or begin a battle.
const std::set<std::string> kScreensOfTheWay = {"LoginUI",
                                                "MainUI",
                                                "ChapterSelectUI",
                                                "ChapterSceneUI",
                                                "PlunderInProgressUI",
                                                "PlunderBattleUI",
                                                "MajorFestivalsSceneUI",
                                                "AnniversaryUI",
                                                "MSUI"};

/// Uploads new pictures to the graphics card in each frame. Drawing would do this, but `UnseenFrames` turns it off.
const FrameSystem uploads{Phase::Show, &Pages::Bind};

double HeapMegabytes() {
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

using Census = std::map<std::string, int>;

void CountBelow(const SceneObject& parent, Census& census) {
    for (const SceneObject* child : parent.Children()) {
        ++census[parent.Name()];
        CountBelow(*child, census);
    }
}

Census CountObjects() {
    Census census;
    for (const SceneObject* root : Scene::Roots()) {
        ++census["the scene"];
        CountBelow(*root, census);
    }
    return census;
}

/// Prints which objects have more children than in `before`, to help find a leak.
void PrintGrowth(Census before) {
    for (const auto& [name, count] : CountObjects()) {
        if (count > before[name]) std::printf("grown: below %s, from %d to %d\n", name.c_str(), before[name], count);
    }
}

class Memory : public VeteranGame {
protected:
    Memory() { GameWindow::Open({.offscreen = true}); }
    const UnseenFrames unseen;

    static void ArriveIn(GameState state) {
        WaitFor("a map", [state] { return IsIn(state) && !MapMgr::isMapInitializeLoading; });
        Wait(3);
        StopCamera();
    }

    static void PressAndArriveAtHome(const std::string& button) {
        Press(button);
        ArriveIn(GameState::MainSceneMode);
    }

    static void VisitChapter() {
        Press("chapterButton");
        WaitFor("the gallery", [] { return CanPress("goLastChapterButton"); });
        Press(Row(ChapterSelectUICtrl::CHAPTER_START_INDEX), "itemButton");
        Wait(1);
        Press("startButton");
        ArriveIn(GameState::LevelModel);
        WaitFor("the chapter", [] { return ChapterModel::ChapterStatus() == ChapterState::ChapterRun; });
        Press("backBaseCampButton");
        Press("worldMapButton");
        WaitForWindow("ChapterSelectUI");
        PressAndArriveAtHome("backBaseCampButton");
    }

    static void VisitIsland() {
        MSModel::Initialize(false);
        WaitFor("the island's data", [] { return MSModel::Initialized; });
        Press("activityEntranceButton");
        Press(Row(0), "entranceButton");
        ArriveIn(GameState::MountainsSeas);
        PressAndArriveAtHome("backBaseCampButton");
    }

    static void VisitFestival() {
        MonthlyActivityModel::RequestMajorDestivalsBaseData();
        WaitFor("the festival", MajorFestivalsModel::IsActivityOpen);
        Press("majorFestival/festivalButton");
        Press("levelChangeEnterButton");
        ArriveIn(GameState::EventTemplate);
        PressAndArriveAtHome("backBaseCampButton");
    }

    static void VisitOtherGarden() {
        Press("plunderUIButton");
        WaitForWindow("PlunderUI");
        Press("plunderButton");
        ArriveIn(GameState::PlunderMode);
        PressAndArriveAtHome("returnButton");
        Press("closeButton");
    }

    static void OpenEveryWindow() {
        for (const std::string& name : AllWindows()) {
            if (kScreensOfTheWay.contains(name) || !IsWindow(name)) continue;
            WindowSample::Open(name);
            Wait(0.8);
            for (int i = 0; i < 5 && UIMgr::CurrentUI() && Top() != "MainUI"; ++i) UIMgr::HideUI(Top());
        }
    }

    /// Gives the player the energy, the free raid and the army that a round of visits needs. Then signs in again,
    /// because the sample data of the windows has replaced the player's.
    static void BeVeteranAgain() {
        Server().Visit([](Server::Call& call) {
            call.player.Home().mutable_plunder_data()->set_free_count(1);
            call.player.Game().mutable_ap_data()->set_ap(kEnergyForAChapter);
            GameProto::Plunder_army_data& army = call.player.Army();
            if (army.attack_army().empty()) *army.add_attack_army() = call.player.Game().monster_list(0).list(0);
        });
        Restart();
        Wait(3);
        UIMgr::BackwardToUI("MainUI");
        ForgetSent();
        TakeLoggedFailures();
    }
};

TEST_F(Memory, StopsGrowing) {
    Order("festival 1");
    BeVeteranAgain();
    double settled = 0;
    Census objects;
    for (int round = 1; round <= kRounds; ++round) {
        VisitChapter();
        VisitIsland();
        AnniversaryTrip::GoThere();
        AnniversaryTrip::GoHome();
        VisitFestival();
        VisitOtherGarden();
        OpenEveryWindow();
        BeVeteranAgain();
        std::printf("round %d: %.2f MB, %d pages of pictures\n", round, HeapMegabytes(), Pages::Count());
        if (round != kRoundsToFillPools) continue;
        objects = CountObjects();
        settled = HeapMegabytes();
    }
    PrintGrowth(objects);
    // The pools of board objects still grow a little until about the 18th round, because each round uses others.
    Promise("growth of memory in each of the last five rounds through all maps and windows",
            (HeapMegabytes() - settled) / (kRounds - kRoundsToFillPools), 0.3, "MB");
    Figure("  memory after the tenth", HeapMegabytes(), "MB");
}

}  // namespace
