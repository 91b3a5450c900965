/*
 * Plays the part of the native platform on a desktop, with answers that come from a settings file.
 * Call first looks for the method among the fixed answers, and otherwise carries out an action
 * such as a sign-in, a purchase or a notification. Actions return an empty value; the outcome of a
 * sign-in arrives separately through NativeMessages.
 */
#include "account/platform/desktop_platform.h"

#include <filesystem>

#include "account/platform/native_messages.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/scene/queue.h"

std::unique_ptr<NativePlatform>& NativePlatform::Current() {
    // Made on the first call, which also reads the settings. The reference is to the pointer
    // itself, so a caller can put another platform in its place.
    static std::unique_ptr<NativePlatform> current = std::make_unique<DesktopPlatform>();
    return current;
}

DesktopPlatform::DesktopPlatform() {
    const std::string file = Folders::persistent + "/platform.json";
    // Without a folder or a file, the settings keep their defaults. The file is read only here, so
    // Folders::persistent must be set before the first use of Current.
    if (!Folders::persistent.empty() && std::filesystem::exists(file))
        Guarded([&] { settings = FromJson<Settings>(ReadFile(file)); });
}

NativeValue DesktopPlatform::Call(std::string_view method, std::span<const NativeValue> arguments) {
    // Built anew on each call from the current settings. These methods return before `arguments`
    // is touched, so they can be called with none.
    const std::pair<std::string_view, NativeValue> answers[] = {
        {"getChannelID", settings.channelID},
        {"getChannelName", settings.channelName},
        {"getChannelLoginType", settings.channelLoginType},
        {"useChannelAntiAddictionAndRealName", settings.channelChecksAge},
        {"canAutoLogin", settings.canAutoLogin},
        {"getBindMobileEnabled", settings.bindMobileEnabled},
        {"getChatEnabled", settings.chatEnabled},
        {"getCountryShortName", Device::Get().country},
        {"getDeviceLanguage", Device::Get().language},
        {"getAAID", settings.aaid},
        {"getOAID", settings.oaid},
        {"getIMEIId", settings.imei},
        {"getPushToken", settings.pushToken},
        {"getAndroidScreenSafeArea", settings.safeArea},
        {"showNativeQuitDialog", false},
    };
    for (const auto& [name, answer] : answers) {
        if (name == method) return answer;
    }
    // Reads an argument only when a branch asks for it. The index is not checked, so the caller
    // must pass as many arguments as the method uses, with text where text is expected.
    const auto text = [&](std::size_t index) { return std::get<std::string>(arguments[index]); };
    if (method == "thirdpartAuthorize") {
        SignIn();
    } else if (method == "enterGame" || method == "restorePurchase") {
        PretendStore::ReportUnfinished();
    } else if (method == "purchase") {
        // Uses the first and the third argument; the second is not read.
        PretendStore::Purchase(text(0), text(2), settings.payment);
    } else if (method == "continueTicket") {
        PretendStore::Continue(text(0));
    } else if (method == "deleteTicket") {
        PretendStore::Delete(text(0));
    } else if (method == "clearTickets") {
        PretendStore::Clear();
    } else if (method == "openNativeBrowser") {
        Device::OpenAddress(std::get<std::string>(arguments[0]));
    } else if (method == "addLocalNotication") {
        // The second argument is a delay, while the timer wants a point in time: at second 100, a
        // delay of 60 gives 160.
        const int second = TimerMgr::GetSeconds() + std::get<int>(arguments[1]);
        // The lambda owns a copy of the text, because `arguments` may be gone when the timer
        // fires. The timer is kept in `notifications` so that clearLocalNotifications can drop it.
        notifications.push_back(OpenOneTimerUntil(second, [content = text(0)] { Device::Notify(content); }));
    } else if (method == "clearLocalNotifications") {
        notifications.clear();
    }
    // Actions and unknown method names both end here, so the result does not tell them apart.
    return {};
}

void DesktopPlatform::SignIn() const {
    // A refusal in the settings makes each sign-in fail with that text, which lets the failure be
    // tried out.
    if (!settings.refusal.empty()) return NativeMessages::ReceiveSoon("ThirdpartyAuthorizeFailed", settings.refusal);
    // Without an id in the settings, the device's own id is used. The values go by position, with
    // the picture before the name.
    const ThirdpartyAuthorizeData account{settings.accountId.empty() ? Device::UniqueId() : settings.accountId,
                                          settings.accountPicture, settings.accountName};
    NativeMessages::ReceiveSoon("ThirdpartyAuthorizeSucceed", ToJson(account));
}
