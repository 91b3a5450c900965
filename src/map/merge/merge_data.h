#pragma once

#include "config/row.h"

struct MapObjectData;

namespace GameProto {
enum Random_action : int;
}

/// One object that a merge is going to make.
struct MergeData {
    MergeData() = default;
    MergeData(int id, GameProto::Random_action type, int count);

    bool IsSpecialItem() const { return needDiamondCount > 0; }

    RowPtr<MapObjectData> originData;       ///< none when the id has no row
    int needDiamondCount = 0;               ///< its price when it comes in a bubble
    GameProto::Random_action actionType{};  ///< the roll that gave it
};
