#pragma once

#include <boost/describe/class.hpp>
#include <vector>

#include "account/platform/native_platform.h"
#include "account/platform/pretend_store.h"
#include "core/time/owned_timer.h"

/// The platform for desktop computers: signs in the same player each time, and sells through a pretend store. Reads its
/// settings from platform.json in the persistent folder.
class DesktopPlatform : public NativePlatform {
public:
    struct Settings {
        int channelID = 22;  ///< a `Platform_type`
        /// name of the store from which the game was installed. In "zorv_tt", players choose how to pay. In most other
        /// stores, the login decides this, and guests could not buy anything.
        std::string channelName = "zorv_tt";
        PretendPayment payment = PretendPayment::Ask;
        int channelLoginType = 0;  ///< a `PlatformLoginType`
        bool channelChecksAge = false, canAutoLogin = true, bindMobileEnabled = false, chatEnabled = true;
        /// id of the platform account that signs in; if empty, an id that belongs to this device
        std::string accountId;
        std::string accountName, accountPicture;
        std::string refusal;  ///< if not empty, every sign-in fails with this message
        std::string safeArea, pushToken, aaid, oaid, imei;

        BOOST_DESCRIBE_CLASS(Settings, (),
                             (channelID, channelName, payment, channelLoginType, channelChecksAge, canAutoLogin,
                              bindMobileEnabled, chatEnabled, accountId, accountName, accountPicture, refusal, safeArea,
                              pushToken, aaid, oaid, imei),
                             (), ())
    };
    Settings settings;

    DesktopPlatform();
    NativeValue Call(std::string_view method, std::span<const NativeValue> arguments) override;

private:
    void SignIn() const;

    std::vector<OwnedTimer> notifications;  ///< timers of those that are still to be shown
};
