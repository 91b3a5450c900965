/*
 * Shows a short floating text, either over the map or in screen space, and returns itself to its
 * pool. Both show methods fill in the text with `Write` and then start the animation with `Rise`.
 * The animation ends in `CallBack_AnimationOver`, unless `ClearAnimation` stops it first.
 */
#include "map/objects/widgets/first_level_tip.h"

#include <utility>

#include "assets/animations/anim_mgr.h"
#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<FirstLevelTip>;

void FirstLevelTip::Write(std::string_view content, int textSize, Color textColor, bool outline,
                          std::function<void()> callBack) {
    des->SetText(content);
    des->SetFontSize(static_cast<float>(textSize));
    des->SetColor(textColor);
    // If the wanted material is not set, the label keeps the one it has.
    if (const auto& material = outline ? haveOutLine : noOutline) des->SetMaterial(material);
    Event_CallBack = std::move(callBack);
}

void FirstLevelTip::ShowMapTip(std::string_view content, Vec3 position, int textSize, Color textColor, bool outline,
                               std::function<void()> callBack) {
    Write(content, textSize, textColor, outline, std::move(callBack));
    Rise(CommonObjectMgr::FirstLevel_Higher(), position, true);
}
void FirstLevelTip::ShowUITip(std::string_view content, Vec3 position, int textSize, Color textColor, bool outline,
                              std::function<void()> callBack) {
    Write(content, textSize, textColor, outline, std::move(callBack));
    Rise(CommonObjectMgr::FirstLevel_ScreenSpace(), position, false);
}

void FirstLevelTip::Rise(SceneObject* parent, Vec3 position, bool fromMap) {
    Object().SetParent(parent, Keep::Local);
    // The label itself is placed, not the tip's own object, and this must come after the change of
    // parent.
    des->Object().SetPosition(position);
    tweenAnimation = AnimMgr::FirstLevelTipAnimation(*des, fromMap, [this] { CallBack_AnimationOver(); });
}

void FirstLevelTip::CallBack_AnimationOver() {
    CommonObjectMgr::FirstLevelTipPool()->RecycleInstance(this);
    // The callback is taken out of the field before it runs. It may show another tip that reuses
    // this very instance, and `Write` would then replace the field during the call.
    if (const auto callBack = std::exchange(Event_CallBack, nullptr)) callBack();
}

// Does not run the callback, which stays stored until the next `Write` replaces it.
void FirstLevelTip::ClearAnimation() {
    tweenAnimation.Kill();
    CommonObjectMgr::FirstLevelTipPool()->RecycleInstance(this);
}
