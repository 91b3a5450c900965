#pragma once

#include <atomic>

#include "engine/base/event.h"

/// Root of the application.
class GameMgr {
public:
    static Event<void()> Event_GameResReady;  ///< assets and tables are up to date
    /// Devices with little memory close the asset packs of a window together with it.
    static constinit bool UnloadAssetWhenUIClose;
    static constinit std::atomic<bool> IsPaused;             ///< in the background
    static constinit std::atomic<bool> UseCachedGameServer;  ///< false: the next connect picks a server anew
};
