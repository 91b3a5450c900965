#pragma once

#include <vector>

#include "core/basics/point.h"

class Task;

namespace GameProto {
class Grid_data;
class Sky_data;
}  // namespace GameProto

/// Loads another player's map for a raid, and darkens land that was raided.
class BoardPlunder {
public:
    /// Shows an opponent's map. The board must be empty. If `isHaveLoading`, a loading window opens and the work is
    /// spread over several frames.
    static void LoadPlunderData(std::vector<GameProto::Grid_data> data, std::vector<GameProto::Sky_data> skyData,
                                bool isHaveLoading);
    static Task LoadPlunderServerData(std::vector<GameProto::Grid_data> data,
                                      std::vector<GameProto::Sky_data> skyDataMap, int wdith, int height,
                                      bool isHaveLoading);
    /// Darkens the cell from which the raider has taken something, on the map of the raid.
    static void SealOneLand(Point point);
    /// Darkens the cells of the home map that raiders have plundered.
    static void PlunderSealLand();
};
