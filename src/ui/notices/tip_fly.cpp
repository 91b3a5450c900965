/*
 * Flies an icon to its target and then hands it back to `TipFlyMgr`. `SetData` must come before
 * `MoveToTagert`, because the way, the duration and the burst of gems are worked out from the
 * stored message. `ClearAnimation` breaks the flight off and recycles the icon at once.
 */
#include "ui/notices/tip_fly.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/com_util.h"
#include "engine/base/random.h"
#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "ui/notices/tip_fly_mgr.h"

template class RegisterClass<TipFly>;

namespace {
/// Returns how far the gems burst apart: the more gems, the further.
float BurstDistance(int count) {
    // 0 at the minimum count, 1 at the maximum and 0.5 halfway. Counts outside this range are
    // clamped below, so the distance never leaves its two limits.
    const float share = (static_cast<float>(count) - TipFly::GEM_FLY_MIN_COUNT) /
                        (TipFly::GEM_FLY_MAX_COUNT - TipFly::GEM_FLY_MIN_COUNT);
    return Lerp(TipFly::GEM_FLY_MIN_BURST_DISTANCE, TipFly::GEM_FLY_MAX_BURST_DISTANCE, Clamp01(share));
}
}  // namespace

void TipFly::SetData(TipFlyMessage message) {
    data = std::move(message);
    image->SetPicture(isGem ? UISpriteAtlasMgr::LoadSprite(Format("icon_fly_diamond_{0}", RandomInt(1, 4)), "")
                            : ComUtil::GetSprite(data.iconName));
    const float scale = isGem ? RandomFloat(0.9f, 1.1f) : 1;
    image->Object().SetLocalScale({scale, scale, scale});
    // The flight shrinks the image to 50 by 50, so a reused icon needs its size set again.
    image->SetNativeSize();
}

void TipFly::MoveToTagert(float delay) {
    tweenAnimation = PlayTipFlyAnimation(delay, [this] { TipFlyMgr::RecycleTipFly(*this); });
}

Sequence TipFly::PlayTipFlyAnimation(float delay, std::function<void()> whenOver) {
    const auto [start, end] = TipFlyMgr::FindWay(data);
    // Up to half a second extra for each gem spreads out the arrivals of a group.
    const float seconds = TipFlyMgr::GetMoveTime(data) + (isGem ? RandomFloat(0, 0.5f) : 0);
    rectTrans->SetAnchoredPosition(start);
    // Without a delay the icon is visible as soon as this method returns. Otherwise it stays
    // hidden until the sequence calls `Appear`.
    if (delay == 0) {
        Appear();
    } else {
        Object().SetActive(false);
    }

    Sequence flight = Sequence::Start();
    flight.Wait(delay).Call([this] { Appear(); });
    if (isGem) {
        const Vec2 place = start + RandomInDisc() * BurstDistance(data.count);
        flight.Append(TweenAnchored(*rectTrans, place, 0.75f)
                          .SetEase(TipFlyMgr::GemBurst_Curve())
                          .SetDelay(RandomFloat(0, 0.3f)));
        flight.Wait(RandomFloat(0, 0.7f));
    }
    // Both axes move during the same time but with their own curves, which can bend the path.
    flight.Append(TweenAnchored(*rectTrans, Axis::X, end.x, seconds).SetEase(TipFlyMgr::X_Curve()));
    flight.Join(TweenAnchored(*rectTrans, Axis::Y, end.y, seconds).SetEase(TipFlyMgr::Y_Curve()));
    flight.Join(TweenSize(*image->Object().GetRectangle(), {50, 50}, seconds)).Call([this] { Arrive(); });
    flight.Append(TweenAlpha(*group, 0, 0.2f)).Call([this] { Object().SetActive(false); });
    flight.OnComplete(std::move(whenOver));
    return flight;
}

void TipFly::Appear() {
    Object().SetActive(true);
    group->SetAlpha(1);
}

void TipFly::Arrive() {
    if (Event_AnimationOver) Event_AnimationOver(*this);
}

void TipFly::ClearAnimation() {
    tweenAnimation.Kill();
    TipFlyMgr::RecycleTipFly(*this);
}
