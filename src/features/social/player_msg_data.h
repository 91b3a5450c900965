#pragma once

#include <cstdint>
#include <string>

#include "engine/base/math.h"

/// Another player, as the popup of the chat knows him.
struct PlayerMsgData {
    Vec3 postion;  ///< in the world: where the popup opens
    std::string userName;
    int userId = 0;
    int level = 0;
    std::int64_t time = 0;
    std::string sendAddBlackMsg;  ///< what he wrote
    int rank = 0;
};
