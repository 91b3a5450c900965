#pragma once

#include "engine/scene/component.h"

class Button;
class DropDown;
class Label;

/// Shows the current weather, and asks the server to change it.
class DebugUIWeather : public Component {
public:
    void Created() override;
    void Step(float seconds) override;

    Ref<DropDown> dropdown;  ///< options in the order of `WeatherEnum`
    Ref<Button> changeButton;
    Ref<Label> timeText;

    BOOST_DESCRIBE_CLASS(DebugUIWeather, (Component), (dropdown, changeButton, timeText), (), ())
};
