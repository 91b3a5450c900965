/*
 * Builds looping and one-time motions for badges, cards, icons and reward lights. The functions
 * share no state: a call sets up tweens on the objects passed to it and leaves them running. Most
 * motions are written as lists of moves for a `Timeline`, whose times count from the start of a
 * round and whose end values are absolute. Where a motion is relative to a resting place, that
 * place is read at the time of the call.
 */
#include "ui/animations/idle_motions.h"

#include "engine/draw/layers.h"
#include "engine/motion/lasting.h"
#include "engine/motion/particles.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"
#include "ui/animations/timeline.h"
#include "ui/windows/sorting_layer_def.h"
#include "ui/windows/ui_def.h"

namespace {

/// Makes the badge wait, then hop twice, endlessly.
Sequence Hop(Rectangle& badge, float top, float half) {
    KillTweens(badge);
    const float y = badge.AnchoredPosition().y;
    Timeline line;
    for (const float start : {1.5f, 1.965f}) {
        // With `top` 40 and `half` 20, the first hop reaches y + 40 at 1.6 s, y + 20 at 1.625 s
        // and the ground at 1.65 s. The second hop does the same 0.465 s later.
        line.Rise(badge, {{start, 0.1f, y + top}, {start + 0.1f, 0.025f, y + half}, {start + 0.125f, 0.025f, y}});
        // The squash begins with the last part of the fall and ends at scale 1, so that the next
        // hop starts undistorted.
        line.Scale(badge.Object(), Axis::Y,
                   {{start + 0.125f, 0.05f, 0.8f},
                    {start + 0.175f, 0.05f, 1.1f},
                    {start + 0.225f, 0.03f, 0.9f},
                    {start + 0.255f, 0.01f, 1}});
    }
    line.SetLoops(kForever);
    return line;
}
}  // namespace

Sequence IdleMotions::PlayCanReceiveTipAnimation(Rectangle& badge) {
    return Hop(badge, 40, 20);
}
Sequence IdleMotions::PlayRewardActivityTipAnimation(Rectangle& badge) {
    return Hop(badge, 50, 30);
}

Sequence IdleMotions::PlayWeekCardItemAnimation(Rectangle& card) {
    const float y = card.AnchoredPosition().y;
    Timeline line;
    line.Rise(card, {{0, 3, y + 20, Ease::InOutQuad}, {3, 3, y, Ease::InOutQuad}});
    line.SetLoops(kForever);
    return line;
}

Sequence IdleMotions::PlayWeekCardItemAnimation(SceneObject& node, float delay) {
    const Vec2 place = node.LocalPosition().XY();
    Sequence line = Sequence::Start();
    // A negative delay counts as none. The wait is a step of the looped sequence, so it is part of
    // every round: a delay of 1 gives rounds of 7 seconds.
    line.Wait(std::max(0.0f, delay));
    for (const float height : {0.5f, 0.0f}) {
        line.Append(TweenLocalPosition(node, place + Vec2{0, height}, 3).SetEase(Ease::InOutQuad));
    }
    MakeLasting(line.SetLoops(kForever));
    return line;
}

Sequence IdleMotions::PlayHourglassAnimation(SceneObject& icon1, SceneObject& icon2) {
    KillTweens(icon1);
    KillTweens(icon2);
    // Swaps the pictures. The one to be shown is set upright first, because its last turn left it
    // at 180 degrees. The references are captured by value, since the calls run long after this
    // function has returned.
    const auto showFirst = [first = Ref(&icon1), second = Ref(&icon2)](bool isFirst) {
        const Ref<SceneObject>& shown = isFirst ? first : second;
        shown->SetLocalAngles({});
        first->SetActive(isFirst);
        second->SetActive(!isFirst);
    };
    const auto turn = [](SceneObject& icon) {
        return TweenAngles(icon, {0, 0, 180}, 0.5f, RotateMode::FastBeyond360).SetEase(Ease::Linear);
    };
    Sequence line = Sequence::Start();
    line.Wait(0.75f).Call([showFirst] { showFirst(true); });
    line.Append(turn(icon1)).Call([showFirst] { showFirst(false); });
    line.Wait(0.75f).Append(turn(icon2)).Call([showFirst] { showFirst(true); });
    line.SetLoops(kForever);
    return line;
}

void IdleMotions::PlayRefreshIconAnimation(SceneObject& node) {
    Timeline line;
    line.Turn(node, {{1.5f, 0.5f, -90}, {2, 0.25f, 0}});
    MakeLasting(line.SetLoops(kForever));
}

void IdleMotions::PlayAPIconAnimation(SceneObject& node) {
    Timeline line;
    // These are absolute scales. The pulse ends at 0.35, so the node should have that scale at
    // rest.
    line.Scale(node, {{1, 0.3f, 0.45f}, {1.3f, 0.15f, 0.35f}});
    line.SetLoops(kForever);
}

void IdleMotions::PlaySpecialShowItemAniamtion(SceneObject& item, Rectangle& streamer, float delay) {
    // The start state is set at once, not after `delay`, so the item stays invisible while the
    // timeline waits. The streamer must have a parent.
    item.SetLocalScale({0, 0, 0});
    streamer.Object().Parent()->SetActive(true);
    streamer.SetAnchoredPosition({0, 390});
    Timeline line;
    line.Scale(item, {{0, 0.1f, 1.1f, Ease::InOutQuint}, {0.1f, 0.1f, 0.95f}, {0.2f, 0.1f, 1}});
    line.Insert(0.3f, TweenAnchored(streamer, {0, -390}, 0.5f));
    line.SetDelay(delay);
}

// --- lights behind rewards

static void PutInFront(SceneObject& object, int order) {
    object.GetOrAdd<Canvas>();
    // Canvases further down have a sorting of their own, so they get the same order.
    for (Canvas* canvas : object.GetAllBelow<Canvas>(true)) {
        canvas->SetSorting(SortingLayers().Number(SortingLayerDef::UI), order);
    }
}

void IdleMotions::PlayRayRotationAnimation(const Rays& rays, std::string_view uiName) {
    const int depth = UIDef::GetDepth(uiName);
    // Orders are relative to the window: at depth 10, the particles get 11, and the item and the
    // topping get 12.
    if (rays.particle) rays.particle->SetSorting(SortingLayers().Number(SortingLayerDef::UI), depth + 1);
    if (rays.item) {
        PutInFront(*rays.item, depth + 2);
        MakeLasting(TweenScale(*rays.item, 0.9f, 1).SetLoops(kForever, LoopType::Yoyo).SetEase(Ease::Linear));
    }
    const auto turn = [](SceneObject* light, float angle, float seconds) {
        if (!light) return;
        Tween turning = TweenAngles(*light, {0, 0, angle}, seconds, RotateMode::LocalAxisAdd);
        MakeLasting(turning.SetLoops(kForever).SetEase(Ease::Linear));
    };
    // The second light turns against the other two, and each has its own speed.
    turn(rays.light1, -359, 9);
    turn(rays.light2, 359, 5);
    turn(rays.light3, -359, 4);
    if (rays.light2) MakeLasting(TweenScale(*rays.light2, 0.8f, 5).SetLoops(kForever, LoopType::Yoyo));
    if (rays.topping) PutInFront(*rays.topping, depth + 2);
}
