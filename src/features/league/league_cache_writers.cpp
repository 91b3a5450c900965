/*
 * Saves the boss line-up, the war speed and the red dot as a single row, which
 * `LeagueBossReadyModel::LoadPlunderFromLocalCache` reads back. Without an open cache or the
 * table, nothing is written.
 */
#include "engine/base/json.h"
#include "features/battle/league_war_model.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "storage/cache_writers.h"
#include "storage/local_cache.h"

void CacheWriters::SaveLeagueData() {
    constexpr int kOnlyRow = 1;
    if (!LocalCache::IsOpen() || !LocalCache::CheckHasTable("LeagueCache")) return;
    LocalCache::UpdateTable("LeagueCache", [](Command& write) {
        // The column "refresh_time" also contains the speed, despite its name. Nothing reads it.
        const int speed = LeagueWarModel::AddSpeedIndex;
        // The loader takes the speed from the JSON, so it must be written there too.
        write(int{kOnlyRow}, ToJson(LeagueBossReadyModel::battleServerData), speed,
              ToJson(LeagueCacheData{speed, LeagueBossUIModel::showTip}));
    });
}
