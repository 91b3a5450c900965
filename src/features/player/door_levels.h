#pragma once

#include "config/agreed_values.h"

/// The player levels at which the main screen's buttons appear: the one for the chapters, those on the right edge, and
/// those for alliances and raids on the left edge.
struct DoorLevels {
    static constexpr int OpenChapterLevel = 5, OpenRightButtonLevel = AgreedValues::RightDoorsLevel,
                         OpenLeftButtonLevel = 10;
};
