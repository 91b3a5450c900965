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

/// The creatures of a raid: makes both sides on the other player's map, counts their damage and their deaths, and gives
/// them back to their pools. Its layout is "RaidScene".
class PlunderMgr : public Component, public RaidStaging {
public:
    using Camp = std::vector<MapObject*>;
    using Defenders = std::array<std::shared_ptr<PlunderLineUpData>, 5>;

    /// Null where no raid can take place.
    static PlunderMgr* Instance() { return instance.Get(); }

    /// All stay hidden: the player's until he puts them down, the others until the fight.
    static void Init(const PlunderLineUp& own, const Defenders& enemies);
    static void Event_OneMonsterEnter(Vec2 position, PlunderLineUpData& slot);
    static MapObject* FindOneMonster(const MapObject& target);  ///< a raider that is free to harvest it, or null
    static FightingCamp GetMonsterFightingCamp(const MapObject& creature);
    /// Does nothing while the player has a creature left.
    static void TellGameOverOnce();
    /// Forgets all fighters, and hands the damage to the statistics.
    static void ClearMonsterInstance();

    void Created() override { instance = this; }
    void FirstStep() override;

    static constinit Camp playerCampList;                                     ///< all of the line-up, also the fallen
    static constinit Camp enterPlayerCampList;                                ///< those on the map that live
    static constinit Camp enemyCampList;                                      ///< those that live
    static OrderedMap<MapObject*, std::int64_t> playerHurtDic, enemyHurtDic;  ///< the damage that each has dealt
    static constinit int theEnemyRemainingAmount;
    static constinit int theRemainingAmount;  ///< also those not put down; -1 once the game over has been told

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
