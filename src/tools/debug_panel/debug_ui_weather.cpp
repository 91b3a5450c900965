/*
 * Sends the weather picked in the list to the server on a click, and rewrites the label on each
 * step.
 */
#include "tools/debug_panel/debug_ui_weather.h"

#include "config/rows/row_values.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "map/weather/weather_model.h"

template class RegisterClass<DebugUIWeather>;

void DebugUIWeather::Created() {
    changeButton->clicked.Add(
        {this, [this] { WeatherModel::Server_DebugChangeWeather(static_cast<WeatherEnum>(dropdown->Value())); }});
}

void DebugUIWeather::Step(float) {
    const auto now = static_cast<std::size_t>(WeatherModel::weather);
    // The options double as names, indexed by the enum's value. A value past the last option gives
    // "Null".
    const std::string name = now < dropdown->Options().size() ? dropdown->Options()[now] : "Null";
    timeText->SetText(Format("当前天气：{0} 剩余时间：{1}", name, WeatherModel::LastTime()));
}
