#pragma once

#include "config/row.h"

// Festivals, lotteries and other activities.

struct LotteryOutputData;
struct OutputData;

/// A level of the festival's glory pass. The id is the month times 100, plus the level from 0 to 75.
struct PassportData : Row<PassportData> {
    int needExp = 0;              // experience needed for the next level
    bool specialLevel = false;    // highlighted
    int unlockLevel = 0;          // unused
    RowList<int> ordinaryReward;  // pairs of item and count
    RowList<int> superReward;     // pairs of item and count, for holders of the pass
};

/// A pack of glory levels that can be bought for diamonds.
struct PassportLevelData : Row<PassportLevelData> {
    int num = 0;  // levels
    int costGem = 0;
    int originalPrice = 0;  // former price, shown beside `costGem`
};

/// A version of the glory pass that can be bought: the ordinary or the advanced one.
struct PassportActivationData : Row<PassportActivationData> {
    int productId = 0;  // row of ProductIdData
    int getLevel = 0;   // glory levels gained by the purchase; only used for the advanced pass
};

/// An exchange task of the festival.
struct ExchangeActivityTaskData : Row<ExchangeActivityTaskData> {
    RowList<int> needItem;  // object and count
    int needGem = 0;        // diamonds that replace one missing object
    int taskLevel = 0;      // 1-based index of the reward in the list that the server sends
    int weight = 0;
    int scoreReward = 0;
};

/// A score milestone of the exchange tasks; ids start at 0.
struct ExchangeActivityRewardData : Row<ExchangeActivityRewardData> {
    int needScore = 0;
};

/// A node on the festival's happiness board.
struct HappinessReward : Row<HappinessReward> {
    int group = 0;             // number of the happiness board that the node belongs to
    int consumeScore = 0;      // price
    RowList<int> reward;       // item and count
    RowList<int> unlockIds;    // nodes that this one unlocks
    RowList<int> previousIds;  // one of these nodes must be bought first
    bool openShop = false;     // true if buying this node unlocks the happiness shop
};

/// An offer of the happiness shop.
struct HappinessShop : Row<HappinessShop> {
    int group = 0;       // number of the happiness board that the offer belongs to
    int index = 0;       // object that is sold
    int count = 0;       // unused
    RowList<int> price;  // two pairs of item and amount; both must be paid
};

/// The prize draw of a happiness board; the id is the number of that board.
struct HappinessLottery : Row<HappinessLottery> {
    int lotteryID = 0;            // unused
    int costLottery = 0;          // unused
    int lcLottery = 0;            // Lucky Draw Coins for ten draws at once
    int lcMustOutputSSLevel = 0;  // unused
    // HappinessLotteryGroup ids; each entry adds one random prize of its group to the draw; only the server reads this
    RowList<int> group;
    RowList<int> showOutput;  // items that the list of prizes shows
    RowText description;      // unused
};

/// The happiness points gained by a draw. Id 100 is a single draw, and 101 is ten draws at once. The other rows are
/// unused.
struct HappinessBehaviorScore : Row<HappinessBehaviorScore> {
    RowList<int> scores;   // the first entry is the number of points; the others are unused
    RowText behavior;      // unused
    RowList<int> indexes;  // unused
};

/// A group of possible prizes. The server offers a random one of them in the happiness draw.
struct HappinessLotteryGroup : Row<HappinessLotteryGroup> {
    std::shared_ptr<LotteryOutputData> output;
};

/// A prize in a lottery.
struct LotteryItemData {
    int rate = 0;  // weight
    int itemId = 0;
    int type = 0;  // unused
    int count = 0;
};

/// Prizes that are drawn by weight.
struct LotteryOutputData {
    int totalRate = 0;  // sum of all weights, set by `GetOutputResult`
    RowList<std::shared_ptr<LotteryItemData>> lotteryItemDatas{std::in_place};

    /// Draws a random prize by weight. May return null. The game does not use this function.
    std::shared_ptr<LotteryItemData> GetOutputResult();
};

/// Unused.
struct LotteryOutputSkinData {
    RowList<std::shared_ptr<LotteryItemData>> lotteryItemDatas{std::in_place};
};

/// The festival's prize draw; the id is the month.
struct LotteryData : Row<LotteryData> {
    int lotteryID = 0;                                // unused
    int costLottery = 0;                              // tickets for one draw
    int lcLottery = 0;                                // tickets for ten draws at once
    std::shared_ptr<LotteryOutputData> lcMustOutput;  // unused
    std::shared_ptr<LotteryOutputData> output;        // unused
    std::shared_ptr<LotteryOutputData> showOutput;    // all possible prizes except skins
    RowList<int> grandPrize;                          // the three main prizes, all board objects
    int oncePlayAddCount = 0;                         // luck points gained by one draw
    int lcPlayAddCount = 0;                           // luck points gained by ten draws at once
    RowList<int> stageOutput;                         // rewards for luck points, in triples: points needed, item, count
    RowText mainMonster;                              // unused
};

/// A pack of lottery tickets; the id is 1 to 3.
struct LotteryPriceData : Row<LotteryPriceData> {
    int num = 0;  // tickets
    int costGem = 0;
    int originalPrice = 0;  // former price, shown beside `costGem`
};

/// Skins that can be won in the festival's draw. The month selects one skin from each list. Only the server uses these
/// rows.
struct LotterySkinData : Row<LotterySkinData> {
    RowList<int> skinOutputSS;
    RowList<int> skinOutputS;
    int skinWeightSS = 0;        // unused
    int skinWeightS = 0;         // unused
    int oncePlayAddCountSS = 0;  // unused
    int lcPlayAddCountSS = 0;    // unused
    int oncePlayAddCountS = 0;   // unused
    int lcPlayAddCountS = 0;     // unused
    int allProgress = 0;         // unused
    int outputWeightSS = 0;      // chance out of 1000
    int outputWeightS = 0;       // chance out of 1000
};

/// Unused.
struct LotteryDrawData {
    int group = 0;
    int level = 0;
    int weight = 0;
    int quality = 0;
    int count = 0;
};

/// Unused.
struct LotteryDrawProductData {
    RowList<std::shared_ptr<LotteryDrawData>> lotteryDatas{std::in_place};
};

/// Unused.
struct LotteryGroupData {
    int group = 0;
    RowList<int> list{std::in_place};
};

/// Unused.
struct LotteryGroupDataList {
    RowList<std::shared_ptr<LotteryGroupData>> dataList{std::in_place};
};

/// The roulette of skin pieces; only the row with id 1 is used.
struct LuckyRouletteLottery : Row<LuckyRouletteLottery> {
    int lotteryID = 0;                          // unused
    int costLottery = 0;                        // Skin Coins for one spin
    int lcLottery = 0;                          // Skin Coins for ten spins at once
    std::shared_ptr<LotteryOutputData> reward;  // prizes on the wheel; only the server reads this
    RowList<int> OneTimeDrawIndices;            // unused
    int oncePlayAddCount = 0;                   // progress gained by one spin
    int lcPlayAddCount = 0;                     // progress gained by ten spins at once
    int allProgress = 0;  // progress at which the server gives an extra prize, which is not `extraReward`
    std::shared_ptr<OutputData> extraReward;  // unused
};

/// Unused.
struct LuckyRouletteLotteryGroup : Row<LuckyRouletteLotteryGroup> {
    RowList<int> rewardList;
};

/// Unused.
struct LuckyRouletteLotteryRewardItem {
    int weight = 0;
    int id = 0;
    int type = 0;
    int count = 0;
};

/// Unused.
struct ActivityBLevelUpData : Cloneable<ActivityBLevelUpData> {
    int level = 0;
    RowList<int> reward;
    int needScore = 0;
};

/// Unused.
struct DailyChestsData : Row<DailyChestsData> {
    int index = 0;
};

/// Unused.
struct DailyTransactionData : Row<DailyTransactionData> {
    int count = 0;
    int weight = 0;
    int needItem = 0;
    RowList<int> needCount;
    std::shared_ptr<OutputData> rewardItems;
    int rewardCount = 0;
    int extraRewardRate = 0;
    std::shared_ptr<OutputData> extraRewardItem;
    int extraRewardCount = 0;
};

/// Unused.
struct BehaviorScore : Row<BehaviorScore> {
    int getScore = 0;
};

/// Unused.
struct BehaviorScoreLottery : Row<BehaviorScoreLottery> {
    int lotteryID = 0;
    int costLottery = 0;
    int lcLottery = 0;
    std::shared_ptr<LotteryOutputData> lcMustOutput;
    RowList<int> count;
    std::shared_ptr<LotteryOutputData> outputA;
    std::shared_ptr<LotteryOutputData> outputB;
    std::shared_ptr<LotteryOutputData> outpuC;
    std::shared_ptr<LotteryOutputData> outputD;
    std::shared_ptr<LotteryOutputData> showOutput;
};

/// Unused.
struct BehaviorScoreReward : Row<BehaviorScoreReward> {
    int group = 0;
    int needScore = 0;
    RowList<int> reward;
    RowList<int> UnlockReward;
    RowList<int> needGetReward;
};
