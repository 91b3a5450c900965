/*
 * Defines how the board behaves while the player raids an opponent's map. `RaidMap` answers the
 * questions of the general map code, `RaidFight` those of the battle code, and
 * `MonsterAIForPlunder` chooses what an idle creature does next. They all depend on the current
 * phase or on the fighting managers and keep no state of their own. A harvest goes through
 * `TakesYield` to `Plunder`, which reports it through the creature's event.
 */
#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "features/battle/battle_bonuses.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "map/battle/battle.h"
#include "map/battle/damage_rule.h"
#include "map/board/board_events.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/producer_rules.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/first_level_tip.h"

namespace {

/// Gives the player a plundered yield, which a lucky creature doubles.
void Plunder(MapObject& creature, const MapObject& target, int yieldId) {
    constexpr int kLuckyText = 29300032;
    // A rate of 0 is never lucky and draws no random number. Otherwise a higher rate beats the
    // drawn number more often.
    const bool isLucky =
        creature.CollectCritRate() != 0 && creature.CollectCritRate() > static_cast<float>(RandomInt(0, 10'001));
    if (isLucky) {
        AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kLuckyText), creature.ProgressbarPosition());
        Debug::Log("掠夺采集发生暴击");
    }
    AnimMgr::PlayFirstLevelTipFromMap(TextOf(target.BasicData()->harvestScore),
                                      creature.TipMountPosition() + Vec3{0, 1, 0}, FirstLevelTip::Default_MapTip_Size,
                                      HexColor(0xFF0000), nullptr);
    const int multiplier = isLucky ? 2 : 1;
    // `RaidDeployment::PutDown` has attached the raid's handler to this event. The multiplier
    // arrives there as the amount, so luck doubles both the items and the score: with a
    // `harvestScore` of 3, a lucky harvest counts as 2 items and 6 points.
    creature.Event_CollectSuccess(target.Id(), yieldId, multiplier, CellOf(target));
    PlunderInProgressUICtrl::PlayFlyInAnimationFromMap(target, yieldId, multiplier);
}

/// An opponent's home map, which the player's creatures plunder. During a battle, the player can only watch.
class RaidMap final : public MapKind {
public:
    RaidMap() : MapKind(GameState::PlunderMode, "PlunderInProgressUI") {}

    /// False, because the opponent's map is loaded before the window opens.
    bool IsLoadedByWindow() const override { return false; }

    /// Clears the board, unless it already shows another map.
    void Leave() const override {
        if (!IsIn(GameState::PlunderMode)) return;
        RunAll({MapMgr::ClearAllMapData});
        BoardEvents::visitEnded();
    }

    void ShowBalls() const override {}
    bool TimePasses() const override { return false; }
    bool IsBattlefield() const override { return true; }
    Control PlayerControl() const override { return IsInBattle() ? Control::None : Control::CreaturesOnly; }
    void Decide(MapObject& creature) const override { MapMgr::MonsterAIForPlunder(creature); }

    // Work stops only during the battle itself. In `BattleOverPeriod` the creatures harvest again,
    // which gives the winner time to collect more loot.
    bool CreaturesWork() const override { return !IsInBattle(); }
    MapObject* FindHarvester(const MapObject& target) const override { return PlunderMgr::FindOneMonster(target); }
    bool TakesYield(MapObject& worker, const MapObject& target, int yieldId) const override {
        Plunder(worker, target, yieldId);
        return true;
    }

private:
    // Tests this one phase, so control and work both return to normal as soon as the battle is
    // won.
    static bool IsInBattle() {
        return PlunderInProgressModel::PlunderProgressState == PlunderInProgressUIState::BattlePeriod;
    }
};
const RaidMap raid;

class RaidFight final : public Battle {
public:
    bool IsFighting() const override { return PlunderFightingMgr::IsFighting(); }
    AttackIncrease IncreaseOf(const MapObject& attacker) const override {
        const FightingCamp camp = PlunderMgr::GetMonsterFightingCamp(attacker);
        // The error is only logged. The calculation goes on with `None` as the camp.
        if (camp == FightingCamp::None) {
            Debug::LogError("异常情况,掠夺战斗开启，一个龙发射子弹，但是这条龙既不在玩家阵营也不再敌对阵营");
        }
        return BattleBonuses::AgainstPlayer(camp, attacker.Id());
    }
};
const RaidFight fight;
}  // namespace

void CreatureDecisions::MonsterAIForPlunder(MapObject& monster) {
    using enum PlunderInProgressUIState;
    const PlunderInProgressUIState period = PlunderInProgressModel::PlunderProgressState;
    // Creatures stand by during the observation, when none has been put down yet, and during the
    // battle, when the fight directs them.
    if (period != SafetyPeriod && period != ProbabilityTriggerPeriod && period != BattleOverPeriod) return;
    const Vec3 here = monster.Object().Position();
    MapObject* nearest = GetOneMapObjectToCollect(here);
    // A null result is passed on too. The creature then gets a place to wander to instead of an
    // object.
    monster.SpecifiedTargetObject(nearest);
    if (!nearest) monster.SetTargetPos(GetWanderPosition(here));
}
