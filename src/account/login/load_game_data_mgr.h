#pragma once

#include <functional>

#include "engine/base/event.h"

namespace GameProto {
class Login_data;
}

/// Fetches the player's game and hands it to the features.
class LoadGameDataMgr {
public:
    /// All features have their data.
    static constinit Event<void()> Event_LoadGameDataOver;
    /// False from the moment the client connects until the game has arrived.
    static constinit bool isGetGameInfo;
    /// How often the server was asked for the game. What it has booked since, the running game may lack.
    static constinit int loads;
    static void InitFromGameServer();
    /// Only the answer; without one the player is offered to ask again.
    static void FetchGame(std::function<void(const GameProto::Login_data&)> use);
    /// In an order that the features rely on: later ones read what earlier ones have built.
    static void LoadServerGameData(const GameProto::Login_data& loginData);
    /// What others can change while the player is away; it comes with every login, also with a silent one.
    static void LoadServerEveryUpdateGameData(const GameProto::Login_data& data);
};
