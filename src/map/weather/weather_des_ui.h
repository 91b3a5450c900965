/*
 * Declares a window that remembers the weather and the seconds it last showed, so that a frame
 * without changes sets no text.
 */
#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class Rectangle;
enum class WeatherEnum : int;

/// Explains the current weather and counts down to its end.
class WeatherDesUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    Ref<SceneObject> background;
    Ref<Image> icon;
    Ref<Label> titleText, desText, timeText;
    Ref<Rectangle> progressBar;
    Ref<Button> closeButton;

private:
    void ShowWeather();
    void ShowTimeLeft();
    void OnWeatherWillChange(WeatherEnum next, float seconds);
    void OnCloseButtonClick();

    // Starts at -1, which no countdown returns. Only `ShowTimeLeft` writes it, as only
    // `ShowWeather` writes `shown`.
    float shownSeconds = -1;
    WeatherEnum shown{};

    BOOST_DESCRIBE_CLASS(WeatherDesUI, (UIBase),
                         (background, icon, titleText, desText, timeText, progressBar, closeButton), (), ())
};
