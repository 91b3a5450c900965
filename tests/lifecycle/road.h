#pragma once

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/toggle.h"
#include "game/game.h"
#include "lifecycle/login/login_ui_model.h"
#include "lifecycle/version_control.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/windows/ui_mgr.h"

/// Base of tests that load the main scene and log in themselves. The clock hardly advances, so windows never finish
/// opening. Click their buttons with `Press`, not by touches.
class Road : public Game {
protected:
    explicit Road(bool isReview = true) : Game({.logsIn = false, .isReview = isReview}) {
        ClockControl::UseFixedStep(0.0001, WallClock::Utc());
    }

    /// Gives the server an order immediately, without waiting for messages in transit.
    void Order(const std::string& line) { ASSERT_EQ(server.Control(line), ""); }

    static void Pass(float seconds) {
        ClockControl::Jump(seconds);
        RunFrame();
    }
    static void UntilWindow(const std::string& name) {
        Until(name, [&] { return Top() == name; });
    }

    /// Waits until the top window shows a widget of this name, and returns the widget.
    template <class T>
    static T& Shown(const std::string& name) {
        T* found = nullptr;
        Until(name, [&] {
            if (!UIMgr::CurrentUI()) return false;
            for (T* each : UIMgr::CurrentUI()->Object().GetAllBelow<T>()) {
                if (each->Object().Name() == name && each->Object().IsActiveInTree()) found = each;
            }
            return found != nullptr;
        });
        return *found;
    }
    static int DrawingOrder(const UIBase& window) { return window.Object().Get<Canvas>()->SortingOrder(); }
    /// Clicks a button of the top window, and checks that no other window covers it.
    static void Press(const std::string& name) {
        Button& button = Shown<Button>(name);
        for (const UIBase* other : UIMgr::Instance()->UIRoot->GetAllBelow<UIBase>()) {
            EXPECT_LE(DrawingOrder(*other), DrawingOrder(*UIMgr::CurrentUI())) << other->Name() << " covers " << Top();
        }
        button.PointerClick({});
    }

    /// Accepts the privacy agreement and signs in with a platform account, as in a store's build.
    static void AgreeAndSignIn() {
        Shown<Toggle>("privacyToggle").SetChecked(true);
        Press("ThirdpartyBtn");
    }
    /// Begins as a new player, from the login screen.
    static void BeginAsGuest() {
        Press("guestButton");
        Press("startButton");
        UntilPlaying();
    }
    static void BeginWithAccount() {
        AgreeAndSignIn();
        Press("startButton");
        UntilPlaying();
    }
    static void PlayAsGuest() {
        Scene::Load("Main");
        BeginAsGuest();
    }
    /// Restarts the game within the same process, as far as this is possible.
    static void StartAgain() {
        NetMgr::CloseSocketSliently();
        LoginUIModel::SetUserAccount(nullptr);
        VersionControl::RequestGameControl();
    }
    static void ReconnectByHand() {
        UntilWindow("ReConnectUI");
        Pass(6);
        Pass(0.1f);
        Press("closeBtn");
    }

    /// Simulates two curing powers: one has landed, the other is still flying. The player receives 1 point of
    /// experience when the second one lands.
    static void LetPowersFly() {
        const Point cell = MapMgr::GetAllUnlockAnNoCureList().at(0);
        MapMgr::CreatPurificationPowerLogic(cell, {}, 70101, GameProto::MATERIAL_EXP, GameProto::ECMT_SYNTHESIS_THINGS,
                                            PurificationPowerSourceType::None, 1);
        const int cure = MapMgr::GetMapGridData(cell)->CurPurificationValue() + 1;
        MapMgr::GetMapGridData(cell)->SetCurPurificationValue(cure);
        MapMgr::SetPurificationPowerGridCureValueChangeList({.point = cell, .cure_count = cure});
        MapMgr::purifyingExp = 1;
        EXPECT_TRUE(MapMgr::IsPurifying());
    }
    /// Returns the curing power that all dead cells together have received so far.
    static int Cure() {
        int sum = 0;
        for (const Point cell : MapMgr::GetAllUnlockAnNoCureList()) {
            sum += MapMgr::GetMapGridData(cell)->CurPurificationValue();
        }
        return sum;
    }

    const std::string folder = Folder();
    GameServer& server = Server();
};
