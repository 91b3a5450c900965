#pragma once

/// One prize of the happiness draw.
struct LotteryIndexData {
    int index = 0;  ///< position in the server's list, which identifies the prize in a draw
    int id = 0;
    int count = 0;
    int rarityLevel = 0;
};
