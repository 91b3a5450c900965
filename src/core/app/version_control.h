#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"

/// Before every login the game asks the web service whether this version may play, and where. A good answer leads on
/// through the announcements and the update of the game's files to the login; every other one to a window that tells
/// the player, and from there back to the question.
class VersionControl {
public:
    static void RequestGameControl();
    static void RequestGameControlCallback(bool isSucceed, const std::string& text);
    /// The question that is on its way gets no answer any more, and a check of the files leads to no login.
    static void CancelReqeustGameControl();
    /// In a silent reconnect that cannot lead back to where the game stood: the login screen takes its place, or the
    /// cover would lie over the reason for ever.
    static void LeaveRunningGame();

    static void RequestAnnouncement();
    static void VerifyGameAssets();
    /// The game's files are up to date: whatever was read of them is read again, and the login begins.
    static void VerifyGameAssetsFininshCallback();

    static constinit Event<void()> Event_GameResReady;  ///< assets and tables are up to date

    static constinit bool IsGameAssetsReady;
    static constinit bool IsGameControlPassed;  ///< this version may play
    static std::string TunnelID;                ///< goes with every login
    static constinit std::vector<int> collectLogUserList;
    static constinit std::vector<std::string> loginWhiteList;
    static constinit bool accountLoginSwitch, identityAuthenticationSwitch;

    static constexpr std::string_view WEB_SERVICE_GAME_CONTROL = "versionControl?bundleId={0}&promotionChannel={1}";
};
