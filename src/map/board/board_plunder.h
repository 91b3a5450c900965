#pragma once

#include <vector>

#include "core/basics/point.h"

class Task;

namespace GameProto {
class Grid_data;
class Sky_data;
}  // namespace GameProto

/// Loads another player's map for a raid, and turns plundered cells into dead land. Its source
/// file is in features/plunder/raid/.
class BoardPlunder {
public:
    /// Shows an opponent's map. The board must be empty. If `isHaveLoading`, a loading window opens and the work is
    /// spread over several frames.
    static void LoadPlunderData(std::vector<GameProto::Grid_data> data, std::vector<GameProto::Sky_data> skyData,
                                bool isHaveLoading);
    static Task LoadPlunderServerData(std::vector<GameProto::Grid_data> data,
                                      std::vector<GameProto::Sky_data> skyDataMap, int wdith, int height,
                                      bool isHaveLoading);
    /// Turns a plundered cell of the opponent's map into dead land.
    static void SealOneLand(Point point);
    /// Turns the cells of the home map that raiders have plundered into dead land, except below houses.
    static void PlunderSealLand();
};
