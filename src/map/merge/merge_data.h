#pragma once

#include "config/row.h"

struct MapObjectData;

namespace GameProto {
enum Random_action : int;
}

/// One object that a merge will create.
struct MergeData {
    MergeData() = default;
    MergeData(int id, GameProto::Random_action type, int count);

    bool IsSpecialItem() const { return needDiamondCount > 0; }

    RowPtr<MapObjectData> originData;       ///< null if the id has no row
    int needDiamondCount = 0;               ///< price in gems, or 0 if the object is free
    GameProto::Random_action actionType{};  ///< the kind of random draw that produced this object
};
