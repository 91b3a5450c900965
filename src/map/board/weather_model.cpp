/*
 * Holds the current weather, which starts as `SunnyDay`.
 */
#include "map/board/weather_model.h"

#include "config/row_values.h"

constinit WeatherEnum WeatherModel::weather = WeatherEnum::SunnyDay;

void WeatherModel::Initialize() {}
