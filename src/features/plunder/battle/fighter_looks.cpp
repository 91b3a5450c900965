/*
 * Gives fighters their bond effects and buttons, fades a dark mask in and out, and raises damage
 * numbers from creatures that are hit. `ShowHit` picks the colour, `ShowDamage` starts one or two
 * numbers, and `PlaceOfNumber` tells where. No state is kept here: bond effects go into the
 * creature's own `yokeEffectList`, and fades belong to the mask they change.
 */
#include "features/plunder/battle/fighter_looks.h"

#include "assets/animations/anim_mgr.h"
#include "config/rows/monster_rows.h"
#include "core/scene/hp_slider.h"
#include "engine/draw/sprite.h"
#include "features/plunder/battle/bullet_base.h"
#include "map/objects/map_object.h"
#include "monsters/bonds/yoke_widgets.h"

void FighterLooks::AddBondEffects(MapObject& creature, const YokeList& bonds, std::string_view layer,
                                  std::string_view sortingLayer, int order) {
    for (const YokeBonusGameData* bond : bonds) {
        YokeEffect* effect = YokeHelper::GetYokeEffect(bond->TableData->id);
        // A bond without an effect is skipped and leaves no entry in `yokeEffectList`.
        if (!effect) continue;
        effect->Initialize(layer, sortingLayer, order);
        SceneObject& node = effect->Object();
        node.SetParent(&creature.Object(), Keep::Local);
        node.SetLocalScale({1, 1, 1});
        node.SetLocalPosition(creature.shadowNode ? creature.shadowNode->LocalPosition() : Vec3());
        creature.yokeEffectList.emplace_back(effect);
    }
}

void FighterLooks::ShowBondButtons(SceneObject& row, const std::vector<Ref<YokeButtonItem>>& buttons,
                                   const YokeList& bonds) {
    row.SetActive(!bonds.empty());
    // With five buttons and two bonds, the first two are filled and the other three hidden; bonds
    // beyond the last button are not shown.
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->Object().SetActive(i < bonds.size());
        if (i < bonds.size()) buttons[i]->RefreshUI(bonds[i]->TableData->id);
    }
}

void FighterLooks::Darken(Sprite& mask) {
    // Kill first: this ends a running `Brighten`, whose `OnKill` hides the mask and would undo an
    // earlier activation.
    KillTweens(mask);
    mask.Object().SetActive(true);
    mask.SetColor({0, 0, 0, 0});
    TweenColor(mask, {0, 0, 0, 0.5f}, 1);
}

void FighterLooks::Brighten(Sprite& mask) {
    if (!mask.Object().IsActive()) return;
    KillTweens(mask);
    mask.Object().SetActive(true);  // an earlier fade has just switched it off
    // Use `OnKill`, so that the darkness disappears even if the fade is interrupted.
    TweenColor(mask, {0, 0, 0, 0}, 0.3f).OnKill([node = Ref(&mask.Object())] {
        if (node) node->SetActive(false);
    });
}

void FighterLooks::ShowHit(const MapObject& creature, const BulletData& shot, bool isOwn) {
    Color color = isOwn ? AnimMgr::Self_Destruct_Color : AnimMgr::Enemy_Destruct_Color;
    // `Berestraint` replaces the colour of either side; `Restraint` keeps it for the main number.
    if (shot.relationship == RestraintRelationship::Berestraint) color = AnimMgr::Restraint_Color;
    ShowDamage(creature, shot, color);
}

void FighterLooks::ShowDamage(const MapObject& creature, const BulletData& shot, Color color) {
    const Vec3 place = PlaceOfNumber(creature);
    AnimMgr::PlayFightingTipAnimation(TextOf(shot.MainDamage), color, place, true);
    // A shot of 100 with 25 extra shows 100 and a separate 25 offset from it; without extra
    // damage, the first number stands alone.
    if (shot.RestraintDamage < 1) return;
    AnimMgr::PlayFightingTipAnimation(Format("<size=24>{0}</size>", shot.RestraintDamage), AnimMgr::Restraint_Color,
                                      place + Vec3(0.5f, -0.5f), true);
}

Vec3 FighterLooks::PlaceOfNumber(const MapObject& creature) {
    constexpr float kAside = 0.5f, kAboveBar = 0.75f;
    if (!creature.hpSlider) return creature.HpPosition();  // the last blow: the bar has just gone
    return creature.HpPosition() + Vec3(creature.hpSlider->NextSide() * kAside, kAboveBar);
}
