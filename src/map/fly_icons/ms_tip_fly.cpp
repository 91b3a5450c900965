/*
 * Animates the icons that fly to a target, over the windows or over the map. The base class works
 * out the duration, the delayed start and the landing, while the two derived classes add the
 * movement in their own coordinates. `SetData` has to run before `MoveToTagert`, which reads the
 * message. A flight that completes returns its icon to the pool and then runs the message's
 * callback.
 */
#include "core/player/com_util.h"
#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"
#include "map/fly_icons/ms_tip_fly_ui.h"
#include "map/fly_icons/ms_tip_fly_world.h"

template class RegisterClass<MSTipFlyUI>;
template class RegisterClass<MSTipFlyWorld>;

namespace {
constexpr float kFadeSeconds = 0.2f, kBurstSeconds = 0.5f;
}

// Keeps the speed the same for short and long ways: with a `distance` of 800 and a `time` of 0.7,
// a way of 400 takes 0.35 seconds, or 0.7 with a slowness of 2. Icons of a burst get up to half a
// second more, so that they arrive one by one.
float MSTipFly::Seconds(float slowness) const {
    const MSTipFlyMgr& rules = *MSTipFlyMgr::Instance();
    const float way = Distance(data->startPos.XY(), data->endPos.XY());
    return way / rules.distance * rules.time * slowness + (data->IsBurstEffect ? RandomFloat(0, 0.5f) : 0);
}

Sequence MSTipFly::TakeOff(float delay) {
    if (delay > 0) {
        Object().SetActive(false);
    } else {
        // Shows the icon at once instead of waiting for the sequence to run. The sequence calls
        // `Appear` again, which sets the same state.
        Appear();
    }
    Sequence flight = Sequence::Start();
    flight.Wait(delay).Call([this] { Appear(); });
    return flight;
}

void MSTipFly::Land(Sequence flight, Tween fade) {
    flight.Call([this] {
        if (Event_AnimationOver) Event_AnimationOver(*this);
    });
    flight.Append(fade).Call([this] { Object().SetActive(false); });
    // Kept in `tween` so that `ClearAnimation` can stop the whole flight, whatever step it has
    // reached.
    tween = flight.SetTarget(*this).OnComplete([this] {
        // Holds the message while the icon goes back to its pool. The callback may start a new
        // flight with this same icon, which replaces `data`.
        const auto arrived = data;
        MSTipFlyMgr::RecycleTipFly(*this);
        if (arrived->callback) arrived->callback(*arrived);
    });
}

// --- icons over the windows

void MSTipFlyUI::SetData(std::shared_ptr<MSTipFlyMessage> message, float scale) {
    MSTipFly::SetData(std::move(message), scale);
    multiple = scale;
    Object().SetLocalScale({1, 1, 1});  // reset the scale, which changed when the icon was moved onto the canvas
    image->SetPicture(ComUtil::GetSprite(data->iconId != 0 ? TextOf(data->iconId) : data->flyStr));
    image->Object().SetLocalScale({scale, scale, scale});
    image->SetNativeSize();
    group->SetAlpha(0);  // hide the icon until its flight starts
}

void MSTipFlyUI::Appear() {
    Object().SetActive(true);
    group->SetAlpha(1);
}

// Starts at 20% to 40% of the full size and grows on the way. A burst first scatters the icons
// around the start, pauses briefly and then flies to the end.
void MSTipFlyUI::MoveToTagert(float delay) {
    const MSTipFlyMgr& rules = *MSTipFlyMgr::Instance();
    const Vec2 start = data->startPos.XY(), end = data->endPos.XY();
    const float small = multiple * RandomFloat(0.2f, 0.4f), seconds = Seconds(1);
    image->Object().SetLocalScale({small, small, small});
    rectTrans->SetAnchoredPosition(start);

    Sequence flight = TakeOff(delay);
    if (data->IsBurstEffect) {
        const float share =
            (static_cast<float>(data->count) - GEM_FLY_MIN_COUNT) / (GEM_FLY_MAX_COUNT - GEM_FLY_MIN_COUNT);
        // The radius grows from 100 to 300 with the number of icons: 25 icons give a share of 19 /
        // 123, or about 0.15, and a radius of about 131. Fewer than 6 icons give a negative share,
        // which `Clamp01` turns into 0.
        const float reach = Lerp(GEM_FLY_MIN_BURST_DISTANCE, GEM_FLY_MAX_BURST_DISTANCE, Clamp01(share));
        flight.Append(
            TweenAnchored(*rectTrans, start + RandomInDisc() * reach, kBurstSeconds).SetEase(rules.burst_Curve));
        flight.Join(TweenScale(image->Object(), multiple, kBurstSeconds)).Wait(RandomFloat(0, 0.1f));
    }
    // Each axis has its own curve, so the path can bend. The joined tweens run at the same time as
    // this one.
    flight.Append(TweenAnchored(*rectTrans, Axis::X, end.x, seconds).SetEase(rules.x_Curve));
    flight.Join(TweenAnchored(*rectTrans, Axis::Y, end.y, seconds).SetEase(rules.y_Curve));
    flight.Join(TweenScale(image->Object(), multiple, seconds));
    flight.Join(TweenSize(*image->Object().GetRectangle(), {50, 50}, seconds));
    Land(flight, TweenAlpha(*group, 0, kFadeSeconds));
}

// --- icons over the map

void MSTipFlyWorld::SetData(std::shared_ptr<MSTipFlyMessage> message, float scale) {
    MSTipFly::SetData(std::move(message), scale);
    sprite->SetPicture(ComUtil::GetSprite(TextOf(data->iconId)));
    sprite->SetColor(ComUtil::Color_A);  // hide the icon until its flight starts
    Object().SetLocalScale({scale, scale, scale});
}

void MSTipFlyWorld::Appear() {
    Object().SetActive(true);
    sprite->SetColor({1, 1, 1, 1});
}

void MSTipFlyWorld::MoveToTagert(float delay) {
    const MSTipFlyMgr& rules = *MSTipFlyMgr::Instance();
    // A slowness of 2 makes icons take twice as long here as `MSTipFlyUI` does for the same
    // distance.
    const float seconds = Seconds(2);
    Object().SetPosition(data->startPos);
    Sequence flight = TakeOff(delay);
    flight.Append(TweenPosition(Object(), Axis::X, data->endPos.x, seconds).SetEase(rules.x_Curve));
    flight.Join(TweenPosition(Object(), Axis::Y, data->endPos.y, seconds).SetEase(rules.y_Curve));
    // The target is a fixed scale of 0.5, not half of the scale given to `SetData`.
    flight.Join(TweenScale(Object(), 0.5f, seconds));
    Land(flight, TweenAlpha(*sprite, 0, kFadeSeconds));
}
