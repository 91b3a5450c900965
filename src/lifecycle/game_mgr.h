#pragma once

#include <string>
#include <string_view>

#include "account/web/server_choice.h"
#include "core/app/running_game.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "lifecycle/interruptions.h"
#include "lifecycle/push_token_upload.h"
#include "lifecycle/version_control.h"

class Button;
class CallStack;
class Label;
struct AccountData;
enum class LogKind : int;

/// Starts the application, connects to the game server and loads the player's map.
class GameMgr : public Component,
                public RunningGame,
                public ServerChoice,
                public VersionControl,
                public Interruptions,
                public PushTokenUpload {
public:
    static GameMgr* Instance() { return instance.Get(); }

    static void ConnectGameServer();

    static constinit bool NeedCollectLog;  ///< true if the server wants this player's logs
    static std::string LastVersion;        ///< version of the application in the previous run

    static constinit Event<void()> Event_DebugButtonClick;
    /// Passes each line of the log, on the thread that has written it.
    static constinit Event<void(std::string_view text, const CallStack& stack, LogKind kind)> Event_Logged;

    /// Returns the player's id, the version and the build, as in "7_1.0.0(20250601)".
    static std::string IdentificationText(int userID);

    void Created() override;
    void FirstStep() override;
    void Step(float seconds) override;
    void AppPaused(bool paused) override;
    void AppQuits() override;

    /// Runs before most other components, because `Created` adds the features' event handlers.
    static constexpr int kOrder = -100;
    static constexpr bool kOptionalRefs = true;

    Ref<SceneObject> loadingCover, splashScreenBottomMask;  ///< shown behind the login window
    Ref<Label> uidVersionTimestampText;
    Ref<Button> debugUIButton;
    Ref<SceneObject> debugUIRoot;
    Ref<SceneObject> logReporter;  ///< shows the log on the screen; removed in builds for the app stores

private:
    void AddLoginHandlers();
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

    float onlineTime = 0;  ///< seconds online for the seven-day event, starting again at 0 after 10 minutes
    static constinit Ref<GameMgr> instance;

    BOOST_DESCRIBE_CLASS(GameMgr, (Component),
                         (loadingCover, splashScreenBottomMask, uidVersionTimestampText, debugUIButton, debugUIRoot,
                          logReporter),
                         (), ())
};
