// The part of `PlayerProfile` that stores a raid, and how creatures are sorted for raids and boss fights.

#include "features/plunder/into_battle_sort.h"
#include "features/plunder/plunder_battle_player_cache_data.h"
#include "storage/saved_record.h"

static constexpr std::string_view kPlunderSort = "BattlePlunderSort_{0}", kBossSort = "BattleBossSort_{0}",
                                  kRaid = "PlunderBattleCacheData_{0}";

void PlayerProfile::SaveLeagueRewardData(const PlunderBattlePlayerCacheData& raid) {
    SaveRecord(kRaid, raid);
}
std::shared_ptr<PlunderBattlePlayerCacheData> PlayerProfile::LoadLeagueRewardData() {
    return LoadRecord<PlunderBattlePlayerCacheData>(kRaid);
}

void PlayerProfile::SavePlunderBattleSort(const IntoBattleSort& sort) {
    SaveRecord(kPlunderSort, sort);
}
std::shared_ptr<IntoBattleSort> PlayerProfile::LoadPlunderBattleSort() {
    return LoadOrMake<IntoBattleSort>(kPlunderSort);
}
void PlayerProfile::SaveLeagueBossBattleSort(const IntoBattleSort& sort) {
    SaveRecord(kBossSort, sort);
}
std::shared_ptr<IntoBattleSort> PlayerProfile::LoadLeagueBossBattleSort() {
    return LoadOrMake<IntoBattleSort>(kBossSort);
}
