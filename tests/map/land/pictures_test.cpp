/*
 * Plays short scenes on a board that is created with pictures and photographs them at chosen
 * moments. The camera, the map state and the running time are set before each picture, so the
 * order of the steps decides what it shows.
 */
#include <gtest/gtest.h>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "map/board_scene.h"
#include "map/panels/map_unlock_slider.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"

// Saves pictures for a visual check in build/dev/tests/pictures.
TEST(HomeMap, IsDrawnFromFarAndNearAndWhileAnAreaOpens) {
    BoardScene scene(BoardScene::kWithPictures);
    scene.Load(TestMap::Named("Map_BaseCamp"));
    MapMgr::PlaySkinPiecesAnimation();
    scene.Run(5);
    scene.Photograph("home_near");
    scene.LookAt({0, 26}, 28);
    scene.Photograph("home_whole");
    scene.LookAt({0, 26});
    scene.Photograph("home_bridge");

    scene.LookAt({26, 21}, 9);
    scene.Photograph("home_next_areas");

    scene.LookAt({4, 10});
    // The assignment runs first and passes on its result, so the stored power and the announced
    // one are both 20.
    MapMgr::Event_BiologicalPowerChange(MapMgr::biologicalPower = 20);
    scene.Photograph("home_ready");
    MapMgr::mapUnlockCacheDict().at(100).slider->RunUnlock(false);
    scene.RunSeconds(1);
    scene.Photograph("home_unlock");

    scene.LookAt({7.5f, 8});
    // The step of the loop runs the scene between launches, so the six powers are caught at
    // different points of their flight.
    for (int i = 0; i < 6; ++i, scene.Run(4)) {
        MapMgr::CreatPurificationPowerLogic({9, 2}, MapMgr::GetWorldPosByPoint(9, 2), 70101, GameProto::MATERIAL_EXP,
                                            GameProto::ECMT_SYNTHESIS_THINGS, PurificationPowerSourceType::None, 2);
    }
    scene.RunSeconds(0.5);
    scene.Photograph("home_purification");
}

TEST(HomeMap, IsDrawnInEveryWeather) {
    BoardScene scene(BoardScene::kWithPictures);
    scene.Load(TestMap::Lawn(10, 6));
    for (const WeatherEnum weather : {WeatherEnum::RainyDay, WeatherEnum::Windy, WeatherEnum::Night}) {
        WeatherModel::ChangeWeather(weather, false);
        scene.RunSeconds(weather == WeatherEnum::RainyDay ? 2.7 : 4);
        scene.Photograph("weather_" + std::to_string(static_cast<int>(weather)));
    }
}
