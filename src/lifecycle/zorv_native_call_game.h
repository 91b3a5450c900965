#pragma once

#include <string>
#include <string_view>

#include "account/platform/native_messages.h"
#include "engine/base/event.h"
#include "features/main/deep_links.h"

/// Handles the platform's messages, on the main thread.
class ZorvNativeCallGame : public NativeMessages, public DeepLinks {
public:
    /// Handles a message. Unknown ones are logged.
    static void Receive(std::string_view message, const std::string& argument);

    /// Raised when a sign-in has failed. Passes the reason.
    static constinit Event<void(const std::string&)> Event_ThirdpartyFailed;
};
