/*
 * Draws one prize in two stages. Show looks the id up as a skin first and as a map object
 * otherwise, and fills in a still picture, name, level and quality icon. ShowIcon then takes the
 * same id and either swaps the picture for a floating skeleton or starts a hop. The bounce handle
 * links the two stages, since Show uses it to end a hop left from the previous prize.
 */
#include "features/festival/lottery/showcase_slot.h"

#include "assets/sprites/skin_looks.h"
#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<ShowcaseSlot>;

// One cycle lasts 2.5 seconds, with hops starting at 0 and 0.5. The loop has no exit, so the
// caller must keep the task's handle to be able to stop it.
Task KeepBouncing(Ref<Rectangle> box, float from, float to) {
    while (true) {
        AnimMgr::PlayBounceAnimation(*box, from, to);
        co_await WaitSeconds(0.5f);
        AnimMgr::PlayBounceAnimation(*box, from, to);
        co_await WaitSeconds(2);
    }
}

void ShowcaseSlot::Show(int id) {
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(id);
    // A skin is checked through the row at its monster type times 100 plus 1, so type 12 needs row
    // 1201. For skins this row only decides whether the slot is shown.
    const auto object = TableDataMgr::GetSingleMapObjectData(skin ? skin->monsterType * 100 + 1 : id);
    // Stopped before the early return, so that an id without a row also ends the old hop.
    bounce.Stop();
    Object().SetActive(object != nullptr);
    if (!object) return;
    UIUtil::SetSpritePreserveAspectAndSize(
        *buttonAnimation, skin ? SkinPicture(WearerOf(skin->monsterType), id) : PictureNamed(TextOf(id)),
        {pictureSize, pictureSize});
    rewardNameText->SetText(skin ? SkinText(skin->name, kGrownLevel) : L10NMgr::GetText(object->name));
    rewardLevelText->SetText(skin ? InGameLanguage("皮肤") : Format("LV.{0}", object->level));
    raityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(skin ? skin->lotteryShow : object->rarity));
    // Undoes the swap made by ShowIcon, otherwise a reused slot would keep showing the previous
    // figure.
    buttonAnimation->Object().SetActive(true);
    skeleton->Object().SetActive(false);
}

int ShowcaseSlot::ShowIcon(int id) {
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(id);
    const auto object = TableDataMgr::GetSingleMapObjectData(skin ? WearerOf(skin->monsterType) : id);
    if (!object || !IsCreature(*object)) {
        if (IsOn()) bounce = StartTask(*this, KeepBouncing(buttonAnimation->Object().GetRectangle(), 0, 20));
        return 0;
    }
    buttonAnimation->Object().SetActive(false);
    SceneObject& figure = skeleton->Object();
    // The old floating tween must end before the position is reset, or it would go on moving the
    // figure alongside the new one.
    KillTweens(figure);
    figure.SetLocalPosition({});
    figure.SetActive(true);
    if (!skin) {
        AnimMgr::LoadInitMonsterSkeleton(*skeleton, *object);
        return object->objectType;
    }
    skeleton->SetPlan(MonsterSkinModel::GetSkinSkeletonRes(id, object->id));
    skeleton->Initialize();
    skeleton->Play(0, MapObject::ANI_NAME_IDLE, true);
    // The random delay keeps figures in neighbouring slots from floating in step.
    AnimMgr::PlayFloatingAnimation(figure, -30, 30, 0.8f).SetDelay(RandomFloat(0.1f, 0.4f));
    return object->objectType;
}

void BoardMotions::LoadInitMonsterSkeleton(Skeleton& skeleton, const MapObjectData& creature) {
    // Where ShowIcon passes a skin id, a plain creature passes its object type times ten, so type
    // 12 gives 120.
    skeleton.SetPlan(MonsterSkinModel::GetSkinSkeletonRes(creature.objectType * 10, creature.id));
    skeleton.Initialize();
    skeleton.Play(0, "idle", true);
    AnimMgr::PlayFloatingAnimation(skeleton.Object(), -30, 30, 0.8f).SetDelay(RandomFloat(0.1f, 0.4f));
}
