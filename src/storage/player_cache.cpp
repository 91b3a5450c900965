// The part of `CacheWriters` that saves the player's name, levels and currencies.

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "storage/local_cache.h"

// Replaces the stored player with the present state of `PlayerModel`. The callback writes one row
// of 17 values, which are passed by position, so a value that is added or moved here must match
// the table's columns.
void CacheWriters::SaveUserData() {
    const PlayerData& player = PlayerModel::Data();
    LocalCache::RewriteTable("user_data", [&](Command& write) {
        write(player.UserName(), player.AvatarAndAvatarBox(), player.AvatarUrl(), player.CurrentExp(), player.Level(),
              player.VipScore(), player.VipLevel(), player.ChangeNameCount(), player.LeagueId(), player.CurrentAP(),
              player.CurrentGold(), player.GoldCeiling(), player.CurrentStone(), player.StoneCeiling(),
              player.CurrentGem(), player.TaskStar(), player.ApRecoverTimestamp());
    });
}
