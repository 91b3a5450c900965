/*
 * Names the rows of one configuration table, so that code can ask for a setting by name instead of
 * by a bare number. An enumerator is the id of a row, not the setting itself: `InitMoney` is 901
 * whatever amount that row holds. The numbers must stay equal to the ids in the table, because
 * changing one only here makes a lookup read another row or none.
 */
#pragma once

/// Ids of the rows in `ConstValueTable.json`, where a comment explains each value.
namespace ConstValues {
// Unscoped and based on `int`, so a name converts to an id without a cast, while the namespace
// keeps the names out of the global scope.
enum : int {
    ActiveMonsterLimit = 101,
    FirstMergeDragonAdditionalAp = 103,
    SkipDragonRestAdditionAp = 104,

    // Each id is written out because the numbering has gaps. Without its own value,
    // `GiveUpAllianceTaskPunishTime` would become 305 instead of 306.
    CreateAllianceDiamondCount = 302,
    RefreshAllianceShopSpend = 303,
    AllianceChallengeBossBaseDiamond = 304,
    GiveUpAllianceTaskPunishTime = 306,

    InitAp = 404,
    BuyApDiamond = 405,
    ChapterMaxAp = 406,
    FocusHarvestTime = 407,

    InitMoney = 901,
    InitStone = 902,
    InitDiamond = 903,
    InitMoneyLimit = 904,
    InitStoneLimit = 905,

    FirstBuyChallengeTimeDiamond = 1003,
    SingleBuyChallengeTimeLimitDiamond = 1004,
    SingleBuyChallengeTimeAddSeconds = 1005,
    LevelFirstSelectReward = 1006,
    LevelSecondSelectReward = 1007,
    LevelThirdSelectReward = 1008,
    LevelFourthSelectReward = 1009,

    ModifyNameSpendDiamond = 1301,

    PlunderMatchSpend = 1401,
    PlunderFirstThreeTimesNextSpend = 1402,
    PlunderAfterThreeTimesNextSpend = 1403,
    PlunderAppointSpend = 1404,

    BindRewardProduct = 1501,
    BindRewardDiamond = 1502,

    AnniversaryOutpostRestTime = 1601,
    AnniversaryBuyFourthFieldDiamond = 1602,
    AnniversaryBuyFifthFieldDiamond = 1603,
    AnniversaryUnlockAddDiamond = 1604,
    AnniversaryUnlockUserLevel = 1605,

    WeatherForecastsCd = 1701,

    DavidivUnlockUserLevel = 1801,
    DavidivInitStone = 1802,
    DavidivApRestoreCd = 1803,
    DavidivBuyWorkerDuration = 1805,
    DavidivExtraWorkerDuration = 1806,
    DavidivShopRefreshCd = 1807,
    DavidivStonesForHundredGems = 1809,
    DavidivGemsForMaterial = 1810,
    DavidivGemsForHour = 1811,
    DavidivDynamicOutputList = 1813,
    DavidivInitLevel = 1814,
    DavidivFactoryHarvestExp = 1816,
    DavidivPassPreview = 1817,
    DavidivSpecialOfferDuration = 1818,
    DavidivPassWorthInGems = 1819,

    HappinessRefreshDiamond = 1901,
    HappinessCoinDiamond = 1902,

    SkinPieceCoinDiamond = 2001,
    SkinPieceUnlockUserLevel = 2002,

    SignInMakeUpDiamond = 2101,

    FireworksActivityTicketPriceDiamond = 2201,
    FireworksActivitySigInPayProductId = 2202,
};
}  // namespace ConstValues
