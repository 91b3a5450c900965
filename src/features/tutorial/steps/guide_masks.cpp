/*
 * Implements the masks that point the player at one control and limit touches to it. The rectangle
 * and circle masks pass a centre and a size to the material of their image, and shrink the hole
 * smoothly from the size of the window to that of the target. The touch filter opens the mask over
 * the target, and the collider class surrounds a target with touch boxes that are resized and
 * switched together.
 */
#include "features/tutorial/steps/guide_masks.h"

#include "engine/motion/ease.h"
#include "engine/scene/register.h"
#include "engine/scene/touch_box.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<CanvasRaycastPenetrateImage>;
template class RegisterClass<TutorialHighlightTipRectangle>;
template class RegisterClass<TutorialHighlightTipCircle>;
template class RegisterClass<TutorialRangeLimitInteractionColliderSync>;

namespace {

/// Centres the hole of the mask on the target. Returns the target's box on the canvas.
Rect Aim(Image& mask, const Image& target, const Canvas& canvas) {
    const Rect box = target.Object().GetRectangle()->BoxIn(canvas.Object());
    // Corners (10, 20) and (30, 60) give the centre (20, 40).
    const Vec2 middle = (box.Min() + box.Max()) / 2;
    mask.SetValue("_Center", Vec4{middle.x, middle.y, 0, 0});
    return box;
}

}  // namespace

void CanvasRaycastPenetrateImage::SetTargetImage(Image* image) {
    targetImage = image;
}

bool CanvasRaycastPenetrateImage::IsRaycastLocationValid(Vec2 screenPoint, const Camera* camera) const {
    // False lets the touch fall through to what lies below. Without a target the object accepts
    // touches everywhere, so nothing passes.
    return !targetImage || !targetImage->Object().GetRectangle()->ContainsScreenPoint(screenPoint, camera);
}

void TutorialHighlightTipRectangle::RefreshMask(Image& tipArea) {
    target = &tipArea;
    // The filter is optional; if present, it must get the same target, or touches would pass
    // somewhere other than the visible hole.
    if (auto* filter = Object().Get<CanvasRaycastPenetrateImage>()) filter->SetTargetImage(&tipArea);
    // Restarts the shrinking from the full window size and at rest, so speed left from an earlier
    // target does not carry over.
    currentOffset = Canvas::WindowSize();
    shrinkVelocity = {};
    // Updates the mask at once instead of leaving the old hole until the next step.
    Step(0);
}

void TutorialHighlightTipRectangle::Step(float seconds) {
    if (!target) return;
    Image& mask = *Object().Get<Image>();
    // Aiming again in each step lets the hole follow a target that moves or changes size.
    const Rect box = Aim(mask, *target, *canvas);
    currentOffset.x = SmoothTowards(currentOffset.x, box.width / 2, shrinkVelocity.x, shrinkTime, seconds);
    currentOffset.y = SmoothTowards(currentOffset.y, box.height / 2, shrinkVelocity.y, shrinkTime, seconds);
    mask.SetValue("_SliderX", currentOffset.x);
    mask.SetValue("_SliderY", currentOffset.y);
}

void TutorialHighlightTipCircle::FirstStep() {
    // The circle aims only once, so `target` must be set before the first step, and later movement
    // of the target is not followed.
    const Rect box = Aim(*Object().Get<Image>(), *target, *Object().GetAbove<Canvas>());
    // Half the diagonal, so that the circle reaches the corners: a box of 60 by 80 gives a radius
    // of 50.
    radius = Distance(box.Min(), box.Max()) / 2;
    currentRadius = Length(Canvas::WindowSize());
}

void TutorialHighlightTipCircle::Step(float seconds) {
    currentRadius = SmoothTowards(currentRadius, radius, shrinkVelocity, shrinkTime, seconds);
    Object().Get<Image>()->SetValue("_Slider", currentRadius);
}

void TutorialRangeLimitInteractionColliderSync::SetBoxColliderBoundary(float width, float hight) {
    mask->SetAlpha(1);
    mask1->SetAlpha(1);
    ShowALL();
    // Switching on and showing do not set any size, so the fit is needed as well.
    FitTo(width, hight);
}

void TutorialRangeLimitInteractionColliderSync::FitTo(float width, float hight) {
    constexpr float kGlowScale = 1.3f / 100;
    // A width of 200 gives a scale of 2.6.
    mask->Object().SetLocalScale({width * kGlowScale, hight * kGlowScale, 1});
    colliderPenetrate->SetSize({width, hight});
    // Puts the near edge of each outer box on the target's edge. For a height of 200 the offset is
    // 600, and the box of 1000 reaches from 100 to 1100.
    colliderUp->SetOffset({0, (hight + BASIC_VALUE) / 2});
    colliderDown->SetOffset({0, -(hight + BASIC_VALUE) / 2});
    colliderLeft->SetOffset({-(width + BASIC_VALUE) / 2, 0});
    colliderRight->SetOffset({(width + BASIC_VALUE) / 2, 0});
}

void TutorialRangeLimitInteractionColliderSync::Switch(bool isOn) {
    // The middle object also has an image and a button that react to touches, so they are switched
    // along with the boxes.
    colliderPenetrate->Object().Get<Image>()->SetCatchesTouch(isOn);
    colliderPenetrate->Object().Get<Button>()->SetEnabled(isOn);
    for (const auto& box : {colliderPenetrate, colliderUp, colliderDown, colliderLeft, colliderRight})
        box->SetEnabled(isOn);
}

// Only hides the pictures; the touch boxes go on working until HideALL.
void TutorialRangeLimitInteractionColliderSync::HideMask() {
    mask->SetAlpha(0);
    mask1->SetAlpha(0);
}

// Keeps the glow but removes the tint over the target. SetBoxColliderBoundary brings both back.
void TutorialRangeLimitInteractionColliderSync::SetMakeAlpa() {
    mask->SetAlpha(1);
    mask1->SetAlpha(0);
}
