#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/scene/object.h"
#include "engine/scene/task.h"
#include "features/battle/league_war_model.h"
#include "map/battle/war_layers.h"

class BulletBase;
class LogicMapObject;
class Sprite;

/// Creates, shows and removes the creatures of a war. Their objects are not registered on the board. All are pooled,
/// except the boss, which is destroyed.
class LeagueBossWarMgr : public Component, public WarLayers {
public:
    static constexpr int WAR_TIME = 60;

    static LeagueBossWarMgr* Instance() { return instance.Get(); }
    static constinit Event<void(MapObject&)> Event_SelfMapObjectDie;

    /// Creates a hidden object for each fighter.
    void Init(const LeagueWarLineUp& own, const LeagueWarLineUp& enemies);
    /// Plays the entry animation, then starts the fight.
    void Finghting();
    static void StartStartFighting();
    void EnterFightingAnimation();  ///< darkens the backdrop
    void StopEnterFightingAnimation();
    /// Copies the damage statistics to `HurtInformationModel`, and removes the surviving creatures. If `showsSurvivors`
    /// is true, they stay in view until `ReleaseFallen`. Dead creatures finish their death animation.
    void ClearMonsterInstance(bool showsSurvivors);
    /// Removes the creatures and bosses that earlier wars have left.
    static void ReleaseFallen();
    static void KeepForDestruction(MapObject& boss);  ///< keeps the boss until `ReleaseFallen`

    static FightingCamp GetMonsterFightingCamp(const MapObject& creature);
    static FightingCamp GetMonsterFightingCamp(const LogicMapObject& unit);

    void Created() override { instance = this; }

    static constinit std::vector<MapObject*> playerCampList, enemyCampList;  ///< creatures that are still alive
    static const std::vector<MapObject*>& enterPlayerCampList() { return playerCampList; }
    /// All creatures of each side, including dead ones. Only the keys are used.
    static OrderedMap<MapObject*, std::int64_t> playerHurtDic, enemyHurtDic;
    /// dead or removed bosses, destroyed by `ReleaseFallen`
    static constinit std::vector<Ref<SceneObject>> DestoryList;
    int theRemainingAmount = 0, theEnemyRemainingAmount = 0;

    Ref<Sprite> leagueWarMask;

private:
    void AddOwn(LeagueWarLineUpData& fighter, Vec3 place);
    void AddEnemy(LeagueWarLineUpData& fighter, Vec3 place);
    static MapObject& BuildOneMapObject(int id, Vec3 position, const LeagueWarLineUpData& fighter);
    static MapObject& BuildBossMapObject(int id, Vec3 position, const LeagueWarLineUpData& fighter);
    Task PlayMonsterReadyFinghtAnimation();

    void Event_BeAttacked(MapObject& creature, BulletBase& bullet);
    void Event_SelfDead(MapObject& creature);
    void Event_EnemyDead(MapObject& creature);
    void Fall(MapObject& creature, std::vector<MapObject*>& camp, int& remaining);
    float Event_GetSelfDyingAnimationDuration(MapObject& creature);
    float Event_GetEnemyDyingAnimationDuration(MapObject& creature);
    void RelieveEvent(MapObject& creature);

    static constinit Ref<LeagueBossWarMgr> instance;
    static constinit std::vector<UseRef> fallenList;
    TaskHandle entry;

    BOOST_DESCRIBE_CLASS(LeagueBossWarMgr, (Component), (leagueWarMask), (), ())
};
