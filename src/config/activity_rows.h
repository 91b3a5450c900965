/*
 * Declares the config records as plain data: structs with a Row or Cloneable base pass themselves
 * to it as template argument, and those without a base hold single entries or lists of entries. A
 * loot pool is a LotteryOutputData that lists shared LotteryItemData entries, and several lottery
 * rows point to such pools. These pointers start as null, and a member-wise copy of a row shares
 * the pool instead of duplicating it. CONFIG_RECORD uses member names as JSON keys, so renaming a
 * member of a record described with it also changes the key that the table must contain.
 */
#pragma once

#include "config/row.h"

// Festivals, lotteries and other activities.

struct LotteryOutputData;
// The shared_ptr members need only this declaration, but code that reads through them must include
// the definition of OutputData.
struct OutputData;

struct PassportData : Row<PassportData> {
    int needExp = 0;
    bool specialLevel = false;
    int unlockLevel = 0;
    RowList<int> ordinaryReward;
    RowList<int> superReward;
};

struct PassportLevelData : Row<PassportLevelData> {
    int num = 0;
    int costGem = 0;
    int originalPrice = 0;
};

struct PassportActivationData : Row<PassportActivationData> {
    int productId = 0;
    int getLevel = 0;
};

struct ExchangeActivityTaskData : Row<ExchangeActivityTaskData> {
    RowList<int> needItem;
    int needGem = 0;
    int taskLevel = 0;
    int weight = 0;
    int scoreReward = 0;
};

struct ExchangeActivityRewardData : Row<ExchangeActivityRewardData> {
    int needScore = 0;
};

struct HappinessReward : Row<HappinessReward> {
    int group = 0;
    int consumeScore = 0;
    RowList<int> reward;
    RowList<int> unlockIds;
    RowList<int> previousIds;
    bool openShop = false;
};

struct HappinessShop : Row<HappinessShop> {
    int group = 0;
    int index = 0;
    int count = 0;
    RowList<int> price;
};

struct HappinessLottery : Row<HappinessLottery> {
    int lotteryID = 0;
    int costLottery = 0;
    int lcLottery = 0;
    int lcMustOutputSSLevel = 0;
    RowList<int> group;
    RowList<int> showOutput;
    RowText description;
};

// Nothing in the struct keeps scores and indexes equally long, so check both lengths before using
// one position for both lists.
struct HappinessBehaviorScore : Row<HappinessBehaviorScore> {
    RowList<int> scores;
    RowText behavior;
    RowList<int> indexes;
};

struct HappinessLotteryGroup : Row<HappinessLotteryGroup> {
    std::shared_ptr<LotteryOutputData> output;
};

struct LotteryItemData {
    int rate = 0;
    int itemId = 0;
    int type = 0;
    int count = 0;
};

// totalRate is stored, not calculated: a list with the rates 30 and 70 leaves it at 0 until
// something assigns 100.
struct LotteryOutputData {
    int totalRate = 0;
    RowList<std::shared_ptr<LotteryItemData>> lotteryItemDatas{std::in_place};
};

struct LotteryOutputSkinData {
    RowList<std::shared_ptr<LotteryItemData>> lotteryItemDatas{std::in_place};
};

// The three pools are independent pointers: one can be null while the others are set.
struct LotteryData : Row<LotteryData> {
    int lotteryID = 0;
    int costLottery = 0;
    int lcLottery = 0;
    std::shared_ptr<LotteryOutputData> lcMustOutput;
    std::shared_ptr<LotteryOutputData> output;
    std::shared_ptr<LotteryOutputData> showOutput;
    RowList<int> grandPrize;
    int oncePlayAddCount = 0;
    int lcPlayAddCount = 0;
    RowList<int> stageOutput;
    RowText mainMonster;
};

struct LotteryPriceData : Row<LotteryPriceData> {
    int num = 0;
    int costGem = 0;
    int originalPrice = 0;
};

// Every field except allProgress exists twice, once for SS and once for S, so a change to one half
// usually has a counterpart in the other.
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

struct LotteryDrawData {
    int group = 0;
    int level = 0;
    int weight = 0;
    int quality = 0;
    int count = 0;
};

struct LotteryDrawProductData {
    RowList<std::shared_ptr<LotteryDrawData>> lotteryDatas{std::in_place};
};

struct LotteryGroupData {
    int group = 0;
    RowList<int> list{std::in_place};
};

struct LotteryGroupDataList {
    RowList<std::shared_ptr<LotteryGroupData>> dataList{std::in_place};
};

// reward is a pool of LotteryItemData entries, but extraReward is an OutputData, so code that
// reads one cannot simply be given the other.
struct LuckyRouletteLottery : Row<LuckyRouletteLottery> {
    int lotteryID = 0;
    int costLottery = 0;
    int lcLottery = 0;
    std::shared_ptr<LotteryOutputData> reward;
    RowList<int> OneTimeDrawIndices;
    int oncePlayAddCount = 0;
    int lcPlayAddCount = 0;
    int allProgress = 0;
    std::shared_ptr<OutputData> extraReward;
};

struct LuckyRouletteLotteryGroup : Row<LuckyRouletteLotteryGroup> {
    RowList<int> rewardList;
};

// Not interchangeable with LotteryItemData: the members are called weight and id here, but rate
// and itemId there.
struct LuckyRouletteLotteryRewardItem {
    int weight = 0;
    int id = 0;
    int type = 0;
    int count = 0;
};

// Has Cloneable as its base instead of Row, so templates that require a Row base do not accept it.
struct ActivityBLevelUpData : Cloneable<ActivityBLevelUpData> {
    int level = 0;
    RowList<int> reward;
    int needScore = 0;
};

struct DailyChestsData : Row<DailyChestsData> {
    int index = 0;
};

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

struct BehaviorScore : Row<BehaviorScore> {
    int getScore = 0;
};

// The pools A to D are separate members, not a list, so code that picks one by number must map the
// number to a member itself. The spelling outpuC has to match the JSON key.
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

struct BehaviorScoreReward : Row<BehaviorScoreReward> {
    int group = 0;
    int needScore = 0;
    RowList<int> reward;
    RowList<int> UnlockReward;
    RowList<int> needGetReward;
};
