/*
 * Chooses the colour and the starting place of the numbers that appear after a hit, and hands them
 * to `AnimMgr`. `ShowHit` picks the colour and passes it to `ShowDamage`, which shows the main
 * number and, if there is any, the extra damage from the matchup.
 */
#include "map/battle/fighter_looks.h"

#include "engine/base/format.h"
#include "map/battle/bullet_base.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"
#include "ui/widgets/hp_slider.h"

void FighterLooks::ShowHit(const MapObject& creature, const BulletData& shot, bool isOwn) {
    Color color = isOwn ? AnimMgr::Self_Destruct_Color : AnimMgr::Enemy_Destruct_Color;
    // Tested last, so that this colour replaces the one chosen by side.
    if (shot.relationship == RestraintRelationship::Berestraint) color = AnimMgr::Restraint_Color;
    ShowDamage(creature, shot, color);
}

void FighterLooks::ShowDamage(const MapObject& creature, const BulletData& shot, Color color) {
    // Ask only once: the sides alternate, so a second call would tear the two numbers apart.
    const Vec3 place = PlaceOfNumber(creature);
    AnimMgr::PlayFightingTipAnimation(TextOf(shot.MainDamage), color, place, true);
    if (shot.RestraintDamage < 1) return;
    AnimMgr::PlayFightingTipAnimation(Format("<size=24>{0}</size>", shot.RestraintDamage), AnimMgr::Restraint_Color,
                                      place + Vec3(0.5f, -0.5f), true);
}

Vec3 FighterLooks::PlaceOfNumber(const MapObject& creature) {
    constexpr float kAside = 0.5f, kAboveBar = 0.75f;
    if (!creature.HpSlider()) return creature.HpPosition();  // the last blow: the bar has just gone
    return creature.HpPosition() + Vec3(creature.HpSlider()->NextSide() * kAside, kAboveBar);
}
