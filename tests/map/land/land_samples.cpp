/*
 * Registers sample windows by name, each with a function that opens the window and gives it the
 * data or state it shows.
 */
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "map/land/advanced_area_unlock_tip_ui_ctrl.h"
#include "map/weather/weather_model.h"
#include "map/weather/weather_trigger_ui.h"
#include "windows/window_sample.h"

static void OpenSale() {
    auto* window = UIMgr::ShowUI<AdvancedAreaUnlockTipUICtrl>("AdvancedAreaUnlockTipUI");
    window->InitData(TableDataMgr::GetSingleMapUnlockData(502));
    window->OnSliderPointerDown();
}

static void OpenRain() {
    // Set before the window is shown, so that a window reading the weather while it opens already
    // finds rain.
    WeatherModel::weather = WeatherEnum::RainyDay;
    UIMgr::ShowUI("WeatherDesUI");
}

static void OpenCharm() {
    UIMgr::ShowUI<WeatherTriggerUI>("WeatherTriggerUI")->ShowProp(WeatherModel::RAIN_PROPS);
}

static const WindowSample sale{"AdvancedAreaUnlockTipUI", &OpenSale}, rain{"WeatherDesUI", &OpenRain},
    charm{"WeatherTriggerUI", &OpenCharm};
