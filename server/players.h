#pragma once

#include <map>
#include <memory>
#include <string>

#include "protocol/forward.h"

namespace ServerSave {
class Player;
}

/// The saved players, and how somebody becomes one.
class Players {
public:
    /// `content` holds the map and the tables that a new player begins with.
    Players(std::string folder, std::string content);
    ~Players();

    /// Fills the answer; null unless the player is let in.
    ServerSave::Player* Register(const GameProto::Login_event& event, GameProto::Login_response& answer);
    ServerSave::Player* Login(const GameProto::Login_event& event, GameProto::Login_response& answer);
    ServerSave::Player* PlatformLogin(const GameProto::Login_event& event, GameProto::Login_response& answer);
    /// From now on the player comes in with this account of a platform, unless it is somebody else's.
    GameProto::Login_response Bind(ServerSave::Player& player, const GameProto::Login_bind_event& event);

    void Save(const ServerSave::Player& player) const;
    const std::string& Content() const { return content; }

private:
    ServerSave::Player& Add(const GameProto::Login_event& event, const std::string& password);

    const std::string folder, content;
    std::map<unsigned, std::unique_ptr<ServerSave::Player>> players;
};
