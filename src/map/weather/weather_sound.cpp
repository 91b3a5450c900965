/*
 * Answers the sound manager's question about the current weather from `WeatherModel`.
 */
#include "assets/sound/sound_mgr.h"
#include "engine/base/listener.h"
#include "map/weather/weather_model.h"

static const Listener kWeather{SoundMgr::Event_GetWeather, [] { return WeatherModel::weather; }};
