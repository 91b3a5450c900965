// The part of `PlayerProfile` that stores accounts. The other records are stored in the folders of their features.

#include "core/player/account_data.h"
#include "engine/device/preferences.h"
#include "storage/saved_record.h"

namespace {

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
