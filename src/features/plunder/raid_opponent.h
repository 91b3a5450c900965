#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <utility>

struct PlunderLineUpData;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Alliance_black_tech;
class Monster_data;
class Player_data;
class Plunder_check_data;
class Plunder_rank_data;
class Plunder_response;
}  // namespace GameProto

/// The other player of a raid or a challenge, as the server described him. A facet of `PlunderInProgressModel`.
class RaidOpponent {
public:
    static void ParseFromProtobuffData(const GameProto::Plunder_response& reply);
    static bool EnemyHasMonster();
    /// Attack and hit points that his league adds.
    static std::pair<int, int> GetTheTechnologyAddonOfLooted();

    static constinit int enemyId, enemyLevel;
    static constinit int OtherPlayerTrophyMount;
    static constinit int winnings;  ///< the player's own winning streak
    static constinit float handbookBonus;
    static std::optional<GameProto::Player_data> enemyPlayerData;  ///< none once the raid is settled
    static GameProto::Plunder_rank_data plunderData;
    static google::protobuf::RepeatedPtrField<GameProto::Monster_data> monster;  ///< his defence as it came
    static std::map<int, int> enemyMonsterSkinDic;                               ///< by creature type
    static GameProto::Alliance_black_tech blackTech;
    /// His defenders without gaps; null for the rest.
    static constinit std::array<std::shared_ptr<PlunderLineUpData>, 5> EnemyList;
    static GameProto::Plunder_check_data serverNeedData;  ///< travels with the requests of this raid
};
