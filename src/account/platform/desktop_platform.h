#pragma once

#include <boost/describe/class.hpp>

#include "account/platform/native_platform.h"
#include "account/platform/pretend_store.h"

/// The platform for desktop computers, which has no accounts and only a pretend store. It behaves like a channel whose
/// sign-in always returns the same player. The file platform.json in the persistent folder can change its answers.
class DesktopPlatform : public NativePlatform {
public:
    struct Settings {
        int channelID = 22;  ///< a `Platform_type`
        /// Players of this channel choose a way to pay, so even guests can buy.
        std::string channelName = "zorv_tt";
        PretendPayment payment = PretendPayment::Ask;
        int channelLoginType = 0;  ///< a `PlatformLoginType`
        bool channelChecksAge = false, canAutoLogin = true, bindMobileEnabled = false, chatEnabled = true;
        /// account id of the player who signs in; by default, an id that belongs to this device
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
};
