// The part of `PlayerProfile` that stores whole records: accounts, a raid, the scoring rule of the happiness board, and
// how lists are sorted.

#include "account/login/account_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/describe.h"
#include "engine/base/format.h"
#include "engine/base/json_if_good.h"
#include "engine/device/preferences.h"
#include "features/festival/happiness/happy_forward_cache_data.h"
#include "features/plunder/into_battle_sort.h"
#include "features/plunder/plunder_battle_player_cache_data.h"
#include "monsters/handbook/monster_hand_book_sort.h"
#include "storage/player_profile.h"

namespace {

constexpr std::string_view kMonsterSort = "MonsterSort_{0}", kPlunderSort = "BattlePlunderSort_{0}",
                           kBossSort = "BattleBossSort_{0}", kRaid = "PlunderBattleCacheData_{0}",
                           kHappyForward = "HappyCacheData";

std::string RecordName(std::string_view pattern) {
    return Format(pattern, PlayerModel::Data().UserID());
}

/// Reads a record from its JSON text. Returns null if the text is empty or damaged.
template <class Record>
std::shared_ptr<Record> ReadRecord(std::string_view text, std::string_view name) {
    auto record = FromJsonIfGood<Record>(text, name);
    return record ? std::make_shared<Record>(std::move(*record)) : nullptr;
}

template <class Record>
std::shared_ptr<Record> LoadRecord(std::string_view pattern) {
    return ReadRecord<Record>(PlayerProfile::LoadStringValue(RecordName(pattern)), pattern);
}
template <class Record>
std::shared_ptr<Record> LoadOrMake(std::string_view pattern) {
    auto record = LoadRecord<Record>(pattern);
    return record ? record : std::make_shared<Record>();
}
template <class Record>
void SaveRecord(std::string_view pattern, const Record& record) {
    PlayerProfile::SaveStringValue(RecordName(pattern), ToJson(record));
}

/// Writes the account to the disk at once: a guest who loses it cannot sign in again.
void SaveAccount(std::string_view key, const AccountData& account) {
    SaveRecord(key, account);
    PlayerProfile::FlushNow();
}

/// Loads an account, and encrypts it if an early version stored it as plain text.
std::shared_ptr<AccountData> LoadAccount(std::string_view key) {
    if (PlayerProfile::LoadStringValue(key).empty()) {
        if (const std::string plain = Preferences::GetText(key); !plain.empty()) {
            Preferences::Delete(key);
            PlayerProfile::SaveStringValue(key, plain);
            PlayerProfile::FlushNow();
        }
    }
    return LoadRecord<AccountData>(key);
}

}  // namespace

void PlayerProfile::SaveGuestAccountData(const AccountData& account) {
    SaveAccount(KeyGuestAccount, account);
}
std::shared_ptr<AccountData> PlayerProfile::LoadGuestAccountData() {
    return LoadAccount(KeyGuestAccount);
}
void PlayerProfile::SaveReviewAccountData(const AccountData& account) {
    SaveAccount(KeyReviewAccount, account);
}
std::shared_ptr<AccountData> PlayerProfile::LoadReviewAccountData() {
    return LoadAccount(KeyReviewAccount);
}
void PlayerProfile::SaveThirdpartyAccount(const AccountData& account) {
    SaveAccount(KeyThirdpartyAccount, account);
}
std::shared_ptr<AccountData> PlayerProfile::LoadThirdpartyAccount() {
    return LoadRecord<AccountData>(KeyThirdpartyAccount);
}

void PlayerProfile::PutGuestAside() {
    if (const auto guest = LoadGuestAccountData()) SaveAccount(KeySignedOutGuest, *guest);
}
std::shared_ptr<AccountData> PlayerProfile::TakeBackGuest() {
    const auto guest = LoadRecord<AccountData>(KeySignedOutGuest);
    if (!guest) return nullptr;
    DeleteKey(KeySignedOutGuest);
    SaveGuestAccountData(*guest);  // also writes the deletion to the disk
    return guest;
}

void PlayerProfile::SaveLeagueRewardData(const PlunderBattlePlayerCacheData& raid) {
    SaveRecord(kRaid, raid);
}
std::shared_ptr<PlunderBattlePlayerCacheData> PlayerProfile::LoadLeagueRewardData() {
    return LoadRecord<PlunderBattlePlayerCacheData>(kRaid);
}

void PlayerProfile::SaveHappyForwardData(const HappyForwardCacheData& rule) {
    Preferences::SetText(kHappyForward, ToJson(rule));
    Flush();
}
std::shared_ptr<HappyForwardCacheData> PlayerProfile::LoadHappyForwardData() {
    return ReadRecord<HappyForwardCacheData>(Preferences::GetText(kHappyForward), kHappyForward);
}

void PlayerProfile::SaveMonsterSort(const MonsterHandBookSort& sort) {
    SaveRecord(kMonsterSort, sort);
}
std::shared_ptr<MonsterHandBookSort> PlayerProfile::LoadMonsterSort() {
    return LoadOrMake<MonsterHandBookSort>(kMonsterSort);
}
void PlayerProfile::SavePlunderBattleSort(const IntoBattleSort& sort) {
    SaveRecord(kPlunderSort, sort);
}
std::shared_ptr<IntoBattleSort> PlayerProfile::LoadPlunderBattleSort() {
    return LoadOrMake<IntoBattleSort>(kPlunderSort);
}
void PlayerProfile::SaveLeagueBossBattleSort(const IntoBattleSort& sort) {
    SaveRecord(kBossSort, sort);
}
std::shared_ptr<IntoBattleSort> PlayerProfile::LoadLeagueBossBattleSort() {
    return LoadOrMake<IntoBattleSort>(kBossSort);
}
