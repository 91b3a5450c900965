#pragma once

// Record types that only `ResolveTypeUtil` returns. The game itself does not use them.

struct Item {
    int id = 0;
    int count = 0;
};

struct Coordinate {
    int x = 0;
    int y = 0;
};

/// Entry of a loot rule in the server's format.
struct ItemRate {
    int type = 0;
    int index = 0;
    int rate = 0;
};

struct ServerLotteryItemData {
    int weight = 0;
    int quality = 0;
    int id = 0;
    int count = 0;
};

struct LotteryStageOutputData {
    int count = 0;
    Item item;
};
