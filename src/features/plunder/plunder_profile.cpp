// The part of `PlayerProfile` that stores a raid.

#include "features/plunder/plunder_battle_player_cache_data.h"
#include "storage/saved_record.h"

// Saves a raid and loads it back under one shared key pattern, so a change to the pattern makes
// records already saved unreachable.
static constexpr std::string_view kRaid = "PlunderBattleCacheData_{0}";

void PlayerProfile::SaveLeagueRewardData(const PlunderBattlePlayerCacheData& raid) {
    SaveRecord(kRaid, raid);
}
std::shared_ptr<PlunderBattlePlayerCacheData> PlayerProfile::LoadLeagueRewardData() {
    return LoadRecord<PlunderBattlePlayerCacheData>(kRaid);
}
