#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/player/player_state.h"

enum class BattleCombatRecordEnum : int { Attack, Defence };

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Monster_data;
class Player_data;
class Plunder_data;
class Plunder_history;
class Plunder_history_list;
}  // namespace GameProto

/// The latest raids by the player and on the player's garden, newest first.
class PlunderBattleCombatRecordModel {
public:
    using Records = std::vector<std::shared_ptr<GameProto::Plunder_history>>;
    using Army = google::protobuf::RepeatedPtrField<GameProto::Monster_data>;
    static constexpr std::size_t kMostRecords = 10;

    /// Loads the raids that the player has made. `history` is null if the server has none.
    static void LoadDataFromServer(const GameProto::Plunder_history_list* history);
    static void LoadPlunderBattleCombatDefenceData(const GameProto::Plunder_data& data);
    static void LoadAbnormalData();  ///< loads the interrupted raid that the device has saved

    /// Adds a raid that the player has made. `data`, `id`, `trophyMount` and the last three parameters describe the
    /// opponent.
    static void UpdateAttackList(const GameProto::Player_data& data, int id, int trophyMount, bool winOrFail,
                                 bool aiFlag, int trophyChangeMount, const Army& monster, int level,
                                 const std::map<int, int>& enemyMonsterSkinDic);
    /// Stores a raid in `PlunderHistoryAbnormalDataAttackList` because it was interrupted, or because the server has
    /// not confirmed its result yet. The parameters are those of `UpdateAttackList`.
    static void UpdateAbnormalExitAttackList(const GameProto::Player_data& data, int id, int trophyMount,
                                             bool winOrFail, bool aiFlag, int trophyChangeMount, const Army& monster,
                                             int level, const std::map<int, int>& enemyMonsterSkinDic);
    /// Moves the raid in `PlunderHistoryAbnormalDataAttackList` to the history. Call this when the server has accepted
    /// its result.
    static void AddAbnormalDataToAttackList(int trophyChange);
    /// Returns true if the history has an attack by the player on `enemyId` at `time` or later.
    static bool HasAttackSince(int time, int enemyId);
    /// Marks all raids between the player and this opponent as won, so that the player cannot take revenge again. Call
    /// this after a win against the opponent.
    static void CheckBattleCombatRecord(int userId);

    static void ChangeBattleCombatRecordType(BattleCombatRecordEnum type) { currentState = type; }
    static const Records& operationList();  ///< the list that `currentState` selects

    static inline auto& currentState = PlayerState<BattleCombatRecordEnum>();
    static inline auto& fightingMsgData = PlayerState<std::shared_ptr<GameProto::Plunder_data>>();
    static inline auto& PlunderHistoryAttackList = PlayerState<Records>();
    static inline auto& PlunderHistoryDefenceList = PlayerState<Records>();
    /// interrupted or unconfirmed raid, if any
    static inline auto& PlunderHistoryAbnormalDataAttackList = PlayerState<Records>();
};
