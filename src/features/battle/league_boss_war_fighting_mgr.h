#pragma once

#include <deque>
#include <span>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"
#include "features/battle/battle_enums.h"
#include "features/battle/star_rule.h"
#include "map/battle/camp_colors.h"

class MapObject;

/// Runs the fight of a war, from the end of the entry animation until all creatures of one side are dead, the time is
/// up, or the war is cancelled.
class LeagueBossWarFightingMgr : public Component, public StarRule, public CampColors {
public:
    static LeagueBossWarFightingMgr* Instance() { return instance.Get(); }
    static bool IsFighting() { return isFighting; }
    static void SetIsFighting(bool fighting) { isFighting = fighting; }
    static float ScoreFormula(FightingCamp camp);
    static constinit int StarMount;  ///< stars earned in the latest fight

    void StartFighting(std::span<MapObject* const> own, std::span<MapObject* const> enemies);
    /// Ends the fight without raising `Event_OnEndOfFighting`.
    void ClearCombatUnit();
    const std::vector<MapObject*>& PlayerSquad() const { return playerSquad; }
    const std::vector<MapObject*>& EnemySquad() const { return enemySquad; }

    /// raised with the winning side, unless `LeagueWarModel` ends the fight first
    Event<void(FightingCamp)> Event_OnEndOfFighting;

    void Created() override { instance = this; }

private:
    void BindEvent(MapObject& creature);
    void UnbindEvent(MapObject& creature);
    void Response_AttackTagetDead(MapObject& creature);
    void Response_SelfDead(MapObject& creature);
    void Response_JudgeFightingOver(MapObject& creature);
    Task FindTagert(MapObject* creature);
    static MapObject* MatchingAttackTargetForOne(const MapObject& creature, const std::vector<MapObject*>& candidates);
    FightingCamp CalculateFightingResult() const;

    static constinit Ref<LeagueBossWarFightingMgr> instance;
    static constinit bool isFighting;
    static constinit int liveNumber;
    std::vector<MapObject*> playerSquad, enemySquad;
    std::deque<MapObject*> findList;  ///< queue of creatures that wait for a new target

    BOOST_DESCRIBE_CLASS(LeagueBossWarFightingMgr, (Component), (), (), ())
};
