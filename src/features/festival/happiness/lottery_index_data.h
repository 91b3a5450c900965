#pragma once

/// One prize of the happiness draw.
struct LotteryIndexData {
    int index = 0;  ///< its place in the server's list, by which a draw names it
    int id = 0;
    int count = 0;
    int rarityLevel = 0;
};
