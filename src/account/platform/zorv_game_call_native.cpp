/*
 * Turns typed calls into a method name and a list of values, and passes them to the current
 * NativePlatform. Tell is for calls whose result does not matter; Ask unpacks the result and falls
 * back to an empty one. The names and the order of the arguments are the contract with each
 * platform's Call, and the compiler cannot check them. Some questions are answered here without
 * the platform, such as the version, the file hash and the device's model. Two listeners also link
 * the window manager and the database cache to these calls.
 */
#include "account/platform/zorv_game_call_native.h"

#include <array>
#include <set>

#include "account/analytics/adjust_model.h"
#include "account/analytics/solar_engine_sdk_mgr.h"
#include "account/platform/native_messages.h"
#include "account/platform/native_platform.h"
#include "account/web/server_choice.h"
#include "core/app/global_variable.h"
#include "core/app/running_game.h"
#include "engine/assets/asset.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/hash.h"
#include "engine/base/listener.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "protocol/messages.h"
#include "protocol/print.h"
#include "storage/cache_tables.h"
#include "ui/notices/link_server_data.h"
#include "ui/windows/ui_mgr.h"

using Bridge = ZorvGameCallNative;
using Text = std::string_view;

namespace {

// Copies the text, as NativeValue has no alternative for a string view.
NativeValue ValueOf(Text text) {
    return std::string(text);
}
// Keeps the number's type: a bool, int or float becomes the alternative of that type. A double
// does not compile, because it would have to be narrowed.
template <class Number>
    requires std::is_arithmetic_v<Number>
NativeValue ValueOf(Number number) {
    return number;
}

// Wraps the arguments in order: the text "Hi" and the number 60 become a string at index 0 and an
// int at index 1. The array lives only until this function returns, so a platform must copy what
// it wants to keep.
NativeValue Tell(Text method, const auto&... arguments) {
    const std::array<NativeValue, sizeof...(arguments)> values{ValueOf(arguments)...};
    return NativePlatform::Current()->Call(method, values);
}

/// Calls a method that returns a value. If the platform does not know the method, returns an empty result, and logs
/// this once.
template <class Result>
Result Ask(Text method, const auto&... arguments) {
    NativeValue answer = Tell(method, arguments...);
    // The type must match exactly. If an int is wanted and the platform returns a float, this is
    // treated like no answer; nothing is converted.
    if (auto* result = std::get_if<Result>(&answer)) return std::move(*result);
    // Each result type has its own set, as this is a template. The set stores views and not
    // copies, so method must be a string literal or live as long as the program.
    static std::set<Text> missing;
    if (missing.insert(method).second) LogWarning(Format("the platform has no answer to {0}", method));
    // This gives false, 0, an empty string or an empty vector, depending on the type.
    return {};
}

void RestartSqlite() {
    Bridge::SqliteShutdown();
    Bridge::SqliteInitialize();
}

// These objects at namespace scope last until the program ends, so no other code has to connect
// them.
const Listener quits{UIMgr::Event_QuitWanted, &Bridge::ShowNativeQuitDialog};
const Listener opensDatabase{CacheTables::Event_Opening, &RestartSqlite};

}  // namespace

// clang-format off
GameProto::Platform_type Bridge::GetChannelID() { return static_cast<GameProto::Platform_type>(Ask<int>("getChannelID")); }
std::string Bridge::GetChannelName() { return Ask<std::string>("getChannelName"); }
// Without an answer the number is 0, which is Native.
PlatformLoginType Bridge::GetChannelLoginType() { return static_cast<PlatformLoginType>(Ask<int>("getChannelLoginType")); }
bool Bridge::UseChannelAntiAddictionAndRealName() { return Ask<bool>("useChannelAntiAddictionAndRealName"); }
bool Bridge::GetBindMobileEnabled() { return Ask<bool>("getBindMobileEnabled"); }
bool Bridge::GetChatEnabled() { return Ask<bool>("getChatEnabled"); }

// A platform that does not know this method gives false, so there is no automatic login.
bool Bridge::CanAutoLogin(Text platformUID) { return Ask<bool>("canAutoLogin", platformUID); }
void Bridge::GameAutoLoginWithCachedAccount() { Tell("gameAutoLoginWithCachedAccount"); }
void Bridge::CreateRole(Text uid, Text name) { Tell("createRole", uid, name); }
void Bridge::Logout() { Tell("logout"); }
void Bridge::GetGameCenterName() { Tell("getGameCenterName"); }

void Bridge::RestorePurchase() { Tell("restorePurchase"); }
void Bridge::DeleteTicket(Text ticketId) { Tell("deleteTicket", ticketId); }
void Bridge::ContinueTicket(Text ticketId) { Tell("continueTicket", ticketId); }
void Bridge::ClearTickets() { Tell("clearTickets"); }

std::string Bridge::GetCountryShortName() { return Ask<std::string>("getCountryShortName"); }
std::string Bridge::GetDeviceLanguage() { return Ask<std::string>("getDeviceLanguage"); }
std::string Bridge::GetOAID() { return Ask<std::string>("getOAID"); }
std::string Bridge::GetIMEIId() { return Ask<std::string>("getIMEIId"); }
void Bridge::SetUDID(Text udid) { Tell("setUDID", udid); }
std::string Bridge::GetPushToken() { return Ask<std::string>("getPushToken"); }
std::string Bridge::GetAndroidScreenSafeArea() { return Ask<std::string>("getAndroidScreenSafeArea"); }

// The fallback of Ask fits here: a platform without such a dialog gives false, and the game asks
// by itself.
bool Bridge::ShowNativeQuitDialog() { return Ask<bool>("showNativeQuitDialog"); }
// The spelling of the method name is part of the contract. If it is changed here alone, a platform
// that compares names no longer recognises the call.
void Bridge::AddLocalNotication(Text content, int time) { Tell("addLocalNotication", content, time); }
void Bridge::ClearLocalNotifications() { Tell("clearLocalNotifications"); }
void Bridge::VersionForceUpdateJump() { Tell("versionForceUpdateJump"); }
void Bridge::GoToRate() { Tell("goToRate"); }
void Bridge::OpenNativeBrowser(Text url) { Tell("openNativeBrowser", url); }

void Bridge::EventRegister(Text platform, bool isSuccess) { Tell("eventRegister", platform, isSuccess); }
void Bridge::EventLogin(Text platform, bool isSuccess) { Tell("eventLogin", platform, isSuccess); }
void Bridge::EventSetUserId(Text uid) { Tell("eventSetUserId", uid); }
void Bridge::EventUserLevelUpgrade(int level) { Tell("eventUserLevelUpgrade", level); }
void Bridge::EventCompleteTutorial(Text tutorialName) { Tell("eventCompleteTutorial", tutorialName); }
std::string Bridge::GetAdjustAppToken() { return Ask<std::string>("getAdjustAppToken"); }
// The numbers have to arrive as a vector of 64-bit integers; any other type gives an empty vector.
std::vector<std::int64_t> Bridge::GetAdjustAppSecret() { return Ask<std::vector<std::int64_t>>("getAdjustAppSecret"); }
std::vector<std::string> Bridge::GetAdjustEventNames() { return Ask<std::vector<std::string>>("getAdjustEventNames"); }
std::string Bridge::GetAdjustDefaultTracker() { return Ask<std::string>("getAdjustDefaultTracker"); }
// clang-format on

void Bridge::ThirdpartyAuthorize(ThirdPartyAuthorizationPurpose purpose, GameProto::Platform_type type) {
    AdjustModel::InitSdk();
    SolarEngineSDKMgr::InitSdk();
    SetUDID(Device::UniqueId());
    // Set for every purpose, not only for Bind.
    RunningGame::IsBindingThirdpartyAccount = true;
    GlobalVariable::ShowLinkServer({LinkServerEnum::Wait_Thirdparty, nullptr});
    // The purpose and the type are stored before the platform is called, so they are already in
    // place if it answers at once.
    NativeMessages::purpose = purpose;
    NativeMessages::type = type;
    // Passes the platform's display name, not its number.
    Tell("thirdpartAuthorize", DisplayName(type), ServerChoice::WebServer);
}

void Bridge::EnterGame(int uid, int level, Text playerName, Text serverHost, Text allProductIdentifier,
                       bool isSandbox) {
    // Platforms find these by position: uid is at index 0, isSandbox at index 5. A new argument
    // belongs at the end, or the later ones shift.
    Tell("enterGame", uid, level, playerName, serverHost, allProductIdentifier, isSandbox);
}

void Bridge::Purchase(Text ticketId, Text productIdentifier, Text productDetailInfo, int purPlatform) {
    Tell("purchase", ticketId, productIdentifier, productDetailInfo, purPlatform);
}

void Bridge::EventPurchase(Text itemName, Text itemType, Text itemId, float itemPrice, bool isSuccess) {
    // The price is the only float here, at index 3 between the three texts and the bool.
    Tell("eventPurchase", itemName, itemType, itemId, itemPrice, isSuccess);
}

void Bridge::EventTouTiaoCustomizeEvent(Text eventName, Text paramName, Text paramValue) {
    // The method name is written with a small t in "toutiao", unlike the C++ function.
    Tell("eventToutiaoCustomizeEvent", eventName, paramName, paramValue);
}

std::string Bridge::GetAppVersionNumber() {
    // An absent resource and a failed load both end as null, which is logged and gives an empty
    // version.
    const auto file = HasResource("version", typeid(TextFile)) ? LoadResource<TextFile>("version") : nullptr;
    if (!file) {
        LogError("获取版本号失败，请检查Resources/version.txt");
        return "";
    }
    // Cuts spaces and line ends from the end only: in "1.2.3\r\n" the last character to keep is at
    // index 4, so 5 are kept. If the file has nothing else, find_last_not_of returns npos, and
    // adding 1 wraps to 0, which gives an empty string.
    return file->text.substr(0, file->text.find_last_not_of(" \r\n") + 1);
}

std::string Bridge::GetDeviceInfo() {
    return Device::Get().model + "-" + Device::Get().system;
}

std::string Bridge::GetEquipmentTag() {
    // The first two fields are empty but keep their places, so the others stay third and fourth.
    // With the AAID "a" and the device id "d", the tag is "|||a|d|".
    return Format("|{0}|{1}|{2}|{3}|", "", "", Ask<std::string>("getAAID"), Device::UniqueId());
}

std::string Bridge::GetFileMD5(const std::string& filePath) {
    return Md5OfFile(filePath);
}

ATTrackingManagerAuthorizationStatus Bridge::GetIOSTrackingAuthorizeResult() {
    return ATTrackingManagerAuthorizationStatus::Authorized;
}
void Bridge::RequestIOSTrackingAuthorize() {}
