#pragma once

#include <string>
#include <string_view>

namespace GameProto {
enum Platform_type : int;
}

/// Whether the player lets the game be tracked across applications.
enum class ATTrackingManagerAuthorizationStatus : int { NotDetermined = 0, Restricted = 1, Denied = 2, Authorized = 3 };

/// Calls into the platform that the game runs on.
class ZorvGameCallNative {
public:
    /// True when the platform asks whether to quit by itself.
    static bool ShowNativeQuitDialog();
    /// The device shows the text after this many seconds, whether the game runs or not.
    static void AddLocalNotication(std::string_view content, int time);
    /// "CN", "US"
    static std::string GetCountryShortName();
    static std::string GetDeviceLanguage();  ///< "zh", "en"
    static std::string GetAppVersionNumber();
    static std::string GetDeviceInfo();  ///< model and operating system
    static std::string GetPushToken();   ///< the device's address for push notifications
    static GameProto::Platform_type GetChannelID();
    static constexpr GameProto::Platform_type ZorvCloudGame{48};  ///< the game runs elsewhere and is only shown here
    static std::string GetChannelName();                          ///< of the store that the game was installed from
    /// Opens the store's page of the game.
    static void VersionForceUpdateJump();
    static void GoToRate();  ///< opens the page where players rate the game
    /// What notches take, in pixels: "left,top,right,bottom"; empty where the system tells it otherwise.
    static std::string GetAndroidScreenSafeArea();

    static ATTrackingManagerAuthorizationStatus GetIOSTrackingAuthorizeResult();
    /// Shows the system's question; the answer arrives at `SceneMgr::ContinueAfterATT`.
    static void RequestIOSTrackingAuthorize();
    static void EventPurchase(std::string_view itemName, std::string_view itemType, std::string_view itemId,
                              float price, bool isSuccess);
    /// Around the opening of a database, for platforms that bring their own SQLite.
    static void SqliteShutdown() {}
    static void SqliteInitialize() {}

    static void EventTouTiaoCustomizeEvent(std::string_view eventName, std::string_view paramName,
                                           std::string_view paramValue);
    static void EventUserLevelUpgrade(int level);
};
