#include <gtest/gtest.h>

#include "map/board_scene.h"
#include "protocol/messages.h"

// Takes pictures for a visual check, and fails if a map logs an error. Those of the home map are taken in
// tests/map/land/pictures_test.cpp.
TEST(BoardPictures, EveryOtherKindOfMapIsDrawn) {
    BoardScene scene(BoardScene::kWithPictures);
    const std::pair<const char*, GameState> maps[] = {{"1", GameState::LevelModel},
                                                      {"Map_ExpansionData", GameState::AnniversaryScene},
                                                      {"Map_ExpansionData_MS", GameState::MountainsSeas}};
    for (const auto& [name, state] : maps) {
        scene.Load(TestMap::Named(name), state);
        scene.RunSeconds(1.1);
        scene.LookAt(MapMgr::GetWorldPosByPoint(MapMgr::mapWidth / 2, MapMgr::mapHeight / 2), 10);
        scene.Photograph(std::string("board_") + name);
    }
}
