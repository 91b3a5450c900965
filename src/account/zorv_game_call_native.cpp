/*
 * Answers the game's platform calls without any native code: country, language, model and system
 * come from `Device`, and the version number from a text resource. The remaining calls return
 * fixed values, write to the log or do nothing, so callers must cope with empty strings here.
 */
#include "account/zorv_game_call_native.h"

#include "engine/assets/asset.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/device/device.h"

bool ZorvGameCallNative::ShowNativeQuitDialog() {
    // The platform shows no quit dialog of its own, so asking is left to the caller.
    return false;
}

void ZorvGameCallNative::AddLocalNotication(std::string_view content, int time) {
    LogInfo(Format("notification in {0} s: {1}", time, content));
}

std::string ZorvGameCallNative::GetCountryShortName() {
    return Device::Get().country;
}
std::string ZorvGameCallNative::GetDeviceLanguage() {
    return Device::Get().language;
}

std::string ZorvGameCallNative::GetAppVersionNumber() {
    // Checking first lets a missing resource take the same path as a failed load: an error in the
    // log and an empty version.
    const auto file = HasResource("version", typeid(TextFile)) ? LoadResource<TextFile>("version") : nullptr;
    if (!file) {
        LogError("获取版本号失败，请检查Resources/version.txt");
        return "";
    }
    // Cuts trailing spaces and line breaks: in "1.2.3\r\n" the last other character is at 4, so 5
    // characters remain. If there is none, `npos + 1` wraps to 0 and the result is empty.
    return file->text.substr(0, file->text.find_last_not_of(" \r\n") + 1);
}

std::string ZorvGameCallNative::GetDeviceInfo() {
    return Device::Get().model + "-" + Device::Get().system;
}
std::string ZorvGameCallNative::GetPushToken() {
    return "";
}

GameProto::Platform_type ZorvGameCallNative::GetChannelID() {
    // The empty braces give the value 0, which differs from `ZorvCloudGame`.
    return {};
}
std::string ZorvGameCallNative::GetChannelName() {
    return "";
}
void ZorvGameCallNative::VersionForceUpdateJump() {}
std::string ZorvGameCallNative::GetAndroidScreenSafeArea() {
    return "";
}

ATTrackingManagerAuthorizationStatus ZorvGameCallNative::GetIOSTrackingAuthorizeResult() {
    return ATTrackingManagerAuthorizationStatus::Authorized;
}
void ZorvGameCallNative::RequestIOSTrackingAuthorize() {}

void ZorvGameCallNative::EventPurchase(std::string_view, std::string_view, std::string_view, float, bool) {}
void ZorvGameCallNative::GoToRate() {}

void ZorvGameCallNative::EventTouTiaoCustomizeEvent(std::string_view, std::string_view, std::string_view) {}

void ZorvGameCallNative::EventUserLevelUpgrade(int) {}
