#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <string_view>

#include "engine/base/event.h"

enum class ThirdPartyAuthorizationPurpose : int;

namespace GameProto {
enum Platform_type : int;
}

/// The account with which the player has signed in on the platform.
struct ThirdpartyAuthorizeData {
    std::string id;
    std::string url;  ///< address of the account's picture
    std::string name;
};
BOOST_DESCRIBE_STRUCT(ThirdpartyAuthorizeData, (), (id, url, name))

/// Receives the platform's messages, on the main thread. Each has a name and a text.
class ZorvNativeCallGame {
public:
    /// Handles a message. Unknown ones are logged.
    static void Receive(std::string_view message, const std::string& argument);
    /// Like `Receive`, but handles the message after the current call has returned.
    static void ReceiveSoon(std::string message, std::string argument);

    /// Raised when a sign-in has failed. Passes the reason.
    static constinit Event<void(const std::string&)> Event_ThirdpartyFailed;
    /// The purpose and the platform of the last sign-in.
    static constinit ThirdPartyAuthorizationPurpose purpose;
    static constinit GameProto::Platform_type type;

    // --- links from outside the game
    static void GotoActivity(const std::string& activityId);
    static void GotoUI(const std::string& nameAndNumber);  ///< "ShopUI" or "ShopUI,3"

    static constinit bool blockDeepLink;
    /// true if a link to an activity waits for the list of activities
    static constinit bool pendingGotoAcivity;
    static std::string pendingActivityParam;
};
