#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Drawable;

/// Moves, scales or fades its object while the object is active. Repeats back and forth for ever by default.
class UITweenBase : public Component {
public:
    void TurnedOn() override;

    float duration = 1;  ///< seconds from the initial to the final state
    Ease ease = Ease::Linear;
    bool userCruveEase = false;
    Curve curveEase;  ///< used instead of `ease` if `userCruveEase` is set
    float delay = 0;
    bool randomDelay = false;
    Vec2 randomDelayRange;
    int loopCount = -1;
    LoopType loopType = LoopType::Yoyo;

protected:
    /// Puts the object into its initial state and creates the tweens.
    virtual std::vector<Tween> Begin() = 0;

    BOOST_DESCRIBE_CLASS(UITweenBase, (Component),
                         (duration, ease, userCruveEase, curveEase, delay, randomDelay, randomDelayRange, loopCount,
                          loopType),
                         (), ())
};

/// Fades all images and sprites of the object, and of its children if `includeChildren` is set.
class UITweenAlpha : public UITweenBase {
public:
    void TurnedOff() override;

    float start = 0, end = 1;
    bool includeChildren = true;

protected:
    std::vector<Tween> Begin() override;

private:
    std::vector<Drawable*> Targets() const;

    BOOST_DESCRIBE_CLASS(UITweenAlpha, (UITweenBase), (start, end, includeChildren), (), ())
};

class UITweenPosition : public UITweenBase {
public:
    void TurnedOff() override;

    Vec3 start, end;
    bool isLocal = false;

protected:
    std::vector<Tween> Begin() override;

    BOOST_DESCRIBE_CLASS(UITweenPosition, (UITweenBase), (start, end, isLocal), (), ())
};

class UITweenScale : public UITweenBase {
public:
    void TurnedOff() override;

    Vec3 start, end;

protected:
    std::vector<Tween> Begin() override;

    BOOST_DESCRIBE_CLASS(UITweenScale, (UITweenBase), (start, end), (), ())
};
