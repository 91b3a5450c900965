#pragma once

namespace ConfProto {
class Item;
}

namespace GameProto {
class Common_item;
}

/// One entry of a reward: a currency, a skin piece or a board object, and how much of it.
struct CommonRewardData {
    int rewardID = 0;
    int rewardCount = 0;

    CommonRewardData() = default;
    CommonRewardData(int id, int count) : rewardID(id), rewardCount(count) {}
    explicit CommonRewardData(const GameProto::Common_item& item);
    explicit CommonRewardData(const ConfProto::Item& item);
};
