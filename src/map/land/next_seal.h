#pragma once

#include "core/basics/point.h"

/// The sealed area that is opened next by putting a certain item on a certain place, as on the anniversary map.
class NextSeal {
public:
    static constinit inline int SeallockId = 0;  ///< lowest id of a sealed area; if none is left, 0 or the last id + 1
    static constinit inline bool IsSeallockEffective = false;  ///< true if the area `SeallockId` can be opened now
    static int NextSeallockId();  ///< id of the area after `SeallockId`; -1 if there is none

    /// The cells that are reserved for the item that opens the next area. `keyId` is 0 if there are none.
    struct KeyPlace {
        int keyId = 0;
        Point anchor, end;

        bool Takes(int id, Point at) const { return keyId != 0 && id == keyId && at == anchor; }
        bool Overlaps(Point at, Point area) const {
            return keyId != 0 && at.x < end.x && at.y < end.y && anchor.x < at.x + area.x && anchor.y < at.y + area.y;
        }
    };
    static KeyPlace CurrentKeyPlace();
};
