/*
 * Asks for confirmation before one object is removed from the board. `OnShow` takes the object and
 * draws it; OK checks `ObjectRemoval::MayGo`, starts the shrinking and closes the window the way
 * Cancel does. The object can vanish while the window is open, so `Step` and the OK handler test
 * `destroyMapObject` first.
 */
#include "map/removal/destroy_good_window_ui.h"

#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/objects/map_object.h"
#include "map/removal/object_removal.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<DestroyGoodWindowUI>;

namespace {
void FinishRemoval(MapObject& mapObject) {
    Debug::Log("", "DestroyGoodWindowUI", Format("删除物品：{0}", mapObject.Id()));
    ObjectRemoval::Remove(mapObject);
}
}  // namespace

void DestroyGoodWindowUI::OnCreate() {
    okButton->clicked.Add(this, &DestroyGoodWindowUI::OnOkButtonClick);
    cancelButton->clicked.Add(this, &DestroyGoodWindowUI::OnCancelButtonClick);
}

void DestroyGoodWindowUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // A parameter of any other type makes `any_cast` throw.
    const MapObject& mapObject = *std::any_cast<Ref<MapObject>>(param1);
    destroyMapObject = UseRef(&mapObject.Object());
    ObjectRemoval::ShowObject(mapObject, *iconImage, *subIconImage);
}

void DestroyGoodWindowUI::Step(float) {
    // A panel in motion may be playing its closing animation, which hides the window itself when
    // it ends.
    if (!destroyMapObject && !IsTweening(*panel)) Hide();
}

void DestroyGoodWindowUI::OnOkButtonClick() {
    if (!destroyMapObject) return Hide();
    if (UIMgr::IsOpen("MonsterAndSkinHandBookUI")) UIMgr::HideUI("MonsterAndSkinHandBookUI");
    MapObject& mapObject = *destroyMapObject->Get<MapObject>();
    if (!ObjectRemoval::MayGo(mapObject)) return Hide();

    // The removal runs in a free function after the shrinking, so it does not need this window to
    // stay open.
    ObjectRemoval::ShrinkAway(mapObject, FinishRemoval);
    OnCancelButtonClick();
}

void DestroyGoodWindowUI::OnCancelButtonClick() {
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
