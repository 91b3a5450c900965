/*
 * Keeps small values in the device's preferences. Numbers and flags are turned into text, joined
 * with their key, encrypted, and stored under the encrypted key; loading goes the same way back
 * and treats a mismatch as a missing entry. A change only sets `isFlushDue`, and a frame system
 * writes all changes of the frame together, while `FlushNow` writes at once. A few entries bypass
 * the encryption and go straight to `Preferences`, so they must be read and deleted there too.
 */
#include "storage/player_profile.h"

#include <algorithm>
#include <optional>

#include "core/basics/security_tool.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/format.h"
#include "engine/base/parts.h"
#include "engine/device/preferences.h"
#include "engine/scene/frame.h"
#include "storage/storage_notices.h"

namespace {

/// Returns the name under which an entry is stored. Replaces "{0}" with the current player's id.
std::string NameOf(std::string_view pattern) {
    // The id is read at each call, so after a change of player the same pattern leads to the new
    // player's entry. For id 42, "TimerControl{0}" becomes "TimerControl42".
    return Format(pattern, PlayerModel::Data().UserID());
}

constinit bool isFlushDue = false;

void FlushIfDue() {
    // The flag is cleared before the write, so a failure is reported once and not in each frame.
    // The next change tries again.
    if (std::exchange(isFlushDue, false) && !Preferences::SaveChanges()) TellSaveFailed("the preferences");
}
const FrameSystem flushing{Phase::Show, &FlushIfDue, 2};  // runs after `OwnBoard`, which may change entries

/// Reads a number. If there is none, stores and returns the default.
template <class Number>
Number ReadOrBegin(std::string_view key, Number defaultValue, void (*save)(std::string_view, Number)) {
    if (const auto number = ReadNumber<Number>(PlayerProfile::LoadStringValue(key))) return *number;
    // Once stored, the default is an ordinary value: a later change of the default in the list
    // does not reach players who already have the entry.
    save(key, defaultValue);
    return defaultValue;
}

// One overload for each type, for the functions that `NUMBER_PREFERENCES` generates below.
void Store(std::string_view key, int value) {
    PlayerProfile::SaveIntValue(key, value);
}
void Store(std::string_view key, std::int64_t value) {
    PlayerProfile::SaveLongValue(key, value);
}
void Store(std::string_view key, bool value) {
    PlayerProfile::SaveBoolValue(key, value);
}
int Read(std::string_view key, int defaultValue) {
    return PlayerProfile::LoadIntValue(key, defaultValue);
}
std::int64_t Read(std::string_view key, std::int64_t defaultValue) {
    return PlayerProfile::LoadLongValue(key, defaultValue);
}
bool Read(std::string_view key, bool defaultValue) {
    return PlayerProfile::LoadBoolValue(key, defaultValue);
}

}  // namespace

// `Type{defaultValue}` selects the overload of `Read`. A plain 0 in a `std::int64_t` row would
// otherwise select the one for `int`.
#define OPERATIONS(Type, Name, key, defaultValue)     \
    void PlayerProfile::Save##Name(Type value) {      \
        Store(NameOf(key), value);                    \
    }                                                 \
    Type PlayerProfile::Load##Name() {                \
        return Read(NameOf(key), Type{defaultValue}); \
    }
// A row's name may begin with a digit, because it only becomes an identifier when joined to `Save`
// or `Load`.
NUMBER_PREFERENCES(OPERATIONS)
#undef OPERATIONS
#define OPERATIONS(Name, key)                                \
    void PlayerProfile::Save##Name(std::string_view value) { \
        SaveStringValue(NameOf(key), value);                 \
    }                                                        \
    std::string PlayerProfile::Load##Name() {                \
        return LoadStringValue(NameOf(key));                 \
    }
TEXT_PREFERENCES(OPERATIONS)
#undef OPERATIONS

// --- entries

void PlayerProfile::FlushNow() {
    // The write below covers the pending changes too, so the frame system need not repeat it.
    isFlushDue = false;
    if (!Preferences::Save()) TellSaveFailed("the preferences");
}

std::string PlayerProfile::CombineEncryptKeyAndValue(std::string_view key, std::string_view val) {
    // The key is stored inside the value so that `LoadStringValue` can tell whether the text
    // belongs to the entry where it was found.
    return SecurityTool::EncryptString(std::string(key) + "@" + std::string(val));
}

std::optional<std::pair<std::string, std::string>> PlayerProfile::SplitDecryptKeyAndValue(
    std::string_view encryptString) {
    if (encryptString.empty()) return {};
    try {
        const std::string text = SecurityTool::DecryptString(encryptString);
        // Splits at the first "@", so a value may contain that character but a key must not.
        // "PushToken_42@a@b" gives "PushToken_42" and "a@b".
        const std::size_t at = text.find('@');
        if (at == text.npos) return {};
        return std::pair(text.substr(0, at), text.substr(at + 1));
    } catch (const std::exception&) {
        // Text that cannot be decrypted counts as missing, so the number loaders fall back to
        // their defaults.
        return {};
    }
}

void PlayerProfile::SaveStringValue(std::string_view key, std::string_view finalValue) {
    // The entry is found again only if encrypting a key gives the same text each time. A change to
    // the encryption would make all stored entries unreachable.
    Preferences::SetText(SecurityTool::EncryptString(key), CombineEncryptKeyAndValue(key, finalValue));
    Flush();
}

std::string PlayerProfile::LoadStringValue(std::string_view key) {
    const auto parts = SplitDecryptKeyAndValue(Preferences::GetText(SecurityTool::EncryptString(key)));
    // ignore a value whose text contains another key: it was copied from that entry
    return parts && parts->first == key ? parts->second : "";
}

void PlayerProfile::SaveIntValue(std::string_view key, int value) {
    SaveStringValue(key, std::to_string(value));
}
int PlayerProfile::LoadIntValue(std::string_view key, int defaultValue) {
    return ReadOrBegin(key, defaultValue, SaveIntValue);
}
void PlayerProfile::SaveLongValue(std::string_view key, std::int64_t value) {
    SaveStringValue(key, std::to_string(value));
}
std::int64_t PlayerProfile::LoadLongValue(std::string_view key, std::int64_t defaultValue) {
    return ReadOrBegin(key, defaultValue, SaveLongValue);
}
void PlayerProfile::SaveBoolValue(std::string_view key, bool value) {
    SaveIntValue(key, value);
}
bool PlayerProfile::LoadBoolValue(std::string_view key, bool defaultValue) {
    // The default passes through as 0 or 1. Any stored number other than 1 reads as false.
    return LoadIntValue(key, defaultValue) == 1;
}

bool PlayerProfile::HasKey(std::string_view key) {
    // Only looks for the name, so this is also true for an entry that is empty or damaged, which
    // `LoadStringValue` returns as "".
    return Preferences::Has(SecurityTool::EncryptString(key));
}
void PlayerProfile::DeleteKey(std::string_view key) {
    Preferences::Delete(SecurityTool::EncryptString(key));
    Flush();
}
void PlayerProfile::ClearProfile() {
    Preferences::DeleteAll();
    Flush();
}

void PlayerProfile::Flush() {
    isFlushDue = true;
}

// --- entries with special handling

void PlayerProfile::ClearAccountData() {
    // Accounts may also exist as plain text under their plain names. If one stayed, the next load
    // of that account would encrypt it and bring it back.
    for (const std::string_view key : {KeyGuestAccount, KeyReviewAccount}) Preferences::Delete(key);
    for (const std::string_view key :
         {KeyGuestAccount, KeyReviewAccount, KeyThirdpartyAccount, std::string_view("CombatPowerValueSection"),
          std::string_view("FristLoadInterface"), std::string_view("FristRegisterInterface"),
          std::string_view("FristEnterLoginIn"), std::string_view("FristLoadBaseCamp"),
          std::string_view("FristTutorialUIOPEN"), std::string_view("FristTutorial"),
          std::string_view("FristTutorialOver")}) {
        Preferences::Delete(SecurityTool::EncryptString(key));
    }
    // These two are stored under their plain names, so they are deleted without encrypting the
    // key.
    for (const std::string_view key : {"PlunderWinning", "CachedUID"}) Preferences::Delete(key);
    // write now, or the player would be signed in again if the game is killed
    FlushNow();
}

int PlayerProfile::CombatPowerValueSectionChange(int changeValue) {
    static constexpr std::string_view kKey = "CombatPowerValueSection";
    static constexpr int sectionValue[] = {500,   1000,  2500,  5000,  7500,  10000, 12500, 15000,
                                           17500, 20000, 25000, 30000, 40000, 50000, 75000, 100000};
    // Finds the first milestone above the value and steps back by one: 3000 gives 2500, and 100000
    // or more gives 100000.
    const auto reached = [](int value) {  // values below 500 count as 500
        const auto* above = std::ranges::upper_bound(sectionValue, value);
        return above == sectionValue ? sectionValue[0] : above[-1];
    };
    const int last = LoadIntValue(kKey, 0), now = reached(changeValue);
    // Without this case, a first power of 300 would never be reported: it counts as 500, and so
    // does the missing last value 0.
    const bool isFirst = last == 0 && changeValue > 0;
    // Only a rise counts. With 2500 stored, 6000 stores and returns 5000; 7000 then still counts
    // as 5000 and gives -1.
    if (!isFirst && now <= reached(last)) return -1;
    SaveIntValue(kKey, now);
    return now;
}

bool PlayerProfile::CanGetEicpRewards() {
    static constexpr std::int64_t kDay = 86400;
    const std::int64_t now = TimerMgr::GetSeconds();
    // If no time was saved, the age is counted from 0, which is long enough to begin a new period
    // below.
    std::int64_t age = now - ReadNumber<std::int64_t>(LoadTheDayBeforeTime()).value_or(0);
    if (age < 0) age = now;  // saved while the device's date was wrong
    if (age > 2 * kDay) {
        // The saved time is one day before the period begins, so the age runs from one day to two
        // while the period lasts. The next period begins with the first call after that, not at
        // midnight.
        SaveTheDayBeforeTime(std::to_string(now - kDay));
        SaveChapterCanGetDiamondBuyMythicRawaredCount(0);
    }
    // Counts 0, 1 and 2 pass, which makes three rewards. This function only reads the count;
    // `AddChapterGetDiamondBuyRawaredCount` must raise it.
    return age > kDay && LoadChapterCanGetDiamondBuyMythicRawaredCount() <= 2;
}

void PlayerProfile::AddChapterGetDiamondBuyRawaredCount() {
    SaveChapterCanGetDiamondBuyMythicRawaredCount(LoadChapterCanGetDiamondBuyMythicRawaredCount() + 1);
}

static constexpr std::string_view kFestivalTime = "KeyMajorFestivalsRunTime{0}";

void PlayerProfile::SaveKeyMajorFestivalsRunTime(float seconds) {
    // Stored as a plain float under its plain name, so `HasKey` and `LoadStringValue` do not find
    // it.
    Preferences::SetFloat(NameOf(kFestivalTime), seconds);
    Flush();
}
float PlayerProfile::LoadKeyMajorFestivalsRunTime() {
    return Preferences::GetFloat(NameOf(kFestivalTime));
}

void PlayerProfile::DeleteMajorfestivalData() {
    SaveKeyMajorFestivalsRunTime(0);
    // The chapter's entry has a plain name, while the task entry below has an encrypted one and
    // needs `DeleteKey`, whose flush covers both.
    Preferences::Delete(NameOf(KeyMajorFestivalsChapterCacheData1CacheData));
    DeleteKey(NameOf("ActivityTaskGameData_{0}"));
}

void PlayerProfile::SaveAddictedTime(int seconds) {
    SaveIntValue(NameOf("Key_AddictedTime_{0}"), seconds);
    // The date is saved with the seconds because `LoadAddictedTime` returns them whatever the day.
    // A caller who wants today's time must compare `LoadAddictedDate`.
    SaveAddictedDate(TextOf(ToCalendar(WallClock::Local()), "yyyy-MM-dd"));
}
int PlayerProfile::LoadAddictedTime() {
    return LoadIntValue(NameOf("Key_AddictedTime_{0}"), 0);
}
void PlayerProfile::SaveProfileVersion(int version) {
    // The name has no player id, so one version applies to all accounts on the device.
    Preferences::SetInt("profile_version", version);
    Flush();
}
