/*
 * Copies the server's reply about the opponent into static fields that the rest of the raid reads.
 * `ParseFromProtobuffData` replaces the values of the previous raid, then builds `EnemyList` from
 * the defenders in the reply, and `EnemyHasMonster` looks only at that list. It must therefore run
 * before anything asks about the opponent.
 */
#include "features/plunder/raid_opponent.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/creatures/yoke_helper.h"
#include "protocol/messages.h"

constinit int RaidOpponent::enemyId = 0, RaidOpponent::enemyLevel = 0;
constinit int RaidOpponent::OtherPlayerTrophyMount = 1000;
constinit int RaidOpponent::winnings = 0;
std::optional<GameProto::Player_data> RaidOpponent::enemyPlayerData;
GameProto::Plunder_rank_data RaidOpponent::plunderData;
google::protobuf::RepeatedPtrField<GameProto::Monster_data> RaidOpponent::monster;
constinit std::array<std::shared_ptr<PlunderLineUpData>, 5> RaidOpponent::EnemyList;
GameProto::Plunder_check_data RaidOpponent::serverNeedData;

/// Fills `EnemyList`. Doesn't take the objects from `PlunderLineUpData::Pool()`, because loading the game's data
/// returns all of them to the pool.
static void FillEnemyList() {
    auto& slots = RaidOpponent::EnemyList;
    slots = {};
    std::size_t filled = 0;
    for (const GameProto::Monster_data& defender : RaidOpponent::monster) {
        if (filled == slots.size()) break;
        const int id = static_cast<int>(defender.identity().monster_id());
        // `filled` advances only for a defender that passes these checks, so skipped ones leave no
        // gap. With the ids 0, 7 and 9, where 7 and 9 have table rows, slot 0 gets 7 and slot 1
        // gets 9.
        if (id == 0 || !TableDataMgr::GetSingleMonsterAttributesData(id)) continue;
        const auto row = TableDataMgr::GetSingleMapObjectData(id);
        if (!row) continue;
        PlunderLineUpData& record = *(slots[filled++] = std::make_shared<PlunderLineUpData>());
        record.monsterName = defender.name();
        record.objectData = row;
        YokeHelper::AddOneMonster_Defener(id);
    }
}

void RaidOpponent::ParseFromProtobuffData(const GameProto::Plunder_response& reply) {
    // The server sends the bonus as a whole number: 25,000 becomes 0.25.
    constexpr float kWholeBonus = 100'000;
    serverNeedData.Clear();
    serverNeedData.set_ai_flag(reply.state() == GameProto::PLUNDER_WAR_STATE_MATCH_AI);
    blackTech = reply.alliance_tech();
    handbookBonus = static_cast<float>(reply.handbook_bonus()) / kWholeBonus;
    enemyPlayerData = reply.player_data();
    enemyId = static_cast<int>(reply.dest_user_id());
    enemyLevel = static_cast<int>(reply.level());
    plunderData = reply.rank_data();
    winnings = static_cast<int>(reply.winning_streak());
    enemyMonsterSkinDic = {reply.skin_map().begin(), reply.skin_map().end()};
    OtherPlayerTrophyMount = static_cast<int>(reply.rank_data().trophy());
    monster = reply.defense_army();
    // Must come after `monster` is assigned, because the list is built from it.
    FillEnemyList();
}

bool RaidOpponent::EnemyHasMonster() {
    return std::ranges::any_of(EnemyList, [](const auto& slot) { return slot != nullptr; });
}
