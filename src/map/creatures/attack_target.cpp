/*
 * Records who attacks a board object, applies hits to it and runs its health bar. Attackers on
 * their way and attackers in range are kept in separate lists, which decide the object's status.
 * Together with the list of purifying powers they also decide how long the bar stays outside
 * battles. A hit goes through Destruct to the listeners and then to DeductionHP, which updates the
 * bar and ends in SelfDead when no hit points are left. The bar is borrowed from a pool of MapMgr
 * and goes back through RecycleHpSlider.
 */
#include "map/creatures/attack_target.h"

#include "config/rows/monster_rows.h"
#include "core/app/running_game.h"
#include "engine/base/debug.h"
#include "engine/ui/image.h"
#include "map/battle/battle.h"
#include "map/battle/bullet_base.h"
#include "map/battle/camp_colors.h"
#include "map/battle/fighter_looks.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/widgets/hp_slider.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/common_object_mgr.h"

namespace {
constexpr int kTurningBulletType = 5;
constexpr int kOrderOnBoard = 2;

/// True in battles that always show the health bars of all fighters.
bool DoesBattleKeepBars() {
    // The kind of map is enough, so on a battlefield the bars also stay while no battle is
    // running.
    return MapKind::Current().IsBattlefield() || Battle::Current();
}

// On a battlefield, hits cost hit points only while there is a current battle. On other maps the
// map kind decides.
bool DoHitsHurt() {
    const MapKind& map = MapKind::Current();
    return map.IsBattlefield() ? Battle::Current() != nullptr : map.CreaturesWork();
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
    if (IsListed(list, item)) {
        // A second entry is refused, but the status and the bar are still refreshed below.
        Debug::LogErrorFormat("Attacker {0} is listed at {1} already", item.Id(), Self(this).Id());
    } else {
        list.push_back(&item);
    }
    CalculateDestructStatus();
    if (!DoesBattleKeepBars() && !RunningGame::IsAutoReconnecting) CivilWarBindHpSlider();
}

void AttackTarget::RemoveAttacker(MapObject& item) {
    // The second list is searched only if the first one did not hold the attacker, so the caller
    // need not know which list it joined.
    if (!Unlist(moveToAttackList, item) && !Unlist(attackerList, item)) {
        Debug::LogErrorFormat("Attacker {0} is not listed at {1}", item.Id(), Self(this).Id());
    }
    CalculateDestructStatus();
    HideBarWhenLeftAlone();
}

void AttackTarget::IncreasePurificationPower(MapObject& power) {
    // A target without hit points accepts no more powers, so it does not get a new bar either.
    if (Self(this).CurrentHP() <= 0) return;
    if (IsListed(purificationPowerList, power)) {
        return Debug::LogErrorFormat("Power {0} flies at {1} already", power.PurificationIndex(), Self(this).Id());
    }
    purificationPowerList.push_back(&power);
    CivilWarBindHpSlider();
}

void AttackTarget::RemovePurificationPower(MapObject& item) {
    // A missing entry is no error here, unlike in RemoveAttacker, because ReleaseAttackers may
    // have cleared the list while the power was still flying.
    if (Unlist(purificationPowerList, item)) HideBarWhenLeftAlone();
}

void AttackTarget::HideBarWhenLeftAlone() {
    const bool isAlone = attackerList.empty() && moveToAttackList.empty() && purificationPowerList.empty();
    if (isAlone && !DoesBattleKeepBars()) RecycleHpSlider();
}

void AttackTarget::CalculateDestructStatus() {
    // An attacker in range outweighs those on their way: with one in range and three coming, the
    // status is BeAttacking.
    Self(this).SwitchItemStatus(!attackerList.empty()       ? ItemStatus::BeAttacking
                                : !moveToAttackList.empty() ? ItemStatus::AttackTarget
                                                            : ItemStatus::None);
}

void AttackTarget::ClearAllAttacker() {
    ReleaseAttackers(false);
}

void AttackTarget::ReleaseAttackers(bool died) {
    for (auto* list : {&moveToAttackList, &attackerList}) {
        // The callback changes the attacker's status, and the quit methods of the attack statuses
        // lead back to RemoveAttacker on this object. Keep that in mind before replacing this with
        // a plain loop over the list.
        SendAllAway(*list,
                    [died](MapObject& each) { died ? each.AttackTargetDead() : each.SwitchStatus(StatusName::Idle); });
    }
    purificationPowerList.clear();
    CalculateDestructStatus();
    RecycleHpSlider();
}

// --- hits

void AttackTarget::PlayHitEffect(const BulletInfoData& row, int order) const {
    VFXMgr::PlayBulletHitEffect(row.hitEffect, HitPosition(), row.type == kTurningBulletType, "UI", order);
}

void AttackTarget::Destruct(BulletBase& bullet) {
    MapObject& self = Self(this);
    if (!MapMgr::IsInPlay() || self.CurrentHP() < 1) return;
    // The copy keeps the values used below independent of the bullet, which is handed to the
    // listeners first.
    const BulletData shot = *bullet.Data();
    PlayHitEffect(*shot.InforData, Battle::WarOf(self) ? kOrderInWar : kOrderOnBoard);
    Event_BeAttacked(self, bullet);
    if (!Battle::Current()) {
        const Color color = shot.Attacker->IsMonster() ? AnimMgr::Enemy_Destruct_Color : AnimMgr::Self_Destruct_Color;
        AnimMgr::PlayFightingTipAnimation(std::to_string(shot.MainDamage), color, FighterLooks::PlaceOfNumber(self),
                                          false);
    }
    // The hit points are checked again because a listener of Event_BeAttacked may have changed
    // them. The number shown above is the main damage, while the total damage is subtracted here.
    if (DoHitsHurt() && self.CurrentHP() >= 1) DeductionHP(shot.TotalDamage());
}

void AttackTarget::DeductionHP(std::int64_t damage) {
    MapObject& self = Self(this);
    if (damage < 0) Debug::LogErrorFormat("Object {0} takes a damage of {1}", self.Id(), damage);
    // Hit points stop at zero: 30 left and a damage of 45 give 0, not -15.
    self.SetCurrentHP(std::max<std::int64_t>(self.CurrentHP() - damage, 0));
    if (hpSlider)
        hpSlider->SetValueWithAniamtion(static_cast<float>(self.CurrentHP()), static_cast<float>(self.MaxHP()));
    // Comes last, so the bar has already received the value 0. Do not call this method for a
    // target that is already dead, because SelfDead would run again.
    if (self.CurrentHP() < 1) self.SelfDead();
}

// --- the health bar

void AttackTarget::BindHpSlider(SceneObject* parent) {
    // An existing bar keeps its parent, so a repeated call from the two methods below only sets
    // the colour again.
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
    const bool isFoe = Self(this).DestructType() == DestructType::DestroyedByAlly;
    hpSlider->slider->foreground->SetColor(isFoe ? CampColors::Enemy_Color : CampColors::Player_Color);
}

void AttackTarget::ForeignWarBindHpSlider(Color color) {
    BindHpSlider(Battle::WarOf(Self(this)) ? CommonObjectMgr::HigherHpSliderParent()
                                           : CommonObjectMgr::LowerHPSliderParent());
    hpSlider->slider->foreground->SetColor(color);
}

void AttackTarget::FollowWithHpSlider() {
    if (showHPSlider && hpSlider) hpSlider->Object().SetPosition(HpPosition());
}

void AttackTarget::RecycleHpSlider() {
    showHPSlider = false;
    // The reference is cleared before the pool gets the bar back, so a repeated call does nothing
    // and the next bind fetches a new instance.
    if (hpSlider) MapMgr::hpSliderPool().RecycleInstance(std::exchange(hpSlider, nullptr));
}
