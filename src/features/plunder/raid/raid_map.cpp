#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "features/festival/monthly_activity_model.h"
#include "features/plunder/battle/battle_bonuses.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "map/battle/battle.h"
#include "map/battle/damage_rule.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

namespace {
class RaidMap final : public MapKind {
public:
    RaidMap() : MapKind(GameState::PlunderMode, "PlunderInProgressUI") {}

    /// False, because the opponent's map is loaded before the window opens.
    bool IsLoadedByWindow() const override { return false; }

    /// Clears the board, unless it already shows another map.
    void Leave() const override {
        if (!IsIn(GameState::PlunderMode)) return;
        RunAll({MapMgr::ClearAllMapData, MonthlyActivityModel::AgainRequestServerGameData});
    }

    bool LetsPlay() const override {
        return PlunderInProgressModel::PlunderProgressState != PlunderInProgressUIState::BattlePeriod;
    }
    bool Decides(MapObject& creature) const override {
        MapMgr::MonsterAIForPlunder(creature);
        return true;
    }
    bool LetsHarvest() const override { return LetsPlay(); }
    MapObject* FindHarvester(const MapObject& target) const override { return PlunderMgr::FindOneMonster(target); }
    void ShowYield(const MapObject& target, int yieldId, int multiplier) const override {
        PlunderInProgressUICtrl::PlayFlyInAnimationFromMap(target, yieldId, multiplier);
    }
};
const RaidMap raid;

class RaidFight final : public Battle {
public:
    bool IsFighting() const override { return PlunderFightingMgr::IsFighting(); }
    AttackIncrease IncreaseOf(const MapObject& attacker) const override {
        const FightingCamp camp = PlunderMgr::GetMonsterFightingCamp(attacker);
        if (camp == FightingCamp::None) {
            Debug::LogError("异常情况,掠夺战斗开启，一个龙发射子弹，但是这条龙既不在玩家阵营也不再敌对阵营");
        }
        return BattleBonuses::InRaid(camp, attacker.Id());
    }
};
const RaidFight fight;
}  // namespace

void CreatureDecisions::MonsterAIForPlunder(MapObject& monster) {
    using enum PlunderInProgressUIState;
    const PlunderInProgressUIState period = PlunderInProgressModel::PlunderProgressState;
    if (period != SafetyPeriod && period != ProbabilityTriggerPeriod && period != BattleOverPeriod) return;
    const Vec3 here = monster.Object().Position();
    MapObject* nearest = GetOneMapObjectToCollect(here);
    monster.SpecifiedTargetObject(nearest);
    if (!nearest) monster.SetTargetPos(GetWanderPosition(here));
}
