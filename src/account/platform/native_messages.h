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

/// Brings the platform's messages to the game. Each has a name and a text. `ZorvNativeCallGame` handles them.
class NativeMessages {
public:
    /// Hands a message to the game on the main thread, after the current call has returned.
    static void ReceiveSoon(std::string message, std::string argument);
    static constinit Event<void(std::string_view message, const std::string& argument)> Event_Received;

    /// The purpose and the platform of the last sign-in.
    static constinit ThirdPartyAuthorizationPurpose purpose;
    static constinit GameProto::Platform_type type;
};
