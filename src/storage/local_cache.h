#pragma once

#include "storage/board_timers.h"
#include "storage/cache_tables.h"
#include "storage/cache_writers.h"

/// The player's cache database, `<player id>.db`. Keeps the state of the features between runs of the game. Main thread
/// only.
class LocalCache : public CacheTables, public CacheWriters, public BoardTimers {};
