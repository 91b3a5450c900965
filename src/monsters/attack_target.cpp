/*
 * Keeps the books of who attacks an object and turns them into its status, its health bar and its
 * loss of hit points. Attackers and purifying powers join and leave through the lists, and each
 * change of the attackers recalculates the status. Outside battles that keep their bars, the bar
 * comes with the first entry and goes with the last. A bullet ends in Destruct, which may go on to
 * DeductionHP and death, or in Destruct_Frame, which only shows the hit.
 */
#include "monsters/attack_target.h"

#include "assets/animations/anim_mgr.h"
#include "assets/effects/vfx_mgr.h"
#include "config/rows/monster_rows.h"
#include "core/app/game_mgr.h"
#include "core/log/debug.h"
#include "core/scene/hp_slider.h"
#include "engine/ui/image.h"
#include "features/league/league_boss_war_fighting_mgr.h"
#include "features/league/league_war_model.h"
#include "features/plunder/battle/bullet_base.h"
#include "features/plunder/battle/fighter_looks.h"
#include "features/plunder/plunder_fighting_mgr.h"
#include "map/board/is_in.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "monsters/creature_support.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"

namespace {
constexpr int kTurningBulletType = 5;
constexpr int kOrderOnBoard = 2, kOrderInLeagueWar = 62;

/// True in battles that always show the health bars of all fighters.
bool DoesBattleKeepBars() {
    return IsIn(GameState::PlunderMode) || LeagueBossWarFightingMgr::IsFighting();
}

// In plunder mode a bullet that lands while no fight is running may still show its effect, but it
// costs no hit points.
bool DoHitsHurt() {
    using enum GameState;
    if (IsIn(PlunderMode)) return PlunderFightingMgr::IsFighting();
    return IsIn(MainSceneMode, LevelModel, EventTemplate, AnniversaryScene);
}

void PlayHitEffect(const BulletInfoData& row, Vec3 position, int order) {
    VFXMgr::PlayBulletHitEffect(row.hitEffect, position, row.type == kTurningBulletType, "UI", order);
}
}  // namespace

Vec3 AttackTarget::HitPosition() const {
    return hitPosition ? hitPosition->Position() : Self(this).Object().Position();
}
Vec3 AttackTarget::HpPosition() const {
    return hpPosition ? hpPosition->Position() : Self(this).TipMountPosition();
}

// --- attackers

void AttackTarget::IncreaseAttacker(MapObject& item, bool isAttacker) {
    auto& list = isAttacker ? attackerList : moveToAttackList;
    // A duplicate is logged and not added again, so one RemoveAttacker still clears the entry.
    // Status and bar are refreshed in either case.
    if (IsListed(list, item)) {
        Debug::LogErrorFormat("Attacker {0} is listed at {1} already", item.Id(), Self(this).Id());
    } else {
        list.push_back(&item);
    }
    CalculateDestructStatus();
    if (!DoesBattleKeepBars() && !GameMgr::IsAutoReconnecting) CivilWarBindHpSlider();
}

void AttackTarget::RemoveAttacker(MapObject& item) {
    // The second list is searched only if the first has no entry, so a call removes one entry at
    // most.
    if (!Unlist(moveToAttackList, item) && !Unlist(attackerList, item)) {
        Debug::LogErrorFormat("Attacker {0} is not listed at {1}", item.Id(), Self(this).Id());
    }
    CalculateDestructStatus();
    HideBarWhenLeftAlone();
}

void AttackTarget::IncreasePurificationPower(MapObject& power) {
    if (Self(this).CurrentHP() <= 0) return;
    if (IsListed(purificationPowerList, power)) {
        return Debug::LogErrorFormat("Power {0} flies at {1} already", power.purificationIndex, Self(this).Id());
    }
    purificationPowerList.push_back(&power);
    CivilWarBindHpSlider();
}

void AttackTarget::RemovePurificationPower(MapObject& item) {
    // A missing power is no error here, because ReleaseAttackers empties this list while powers
    // may still be flying.
    if (Unlist(purificationPowerList, item)) HideBarWhenLeftAlone();
}

void AttackTarget::HideBarWhenLeftAlone() {
    const bool isAlone = attackerList.empty() && moveToAttackList.empty() && purificationPowerList.empty();
    if (isAlone && !DoesBattleKeepBars()) RecycleHpSlider();
}

void AttackTarget::CalculateDestructStatus() {
    // One attacker in range outweighs any number on their way. Purifying powers keep the bar up
    // but do not count for the status.
    Self(this).SwitchItemStatus(!attackerList.empty()       ? ItemStatus::BeAttacking
                                : !moveToAttackList.empty() ? ItemStatus::AttackTarget
                                                            : ItemStatus::None);
}

void AttackTarget::ClearAllAttacker() {
    ReleaseAttackers(false);
}

void AttackTarget::ReleaseAttackers(bool died) {
    for (auto* list : {&moveToAttackList, &attackerList}) {
        // The attackers may unlist themselves as they change state, so the list must not be walked
        // with an iterator here; SendAllAway takes the front entry until none is left.
        SendAllAway(*list,
                    [died](MapObject& each) { died ? each.AttackTargetDead() : each.SwitchStatus(StatusName::Idle); });
    }
    purificationPowerList.clear();
    CalculateDestructStatus();
    // Not tied to DoesBattleKeepBars: the bar goes even in battles that otherwise keep it.
    RecycleHpSlider();
}

// --- hits

void AttackTarget::Destruct(BulletBase& bullet) {
    MapObject& self = Self(this);
    if (!MapMgr::IsInPlay() || self.CurrentHP() < 1) return;
    // Copied before the event is raised, so the damage read afterwards does not depend on what the
    // handlers do with the bullet.
    const BulletData shot = *bullet.Data();
    PlayHitEffect(*shot.InforData, HitPosition(),
                  LeagueWarModel::IsLeagueFightingCombat(self) ? kOrderInLeagueWar : kOrderOnBoard);
    Event_BeAttacked(self, bullet);
    if (!PlunderFightingMgr::IsFighting() && !LeagueBossWarFightingMgr::IsFighting()) {
        const Color color = shot.Attacker->IsMonster() ? AnimMgr::Enemy_Destruct_Color : AnimMgr::Self_Destruct_Color;
        AnimMgr::PlayFightingTipAnimation(std::to_string(shot.MainDamage), color, FighterLooks::PlaceOfNumber(self),
                                          false);
    }
    // The hit points are checked again because a handler of Event_BeAttacked may have used them up
    // since the first check. What is subtracted is TotalDamage, while the number above shows
    // MainDamage.
    if (DoHitsHurt() && self.CurrentHP() >= 1) DeductionHP(shot.TotalDamage());
}

void AttackTarget::Destruct_Frame(BulletBase& bullet) {
    if (!MapMgr::IsInPlay()) return;
    MapObject& self = Self(this);
    const BulletData shot = *bullet.Data();
    PlayHitEffect(*shot.InforData, HitPosition(), kOrderInLeagueWar);
    Event_BeAttacked(self, bullet);
    // A number appears only for a target already in DeadStatus, and playFrameHit limits it to the
    // first such hit. Other hits end here with effect and event alone.
    if (self.CurrentStatusName() != StatusName::DeadStatus || self.playFrameHit) return;

    self.playFrameHit = true;
    const bool isWeakened = shot.relationship == RestraintRelationship::Berestraint;
    FighterLooks::ShowDamage(self, shot, isWeakened ? AnimMgr::Restraint_Color : AnimMgr::Enemy_Destruct_Color);
}

void AttackTarget::DeductionHP(std::int64_t damage) {
    MapObject& self = Self(this);
    if (damage < 0) Debug::LogErrorFormat("Object {0} takes a damage of {1}", self.Id(), damage);
    // Never stored below zero: 30 left and a damage of 50 give max(-20, 0) = 0, and SelfDead
    // follows. It would follow again on a further call at zero, which is why Destruct checks the
    // hit points first.
    self.SetCurrentHP(std::max<std::int64_t>(self.CurrentHP() - damage, 0));
    if (hpSlider)
        hpSlider->SetValueWithAniamtion(static_cast<float>(self.CurrentHP()), static_cast<float>(self.MaxHP()));
    if (self.CurrentHP() < 1) self.SelfDead();
}

// --- the health bar

void AttackTarget::BindHpSlider(SceneObject* parent) {
    // A bar that is already bound stays under its old parent, so callers may bind repeatedly
    // without taking a second one from the pool.
    if (hpSlider) return;
    MapObject& self = Self(this);
    showHPSlider = true;
    hpSlider = MapMgr::hpSliderPool().GetInstance();
    PlaceWidget(hpSlider->Object(), parent, HpPosition());
    hpSlider->InitializeHpSlider(static_cast<float>(self.CurrentHP()), static_cast<float>(self.MaxHP()));
    self.JoinSteps();
}

void AttackTarget::CivilWarBindHpSlider() {
    BindHpSlider(CommonObjectMgr::LowerHPSliderParent());
    const bool isFoe = Self(this).destructType == DestructType::DestroyedByAlly;
    // Set on each call, also when the bar was there before, so a later caller's colour replaces
    // the earlier one.
    hpSlider->slider->foreground->SetColor(isFoe ? PlunderFightingMgr::Enemy_Color : PlunderFightingMgr::Player_Color);
}

void AttackTarget::ForeignWarBindHpSlider(Color color) {
    BindHpSlider(LeagueWarModel::IsLeagueFightingCombat(Self(this)) ? CommonObjectMgr::HigherHpSliderParent()
                                                                    : CommonObjectMgr::LowerHPSliderParent());
    hpSlider->slider->foreground->SetColor(color);
}

void AttackTarget::RecycleHpSlider() {
    showHPSlider = false;
    // The reference is emptied before the pool gets the bar back, so a repeated call finds null
    // and cannot return the same bar twice.
    if (hpSlider) MapMgr::hpSliderPool().RecycleInstance(std::exchange(hpSlider, nullptr));
}
