#pragma once

#include <array>
#include <memory>
#include <optional>

#include "features/battle/opponent.h"

struct PlunderLineUpData;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Monster_data;
class Player_data;
class Plunder_check_data;
class Plunder_rank_data;
class Plunder_response;
}  // namespace GameProto

/// The other player in a raid or a challenge, as described by the server. A base class of `PlunderInProgressModel`.
class RaidOpponent : public Opponent {
public:
    static void ParseFromProtobuffData(const GameProto::Plunder_response& reply);
    static bool EnemyHasMonster();

    static constinit int enemyId, enemyLevel;
    static constinit int OtherPlayerTrophyMount;
    static constinit int winnings;  ///< the player's own winning streak, not the opponent's
    static std::optional<GameProto::Player_data> enemyPlayerData;  ///< reset when the raid is over
    static GameProto::Plunder_rank_data plunderData;
    /// The defenders as the server sent them.
    static google::protobuf::RepeatedPtrField<GameProto::Monster_data> monster;
    /// The defenders, without empty slots between them. Unused entries at the end are null.
    static constinit std::array<std::shared_ptr<PlunderLineUpData>, 5> EnemyList;
    /// Data about the raid for the request that asks how many trophies are at stake.
    static GameProto::Plunder_check_data serverNeedData;
};
