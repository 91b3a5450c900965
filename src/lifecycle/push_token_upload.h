#pragma once

#include <string>
#include <string_view>

class SocketBase;
enum class SocketState : int;
struct EndPoint;

/// Sends this device's push token to the push service, over a connection of its own. Nothing uses it at present.
class PushTokenUpload {
public:
    static void StartSendToken();

private:
    static void TokenClient_Connected(SocketBase& socket, const EndPoint& remote);
    static void TokenClient_DataArrived(SocketBase& socket, std::string_view bytes);
    static void TokenClient_Disconnected(SocketBase& socket, const std::string& reason);
    static void TokenClient_StateChanged(SocketBase& socket, SocketState state);
    static void TokenClient_ErrorReceived(SocketBase& socket, const std::string& step, const std::string& error);
};
