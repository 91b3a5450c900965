#pragma once

#include <cstdint>
#include <string>

#include "engine/base/math.h"

/// Data for the popup beside another player's avatar.
struct PlayerMsgData {
    Vec3 postion;  ///< where the popup opens, in world coordinates
    std::string userName;
    int userId = 0;
    int level = 0;
    std::int64_t time = 0;
    std::string sendAddBlackMsg;  ///< the chat message that is sent along if this player is reported
    int rank = 0;
};
