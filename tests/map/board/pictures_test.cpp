#include <gtest/gtest.h>

#include "map/board_scene.h"
#include "protocol/messages.h"

// Takes pictures for a visual check, and fails if a map logs an error.
TEST(BoardPictures, EveryKindOfMapIsDrawn) {
    BoardScene scene(BoardScene::kWithPictures);
    scene.Load(TestMap::Named("Map_BaseCamp"));
    scene.Run(3);
    scene.LookAt({0, 24}, 30);
    scene.Photograph("board_home_whole");
    scene.LookAt({7.5f, 8}, 10);
    scene.Photograph("board_home_near");
    scene.LookAt({0, 26});
    scene.Photograph("board_home_bridge");

    const std::pair<const char*, GameState> others[] = {{"1", GameState::LevelModel},
                                                        {"Map_ExpansionData", GameState::AnniversaryScene},
                                                        {"Map_ExpansionData_MS", GameState::MountainsSeas}};
    for (const auto& [name, state] : others) {
        scene.Load(TestMap::Named(name), state);
        scene.RunSeconds(1.1);
        scene.LookAt(MapMgr::GetWorldPosByPoint(MapMgr::mapWidth / 2, MapMgr::mapHeight / 2), 10);
        scene.Photograph(std::string("board_") + name);
    }
}
