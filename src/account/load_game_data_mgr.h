#pragma once

#include "engine/base/event.h"

/// Fetches the player's game and hands it to the features.
class LoadGameDataMgr {
public:
    /// All features have their data.
    static constinit Event<void()> Event_LoadGameDataOver;
    /// False from the moment the client connects until the game has arrived.
    static constinit bool isGetGameInfo;
    static void InitFromGameServer();
};
