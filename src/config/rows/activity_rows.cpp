/*
 * Names, for each struct of the activity header, the fields that make up its config record. Each
 * `CONFIG_RECORD` takes the struct first and then its members, in the order in which the struct
 * declares them. Nested data is described level by level: `LotteryData` lists `output`,
 * `LotteryOutputData` lists `lotteryItemDatas`, and `LotteryItemData` lists the weight and item of
 * one prize. A member added to or renamed in the header has to be changed here as well.
 */
#include "config/rows/activity_rows.h"

#include "config/describe_record.h"
#include "config/rows/loot_rows.h"

// The inherited `id` of `HasId` is listed explicitly and comes last. Types that don't derive from
// `Row`, such as `LotteryItemData` and `ActivityBLevelUpData`, have no inherited id to list;
// `LuckyRouletteLotteryRewardItem` declares its own, so there it stands second. Names keep the
// spelling of the struct, for example `outpuC`.
CONFIG_RECORD(PassportData, needExp, specialLevel, unlockLevel, ordinaryReward, superReward, id)
CONFIG_RECORD(PassportLevelData, num, costGem, originalPrice, id)
CONFIG_RECORD(PassportActivationData, productId, getLevel, id)
CONFIG_RECORD(ExchangeActivityTaskData, needItem, needGem, taskLevel, weight, scoreReward, id)
CONFIG_RECORD(ExchangeActivityRewardData, needScore, id)
CONFIG_RECORD(HappinessReward, group, consumeScore, reward, unlockIds, previousIds, openShop, id)
CONFIG_RECORD(HappinessShop, group, index, count, price, id)
CONFIG_RECORD(HappinessLottery, lotteryID, costLottery, lcLottery, lcMustOutputSSLevel, group, showOutput, description,
              id)
CONFIG_RECORD(HappinessBehaviorScore, scores, behavior, indexes, id)
CONFIG_RECORD(HappinessLotteryGroup, output, id)
CONFIG_RECORD(LotteryItemData, rate, itemId, type, count)
CONFIG_RECORD(LotteryOutputData, totalRate, lotteryItemDatas)
CONFIG_RECORD(LotteryOutputSkinData, lotteryItemDatas)
CONFIG_RECORD(LotteryData, lotteryID, costLottery, lcLottery, lcMustOutput, output, showOutput, grandPrize,
              oncePlayAddCount, lcPlayAddCount, stageOutput, mainMonster, id)
CONFIG_RECORD(LotteryPriceData, num, costGem, originalPrice, id)
CONFIG_RECORD(LotterySkinData, skinOutputSS, skinOutputS, skinWeightSS, skinWeightS, oncePlayAddCountSS,
              lcPlayAddCountSS, oncePlayAddCountS, lcPlayAddCountS, allProgress, outputWeightSS, outputWeightS, id)
CONFIG_RECORD(LotteryDrawData, group, level, weight, quality, count)
CONFIG_RECORD(LotteryDrawProductData, lotteryDatas)
CONFIG_RECORD(LotteryGroupData, group, list)
CONFIG_RECORD(LotteryGroupDataList, dataList)
CONFIG_RECORD(LuckyRouletteLottery, lotteryID, costLottery, lcLottery, reward, OneTimeDrawIndices, oncePlayAddCount,
              lcPlayAddCount, allProgress, extraReward, id)
CONFIG_RECORD(LuckyRouletteLotteryGroup, rewardList, id)
CONFIG_RECORD(LuckyRouletteLotteryRewardItem, weight, id, type, count)
CONFIG_RECORD(ActivityBLevelUpData, level, reward, needScore)
CONFIG_RECORD(DailyChestsData, index, id)
CONFIG_RECORD(DailyTransactionData, count, weight, needItem, needCount, rewardItems, rewardCount, extraRewardRate,
              extraRewardItem, extraRewardCount, id)
CONFIG_RECORD(BehaviorScore, getScore, id)
CONFIG_RECORD(BehaviorScoreLottery, lotteryID, costLottery, lcLottery, lcMustOutput, count, outputA, outputB, outpuC,
              outputD, showOutput, id)
CONFIG_RECORD(BehaviorScoreReward, group, needScore, reward, UnlockReward, needGetReward, id)
