/*
 * Asks the player to confirm, then destroys an object of the board. Showing the window stores a
 * handle to the object and fills in its picture. Confirming checks the object again, shrinks it
 * and closes the window. The actual removal happens only when the shrinking ends, and does not
 * depend on the window still being open.
 */
#include "ui/destroy_good_window_ui.h"

#include "assets/anim_mgr.h"
#include "assets/sound_mgr.h"
#include "assets/ui_sprite_atlas_mgr.h"
#include "assets/vfx_mgr.h"
#include "config/map_rows.h"
#include "core/debug.h"
#include "core/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/merge/merge_data.h"
#include "map/objects/map_object.h"
#include "ui/object_removal.h"
#include "ui/sorting_layer_def.h"
#include "ui/ui_animation.h"
#include "ui/ui_def.h"
#include "ui/ui_mgr.h"
#include "ui/ui_util.h"

static const RegisterClass<DestroyGoodWindowUI> registration;

namespace {
constexpr float kDisappearSeconds = 0.5f;

void ShowItem(Image& image, int id, float size) {
    UIUtil::SetSpritePreserveAspectAndSize(image, UISpriteAtlasMgr::LoadSprite(TextOf(id), ""), {size, size});
}

/// The object may have gone back to its pool meanwhile.
void FinishRemoval(const UseRef& shrunk) {
    // Comes back empty if the object is no longer in the same use, so an object that was reused in
    // the meantime is not removed by mistake.
    SceneObject* object = shrunk.Get();
    if (!object) return;
    auto& mapObject = *object->Get<MapObject>();
    Debug::Log("", "DestroyGoodWindowUI", Format("删除物品：{0}", mapObject.Id()));
    ObjectRemoval::Remove(mapObject);
}
}  // namespace

void DestroyGoodWindowUI::OnCreate() {
    okButton->clicked.Add(this, &DestroyGoodWindowUI::OnOkButtonClick);
    cancelButton->clicked.Add(this, &DestroyGoodWindowUI::OnCancelButtonClick);
    titleText->SetText(L10NMgr::GetText(32500017));
    desText->SetText(L10NMgr::GetText(32500018));
    okButtonText->SetText(L10NMgr::GetText(32500019));
    cancelButtonText->SetText(L10NMgr::GetText(32500020));
}

void DestroyGoodWindowUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly this handle type, as the cast throws on any other, and the
    // handle must not be empty.
    const MapObject& mapObject = *std::any_cast<Ref<MapObject>>(param1);
    destroyMapObject = UseRef(&mapObject.Object());
    ShowItem(*iconImage, mapObject.Id(), 218);
    // Only a special ball with merge data has something inside to show. The small picture is
    // switched off otherwise, since it may still be on from the last object.
    const bool isBubble = mapObject.IsSpecialBall() && mapObject.mergeData;
    subIconImage->SetEnabled(isBubble);
    if (isBubble) ShowItem(*subIconImage, mapObject.mergeData->originData->id, 80);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear);
}

void DestroyGoodWindowUI::OnOkButtonClick() {
    // The object can vanish while the window is open. Then there is nothing to destroy, and the
    // window closes without its animation.
    if (!destroyMapObject) return Hide();
    if (UIMgr::IsOpen(UIDef::MonsterHandbookUI)) UIMgr::HideUI(UIDef::MonsterHandbookUI);
    MapObject& mapObject = *destroyMapObject->Get<MapObject>();
    // Asked at the moment of the tap, because the answer may have changed since the window was
    // shown.
    if (!ObjectRemoval::MayGo(mapObject)) return Hide();

    SoundMgr::PlaySellAndKill();
    // The object stays on the board for another half second while it shrinks, and must not be
    // picked up during that time.
    mapObject.SetIsCanBeSelected(false);
    // Shrinks just the entity node if there is one, otherwise the whole object.
    SceneObject& entity = mapObject.entityNode ? *mapObject.entityNode : mapObject.Object();
    // Captures a handle to the board object rather than to the shrunk node, because the removal
    // needs the `MapObject` component.
    AnimMgr::PlayDisappearAnimation(entity, kDisappearSeconds, true).OnComplete([object = UseRef(&mapObject.Object())] {
        FinishRemoval(object);
    });
    VFXMgr::PlayBatterballVFX(mapObject.Object().Position(), SortingLayerDef::MAP_EFFECT);
    // Shares the closing animation with the cancel button. This does not call off the removal.
    OnCancelButtonClick();
}

void DestroyGoodWindowUI::OnCancelButtonClick() {
    // Hides the window only after the panel's animation, which would not be seen otherwise.
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
