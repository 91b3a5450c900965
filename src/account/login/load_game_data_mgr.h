#pragma once

#include <functional>

#include "engine/base/event.h"

namespace GameProto {
class Login_data;
}

/// Fetches the player's game and hands it to the features.
class LoadGameDataMgr {
public:
    /// Raised when all features have their data.
    static constinit Event<void()> Event_LoadGameDataOver;
    /// False from the request for the game data until it has arrived.
    static constinit bool isGetGameInfo;
    /// Counts the requests for the game data. If it changes while a booking waits for its answer, nobody knows whether
    /// the loaded data include that booking.
    static constinit int loads;
    static void InitFromGameServer();
    /// Fetches the game data without loading it. If there is no answer, the player can try again.
    static void FetchGame(std::function<void(const GameProto::Login_data&)> use);
    /// Loads the game data into all features. The order matters: later ones read what earlier ones have built.
    static void LoadServerGameData(const GameProto::Login_data& loginData);
    /// Loads the data that other players can change while the player is away. This data comes with every login, even
    /// during a silent reconnect.
    static void LoadServerEveryUpdateGameData(const GameProto::Login_data& data);
};
