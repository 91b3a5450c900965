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

/// Flags for the places that a creature has been assigned to.
enum class BiologicalState : int {
    None = 0,
    PlunderAttack = 1,
    PlunderDefend = 2,
    LeagueBossAttack = 4,
    InBaseCampHome = 8,
    InOutpost = 16,
};

/// A creature with the data that line-ups need: one of the player's own, or a defender in a raid.
struct PlunderLineUpData {
    /// Returns the pool of these objects. All fields except `monsterSkinId` are reset when an object is taken from the
    /// pool.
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
    MapObject* monsterObject = nullptr;  ///< the creature's object in a raid; null after its death and outside raids
    RowPtr<MapObjectData> objectData;
    RowPtr<MonsterAttributesData> monsterData;
    bool goToBattle = false, isDie = false;
};

/// The creatures of a line-up, with null for each empty slot. `MonsterMgr` owns the creatures' data.
using PlunderLineUp = std::array<PlunderLineUpData*, 5>;
