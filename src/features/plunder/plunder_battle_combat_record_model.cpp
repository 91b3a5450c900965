/*
 * Keeps the lists of raids made and raids suffered, and a separate list for a raid that was cut
 * off or awaits confirmation. Server lists are reversed and trimmed to the newest ten, and new
 * attacks go in at the front under the same limit. The attacks and the separate raid are written
 * to a local table, but just the separate raid is read back, since the attacks come from the
 * server. A win is passed on to the earlier records of the same opponent.
 */
#include "features/plunder/plunder_battle_combat_record_model.h"

#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "protocol/messages.h"
#include "storage/database.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"

using History = PlunderBattleCombatRecordModel;

/// A defender as saved on the device.
struct MonsterData {
    int onlyId = 0, typeId = 0;
    std::string name;
};
BOOST_DESCRIBE_STRUCT(MonsterData, (), (onlyId, typeId, name))

namespace {
using Record = std::shared_ptr<GameProto::Plunder_history>;
constexpr std::string_view kTable = "plunder_history_army_data";
// Ordinary attacks are saved under their place in the list, from 0 upwards, so -1 cannot clash
// with them.
constexpr int kRowOfCutOffRaid = -1;

/// Returns the latest raids, newest first; the server's list ends with the newest.
History::Records NewestOf(const GameProto::Plunder_history_list& history) {
    History::Records records;
    // Walks backwards because the newest raid is last. With 13 raids on the server, it copies
    // indexes 12 down to 3 and stops at ten records.
    for (int i = history.history_info_size() - 1; i >= 0 && records.size() < History::kMostRecords; --i) {
        records.push_back(std::make_shared<GameProto::Plunder_history>(history.history_info(i)));
    }
    return records;
}

Record MakeRecord(const GameProto::Player_data& player, int id, int trophies, bool isWon, bool isComputer, int change,
                  const History::Army& defenders, int level, const std::map<int, int>& skins) {
    auto record = std::make_shared<GameProto::Plunder_history>();
    record->set_enemy_id(static_cast<std::uint32_t>(id));
    record->set_level(static_cast<std::uint32_t>(level));
    record->mutable_player_data()->set_name(player.name());
    record->mutable_player_data()->set_url_icon(player.url_icon());
    record->mutable_player_data()->set_icon(player.icon());
    // The field is unsigned, so a negative count is raised to 0; a cast of -5 would give
    // 4294967291.
    record->set_trophy(static_cast<std::uint32_t>(std::max(trophies, 0)));
    record->set_win_flag(isWon);
    record->set_ai_flag(isComputer);
    record->set_trophy_change(change);
    // The record is stamped with the time of this call. HasAttackSince later compares against this
    // stamp.
    record->set_start_time(static_cast<std::uint64_t>(TimerMgr::GetSeconds()));
    *record->mutable_army_data()->mutable_defense_army() = defenders;
    auto& worn = *record->mutable_army_data()->mutable_skin_map();
    for (const auto& [type, skin] : skins) worn[static_cast<std::uint32_t>(type)] = static_cast<std::uint32_t>(skin);
    return record;
}

void AddAttack(Record record) {
    auto& attacks = History::PlunderHistoryAttackList;
    attacks.insert(attacks.begin(), std::move(record));
    // An eleventh record pushes out the last one, which is the oldest because new ones enter at
    // the front.
    if (attacks.size() > History::kMostRecords) attacks.resize(History::kMostRecords);
}

// --- rows of the saved table

void WriteRow(Command& write, int id, const GameProto::Plunder_history& record) {
    // Of a defender, just its two ids and its name are saved. The skins of the record are not
    // written either, so a raid read back from the table lacks them.
    std::vector<MonsterData> defenders;
    for (const GameProto::Monster_data& defender : record.army_data().defense_army()) {
        const auto& identity = defender.identity();
        defenders.push_back(
            {static_cast<int>(identity.only_id()), static_cast<int>(identity.monster_id()), defender.name()});
    }
    const GameProto::Player_data& player = record.player_data();
    // The values are passed by position, so their order must stay in step with the columns that
    // ReadRow looks up by name.
    write(id, record.enemy_id(), record.trophy(), record.win_flag(), record.trophy_change(), record.start_time(),
          player.url_icon(), player.icon(), player.name(), player.vip_level(), player.alliance_id(), record.ai_flag(),
          record.level(), ToJson(defenders));
}

void ReadDefenders(std::string_view json, History::Army& army) {
    try {
        // The whole text is parsed before the first defender is added. Damaged text therefore
        // leaves the army empty, and the rest of the raid is still used.
        for (const MonsterData& kept : FromJson<std::vector<MonsterData>>(json)) {
            GameProto::Monster_data& defender = *army.Add();
            defender.mutable_identity()->set_only_id(static_cast<std::uint32_t>(kept.onlyId));
            defender.mutable_identity()->set_monster_id(static_cast<std::uint32_t>(kept.typeId));
            defender.set_name(kept.name);
        }
    } catch (const BadJson& error) {
        Debug::LogWarningFormat("The defenders of a raid that was cut off are damaged: {0}", error.what());
    }
}

Record ReadRow(const ResultTable& table, std::size_t row) {
    const auto number = [&](std::string_view column) { return static_cast<std::uint32_t>(table.Integer(row, column)); };
    auto record = std::make_shared<GameProto::Plunder_history>();
    record->set_enemy_id(number("enemy_id"));
    record->set_trophy(number("trophy"));
    record->set_win_flag(number("win_flag") == 1);
    // Read without the unsigned helper, because a lost raid can have a negative change.
    record->set_trophy_change(static_cast<int>(table.Integer(row, "trophy_change")));
    record->set_start_time(static_cast<std::uint64_t>(table.Integer(row, "start_time")));
    record->set_ai_flag(number("AI_flag") == 1);
    record->set_level(number("level"));
    GameProto::Player_data& player = *record->mutable_player_data();
    player.set_name(table.Text(row, "name"));
    player.set_url_icon(table.Text(row, "url_icon"));
    player.set_icon(number("icon"));
    player.set_vip_level(number("vip_level"));
    player.set_alliance_id(number("alliance_id"));
    ReadDefenders(table.Text(row, "army_data"), *record->mutable_army_data()->mutable_defense_army());
    return record;
}
}  // namespace

void CacheWriters::SavePlunderHistoryArmyData() {
    // The table is rewritten from both lists, so a separate raid that has been moved to the
    // history loses its -1 row at the next save.
    LocalCache::RewriteTable(kTable, [](Command& write) {
        int place = 0;
        for (const Record& attack : History::PlunderHistoryAttackList) WriteRow(write, place++, *attack);
        for (const Record& cutOff : History::PlunderHistoryAbnormalDataAttackList) {
            WriteRow(write, kRowOfCutOffRaid, *cutOff);
        }
    });
}

void History::LoadAbnormalData() {
    if (!LocalCache::IsOpen() || !LocalCache::CheckHasTable(kTable)) return;
    const ResultTable table = LocalCache::LoadTable(kTable);
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        // Skips the saved attacks, which would otherwise be taken for interrupted raids.
        if (table.Integer(row, "id") != kRowOfCutOffRaid) continue;
        // Appends without clearing, so a second call on its own would add the same raid twice.
        // LoadDataFromServer empties the list first.
        PlunderHistoryAbnormalDataAttackList.push_back(ReadRow(table, row));
    }
}

// --- loading from the server

void History::LoadDataFromServer(const GameProto::Plunder_history_list* history) {
    PlunderHistoryAttackList.clear();
    PlunderHistoryAbnormalDataAttackList.clear();
    if (history) {
        Debug::Log("PlunderBattleCombatRecordModel -> 加载服务端的掠夺战斗记录");
        PlunderHistoryAttackList = NewestOf(*history);
    } else {
        Debug::Log("PlunderBattleCombatRecordModel -> 服务端没有掠夺战斗记录");
        Debug::Log("这个服务器并没有这部分的数据  和服务器沟通下之间代码的合并");
    }
    // Runs even when the server has no history, because the interrupted raid exists on the device
    // independently of it.
    LoadAbnormalData();
}

void History::LoadPlunderBattleCombatDefenceData(const GameProto::Plunder_data& data) {
    Debug::Log("更新被攻击列表");
    fightingMsgData = std::make_shared<GameProto::Plunder_data>(data);
    PlunderHistoryDefenceList = NewestOf(data.history_list());
}

// --- new records

void History::UpdateAttackList(const GameProto::Player_data& data, int id, int trophyMount, bool winOrFail, bool aiFlag,
                               int trophyChangeMount, const Army& monster, int level,
                               const std::map<int, int>& enemyMonsterSkinDic) {
    AddAttack(
        MakeRecord(data, id, trophyMount, winOrFail, aiFlag, trophyChangeMount, monster, level, enemyMonsterSkinDic));
    // Marks the older raids too: after a lost raid against opponent 7, a later win against 7 sets
    // the win flag on both records.
    if (winOrFail) CheckBattleCombatRecord(id);
}

void History::UpdateAbnormalExitAttackList(const GameProto::Player_data& data, int id, int trophyMount, bool winOrFail,
                                           bool aiFlag, int trophyChangeMount, const Army& monster, int level,
                                           const std::map<int, int>& enemyMonsterSkinDic) {
    // The assignment replaces the whole list, so at most one raid waits here after this call.
    PlunderHistoryAbnormalDataAttackList = {
        MakeRecord(data, id, trophyMount, winOrFail, aiFlag, trophyChangeMount, monster, level, enemyMonsterSkinDic)};
}

void History::AddAbnormalDataToAttackList(int trophyChange) {
    if (PlunderHistoryAbnormalDataAttackList.empty()) return;
    // Takes a shared pointer by value, since clearing the list would otherwise destroy the record
    // before it is moved.
    const Record record = PlunderHistoryAbnormalDataAttackList.front();
    PlunderHistoryAbnormalDataAttackList.clear();
    // Replaces the change noted when the raid was stored. The start time stays that of the stored
    // raid, although it enters the list now.
    record->set_trophy_change(trophyChange);
    AddAttack(record);
    if (record->win_flag()) CheckBattleCombatRecord(static_cast<int>(record->enemy_id()));
}

bool History::HasAttackSince(int time, int enemyId) {
    constexpr int kClockError = 2;  // seconds
    return std::ranges::any_of(PlunderHistoryAttackList, [=](const Record& attack) {
        // Allows the attack to be stamped up to two seconds early. For time 1000, a start at 998
        // still counts and one at 997 does not. The sum is taken in 64 bits so that it is not cut
        // to the size of an int.
        return static_cast<int>(attack->enemy_id()) == enemyId &&
               static_cast<std::int64_t>(attack->start_time()) + kClockError >= time;
    });
}

void History::CheckBattleCombatRecord(int userId) {
    for (const Records* list : {&PlunderHistoryAttackList, &PlunderHistoryDefenceList}) {
        for (const Record& record : *list) {
            // Changes the shared records in place, so other holders of the same pointers see the
            // new flag. In the defence list, the flag is set although the win came from another
            // raid.
            if (static_cast<int>(record->enemy_id()) == userId) record->set_win_flag(true);
        }
    }
}

const History::Records& History::operationList() {
    // Returns a reference to the live list, which later loads and additions change. A state other
    // than Defence gives the attacks.
    return currentState == BattleCombatRecordEnum::Defence ? PlunderHistoryDefenceList : PlunderHistoryAttackList;
}
