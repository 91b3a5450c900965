#pragma once

/// Saves the state of each feature in the player's cache database and preferences. Each function is implemented in the
/// folder of its feature. `SaveAllData` calls most of them, in a fixed order.
class CacheWriters {
public:
    /// Saves everything. If the database can't be written, it stays unchanged, the player is told, and the error is
    /// thrown. Does nothing if no database is open, or while the game is loading, reconnecting or signed out.
    static void SaveAllData();
    /// Copies the current map's board into its `GameSceneData`, if it is the home map, the anniversary map or the
    /// island. Except on the island, also saves the objects' countdowns.
    static void SaveSceneData();

    static void SaveUserData();
    static void SaveTutorialData();
    static void SaveShopData() { SaveAllShopData(); }
    static void SaveAllShopData();
    static void SaveCommonShopData();
    static void SaveBuildingShopData();
    static void SaveLimitShop();
    static void SavePaidShopData();
    static void SaveWindOutputData();
    static void SaveMapObjectData();
    static void SavePlunderCacheData();
    static void SavePlunderHistoryArmyData();
    static void SaveTaskData();
    static void SaveAvatarData();
    static void SaveAvatarFrameData();
    static void SaveChapterTrophyball();
    static void SaveCampTrophyBall();
    static void SaveHandbookData();
    static void SaveChatSet();
    static void SaveChestData();
    static void SaveChapterData(bool isAllSave);
    static void SaveMajorFestivalsData();
    static void SaveSettingData();
    static void SaveBatterballData();
    static void SaveRankData();
    static void SaveActivityRedDot();
    static void SaveLeagueData();
    static void SaveTrophyballPosition();

    /// Saves the unopened trophy balls of all maps except the home map, and all unopened combo balls. Call this
    /// whenever the board of a chapter or festival is saved.
    static void SaveBallsOfChapters();

    // `SaveAllData` does not call the functions below.
    static void SavePersonalityActivity();
    static void SaveDailyRewardData();
    static void SaveVIPShopData();
};
