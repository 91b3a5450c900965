#include "map/board/weather_model.h"

void WeatherModel::Initialize() {}
