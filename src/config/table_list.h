#pragma once

// clang-format off

/// All config tables, named after their row types. To add a table, write its struct and its `CONFIG_RECORD`, and add
/// its name here.
#define CONFIG_TABLES(TABLE)                                                                                         \
    TABLE(ActivityBLevelUpData) TABLE(AllianceScienceData) TABLE(BannedRespons) TABLE(BaseData)                      \
    TABLE(BossAttributesData) TABLE(BossLevelData) TABLE(BuildingAttributesData) TABLE(BuildingData)                 \
    TABLE(BuildShopData) TABLE(BulletInfoData) TABLE(ChainGroupData) TABLE(ChainRewardData) TABLE(ChainTypeData)     \
    TABLE(CharacterDate) TABLE(ChestData) TABLE(ClientValueData) TABLE(ConstValue) TABLE(CountryData)                \
    TABLE(CropData) TABLE(DailyChestsData) TABLE(DailyTransactionData) TABLE(DeadLandData) TABLE(DestructEventData)  \
    TABLE(EggsEventData) TABLE(EmojiData) TABLE(EnemyData) TABLE(EventLevelData) TABLE(ExchangeActivityRewardData)   \
    TABLE(ExchangeActivityTaskData) TABLE(ExpansionMapUnlockData) TABLE(ExpansionShopData)                           \
    TABLE(FloatingAdRewardData) TABLE(FogData) TABLE(GreenHillChainTypeData) TABLE(GreenHillData)                    \
    TABLE(GreenHillMapUnlockData) TABLE(GreenHillShopData) TABLE(HappinessBehaviorScore) TABLE(HappinessLottery)     \
    TABLE(HappinessLotteryGroup) TABLE(HappinessReward) TABLE(HappinessShop) TABLE(HarvestEventData)                 \
    TABLE(HeadBoxData) TABLE(HeadIconData) TABLE(LanguageData) TABLE(LeagueBossRankData)                             \
    TABLE(LeagueGroupRewardData) TABLE(LeagueIndividualRewardData) TABLE(LeagueLeaderboardRewardData)                \
    TABLE(LeagueLevelData) TABLE(LeagueRankData) TABLE(LeagueShopData) TABLE(LeagueTaskData) TABLE(LegalHoliday)     \
    TABLE(LevelData) TABLE(LifePowerData) TABLE(LootData) TABLE(LotteryData) TABLE(LotteryPriceData)                 \
    TABLE(LotterySkinData) TABLE(LuckyRouletteLottery) TABLE(LuckyRouletteLotteryGroup) TABLE(MapObjectData)         \
    TABLE(MapUnlockData) TABLE(MergeEggActivityTaskData) TABLE(MergeEventData) TABLE(MiracleData)                    \
    TABLE(MonsterAttributesData) TABLE(MonsterEvolveData) TABLE(MonsterPortalData) TABLE(MonsterSkinData)            \
    TABLE(MonsterSkinPieceData) TABLE(NonObjectData) TABLE(ObstacleData) TABLE(OrderData)                            \
    TABLE(PassportActivationData) TABLE(PassportData) TABLE(PassportLevelData) TABLE(PlunderRewardData)              \
    TABLE(ProductIdData) TABLE(PurchaseData) TABLE(PushAdRewardData) TABLE(RandomNameData) TABLE(RandomShopData)     \
    TABLE(RankData) TABLE(RankRewardData) TABLE(RenownData) TABLE(RoleExpData) TABLE(ShieldData) TABLE(ShopData)     \
    TABLE(SpawnEventData) TABLE(TapEventData) TABLE(TaskData) TABLE(TerrainData) TABLE(TimedChestData)               \
    TABLE(TimedShopData) TABLE(TipsData) TABLE(TutorialTableData) TABLE(VariableData) TABLE(VegetationData)          \
    TABLE(VIPData) TABLE(WeatherData) TABLE(YokeBonusData)

/// Tables with a festival copy, which replaces them on festival maps.
#define FESTIVAL_TABLES(TABLE)                                                                                   \
    TABLE(DestructEventData) TABLE(HarvestEventData) TABLE(LootData) TABLE(MapObjectData) TABLE(MergeEventData)  \
    TABLE(SpawnEventData) TABLE(TapEventData)

/// Records without a table of their own, such as parts of rows.
#define CONFIG_RECORDS_WITHOUT_TABLE(RECORD)                                                                      \
    RECORD(HasId) RECORD(ObjectInfo) RECORD(Article) RECORD(OutputData) RECORD(OutPutQQData) RECORD(RateItem)     \
    RECORD(Range) RECORD(IdRate) RECORD(OutputGroupData) RECORD(MonsterUpgradeData) RECORD(FactoryData)           \
    RECORD(WeekCardData) RECORD(LotteryItemData) RECORD(LotteryOutputData) RECORD(LotteryOutputSkinData)          \
    RECORD(LotteryDrawData) RECORD(LotteryDrawProductData) RECORD(LotteryGroupData) RECORD(LotteryGroupDataList)  \
    RECORD(LuckyRouletteLotteryRewardItem) RECORD(BehaviorScore) RECORD(BehaviorScoreLottery)                     \
    RECORD(BehaviorScoreReward) RECORD(TextTableData) RECORD(BannedResponsTable)
