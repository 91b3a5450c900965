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
/// the work of each frame that belongs to no feature, and leads from the chosen server to a map that can be played.
class GameMgr : public Component,
                public ServerChoice,
                public VersionControl,
                public Interruptions,
                public PushTokenUpload {
public:
    static GameMgr* Instance() { return instance.Get(); }

    static void ConnectGameServer();

    /// Devices with little memory close the asset packs of a window together with it.
    static constinit bool UnloadAssetWhenUIClose;
    static constinit bool NeedCollectLog;                         ///< the server wants this player's logs
    static std::string LastVersion;                               ///< of the application, in the run before this one
    static constinit GameProto::Platform_type FinalPlatformType;  ///< what the player logged in with

    static constinit Event<void()> Event_DebugButtonClick;

    /// "7_1.0.0(20250601)": the player, the version and the build, for pictures that players send.
    static std::string IdentificationText(int userID);

    void Created() override;
    void FirstStep() override;
    void Step(float seconds) override;
    void AppPaused(bool paused) override;
    void AppQuits() override;

    static constexpr int kOrder = -100;  ///< the others find everything bound
    static constexpr bool kOptionalRefs = true;

    Ref<SceneObject> loadingCover, splashScreenBottomMask;  ///< behind the login window
    Ref<Label> uidVersionTimestampText;
    Ref<Button> debugUIButton;
    Ref<SceneObject> debugUIRoot;
    Ref<SceneObject> logReporter;  ///< the log on the screen, not for the stores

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

    float onlineTime = 0;  ///< seconds for the seven-day event
    static constinit Ref<GameMgr> instance;

    BOOST_DESCRIBE_CLASS(GameMgr, (Component),
                         (loadingCover, splashScreenBottomMask, uidVersionTimestampText, debugUIButton, debugUIRoot,
                          logReporter),
                         (), ())
};
