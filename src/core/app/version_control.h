#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

/// Asks the web service before every login whether this version may play, and on which servers. If it may, the
/// announcements, the update of the game's files and the login follow. Otherwise a window tells the player why.
class VersionControl {
public:
    static void RequestGameControl();
    static void RequestGameControlCallback(bool isSucceed, const std::string& text);
    /// Cancels the request, if one is running. If the game's files are being checked, the login will not follow.
    static void CancelReqeustGameControl();
    /// Call if a silent reconnect cannot return to the running game. Opens the login screen in place of the reconnect's
    /// cover, which would hide the message about the reason.
    static void LeaveRunningGame();

    static void RequestAnnouncement();
    static void VerifyGameAssets();
    /// Call when the game's files are up to date. Reloads everything that was read from them, and begins the login.
    static void VerifyGameAssetsFininshCallback();

    static constinit Event<void()> Event_GameResReady;  ///< raised when assets and tables are up to date

    static constinit bool IsGameAssetsReady;
    static constinit bool IsGameControlPassed;  ///< true if this version may play
    static std::string TunnelID;                ///< sent with every login
    static constinit std::vector<int> collectLogUserList;
    static constinit std::vector<std::string> loginWhiteList;
    static constinit bool accountLoginSwitch, identityAuthenticationSwitch;

    static constexpr std::string_view WEB_SERVICE_GAME_CONTROL = "versionControl?bundleId={0}&promotionChannel={1}";
};
