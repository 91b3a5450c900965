#pragma once

#include "engine/scene/component.h"

/// A progress bar that moves to its value.
class QelSlider : public Component {
public:
    float Value() const { return value; }
    void SetValue(float newValue) { value = newValue; }
    void SetValueWithOutAnimation(float newValue) { value = newValue; }

    BOOST_DESCRIBE_CLASS(QelSlider, (Component), (), (), ())

private:
    float value = 0;
};
