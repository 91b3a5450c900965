#pragma once

enum class MapMode : int;

namespace google::protobuf {
class Message;
}

/// The connection to the game server.
class NetMgr {
public:
    /// Sends a change of a map and keeps it until the server has it. Nobody waits for an answer.
    static void CacheSend(int cmd, const google::protobuf::Message& message, MapMode mapMode);
};
