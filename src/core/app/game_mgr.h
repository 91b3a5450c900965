#pragma once

#include <string>
#include <string_view>

#include "core/app/interruptions.h"
#include "core/app/push_token_upload.h"
#include "core/app/server_choice.h"
#include "core/app/version_control.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class CallStack;
class Label;
struct AccountData;
enum class LogKind : int;

namespace GameProto {
enum Platform_type : int;
}

/// Root of the application: the component on the root of the main scene. It starts everything in the right order, does
/// the work of each frame that belongs to no feature, and takes the player from the chosen server to the loaded map.
class GameMgr : public Component,
                public ServerChoice,
                public VersionControl,
                public Interruptions,
                public PushTokenUpload {
public:
    static GameMgr* Instance() { return instance.Get(); }

    static void ConnectGameServer();

    /// True on devices without ETC2 textures, to save memory: closing a window then also closes its asset packs.
    static constinit bool UnloadAssetWhenUIClose;
    static constinit bool NeedCollectLog;                         ///< the server wants this player's logs
    static std::string LastVersion;                               ///< version of the application in the previous run
    static constinit GameProto::Platform_type FinalPlatformType;  ///< the platform that the player logged in with

    static constinit Event<void()> Event_DebugButtonClick;

    /// Returns the player's id, the version and the build, as in "7_1.0.0(20250601)". It is displayed so that players'
    /// screenshots contain it.
    static std::string IdentificationText(int userID);

    void Created() override;
    void FirstStep() override;
    void Step(float seconds) override;
    void AppPaused(bool paused) override;
    void AppQuits() override;

    static constexpr int kOrder = -100;  ///< runs early, so that other components find all events bound
    static constexpr bool kOptionalRefs = true;

    Ref<SceneObject> loadingCover, splashScreenBottomMask;  ///< shown behind the login window
    Ref<Label> uidVersionTimestampText;
    Ref<Button> debugUIButton;
    Ref<SceneObject> debugUIRoot;
    Ref<SceneObject> logReporter;  ///< shows the log on the screen; removed in builds for the app stores

private:
    void SubscribeToTheRoad();
    void ShowCover(bool show);
    void CreateDebugUI();
    void CountOnlineTime(float seconds);
    static void WatchNetwork();

    void ResMgrInit(bool neverTellAgain);
    void ResMgrLocalResInitFinish();

    void GameServerConnected();
    static void RequestTimestampCallback();
    void GetAccountDataHandler(const AccountData& account);
    static void RequestGameData(int userID);
    static void LoadGameDataOver();
    static void MapMgrMapInitialzeLoadFinish();
    static void LogCallback(std::string_view condition, const CallStack& stack, LogKind type);

    float onlineTime = 0;  ///< seconds online, for the seven-day event
    static constinit Ref<GameMgr> instance;

    BOOST_DESCRIBE_CLASS(GameMgr, (Component),
                         (loadingCover, splashScreenBottomMask, uidVersionTimestampText, debugUIButton, debugUIRoot,
                          logReporter),
                         (), ())
};
