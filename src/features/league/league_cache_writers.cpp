#include "engine/base/json.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_war_model.h"
#include "storage/cache_writers.h"
#include "storage/local_cache.h"

void CacheWriters::SaveLeagueData() {
    constexpr int kOnlyRow = 1;
    if (!LocalCache::IsOpen() || !LocalCache::CheckHasTable("LeagueCache")) return;
    LocalCache::UpdateTable("LeagueCache", [](Command& write) {
        // write the speed to the column "refresh_time" as well, because older versions of the game read it there
        const int speed = LeagueWarModel::AddSpeedIndex;
        write(int{kOnlyRow}, ToJson(LeagueBossReadyModel::battleServerData), speed,
              ToJson(LeagueCacheData{speed, LeagueBossUIModel::showTip}));
    });
}
