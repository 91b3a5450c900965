#include "account/platform/desktop_platform.h"

#include <filesystem>

#include "account/platform/native_messages.h"
#include "engine/base/describe.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/scene/queue.h"

std::unique_ptr<NativePlatform>& NativePlatform::Current() {
    static std::unique_ptr<NativePlatform> current = std::make_unique<DesktopPlatform>();
    return current;
}

DesktopPlatform::DesktopPlatform() {
    const std::string file = Folders::persistent + "/platform.json";
    if (!Folders::persistent.empty() && std::filesystem::exists(file))
        Guarded([&] { settings = FromJson<Settings>(ReadFile(file)); });
}

NativeValue DesktopPlatform::Call(std::string_view method, std::span<const NativeValue> arguments) {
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
    const auto text = [&](std::size_t index) { return std::get<std::string>(arguments[index]); };
    if (method == "thirdpartAuthorize") {
        SignIn();
    } else if (method == "enterGame" || method == "restorePurchase") {
        PretendStore::ReportUnfinished();
    } else if (method == "purchase") {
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
        LogInfo(Format("notification in {0} s: {1}", std::get<int>(arguments[1]), std::get<std::string>(arguments[0])));
    }
    return {};
}

void DesktopPlatform::SignIn() const {
    if (!settings.refusal.empty()) return NativeMessages::ReceiveSoon("ThirdpartyAuthorizeFailed", settings.refusal);
    const ThirdpartyAuthorizeData account{settings.accountId.empty() ? Device::UniqueId() : settings.accountId,
                                          settings.accountPicture, settings.accountName};
    NativeMessages::ReceiveSoon("ThirdpartyAuthorizeSucceed", ToJson(account));
}
