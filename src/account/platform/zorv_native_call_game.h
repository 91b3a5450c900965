#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <string_view>

#include "engine/base/event.h"

enum class ThirdPartyAuthorizationPurpose : int;

namespace GameProto {
enum Platform_type : int;
}

/// Who has signed in on the platform.
struct ThirdpartyAuthorizeData {
    std::string id;
    std::string url;  ///< of the account's picture
    std::string name;
};
BOOST_DESCRIBE_STRUCT(ThirdpartyAuthorizeData, (), (id, url, name))

/// Where the platform's messages arrive, on the main thread. Each has a name and brings one text.
class ZorvNativeCallGame {
public:
    /// An unknown message is logged.
    static void Receive(std::string_view message, const std::string& argument);
    /// After the present call has returned, as devices answer.
    static void ReceiveSoon(std::string message, std::string argument);

    /// A sign-in has ended without an account, for this reason.
    static constinit Event<void(const std::string&)> Event_ThirdpartyFailed;
    /// What the last sign-in was started for, and with which platform.
    static constinit ThirdPartyAuthorizationPurpose purpose;
    static constinit GameProto::Platform_type type;

    // --- links from outside into the game
    static void GotoActivity(const std::string& activityId);
    static void GotoUI(const std::string& nameAndNumber);  ///< "ShopUI" or "ShopUI,3"

    static constinit bool blockDeepLink;
    /// A link came before the list of activities; whoever receives the list follows it.
    static constinit bool pendingGotoAcivity;
    static std::string pendingActivityParam;
};
