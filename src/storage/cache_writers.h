#pragma once

/// What the player's cache database and preferences keep of each feature. A feature writes its own state: the body of
/// its operation stands in the feature's folder, and here it has its name and, in the save-all, its place.
class CacheWriters {
public:
    /// Writes everything or, when something fails, nothing; then the player is told and the error goes to the caller.
    /// Does nothing at the login, while a map loads or the game reconnects, and once it was dropped.
    static void SaveAllData();
    /// The board of the present map, if it is one that stays.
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

    /// What was bought and not opened yet. Whoever saves the board of a chapter or a festival saves it along.
    static void SaveBallsOfChapters();

    // Not part of the save-all.
    static void SavePersonalityActivity();
    static void SaveDailyRewardData();
    static void SaveVIPShopData();
};
