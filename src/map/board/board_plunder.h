#pragma once

#include <vector>

#include "core/basics/point.h"

class Task;

namespace GameProto {
class Grid_data;
class Sky_data;
}  // namespace GameProto

/// Another player's map during a raid, and the land that raids darken.
class BoardPlunder {
public:
    /// The board must be empty. With a loading window the work is spread over frames.
    static void LoadPlunderData(std::vector<GameProto::Grid_data> data, std::vector<GameProto::Sky_data> skyData,
                                bool isHaveLoading);
    static Task LoadPlunderServerData(std::vector<GameProto::Grid_data> data,
                                      std::vector<GameProto::Sky_data> skyDataMap, int wdith, int height,
                                      bool isHaveLoading);
    /// On the raid map, where the raider has taken something.
    static void SealOneLand(Point point);
    /// On the home map, where raiders have been.
    static void PlunderSealLand();
};
