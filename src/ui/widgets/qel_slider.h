#pragma once

#include <boost/describe/enum.hpp>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"
#include "ui/lists/qel_direction.h"
#include "ui/motion/ease_util.h"

class Image;
class Rectangle;

/// A progress bar. It can move to a new value, running through several full bars on the way, as experience does when a
/// player gains several levels. It can also let the player set the value by touch. 1 shows a full bar, 2.25 a quarter
/// of one.
class QelSlider : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;
    enum class TimeType : int {
        AllAnimationTime,   ///< one full bar takes `totalTime`
        OnceAnimationTime,  ///< every move takes `totalTime`
    };
    BOOST_DESCRIBE_NESTED_ENUM(TimeType, AllAnimationTime, OnceAnimationTime)

    Event<void(float)> Event_OnValueChanged;   ///< raised when the value of an interactive slider was set
    Event<void(float)> Event_OnValueReachMax;  ///< raised when a moving bar became full, or empty on its way back
    Event<void()> Event_OnAnimationCompleted;

    float Value() const { return value; }
    void SetValue(float newValue);
    /// Shows a value from 0 to 1 at once.
    void SetValueWithOutAnimation(float newValue);
    /// The value that the bar shows now; differs from `Value` while the bar is moving.
    float GetCurrentValue() const { return currentValue; }
    float AnimationTime() const { return animationTime; }  ///< seconds of the current move
    void SetTotalTime(float seconds) { totalTime = seconds; }
    /// `Pause` interrupts the move to a new value, and `Play` continues it.
    void Pause();
    void Play();

    QelDirection Direction() const { return direction; }
    /// Arranges the bar for another direction, at a standard size.
    void SetDirection(QelDirection newDirection);

    void Created() override { InitializeQelSlider(); }
    void Step(float seconds) override;
    unsigned PointerUses() const override;
    void PointerDown(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;

    Ref<Rectangle> foreArea;  ///< the track
    Ref<Image> foreground;    ///< the fill, inside the track
    Ref<Image> handleImage;   ///< stays at the moving end of the fill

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
