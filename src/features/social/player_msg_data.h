#pragma once

#include <cstdint>
#include <string>

#include "engine/base/math.h"

/// What the popup beside another player's avatar needs to know about that player.
struct PlayerMsgData {
    Vec3 postion;  ///< where the popup opens, in world coordinates
    std::string userName;
    int userId = 0;
    int level = 0;
    std::int64_t time = 0;
    std::string sendAddBlackMsg;  ///< the player's chat message
    int rank = 0;
};
