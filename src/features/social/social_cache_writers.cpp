/*
 * Copies the chat switches and the remembered ranks from their models into tables of the local
 * cache.
 */
#include "features/social/chat_ui_model.h"
#include "features/social/leaderboard_model.h"
#include "protocol/messages.h"
#include "storage/database.h"
#include "storage/local_cache.h"

void CacheWriters::SaveChatSet() {
    LocalCache::UpdateTable("chat_set", [](Command& write) { write(1, 1, ChatUIModel::SwitchBits()); });
}

void CacheWriters::SaveRankData() {
    using enum GameProto::RANK_TYPE;
    for (const auto type : {RANK_TYPE_LEVEL, RANK_TYPE_MONSTER, RANK_TYPE_PLUNDER, RANK_TYPE_SIGN, RANK_TYPE_TASK}) {
        // A ranking without remembered values is skipped, so its stored table stays as it is.
        const auto lastLook = LeaderboardModel::LastRankValueDic().find(type);
        if (lastLook == LeaderboardModel::LastRankValueDic().end()) continue;
        // Rewrite the whole table of the arena, because the order of its rows is the ranking.
        const auto save = type == RANK_TYPE_PLUNDER ? LocalCache::RewriteTable : LocalCache::UpdateTable;
        // The types count from 1 and the table names from 0, hence the -1.
        save(LeaderboardModel::tableName[type - 1], [&](Command& write) {
            for (const LastRankData& last : lastLook->second) write(last.userID, last.rankIndex);
        });
    }
    auto& own = LeaderboardModel::LastMyRankValueDic();
    if (own.empty()) return;
    LocalCache::UpdateTable("player_rank", [&](Command& write) {
        // All five ranks share the row with key 1. The order of the columns is fixed, so whatever
        // reads "player_rank" must use the same order.
        write(1, own[RANK_TYPE_MONSTER].rankIndex, own[RANK_TYPE_TASK].rankIndex, own[RANK_TYPE_SIGN].rankIndex,
              own[RANK_TYPE_LEVEL].rankIndex, own[RANK_TYPE_PLUNDER].rankIndex);
    });
}
