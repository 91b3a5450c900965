/*
 * Rolls a label to a new number over `totalTime` seconds, or writes the value at once if
 * `isDynamic` is false.
 */
#include "ui/widgets/dynamic_number.h"

#include <cmath>

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<DynamicNumber>;

void DynamicNumber::SetValue(float newValue) {
    value = newValue;
    if (!isDynamic) return numberText->SetText(TextOf(value));
    isPlaying = true;
    // Continues from the number reached so far, so a new value during a roll causes no jump.
    lastNumber = currentNumber;
    timer = 0;
    animationTime = totalTime;
}

void DynamicNumber::Step(float seconds) {
    if (!isPlaying) return;
    timer += seconds;
    if (timer >= animationTime) {
        isPlaying = false;
        lastNumber = currentNumber = value;
        timer = animationTime = 0;
        return numberText->SetText(TextOf(value));
    }
    const float now = EaseUtil::EasingMethod(timer, lastNumber, value - lastNumber, animationTime, easeType);
    // Drops the fraction while rolling; only the last step writes the exact value.
    currentNumber = std::trunc(now);
    numberText->SetText(TextOf(currentNumber, "0"));
}
