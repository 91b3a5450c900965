#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace GameProto {
enum Platform_type : int;
}

/// Why the player has to sign in on the platform.
enum class ThirdPartyAuthorizationPurpose : int {
    RegisterOrLogin = 0,
    Bind = 1,       ///< to bind a guest's account to a platform account
    UpdateURL = 2,  ///< only to get the account's picture
};

/// The sign-in button that a channel requires.
enum class PlatformLoginType : int { Native = 0, Weixin = 1, iOS = 2 };

/// Whether the player allows the game to track them across applications.
enum class ATTrackingManagerAuthorizationStatus : int { NotDetermined = 0, Restricted = 1, Denied = 2, Authorized = 3 };

/// Calls the platform on which the game runs. Use this class only on the main thread. Asynchronous results arrive at
/// `ZorvNativeCallGame`.
class ZorvGameCallNative {
public:
    // --- channel
    static GameProto::Platform_type GetChannelID();
    /// The channel for cloud gaming: the game runs on another computer, and the player's device only shows its picture.
    static constexpr GameProto::Platform_type ZorvCloudGame{48};
    static std::string GetChannelName();  ///< name of the store from which the game was installed
    static PlatformLoginType GetChannelLoginType();
    static bool UseChannelAntiAddictionAndRealName();
    static bool GetBindMobileEnabled();
    static bool GetChatEnabled();

    // --- account
    /// Asks the platform to sign the player in, and shows a waiting screen until the platform answers.
    static void ThirdpartyAuthorize(ThirdPartyAuthorizationPurpose purpose, GameProto::Platform_type type);
    static bool CanAutoLogin(std::string_view platformUID);
    static void GameAutoLoginWithCachedAccount();
    static void CreateRole(std::string_view uid, std::string_view name);
    /// Tells the platform that the player has entered the game. The platform then reports the payments that are still
    /// unfinished.
    static void EnterGame(int uid, int level, std::string_view playerName, std::string_view serverHost,
                          std::string_view allProductIdentifier, bool isSandbox);
    static void Logout();
    static void GetGameCenterName();

    // --- payments
    static void Purchase(std::string_view ticketId, std::string_view productIdentifier,
                         std::string_view productDetailInfo, int purPlatform);
    static void RestorePurchase();
    static void DeleteTicket(std::string_view ticketId);
    static void ContinueTicket(std::string_view ticketId);  ///< sends the receipt of an unfinished order again
    static void ClearTickets();

    // --- device
    static std::string GetAppVersionNumber();
    static std::string GetCountryShortName();  ///< "CN", "US"
    static std::string GetDeviceLanguage();    ///< "zh", "en"
    static std::string GetDeviceInfo();        ///< model and operating system
    static std::string GetEquipmentTag();      ///< identifies the device for the server
    static std::string GetOAID();
    static std::string GetIMEIId();
    static void SetUDID(std::string_view udid);
    static std::string GetPushToken();  ///< the device's address for push notifications
    /// Returns the margins for notches in pixels: "left,top,right,bottom". Empty if the platform does not know them.
    static std::string GetAndroidScreenSafeArea();
    static std::string GetIPV6Address(std::string_view host) { return std::string(host); }
    static std::string GetFileMD5(const std::string& filePath);
    /// These two are called before a database is opened. They do nothing here: only platforms with their own SQLite
    /// need them.
    static void SqliteShutdown() {}
    static void SqliteInitialize() {}

    // --- the platform's own screens
    /// Lets the platform ask whether to quit. Returns false if the game has to ask instead.
    static bool ShowNativeQuitDialog();
    /// Shows a notification after `time` seconds. On a desktop, the game must still be running then.
    static void AddLocalNotication(std::string_view content, int time);
    static void ClearLocalNotifications();  ///< drops the notifications that have not been shown yet
    static void VersionForceUpdateJump();   ///< opens the game's page in the store
    static bool IsRateEnabled() { return false; }
    static void GoToRate();  ///< opens the page for rating the game
    static void OpenNativeBrowser(std::string_view url);
    static ATTrackingManagerAuthorizationStatus GetIOSTrackingAuthorizeResult();
    /// Does nothing, because `GetIOSTrackingAuthorizeResult` always returns `Authorized`. A port to iOS has to ask the
    /// player here, then send the message "ContinueAfterATT".
    static void RequestIOSTrackingAuthorize();

    // --- attribution
    static void EventRegister(std::string_view platform, bool isSuccess);
    static void EventLogin(std::string_view platform, bool isSuccess);
    static void EventSetUserId(std::string_view uid);
    static void EventPurchase(std::string_view itemName, std::string_view itemType, std::string_view itemId,
                              float itemPrice, bool isSuccess);
    static void EventUserLevelUpgrade(int level);
    static void EventCompleteTutorial(std::string_view tutorialName);
    static void EventTouTiaoCustomizeEvent(std::string_view eventName, std::string_view paramName,
                                           std::string_view paramValue);
    static std::string GetAdjustAppToken();
    static std::vector<std::int64_t> GetAdjustAppSecret();
    static std::vector<std::string> GetAdjustEventNames();
    static std::string GetAdjustDefaultTracker();
};
