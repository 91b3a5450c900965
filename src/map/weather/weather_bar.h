#pragma once

#include "config/rows/row_values.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;

/// The weather's icon and the seconds that it has left. There is nothing to see while the sun shines.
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
