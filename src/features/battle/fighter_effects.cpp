/*
 * Adds bond effects to a creature, shows bonds in a row of buttons and fades a dark mask, all
 * without state of its own, so that the nodes passed in carry the result.
 */
#include "config/rows/monster_rows.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "map/battle/fighter_looks.h"
#include "map/objects/map_object.h"

void FighterLooks::AddBondEffects(MapObject& creature, const YokeList& bonds, std::string_view layer,
                                  std::string_view sortingLayer, int order) {
    for (const YokeBonusGameData* bond : bonds) {
        YokeEffect* effect = YokeHelper::GetYokeEffect(bond->TableData->id);
        if (!effect) continue;
        effect->Initialize(layer, sortingLayer, order);
        SceneObject& node = effect->Object();
        node.SetParent(&creature.Object(), Keep::Local);
        node.SetLocalScale({1, 1, 1});
        // Without a shadow node, the effect sits at the creature's own origin.
        node.SetLocalPosition(creature.shadowNode ? creature.shadowNode->LocalPosition() : Vec3());
        creature.AddYokeEffect(*effect);
    }
}

void FighterLooks::ShowBondButtons(SceneObject& row, const std::vector<Ref<YokeButtonItem>>& buttons,
                                   const YokeList& bonds) {
    row.SetActive(!bonds.empty());
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        // With 3 buttons and 2 bonds, the third button is hidden; bonds beyond the last button are
        // not shown.
        buttons[i]->Object().SetActive(i < bonds.size());
        if (i < bonds.size()) buttons[i]->RefreshUI(bonds[i]->TableData->id);
    }
}

void FighterLooks::Darken(Sprite& mask) {
    // Has to come before `SetActive`: killing an unfinished `Brighten` runs its `OnKill`, which
    // switches the mask off.
    KillTweens(mask);
    mask.Object().SetActive(true);
    mask.SetColor({0, 0, 0, 0});
    TweenColor(mask, {0, 0, 0, 0.5f}, 1);
}

void FighterLooks::Brighten(Sprite& mask) {
    // An inactive mask is already bright.
    if (!mask.Object().IsActive()) return;
    KillTweens(mask);
    mask.Object().SetActive(true);  // an earlier fade has just switched it off
    // Use `OnKill`, so that the darkness disappears even if the fade is interrupted.
    TweenColor(mask, {0, 0, 0, 0}, 0.3f).OnKill([node = Ref(&mask.Object())] {
        if (node) node->SetActive(false);
    });
}
