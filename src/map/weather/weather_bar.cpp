/*
 * Polls `WeatherModel` each frame and touches the widgets only when the weather or its whole
 * seconds differ from what is shown. A tap on the button opens the window that explains the
 * weather.
 */
#include "map/weather/weather_bar.h"

#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/weather/weather_model.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<WeatherBar>;

void WeatherBar::Created() {
    button->clicked.Add([] { UIMgr::ShowUI("WeatherDesUI"); });
}

void WeatherBar::Step(float) {
    // Sunshine counts as 0 seconds even while its timer runs, which hides the bar.
    const float left = WeatherModel::weather == WeatherEnum::SunnyDay ? 0 : WeatherModel::LastTime();
    if (left == shownSeconds && WeatherModel::weather == shownWeather) return;
    shownSeconds = left;
    shownWeather = WeatherModel::weather;
    frame->SetActive(left > 0);
    button->SetInteractable(left > 0);
    if (left <= 0) return;
    icon->SetPicture(WeatherModel::GetWeatherSprite());
    timeText->SetText(TextOf(left));
}
