#pragma once

#include <boost/describe/enum.hpp>

/// Where the player is: on which map, or at the login. `ScreenWidgets` uses the numbers as indexes.
enum class GameState : int {
    LoginModel = 0,
    MainSceneMode = 1,  ///< home map
    PlunderMode = 2,
    LevelModel = 3,  ///< chapter
    ChooseLevelMode = 4,
    EventTemplate = 5,  ///< festival map
    TestChapter = 6,
    AnniversaryScene = 7,
    MountainsSeas = 8,  ///< island
};
BOOST_DESCRIBE_ENUM(GameState, LoginModel, MainSceneMode, PlunderMode, LevelModel, ChooseLevelMode, EventTemplate,
                    TestChapter, AnniversaryScene, MountainsSeas)
