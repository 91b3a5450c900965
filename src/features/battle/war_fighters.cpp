// What board objects do in a war.

#include "engine/motion/skeleton.h"
#include "features/battle/battle_bonuses.h"
#include "features/battle/league_boss_war_fighting_mgr.h"
#include "features/battle/league_boss_war_mgr.h"
#include "features/battle/logic/logic_map_object.h"
#include "map/battle/battle.h"
#include "map/battle/bullet_base.h"
#include "map/battle/fighter_looks.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"

namespace {
/// Hides a dead fighter. Bosses are kept in a list until the war ends.
void HideFallen(MapObject& fallen) {
    fallen.Object().SetActive(false);
    if (LeagueWarModel::IsLeagueBoss(fallen)) LeagueBossWarMgr::KeepForDestruction(fallen);
}

// Answers the questions of `Battle` from the state of the league war.
class War final : public Battle {
public:
    bool IsFighting() const override { return LeagueBossWarFightingMgr::IsFighting(); }
    AttackIncrease IncreaseOf(const MapObject& attacker) const override {
        // `LogicMapObject::GetAttackPower` takes its bonus from the same function. Keep the two in
        // step, or the board and the computed battle will disagree.
        return BattleBonuses::InLeagueWar(LeagueBossWarMgr::GetMonsterFightingCamp(attacker), attacker.Id());
    }
    bool IsOn() const override { return LeagueWarModel::state != LeagueWarProgressState::Null; }
    bool Has(const MapObject& creature) const override { return LeagueWarModel::IsLeagueFightingCombat(creature); }
    bool CountsDamage() const override { return LeagueWarModel::type == BattleType::LegueBoss; }
    void PutAway(MapObject& dead) const override {
        // Bosses are only hidden, while other fighters go back to `MapMgr` at once.
        LeagueWarModel::IsLeagueBoss(dead) ? HideFallen(dead) : MapMgr::RecycleEntityForUIMapObject(dead);
    }
};
const War war;
}  // namespace

// Stores just the address, so `twin` has to outlive its use here. Id 12 with index 1000003 gives
// the name "12_1000003".
void Attacker::BindLogicMapObject(::LogicMapObject& twin) {
    logicMapObject = &twin;
    Self(this).Object().SetName(Format("{0}_{1}", twin.id, twin.index));
}

void AttackTarget::Destruct_Frame(BulletBase& bullet) {
    if (!MapMgr::IsInPlay()) return;
    MapObject& self = Self(this);
    // Copy the data first, so that the code below doesn't depend on what the handlers of
    // `Event_BeAttacked` do with the bullet.
    const BulletData shot = *bullet.Data();
    PlayHitEffect(*shot.InforData, kOrderInWar);
    Event_BeAttacked(self, bullet);
    // `TakeLastHit` is asked only once the fighter is dead, so hits on the living stop here.
    if (self.CurrentStatusName() != StatusName::DeadStatus || !self.TakeLastHit()) return;

    const bool isWeakened = shot.relationship == RestraintRelationship::Berestraint;
    FighterLooks::ShowDamage(self, shot, isWeakened ? AnimMgr::Restraint_Color : AnimMgr::Enemy_Destruct_Color);
}

void Perishable::SelfDead_Frame() {
    MapObject& self = Self(this);
    // Store the position before any handler or animation can move the object.
    deadPosition = self.Object().Position();
    Event_SelfDeadBeforAnimation(self);
    self.ReleaseAttackers(true);
    const float seconds = DyingSeconds();
    if (self.skeletonAnimation) self.skeletonAnimation->Play(0, MapObject::ANI_NAME_IDLE, true);
    // The animation may outlast the object, so the callback checks `use` before it touches the raw
    // pointer. The fighter is hidden before the finish event is sent.
    AnimMgr::PlayMonsterDeathAnimation(self, seconds, [use = UseRef(&self.Object()), fallen = &self] {
        if (!use) return;
        HideFallen(*fallen);
        fallen->Event_DeathAnimationFinish(*fallen);
    });
}
