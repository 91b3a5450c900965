#pragma once

#include <boost/describe/enum.hpp>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"
#include "ui/lists/qel_direction.h"
#include "ui/motion/ease_util.h"

class Image;
class Rectangle;

/// A progress bar, or a slider if the player can move it. For a value above 1, it shows only the digits after the
/// decimal point: on the way to 2.25, the bar fills up twice, and then to a quarter.
class QelSlider : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;
    enum class TimeType : int {
        AllAnimationTime,   ///< filling the whole bar takes `totalTime`, smaller changes take less
        OnceAnimationTime,  ///< every change takes `totalTime`
    };
    BOOST_DESCRIBE_NESTED_ENUM(TimeType, AllAnimationTime, OnceAnimationTime)

    /// Raised when the player moves the slider, and also by `SetValue`. Never raised if the player cannot move it.
    Event<void(float)> Event_OnValueChanged;
    Event<void(float)> Event_OnValueReachMax;  ///< raised when an animated bar passes a whole number, such as 1
    Event<void()> Event_OnAnimationCompleted;

    float Value() const { return value; }
    void SetValue(float newValue);
    /// Shows the value immediately, without moving the bar there. The value must be from 0 to 1.
    void SetValueWithOutAnimation(float newValue);
    /// The value that the bar shows now; differs from `Value` while the bar is moving.
    float GetCurrentValue() const { return currentValue; }
    float AnimationTime() const { return animationTime; }  ///< duration of the current animation, in seconds
    void SetTotalTime(float seconds) { totalTime = seconds; }
    /// `Pause` interrupts the animation, and `Play` continues it.
    void Pause();
    void Play();

    QelDirection Direction() const { return direction; }
    /// Changes the direction, and resets the bar to a standard size.
    void SetDirection(QelDirection newDirection);

    void Created() override { InitializeQelSlider(); }
    void Step(float seconds) override;
    unsigned PointerUses() const override;
    void PointerDown(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;

    Ref<Rectangle> foreArea;  ///< the track
    Ref<Image> foreground;    ///< the fill, inside the track
    Ref<Image> handleImage;   ///< the handle, at the moving end of the fill

private:
    void InitializeQelSlider();
    static float LimitPercent(float value);
    void SetForegroundSize(float fraction);
    void SetDirectionValue();
    void PlaceHandle(float fraction);
    void CalculateAnimationTime();
    void PlaySliderAnimation();
    float CalculatePercentByPosition(Vec2 point) const;
    void FollowPointer(const PointerEvent& event);

    EaseType easeType = EaseType::Liner;
    TimeType timeType = TimeType::AllAnimationTime;
    float totalTime = 1;  ///< seconds
    float value = 0;
    QelDirection direction = QelDirection::LeftToRight;
    bool isInteraction = false;
    bool isDynamic = false;

    float timer = 0, animationTime = 0;
    float currentValue = 0, lastValue = 0;
    bool isPlaying = false, isPaused = false;

    BOOST_DESCRIBE_CLASS(QelSlider, (Component),
                         (easeType, timeType, foreArea, foreground, handleImage, totalTime, value, direction,
                          isInteraction, isDynamic),
                         (), ())
};
