#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Asks the web service before every login whether this version may play, and on which servers. Then shows the
/// announcements, updates the game's files and logs in.
class VersionControl {
public:
    static void RequestGameControl();
    static void RequestGameControlCallback(bool isSucceed, const std::string& text);
    /// Cancels a running request. No login will follow, even if the game's files are already being checked, unless the
    /// game is already connecting to the game server.
    static void CancelReqeustGameControl();
    /// Ends a silent reconnect and opens the login screen. Does nothing if there is no silent reconnect.
    static void LeaveRunningGame();

    static void RequestAnnouncement();
    static void VerifyGameAssets();
    /// Call when the game's files are up to date. Reloads everything that was read from them, and begins the login.
    static void VerifyGameAssetsFininshCallback();

    /// true once the web service has allowed this version to play; false again after a new request or
    /// `CancelReqeustGameControl`
    static constinit bool IsGameControlPassed;
    static std::string TunnelID;  ///< from the web service's reply, sent with every login
    static constinit std::vector<int> collectLogUserList;
    static constinit std::vector<std::string> loginWhiteList;
    static constinit bool accountLoginSwitch, identityAuthenticationSwitch;

    static constexpr std::string_view WEB_SERVICE_GAME_CONTROL = "versionControl?bundleId={0}&promotionChannel={1}";
};
