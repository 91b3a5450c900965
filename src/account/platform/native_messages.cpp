/*
 * Holds the state shared by the platform's messages, and queues each message for the main thread.
 */
#include "account/platform/native_messages.h"

#include "account/platform/zorv_game_call_native.h"
#include "engine/scene/queue.h"

constinit Event<void(std::string_view, const std::string&)> NativeMessages::Event_Received;
constinit ThirdPartyAuthorizationPurpose NativeMessages::purpose = ThirdPartyAuthorizationPurpose::RegisterOrLogin;
constinit GameProto::Platform_type NativeMessages::type{};

void NativeMessages::ReceiveSoon(std::string message, std::string argument) {
    // Captures copies, because the caller's strings may be gone when the task runs.
    RunOnMainThread([=] { Event_Received(message, argument); });
}
