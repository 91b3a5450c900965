/*
 * Keeps the target `value` apart from the number reached during a roll, which `SetValue` starts
 * and `Step` moves on.
 */
#pragma once

#include "engine/scene/component.h"
#include "ui/motion/ease_util.h"

class Label;

/// Not used at present. A number that rolls to its new value.
class DynamicNumber : public Component {
public:
    float Value() const { return value; }
    void SetValue(float newValue);
    // Keeps `timer`, so `Play` continues the roll where it stopped.
    void Pause() { isPlaying = false; }
    void Play() { isPlaying = true; }

    void Step(float seconds) override;

    Ref<Label> numberText;

private:
    float totalTime = 1;  ///< seconds
    float value = 0;
    bool isDynamic = false;
    EaseType easeType = EaseType::Liner;

    bool isPlaying = false;
    float timer = 0, animationTime = 0;
    // The number reached so far, and the number where the roll began.
    float currentNumber = 0, lastNumber = 0;

    BOOST_DESCRIBE_CLASS(DynamicNumber, (Component), (numberText, totalTime, value, isDynamic, easeType), (), ())
};
