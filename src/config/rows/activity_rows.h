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

/// A number of glory pass levels that can be bought for diamonds.
struct PassportLevelData : Row<PassportLevelData> {
    int num = 0;  // levels
    int costGem = 0;
    int originalPrice = 0;  // former price, shown beside `costGem`
};

/// The two ways to buy the glory pass.
struct PassportActivationData : Row<PassportActivationData> {
    int productId = 0;  // row of ProductIdData
    int getLevel = 0;   // levels gained at once, only with the advanced pass
};

/// An exchange task of the festival.
struct ExchangeActivityTaskData : Row<ExchangeActivityTaskData> {
    RowList<int> needItem;  // object and count
    int needGem = 0;        // diamonds for each missing object
    int taskLevel = 0;      // index of the reward in the server's list, from 1
    int weight = 0;
    int scoreReward = 0;
};

/// A score milestone of the exchange tasks; ids start at 0.
struct ExchangeActivityRewardData : Row<ExchangeActivityRewardData> {
    int needScore = 0;
};

/// A node on the festival's happiness board.
struct HappinessReward : Row<HappinessReward> {
    int group = 0;             // number of its happiness board
    int consumeScore = 0;      // price
    RowList<int> reward;       // item and count
    RowList<int> unlockIds;    // nodes that this one unlocks
    RowList<int> previousIds;  // one of these nodes must be taken first
    bool openShop = false;     // true for the last node of a path, which opens the shop
};

/// An offer of the happiness shop.
struct HappinessShop : Row<HappinessShop> {
    int group = 0;       // number of its happiness board
    int index = 0;       // object that is sold
    int count = 0;       // unused
    RowList<int> price;  // two pairs of item and amount; both must be paid
};

/// The prize draw of a happiness board; the id is the number of that board.
struct HappinessLottery : Row<HappinessLottery> {
    int lotteryID = 0;            // unused
    int costLottery = 0;          // unused
    int lcLottery = 0;            // number of draws made at once
    int lcMustOutputSSLevel = 0;  // unused
    RowList<int> group;           // unused
    RowList<int> showOutput;      // items that the list of prizes shows
    RowText description;          // unused
};

/// The happiness gained by a draw; the id is 100 for a single draw, 101 for several at once.
struct HappinessBehaviorScore : Row<HappinessBehaviorScore> {
    RowList<int> scores;   // the first entry is the happiness gained; the others are unused
    RowText behavior;      // unused
    RowList<int> indexes;  // unused
};

/// Unused.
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
    int totalRate = 0;  // sum of all weights, set by each draw
    RowList<std::shared_ptr<LotteryItemData>> lotteryItemDatas{std::in_place};
    int currentRate = 0;  // running sum during a draw

    /// Returns a prize drawn by weight, or null with a chance of 1 in `totalRate`. The game does not call this: the
    /// server draws the prizes.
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
    std::shared_ptr<LotteryOutputData> showOutput;    // prizes shown in the list
    RowList<int> grandPrize;                          // the three main prizes, all board objects
    int oncePlayAddCount = 0;                         // luck points for one draw
    int lcPlayAddCount = 0;                           // luck points for ten draws at once
    RowList<int> stageOutput;                         // rewards for luck points, in triples: points needed, item, count
    RowText mainMonster;                              // unused
};

/// A pack of lottery tickets; the id is 1 to 3.
struct LotteryPriceData : Row<LotteryPriceData> {
    int num = 0;  // tickets
    int costGem = 0;
    int originalPrice = 0;  // former price, shown beside `costGem`
};

/// Skins that can be won in the festival's draw. Only the server reads these rows. The month decides which skin of each
/// list can be won.
struct LotterySkinData : Row<LotterySkinData> {
    RowList<int> skinOutputSS;
    RowList<int> skinOutputS;
    int skinWeightSS = 0;
    int skinWeightS = 0;
    int oncePlayAddCountSS = 0;
    int lcPlayAddCountSS = 0;
    int oncePlayAddCountS = 0;
    int lcPlayAddCountS = 0;
    int allProgress = 0;
    int outputWeightSS = 0;
    int outputWeightS = 0;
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
    int costLottery = 0;                        // coins for one spin
    int lcLottery = 0;                          // coins for several spins at once
    std::shared_ptr<LotteryOutputData> reward;  // unused
    RowList<int> OneTimeDrawIndices;            // unused
    int oncePlayAddCount = 0;                   // unused
    int lcPlayAddCount = 0;                     // unused
    int allProgress = 0;                        // length of the progress bar
    std::shared_ptr<OutputData> extraReward;    // unused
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
