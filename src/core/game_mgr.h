#pragma once

#include "engine/base/event.h"

/// Root of the application.
class GameMgr {
public:
    static Event<void()> Event_GameResReady;  ///< assets and tables are up to date
};
