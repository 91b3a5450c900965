#pragma once

#include <string>

/// Another player, as the popup of the chat knows him.
struct PlayerMsgData {
    std::string userName;
    int userId = 0;
    int level = 0;
    int time = 0;
    std::string sendAddBlackMsg;  ///< what he wrote
    int rank = 0;
};
