#pragma once

#include "storage/board_timers.h"
#include "storage/cache_tables.h"
#include "storage/cache_writers.h"

/// The player's cache database, `<player id>.db`: what the device remembers of the features' state between runs. Only
/// one player's database is open at a time. Main thread only.
class LocalCache : public CacheTables, public CacheWriters, public BoardTimers {};
