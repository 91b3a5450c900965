#pragma once

#include "config/agreed_values.h"

/// The player levels from which the main screen has buttons to the chapters, to the features on its right edge, and to
/// alliances and raids on its left edge.
struct DoorLevels {
    static constexpr int OpenChapterLevel = 5, OpenRightButtonLevel = AgreedValues::RightDoorsLevel,
                         OpenLeftButtonLevel = 10;
};
