#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "core/scene/creature_layers.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/object.h"
#include "engine/scene/task.h"
#include "features/league/league_war_model.h"

class BulletBase;
class LogicMapObject;
class Sprite;

/// The creatures of a war in the battle view: puts them on their places, lets them make their entry, shows the numbers
/// of their hits, and takes them away again. They come from the pools of the board, but the board never hears of them.
class LeagueBossWarMgr : public Component {
public:
    static constexpr int WAR_TIME = 60;

    static LeagueBossWarMgr* Instance() { return instance.Get(); }
    static constinit Event<void(MapObject&)> Event_SelfMapObjectDie;

    /// Gives each fighter its object, still hidden.
    void Init(const LeagueWarLineUp& own, const LeagueWarLineUp& enemies, BattleType type);
    /// The entry, and then the fight.
    void Finghting();
    static void StartStartFighting();
    void EnterFightingAnimation();  ///< the backdrop darkens
    void StopEnterFightingAnimation();
    /// Ends the entry, keeps the statistics and takes away those who still stand. The fallen may finish dying.
    void ClearMonsterInstance();
    /// Takes away the fallen and the bosses of earlier wars.
    static void ReleaseFallen();

    static FightingCamp GetMonsterFightingCamp(const MapObject& creature);
    static FightingCamp GetMonsterFightingCamp(const LogicMapObject& unit);

    /// Lifts a creature above the backdrop, to the order `layer` + `addIndex`.
    static void SetLayer(MapObject& creature, int layer, std::string_view layerName, std::string_view objectLayer,
                         int addIndex);
    static void SetBaseLayer(SceneObject& creature);  ///< and puts it back

    void Created() override { instance = this; }

    static constinit std::vector<MapObject*> playerCampList, enemyCampList;  ///< those still standing
    static const std::vector<MapObject*>& enterPlayerCampList() { return playerCampList; }
    static OrderedMap<MapObject*, std::int64_t> playerHurtDic, enemyHurtDic;  ///< all; the values stay 0
    static std::map<Ref<SceneObject>, LayerSaveData> getLayerList;
    static constinit std::vector<Ref<SceneObject>> DestoryList;  ///< bosses that have done their part
    int theRemainingAmount = 0, theEnemyRemainingAmount = 0;

    Ref<Sprite> leagueWarMask;

private:
    void AddOwn(LeagueWarLineUpData& fighter, Vec3 place);
    void AddEnemy(LeagueWarLineUpData& fighter, Vec3 place, BattleType type);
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
