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

/// Small values that survive a restart. Almost all are encrypted, names included. Accounts are written to the disk as
/// soon as they are saved, everything else at the end of the frame. Reading a number for the first time stores its
/// default. A damaged entry counts as missing.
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

    // --- records; null when there is none

    static void SaveGuestAccountData(const AccountData& account);
    static std::shared_ptr<AccountData> LoadGuestAccountData();
    static void SaveReviewAccountData(const AccountData& account);
    static std::shared_ptr<AccountData> LoadReviewAccountData();
    static void SaveThirdpartyAccount(const AccountData& account);
    static std::shared_ptr<AccountData> LoadThirdpartyAccount();
    /// Copies the guest's account to another entry, which neither `ClearAccountData` nor another sign-in deletes.
    static void PutGuestAside();
    /// Makes the copied account the guest's account again, and returns it; null if there is none.
    static std::shared_ptr<AccountData> TakeBackGuest();
    /// Forgets who was signed in on this device. Entries that belong to a player's id stay for the next login.
    static void ClearAccountData();

    static void SaveLeagueRewardData(const PlunderBattlePlayerCacheData& raid);
    static std::shared_ptr<PlunderBattlePlayerCacheData> LoadLeagueRewardData();
    static void SaveHappyForwardData(const HappyForwardCacheData& rule);
    static std::shared_ptr<HappyForwardCacheData> LoadHappyForwardData();

    /// The functions below save and load how lists are sorted. The results are never null.
    static void SaveMonsterSort(const MonsterHandBookSort& sort);
    static std::shared_ptr<MonsterHandBookSort> LoadMonsterSort();
    static void SavePlunderBattleSort(const IntoBattleSort& sort);
    static std::shared_ptr<IntoBattleSort> LoadPlunderBattleSort();
    static void SaveLeagueBossBattleSort(const IntoBattleSort& sort);
    static std::shared_ptr<IntoBattleSort> LoadLeagueBossBattleSort();

    // --- values with rules of their own

    /// Returns the milestone that this defence power has reached for the first time, or -1.
    static int CombatPowerValueSectionChange(int changeValue);
    /// True if a chapter may still give a reward of rarity 4 for gems. The limit is three within about two days.
    static bool CanGetEicpRewards();
    static void AddChapterGetDiamondBuyRawaredCount();

    /// Saves or restores the size of the camera on the current map. Does nothing in chapters.
    static void SaveCameraProperty();
    static void LoadCameraProperty();

    /// Adds seconds of play if the exchange activity is running.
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
    /// Deletes everything that any feature has stored for any player.
    static void ClearProfile();
    /// Writes all entries at once, not at the end of the frame. Call this for entries that must survive if the game is
    /// killed.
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
    static std::string CombineEncryptKeyAndValue(std::string_view key, std::string_view val);
    /// Returns nullopt if the text is damaged or is not an encrypted entry.
    static std::optional<std::pair<std::string, std::string>> SplitDecryptKeyAndValue(std::string_view encryptString);
};
