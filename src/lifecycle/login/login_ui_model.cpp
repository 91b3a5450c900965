/*
 * Decides how the player signs in after a start or reconnect, and keeps the current account that
 * the login requests use. Each path first makes an account current, then stores the action to
 * perform and connects to the game server. `Initialize` tries the saved accounts and otherwise
 * raises `Event_FirstLogin`, after which the window calls back with the player's choice. Once the
 * game's data is loaded, `StartGame` replaces the login window with the game.
 */
#include "lifecycle/login/login_ui_model.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/running_game.h"
#include "core/player/account_data.h"
#include "core/text/string_extend.h"
#include "core/text/word_for_word.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "features/chapters/chapter_model.h"
#include "features/main/deep_links.h"
#include "features/player/payment/purchase_mgr.h"
#include "lifecycle/game_mgr.h"
#include "lifecycle/login/login_steps.h"
#include "map/board/map_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

constinit bool LoginUIModel::hasCachedUserAccount = false;
constinit Event<void(int)> LoginUIModel::Event_StartLoadGameData;
constinit Event<void(const AccountData&)> LoginUIModel::Event_GetAccountData;
constinit Event<void()> LoginUIModel::Event_FirstLogin, LoginUIModel::Event_RegisterSucceed;

namespace {

// Must not exceed `GuestEnterGamePanel::Name_String_Count`, because that panel offers the cut name
// as its default and refuses longer ones.
constexpr int kLongestName = 21;  // bytes

// Besides testing, makes a found account the current one. If nothing was found, the current
// account stays as it was.
bool Found(std::string_view kind, const std::shared_ptr<AccountData>& account) {
    Debug::LogFormat("{0}: {1}", kind, account ? account->ToString() : "没有");
    if (account) LoginUIModel::SetUserAccount(account);
    return account != nullptr;
}

void ConnectFor(ActionAfterConnected action) {
    // Set this before connecting, so that the action is known as soon as the connection is ready.
    LoginState::ActionAfterConnectedType = action;
    GameMgr::ConnectGameServer();
}

/// True if the game comes from the store that has two kinds of sign-in. Accounts that were saved by old versions do not
/// say which kind they need, so their players have to choose one.
bool HasTwoSignIns() {
    return ZorvGameCallNative::GetChannelID() == GameProto::PLATFORM_TYPE_MYAPP;
}

// In the store with two kinds of sign-in, an account of any other type is turned down even if the
// platform could sign it in.
bool MaySignInSilently(const AccountData& account) {
    if (!ZorvGameCallNative::CanAutoLogin(account.platformUID)) return false;
    return !HasTwoSignIns() || account.type == GameProto::PLATFORM_TYPE_MYAPP_QQ ||
           account.type == GameProto::PLATFORM_TYPE_MYAPP_WECHAT;
}

void LetThePlayerChoose() {
    // An empty account, not null, because the overload that takes a typed account writes into the
    // existing object.
    LoginUIModel::SetUserAccount(std::make_shared<AccountData>());
    if (!LoginUIModel::Event_FirstLogin.HasHandlers()) return;
    TDGAModel::UserDefineEvent(SelfEvent::LOGIN_PANEL, "");
    LoginUIModel::Event_FirstLogin();
}

// Collects the non-empty entries of one column and picks one at random. The upper limit of
// `RandomInt` has to be exclusive: with 3 names, the valid indexes are 0 to 2.
std::string AnyName(RowText RandomNameData::* part) {
    std::vector<std::string> names;
    for (const auto& row : TableDataMgr::GetAllRandomNameDatas()) {
        if (!((*row).*part).empty()) names.emplace_back(InGameLanguage((*row).*part));
    }
    return names.empty() ? "" : names[static_cast<std::size_t>(RandomInt(0, static_cast<int>(names.size())))];
}

}  // namespace

// `userID` is a copy of the id in the account, and both have to change together. Without an
// account, it is 0.
void LoginUIModel::SetUserAccount(std::shared_ptr<AccountData> account) {
    userAccount = std::move(account);
    userID = userAccount ? userAccount->userID : 0;
}

void LoginUIModel::SetUserID(int id) {
    if (!userAccount) return;
    userAccount->userID = id;
    userID = id;
}

// Needs a current account. Changes that object in place, so its user id and name remain.
void LoginUIModel::SetUserAccount(std::string_view account, std::string_view password, GameProto::Platform_type type) {
    userAccount->account = account;
    userAccount->password = password;
    userAccount->type = type;
}

// Tries the platform account, then the review account, then the guest's. With 1 refusal they are
// all still tried; with 2 they are skipped, except for the platform account during an automatic
// reconnect. `Found` comes last in each condition, because it changes the current account.
void LoginUIModel::Initialize() {
    constexpr int kMostRefusals = 2;
    // If the login was refused repeatedly, assume that the server no longer accepts the account.
    const bool isRefused = LoginSteps::refusedLogins >= kMostRefusals;
    hasCachedUserAccount = true;
    if ((!isRefused || RunningGame::IsAutoReconnecting) &&
        Found(PlayerProfile::KeyThirdpartyAccount, PlayerProfile::LoadThirdpartyAccount())) {
        // The running game belongs to this account. On the platform's page, the player could choose another one.
        if (RunningGame::IsAutoReconnecting) return ConnectFor(ActionAfterConnected::ThirdpartyAccountLogin);
        // A platform account that needs the player's help ends the search. The review and guest
        // accounts are not tried after it.
        if (!MaySignInSilently(*userAccount)) {
            // Where the player has to pick one of two sign-ins, the saved account must not count
            // as usable. Elsewhere the flag stays true, although the player is asked.
            hasCachedUserAccount = !HasTwoSignIns();
            return LetThePlayerChoose();
        }
        ZorvGameCallNative::GameAutoLoginWithCachedAccount();
        TDGAModel::TaklingDataInit();
        ConnectFor(ActionAfterConnected::ThirdpartyAccountLogin);
    } else if (!isRefused && Found(PlayerProfile::KeyReviewAccount, PlayerProfile::LoadReviewAccountData())) {
        TDGAModel::TaklingDataInit();
        ConnectFor(ActionAfterConnected::ReviewAccountLogin);
    } else if (!isRefused && Found(PlayerProfile::KeyGuestAccount, PlayerProfile::LoadGuestAccountData())) {
        ConnectFor(ActionAfterConnected::GuestAccountLogin);
    } else {
        hasCachedUserAccount = false;
        LetThePlayerChoose();
    }
}

bool LoginUIModel::KnowsGuest() {
    return PlayerProfile::HasKey(PlayerProfile::KeySignedOutGuest);
}

void LoginUIModel::SignInAsGuest() {
    constexpr std::string_view kOthers[] = {PlayerProfile::KeyThirdpartyAccount, PlayerProfile::KeyReviewAccount};
    // Read this before the loop below deletes the keys, or it would be false each time.
    const bool isOtherSaved = std::ranges::any_of(kOthers, &PlayerProfile::HasKey);
    // Otherwise, the next start would log in with one of these accounts instead of the guest's.
    for (const std::string_view key : kOthers) PlayerProfile::DeleteKey(key);
    auto guest = PlayerProfile::TakeBackGuest();
    // `Initialize` has tried the other account instead of the guest's. So don't replace the guest's password yet.
    if (!guest && isOtherSaved) guest = PlayerProfile::LoadGuestAccountData();
    // reset the count, because the refused logins belonged to another account
    if (guest) LoginSteps::refusedLogins = 0;
    SetUserAccount(guest ? guest : std::make_shared<AccountData>());
    // Without a remembered guest, a new one is registered. This also happens if the only saved
    // account was a guest's that has been refused twice and no guest was put aside.
    ConnectFor(guest ? ActionAfterConnected::GuestAccountLogin : ActionAfterConnected::RegistGuestAccount);
}

void LoginUIModel::ForgetAccount() {
    // Put the guest aside while the saved data still exists, so that `SignInAsGuest` can take it
    // back later.
    PlayerProfile::PutGuestAside();
    PlayerProfile::ClearAccountData();
    SetUserAccount(std::make_shared<AccountData>());
}

void LoginUIModel::ThirdPartyAuthorizationCallBack(ThirdPartyAuthorizationPurpose purpose,
                                                   GameProto::Platform_type type, const std::string& platformUid,
                                                   const std::string& iconURL, const std::string& name) {
    const bool isNewSignIn = purpose == ThirdPartyAuthorizationPurpose::RegisterOrLogin;
    // A new sign-in starts from an empty account, so that no id or password of the previous player
    // remains. The other purposes keep the account and change its picture.
    if (!userAccount || isNewSignIn) SetUserAccount(std::make_shared<AccountData>());
    userAccount->thirdPartyAvatar = iconURL;
    if (purpose == ThirdPartyAuthorizationPurpose::Bind) return BindThirdparty(type, platformUid, iconURL);
    if (!isNewSignIn) return;
    userAccount->platformUID = platformUid;
    userAccount->type = type;
    userAccount->UserName = StringExtend::SubStringWithByteLength(name, kLongestName);
    PlayerProfile::PutGuestAside();
    PlayerProfile::ClearAccountData();
    // Save after clearing, or the new account would be erased too. It is saved before the server
    // has confirmed it, so `Initialize` finds it at the next attempt.
    PlayerProfile::SaveThirdpartyAccount(*userAccount);
    ConnectFor(ActionAfterConnected::RegistThirdpartyAccount);
}

void LoginUIModel::StartLoadGameData() {
    Event_StartLoadGameData(userAccount->userID);
}

void LoginUIModel::StartGame() {
    // Fetch what was paid before the connection was lost. At the first login, the store does so by itself.
    if (!IsFirstLogin) PurchaseMgr::RestoreAfterNextLoad();
    UIMgr::HideUI("LoginUI");
    // An interrupted chapter takes precedence, and the home map is then not opened here.
    if (ChapterModel::PriorityLoadChapter()) {
        DeepLinks::blockDeepLink = true;
        return ChapterModel::ChapterBeforeTheGameStartsToContinue();
    }
    // Set this before the window opens, so that the flag already holds if opening it loads the
    // map.
    MapMgr::isLoginLoading = true;
    UIMgr::ShowUI("MainUI");
}

// The first name has its own statement, because C++ does not fix the order in which the operands
// of `+` are evaluated. The length is not limited here; the name panel checks it when the player
// starts.
std::string LoginUIModel::GetRandomName() {
    const std::string firstName = AnyName(&RandomNameData::firstName);
    return firstName + " " + AnyName(&RandomNameData::lastName);
}
