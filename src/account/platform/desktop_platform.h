#pragma once

#include <boost/describe/class.hpp>

#include "account/platform/native_platform.h"
#include "account/platform/pretend_store.h"

/// The platform of a computer, which has no accounts and only a pretend store. It plays a channel whose sign-in always
/// knows the same player; what it answers can be set in the file platform.json of the persistent folder.
class DesktopPlatform : public NativePlatform {
public:
    struct Settings {
        int channelID = 22;                   ///< a `Platform_type`
        std::string channelName = "zorv_tt";  ///< one that asks how to pay, so that guests can buy
        PretendPayment payment = PretendPayment::Ask;
        int channelLoginType = 0;  ///< a `PlatformLoginType`
        bool channelChecksAge = false, canAutoLogin = true, bindMobileEnabled = false, chatEnabled = true;
        std::string accountId;  ///< of the player who signs in; by default one that belongs to this device
        std::string accountName, accountPicture;
        std::string refusal;  ///< not empty: every sign-in fails with this message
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
