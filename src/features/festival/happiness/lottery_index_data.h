#pragma once

/// One prize of the happiness draw.
struct LotteryIndexData {
    int index = 0;  ///< index in the server's list of prizes; a draw's answer names the won prizes by this index
    int id = 0;
    int count = 0;
    int rarityLevel = 0;
};
