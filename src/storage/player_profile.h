#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "storage/preference_list.h"

struct AccountData;
struct HappyForwardCacheData;
struct IntoBattleSort;
struct MonsterHandBookSort;
struct PlunderBattlePlayerCacheData;

/// Small values that survive a restart, most of them encrypted. Changes are written to the disk at the end of the
/// frame. A damaged entry counts as missing. Loading a missing number stores its default.
class PlayerProfile {
public:
#define OPERATIONS(Type, Name, ...)     \
    static void Save##Name(Type value); \
    static Type Load##Name();
    NUMBER_PREFERENCES(OPERATIONS)
#undef OPERATIONS
#define OPERATIONS(Name, ...)                       \
    static void Save##Name(std::string_view value); \
    static std::string Load##Name();
    TEXT_PREFERENCES(OPERATIONS)
#undef OPERATIONS

    // --- records; the `Load` functions return null if there is none

    static void SaveGuestAccountData(const AccountData& account);
    static std::shared_ptr<AccountData> LoadGuestAccountData();
    static void SaveReviewAccountData(const AccountData& account);
    static std::shared_ptr<AccountData> LoadReviewAccountData();
    static void SaveThirdpartyAccount(const AccountData& account);
    static std::shared_ptr<AccountData> LoadThirdpartyAccount();
    /// Keeps a copy of the guest's account for `TakeBackGuest`. `ClearAccountData` does not delete the copy.
    static void PutGuestAside();
    /// Restores and returns the account that `PutGuestAside` copied; null if there is none.
    static std::shared_ptr<AccountData> TakeBackGuest();
    /// Forgets who was signed in on this device. Entries with a player's id in their names are kept.
    static void ClearAccountData();

    static void SaveLeagueRewardData(const PlunderBattlePlayerCacheData& raid);
    static std::shared_ptr<PlunderBattlePlayerCacheData> LoadLeagueRewardData();
    static void SaveHappyForwardData(const HappyForwardCacheData& rule);
    static std::shared_ptr<HappyForwardCacheData> LoadHappyForwardData();

    /// The functions below save and load how lists are sorted. If nothing was saved, loading returns the default.
    static void SaveMonsterSort(const MonsterHandBookSort& sort);
    static std::shared_ptr<MonsterHandBookSort> LoadMonsterSort();
    static void SavePlunderBattleSort(const IntoBattleSort& sort);
    static std::shared_ptr<IntoBattleSort> LoadPlunderBattleSort();
    static void SaveLeagueBossBattleSort(const IntoBattleSort& sort);
    static std::shared_ptr<IntoBattleSort> LoadLeagueBossBattleSort();

    // --- entries with special handling

    /// Returns the milestone that the defence power `changeValue` reaches for the first time; -1 if it reaches no new
    /// one. A power from 1 to 499 counts as 500, the first milestone.
    static int CombatPowerValueSectionChange(int changeValue);
    /// True if a reward that the player buys with diamonds in a chapter may still have rarity 4. The limit is three a
    /// day.
    static bool CanGetEicpRewards();
    static void AddChapterGetDiamondBuyRawaredCount();

    /// Saves or restores the camera's zoom on the current map. Loading also moves the camera to its start position.
    /// Does nothing except on the home map, the anniversary map and the island.
    static void SaveCameraProperty();
    static void LoadCameraProperty();

    /// Adds to the time played in the exchange activity. Does nothing if the activity is not running.
    static void SaveExchangeActivityCompleteTime(int seconds);
    static int LoadExchangeActivityCompleteTime();
    static void ClearExchangeActivityCompleteTime();

    static void SaveKeyMajorFestivalsRunTime(float seconds);
    static float LoadKeyMajorFestivalsRunTime();
    static void DeleteMajorfestivalData();
    static void DeleteBigSceneMajorfestivalData();

    static bool HasIntTest() { return LoadIntTest() == 1; }
    static void SaveAddictedTime(int seconds);
    static int LoadAddictedTime();
    static void SaveProfileVersion(int version);
    static constexpr int ProfileVersion = 1;

    // --- any entry by its name

    static void SaveStringValue(std::string_view key, std::string_view finalValue);
    static std::string LoadStringValue(std::string_view key);
    static void SaveIntValue(std::string_view key, int value);
    static int LoadIntValue(std::string_view key, int defaultValue);
    static void SaveLongValue(std::string_view key, std::int64_t value);
    static std::int64_t LoadLongValue(std::string_view key, std::int64_t defaultValue);
    static void SaveBoolValue(std::string_view key, bool value);
    static bool LoadBoolValue(std::string_view key, bool defaultValue);
    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    /// Deletes all entries of all players.
    static void ClearProfile();
    /// Writes all entries to the disk now. Call this for entries that must not be lost if the game is killed.
    static void FlushNow();

    static constexpr std::string_view KeyGuestAccount = "KeyUserAccount", KeyReviewAccount = "KeyReviewAccount",
                                      KeyThirdpartyAccount = "KeyThirdpartyAccount",
                                      KeySignedOutGuest = "KeySignedOutGuest",
                                      KeyLeaderboardRefreshStamp = "KeyLeaderboardRefreshStamp";
    /// The entries below are not encrypted. Their names contain the player's id and, for a chapter, the chapter's
    /// index.
    static constexpr std::string_view KeyOrdinaryChapterCacheData = "KeyOrdinaryChapter{0}CacheData{1}1",
                                      KeyMajorFestivalsChapterCacheData1CacheData =
                                          "KeyMajorFestivalsChapterCacheData1CacheData{0}",
                                      KeyBigSceneFestivalsChapterCacheData1CacheData =
                                          "KeyBigSceneFestivalsChapterCacheData1CacheData{0}";

private:
    /// Call after changing an entry. All changes are written together at the end of the frame.
    static void Flush();
    static std::string CombineEncryptKeyAndValue(std::string_view key, std::string_view val);
    /// Returns the key and the value of an encrypted entry; nullopt if the text is damaged or not encrypted.
    static std::optional<std::pair<std::string, std::string>> SplitDecryptKeyAndValue(std::string_view encryptString);
};
