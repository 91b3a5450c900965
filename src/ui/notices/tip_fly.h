#pragma once

#include <functional>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "ui/notices/tip_fly_message.h"

class AlphaGroup;
class Image;
class Rectangle;

/// An icon that flies to the display of an amount, such as a currency bar. Gems burst apart first, then each flies on
/// its own.
class TipFly : public Component {
public:
    static constexpr float GEM_FLY_MIN_COUNT = 6, GEM_FLY_MAX_COUNT = 129;
    static constexpr float GEM_FLY_MIN_BURST_DISTANCE = 100, GEM_FLY_MAX_BURST_DISTANCE = 300;

    std::function<void(TipFly&)> Event_AnimationOver;  ///< called when the icon arrives, before it fades out

    /// Takes the message and shows its icon. Call `SetIsGem` first, because gems have pictures of their own.
    void SetData(TipFlyMessage message);
    const TipFlyMessage& Data() const { return data; }
    bool IsGem() const { return isGem; }
    void SetIsGem(bool gem) { isGem = gem; }
    /// True if this icon waits its turn when several icons start at the same position.
    bool DelayForSamePoint() const { return delayForSamePoint; }
    void SetDelayForSamePoint(bool delays) { delayForSamePoint = delays; }

    /// Flies to the target after `delay` seconds, then returns to the pool.
    void MoveToTagert(float delay);
    Sequence PlayTipFlyAnimation(float delay, std::function<void()> whenOver);
    /// Stops the flight and returns the icon to its pool, without calling `Event_AnimationOver`.
    void ClearAnimation();

    Ref<Rectangle> rectTrans;
    Ref<AlphaGroup> group;
    Ref<Image> image;

private:
    void Appear();
    void Arrive();

    TipFlyMessage data;
    bool isGem = false;
    bool delayForSamePoint = true;
    Sequence tweenAnimation;

    BOOST_DESCRIBE_CLASS(TipFly, (Component), (rectTrans, group, image), (), ())
};
