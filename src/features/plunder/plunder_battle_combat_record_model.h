#pragma once

#include <map>
#include <memory>
#include <vector>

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

/// The last raids that the player has made and suffered, the newest first.
class PlunderBattleCombatRecordModel {
public:
    using Records = std::vector<std::shared_ptr<GameProto::Plunder_history>>;
    using Army = google::protobuf::RepeatedPtrField<GameProto::Monster_data>;
    static constexpr std::size_t kMostRecords = 10;

    /// Null when the server has none.
    static void LoadDataFromServer(const GameProto::Plunder_history_list* history);
    static void LoadPlunderBattleCombatDefenceData(const GameProto::Plunder_data& data);
    static void LoadAbnormalData();  ///< from the device
    static void Forget();

    /// `data`, `id`, `trophyMount` and all from `monster` on are the opponent's.
    static void UpdateAttackList(const GameProto::Player_data& data, int id, int trophyMount, bool winOrFail,
                                 bool aiFlag, int trophyChangeMount, const Army& monster, int level,
                                 const std::map<int, int>& enemyMonsterSkinDic);
    /// Keeps a raid that was cut off; the values are those of `UpdateAttackList`.
    static void UpdateAbnormalExitAttackList(const GameProto::Player_data& data, int id, int trophyMount,
                                             bool winOrFail, bool aiFlag, int trophyChangeMount, const Army& monster,
                                             int level, const std::map<int, int>& enemyMonsterSkinDic);
    /// The server has booked that one.
    static void AddAbnormalDataToAttackList(int trophyChange);
    /// The server knows of an attack on this player at or after this second.
    static bool HasAttackSince(int time, int enemyId);
    /// A win settles every score with this player.
    static void CheckBattleCombatRecord(int userId);

    static void ChangeBattleCombatRecordType(BattleCombatRecordEnum type) { currentState = type; }
    static const Records& operationList();  ///< the list of `currentState`

    static constinit BattleCombatRecordEnum currentState;
    static constinit std::shared_ptr<GameProto::Plunder_data> fightingMsgData;
    static constinit Records PlunderHistoryAttackList, PlunderHistoryDefenceList;
    static constinit Records PlunderHistoryAbnormalDataAttackList;  ///< the one that the server has not answered for
};
