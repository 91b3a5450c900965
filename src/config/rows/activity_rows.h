#pragma once

#include "config/row.h"

// Festivals, lotteries and other activities.

struct LotteryOutputData;
struct OutputData;

/// A level of the festival's glory pass. The id is the month times 100 and the level, 0 to 75.
struct PassportData : Row<PassportData> {
    int needExp = 0;              // to the next level
    bool specialLevel = false;    // highlighted
    int unlockLevel = 0;          // unused
    RowList<int> ordinaryReward;  // pairs of item and count
    RowList<int> superReward;     // pairs, for holders of the pass
};

/// Levels of the glory pass for diamonds.
struct PassportLevelData : Row<PassportLevelData> {
    int num = 0;  // levels
    int costGem = 0;
    int originalPrice = 0;  // shown beside it
};

/// The two ways to buy the glory pass.
struct PassportActivationData : Row<PassportActivationData> {
    int productId = 0;  // row of ProductIdData
    int getLevel = 0;   // levels at once, advanced pass only
};

/// An exchange task of the festival.
struct ExchangeActivityTaskData : Row<ExchangeActivityTaskData> {
    RowList<int> needItem;  // object and count
    int needGem = 0;        // diamonds for each missing object
    int taskLevel = 0;      // place of the reward in the server's list, from 1
    int weight = 0;
    int scoreReward = 0;
};

/// A score step of the exchange tasks; ids count from 0.
struct ExchangeActivityRewardData : Row<ExchangeActivityRewardData> {
    int needScore = 0;
};

/// A node on the festival's happiness board.
struct HappinessReward : Row<HappinessReward> {
    int group = 0;             // board
    int consumeScore = 0;      // price
    RowList<int> reward;       // item and count
    RowList<int> unlockIds;    // nodes behind it
    RowList<int> previousIds;  // one of them must be taken first
    bool openShop = false;     // ends a line and opens the shop
};

/// An offer of the happiness shop.
struct HappinessShop : Row<HappinessShop> {
    int group = 0;       // board
    int index = 0;       // board object
    int count = 0;       // unused
    RowList<int> price;  // two pairs of item and amount, both are paid
};

/// The prize draw of a happiness board; the id is the board.
struct HappinessLottery : Row<HappinessLottery> {
    int lotteryID = 0;            // unused
    int costLottery = 0;          // unused
    int lcLottery = 0;            // draws at once
    int lcMustOutputSSLevel = 0;  // unused
    RowList<int> group;           // unused
    RowList<int> showOutput;      // items in the list of prizes
    RowText description;          // unused
};

/// What earns happiness: 100 one draw, 101 a row of draws.
struct HappinessBehaviorScore : Row<HappinessBehaviorScore> {
    RowList<int> scores;   // only the first counts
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
    int totalRate = 0;  // sum of all weights, set by the draw
    RowList<std::shared_ptr<LotteryItemData>> lotteryItemDatas{std::in_place};
    int currentRate = 0;  // running sum of a draw

    /// A prize drawn by weight; one draw in `totalRate` gives none. The game does not call this: its server draws.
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
    int lcLottery = 0;                                // tickets for a row of draws
    std::shared_ptr<LotteryOutputData> lcMustOutput;  // unused
    std::shared_ptr<LotteryOutputData> output;        // unused
    std::shared_ptr<LotteryOutputData> showOutput;    // the list of prizes
    RowList<int> grandPrize;                          // three board objects
    int oncePlayAddCount = 0;                         // luck from one draw
    int lcPlayAddCount = 0;                           // luck from a row of draws
    RowList<int> stageOutput;                         // triples: luck needed, item, count
    RowText mainMonster;                              // unused
};

/// A pack of lottery tickets, 1 to 3.
struct LotteryPriceData : Row<LotteryPriceData> {
    int num = 0;  // tickets
    int costGem = 0;
    int originalPrice = 0;  // shown beside it
};

/// The skins that the festival's draw may give, for the server. Of each list it takes one by the month.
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

/// The roulette of skin pieces: row 1.
struct LuckyRouletteLottery : Row<LuckyRouletteLottery> {
    int lotteryID = 0;                          // unused
    int costLottery = 0;                        // coins for one spin
    int lcLottery = 0;                          // coins for a row of spins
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
