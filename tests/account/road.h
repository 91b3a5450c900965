#pragma once

#include <gmock/gmock.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "account/login/login_ui_model.h"
#include "account/platform/desktop_platform.h"
#include "core/app/game_info.h"
#include "core/app/game_mgr.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/draw/layers.h"
#include "engine/scene/clock.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "server/game_server.h"
#include "ui/windows/ui_def.h"
#include "ui/windows/ui_mgr.h"

/// The real main scene and a real server on this computer. The game's clocks move only when a test says so, so no
/// time-out depends on the speed of the machine.
class Road : public testing::Test {
protected:
    explicit Road(bool isReview = true)
        : server({.data = folder + "/server", .content = SOURCE_DIR "/content", .isReview = isReview}) {
        Folders::content = SOURCE_DIR "/content";
        Folders::persistent = folder + "/client";
        WriteFile(
            Folders::persistent + "/test_servers.json",
            Format(R"({"web": "http://127.0.0.1:{0}/", "gamePort": {1} })", server.HttpPort(), server.GamePort()));
        server.Control("log-user 10001");  // errors after the login count, too
        SeedRandom(1);
        ClockControl::UseFixedStep(0.0001, 1'748'736'000'000);
        RenderLayers().Set(GameInfo().renderLayers);
        SortingLayers().Set(GameInfo().sortingLayers);
    }
    ~Road() override {
        SetLogCallback(nullptr);
        std::filesystem::remove_all(folder);
    }

    static DesktopPlatform::Settings& Platform() {
        return dynamic_cast<DesktopPlatform&>(*NativePlatform::Current()).settings;
    }
    void Order(const std::string& line) { ASSERT_EQ(server.Control(line), ""); }

    /// Ends the test when it does not come true.
    static void Until(const std::string& what, const std::function<bool()>& holds) {
        using namespace std::chrono;
        for (const auto end = steady_clock::now() + 90s; !holds(); std::this_thread::sleep_for(1ms)) {
            if (steady_clock::now() > end) throw std::runtime_error("waited in vain for " + what + " below " + Top());
            RunFrame();
        }
    }
    static void Pass(float seconds) {
        ClockControl::Jump(seconds);
        RunFrame();
    }
    static std::string Top() { return UIMgr::CurrentUI() ? UIMgr::CurrentUI()->Name() : "none"; }
    static void UntilWindow(const std::string& name) {
        Until(name, [&] { return Top() == name; });
    }

    /// What the top window shows under this name, once it does.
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
    /// Windows lie by their depth, so the one that came last need not be the one that a finger reaches.
    static void Press(const std::string& name) {
        Button& button = Shown<Button>(name);
        for (const UIBase* other : UIMgr::Instance()->UIRoot->GetAllBelow<UIBase>()) {
            EXPECT_LE(UIDef::GetDepth(other->Name()), UIDef::GetDepth(Top())) << other->Name() << " covers " << Top();
        }
        button.clicked();
    }

    static void UntilPlaying() {
        Until("the game", [] {
            return Top() == "MainUI" && !GameMgr::IsAutoReconnecting &&
                   LoginUIModel::StatusWhenDisconnected == DisconnectStatus::NormalPlayGaming;
        });
        UntilAnswered();
        UntilAnswered();  // what the answers led to
    }
    /// The server answers in order. An order to it must not meet a message that was still on its way.
    static void UntilAnswered() {
        const auto isAnswered = std::make_shared<bool>(false);
        NetMgr::Send(CmdProto::GetTotalConsumeDiamond, [isAnswered](int, const Reply&, bool) { *isAnswered = true; });
        Until("the answers", [&] { return *isAnswered || NetMgr::GetClientState() != SocketState::Connected; });
    }
    static void PlayAsGuest() {
        Scene::Load("Main");
        Press("guestButton");
        Press("startButton");
        UntilPlaying();
    }
    /// What a new start of the game does, as far as one process can show it.
    static void StartAgain() {
        NetMgr::CloseSocketSliently();
        LoginUIModel::SetUserAccount(nullptr);
        GameMgr::RequestGameControl();
    }
    static void ReconnectByHand() {
        UntilWindow("ReConnectUI");
        Pass(6);
        Pass(0.1f);
        Press("closeBtn");
    }

    static std::string EmptyFolder() {
        const auto path = std::filesystem::temp_directory_path() / ("road" + std::to_string(getpid()));
        std::filesystem::remove_all(path);  // a killed run may have had the same number
        return path;
    }

    const std::string folder = EmptyFolder();
    GameServer server;
};
