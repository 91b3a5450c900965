#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "features/plunder/raid/raid_staging.h"
#include "map/creatures/plunder_line_up_data.h"

class BulletBase;
class Sprite;
enum class FightingCamp : int;

/// Manages the creatures of a raid: creates both sides on the other player's map, counts damage and deaths, and returns
/// the creatures to their pools. Its layout is "RaidScene".
class PlunderMgr : public Component, public RaidStaging {
public:
    using Camp = std::vector<MapObject*>;
    using Defenders = std::array<std::shared_ptr<PlunderLineUpData>, 5>;

    /// Returns null if the scene does not contain "RaidScene".
    static PlunderMgr* Instance() { return instance.Get(); }

    /// Creates the creatures of both sides, but hides them. The player's creatures appear when they are put down on the
    /// map, the enemies when the fight begins.
    static void Init(const PlunderLineUp& own, const Defenders& enemies);
    static void Event_OneMonsterEnter(Vec2 position, PlunderLineUpData& slot);
    /// Chooses a creature of the player to harvest the target, and interrupts its current work. Returns null if none
    /// can be spared. During the observation and the fight, always returns null, because the creatures must not harvest
    /// then.
    static MapObject* FindOneMonster(const MapObject& target);
    static FightingCamp GetMonsterFightingCamp(const MapObject& creature);
    /// Raises `Event_PlunderGameOver` if the player has no creature left, but only once in each raid.
    static void TellGameOverOnce();
    /// Returns all creatures to their pools, and stores the damage that they have dealt in `HurtInformationModel`.
    static void ClearMonsterInstance();

    void Created() override { instance = this; }
    void FirstStep() override;
    void Step(float seconds) override;

    static constinit Camp playerCampList;       ///< the player's whole line-up, including dead creatures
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
