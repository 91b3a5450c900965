#pragma once

#include <functional>

#include "core/app/running_game.h"
#include "engine/base/event.h"

namespace GameProto {
class Login_data;
}

/// Fetches the game data from the server and passes it to the features.
class LoadGameDataMgr : public GameLoads {
public:
    /// Raised when the game data has been passed to all features.
    static constinit Event<void()> Event_LoadGameDataOver;
    static void InitFromGameServer();
    /// Fetches the game data and passes it to `use`. If the reply contains no readable data, a window lets the player
    /// try again.
    static void FetchGame(std::function<void(const GameProto::Login_data&)> use);
    /// Passes the game data to all features.
    static void LoadServerGameData(const GameProto::Login_data& loginData);
    /// Updates the data that other players can change. Call this after every login, even in a silent reconnect.
    static void LoadServerEveryUpdateGameData(const GameProto::Login_data& data);
};
