#pragma once

#include "engine/scene/component.h"

class Button;
class DropDown;
class Label;

/// Shows the weather and asks the server for another one.
class DebugUIWeather : public Component {
public:
    void Created() override;
    void Step(float seconds) override;

    Ref<DropDown> dropdown;  ///< in the order of `WeatherEnum`
    Ref<Button> changeButton;
    Ref<Label> timeText;

    BOOST_DESCRIBE_CLASS(DebugUIWeather, (Component), (dropdown, changeButton, timeText), (), ())
};
