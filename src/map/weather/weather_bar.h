#pragma once

#include "config/rows/row_values.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;

/// Shows the icon of the weather and the seconds until it ends. Hidden while the sun shines.
class WeatherBar : public Component {
public:
    void Created() override;
    void Step(float seconds) override;

    Ref<SceneObject> frame;
    Ref<Image> icon;
    Ref<Label> timeText;
    Ref<Button> button;

private:
    WeatherEnum shownWeather = WeatherEnum::Null;
    float shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(WeatherBar, (Component), (frame, icon, timeText, button), (), ())
};
