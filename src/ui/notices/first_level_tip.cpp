#include "ui/notices/first_level_tip.h"

#include <cmath>
#include <utility>

#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/tip_fly_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<FirstLevelTip>;

namespace {
constexpr float kUnit = 0.01f;                       ///< of a label's width, in cells
constexpr float kHeight = 0.45f, kWholeRise = 0.8f;  ///< of a number, in cells

const Camera* BoardCamera() {
    return TipFlyMgr::Event_GetBoardCamera().value_or(nullptr);
}

/// Moves the position sideways and down until the whole text stays in view while it rises. Returns the positions of
/// objects that are out of view unchanged.
Vec3 InView(const Label& text, Vec3 position) {
    constexpr float kHalfObject = 1;  // in cells; the player may have tapped an object of which half is in view
    const Camera* camera = BoardCamera();
    if (!camera) return position;
    const Rect view = camera->View();
    const Vec2 farthest = view.Max() + Vec2{kHalfObject, kHalfObject};
    if (position.x < view.x - kHalfObject || position.x > farthest.x || position.y > farthest.y) return position;
    const float half = text.PreferredWidth() * kUnit / 2;
    position.x = Clamp(position.x, view.x + half, view.Max().x - half);
    position.y = std::min(position.y, view.Max().y - kWholeRise - kHeight / 2);
    return position;
}
}  // namespace

void FirstLevelTip::Write(std::string_view content, int textSize, Color textColor, bool outline,
                          std::function<void()> callBack) {
    des->SetText(content);
    des->SetFontSize(static_cast<float>(textSize));
    des->SetColor(textColor);
    if (const auto& material = outline ? haveOutLine : noOutline) des->SetMaterial(material);
    Event_CallBack = std::move(callBack);
}

void FirstLevelTip::ShowMapTip(std::string_view content, Vec3 position, int textSize, Color textColor, bool outline,
                               std::function<void()> callBack) {
    Write(content, textSize, textColor, outline, std::move(callBack));
    Rise(CommonObjectMgr::FirstLevel_Higher(), BesideEarlierTips(InView(*des, position)), true);
}
void FirstLevelTip::ShowUITip(std::string_view content, Vec3 position, int textSize, Color textColor, bool outline,
                              std::function<void()> callBack) {
    Write(content, textSize, textColor, outline, std::move(callBack));
    Rise(CommonObjectMgr::FirstLevel_ScreenSpace(), position, false);
}

/// Returns a position at which the tip covers no earlier one while both rise: `position`, or one to its right, or to
/// its left at the right edge of the view. Sentences always stay at `position`.
Vec3 FirstLevelTip::BesideEarlierTips(Vec3 position) const {
    constexpr float kLongest = 1.5f, kGap = 0.05f;  // in cells
    const float width = des->PreferredWidth() * kUnit;
    if (width > kLongest) return position;
    const Camera* camera = BoardCamera();
    const float side = camera && position.x + 2 * kLongest > camera->View().Max().x ? -1 : 1;
    for (const Ref<FirstLevelTip>& earlier : CommonObjectMgr::FirstLevelTipPool()->GetOutPoolList()) {
        if (earlier == this || earlier->Object().Parent() != CommonObjectMgr::FirstLevel_Higher()) continue;
        const Vec3 way = earlier->des->Object().Position() - position;
        const float apart = (width + earlier->des->PreferredWidth() * kUnit) / 2;
        const bool isInTheWay = std::abs(way.x) < apart && way.y > -kHeight && way.y < kWholeRise + kHeight;
        if (isInTheWay) position.x += way.x + side * (apart + kGap);
    }
    return position;
}

void FirstLevelTip::Rise(SceneObject* parent, Vec3 position, bool fromMap) {
    Object().SetParent(parent, Keep::Local);
    des->Object().SetPosition(position);
    tweenAnimation = AnimMgr::FirstLevelTipAnimation(*des, fromMap, [this] { CallBack_AnimationOver(); });
}

void FirstLevelTip::CallBack_AnimationOver() {
    CommonObjectMgr::FirstLevelTipPool()->RecycleInstance(this);
    if (const auto callBack = std::exchange(Event_CallBack, nullptr)) callBack();
}

void FirstLevelTip::ClearAnimation() {
    tweenAnimation.Kill();
    CommonObjectMgr::FirstLevelTipPool()->RecycleInstance(this);
}
