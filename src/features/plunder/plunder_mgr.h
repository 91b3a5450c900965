#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "features/plunder/plunder_line_up_data.h"
#include "features/plunder/raid/raid_staging.h"

class BulletBase;
class Sprite;
enum class FightingCamp : int;

/// Manages the creatures of a raid: creates both sides on the other player's map, counts damage and deaths, and returns
/// the creatures to their pools. Its layout is "RaidScene".
class PlunderMgr : public Component, public RaidStaging {
public:
    using Camp = std::vector<MapObject*>;
    using Defenders = std::array<std::shared_ptr<PlunderLineUpData>, 5>;

    /// Null in scenes without raids.
    static PlunderMgr* Instance() { return instance.Get(); }

    /// Creates all creatures hidden. The player's creatures appear when they are put down, the enemies when the fight
    /// begins.
    static void Init(const PlunderLineUp& own, const Defenders& enemies);
    static void Event_OneMonsterEnter(Vec2 position, PlunderLineUpData& slot);
    /// Returns a creature of the player that is free to harvest the target, or null.
    static MapObject* FindOneMonster(const MapObject& target);
    static FightingCamp GetMonsterFightingCamp(const MapObject& creature);
    /// Announces the end of the raid, once, if the player has no creature left.
    static void TellGameOverOnce();
    /// Returns all creatures to their pools, and passes their damage on to the statistics.
    static void ClearMonsterInstance();

    void Created() override { instance = this; }
    void FirstStep() override;

    static constinit Camp playerCampList;       ///< the whole line-up, including the dead
    static constinit Camp enterPlayerCampList;  ///< the player's living creatures on the map
    static constinit Camp enemyCampList;        ///< living creatures
    static OrderedMap<MapObject*, std::int64_t> playerHurtDic, enemyHurtDic;  ///< damage that each creature has dealt
    static constinit int theEnemyRemainingAmount;
    /// The number of the player's living creatures, including those not put down yet; -1 after the end of the raid was
    /// announced.
    static constinit int theRemainingAmount;

    Ref<Sprite> plunderfinghtingMask;

private:
    static void AddOwn(PlunderLineUpData& slot);
    static void AddEnemy(int id, Vec3 place);
    static void Event_BeAttacked(MapObject& creature, BulletBase& bullet);
    static void Event_SelfDead(MapObject& creature);
    static void Event_EnemyDead(MapObject& creature);
    static float Event_GetSelfDyingAnimationDuration(MapObject& creature);
    static float Event_GetEnemyDyingAnimationDuration(MapObject& creature);
    static void RelieveEvent(MapObject& creature, bool isOwn);
    static void Release(MapObject& creature, bool isOwn);

    static constinit Ref<PlunderMgr> instance;
    static constinit Camp fallenEnemies;

    BOOST_DESCRIBE_CLASS(PlunderMgr, (Component), (plunderfinghtingMask), (), ())
};
