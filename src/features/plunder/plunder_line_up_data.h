#pragma once

#include <array>
#include <memory>
#include <string>

#include "config/row.h"
#include "engine/base/event.h"

class MapObject;
enum class MonsterType : int;
struct MapObjectData;
struct MonsterAttributesData;
template <class T, class Item>
class GenericPool;

/// Where a creature has been put; several at once are possible.
enum class BiologicalState : int {
    None = 0,
    PlunderAttack = 1,
    PlunderDefend = 2,
    LeagueBossAttack = 4,
    InBaseCampHome = 8,
    InOutpost = 16,
};

/// One creature of the home map, as line-ups know it.
struct PlunderLineUpData {
    /// Hands them out blank.
    static GenericPool<PlunderLineUpData, std::shared_ptr<PlunderLineUpData>>& Pool();

    bool HasState(BiologicalState state) const {
        return (static_cast<int>(lineUpState) & static_cast<int>(state)) != 0;
    }
    void SetState(BiologicalState state, bool on);
    ::MonsterType MonsterType() const;
    bool GoToBattle() const { return goToBattle; }
    void SetGoToBattle(bool isOnMap);
    bool IsDie() const { return isDie; }
    void SetIsDie(bool dead);

    Event<void(bool)> Event_GoToBattleStateChange, Event_IsDieStateChange;
    int monsterSkinId = 0;
    BiologicalState lineUpState = BiologicalState::None;
    std::string monsterName;
    int monsterOnlyId = 0;
    MapObject* monsterObject = nullptr;  ///< during a raid
    RowPtr<MapObjectData> objectData;
    RowPtr<MonsterAttributesData> monsterData;
    bool goToBattle = false, isDie = false;
};

/// The slots of a line-up; null is an empty one. The records belong to `MonsterMgr`.
using PlunderLineUp = std::array<PlunderLineUpData*, 5>;
