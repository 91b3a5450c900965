/*
 * Holds the account, the connection status and the loading stage as static state for the whole
 * program. The setters keep two records of one fact in step: the user id is in the account and in
 * an atomic, the stage in a field and in the event that announces it. Constant initialisation
 * makes the values ready before dynamic initialisation of globals begins.
 */
#include "account/login_ui_model.h"

#include "account/account_data.h"

constinit std::shared_ptr<AccountData> LoginUIModel::userAccount;
constinit std::atomic<int> LoginUIModel::userID = 0;
constinit ActionAfterConnected LoginUIModel::ActionAfterConnectedType = ActionAfterConnected::None;
constinit std::atomic<DisconnectStatus> LoginUIModel::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;
constinit bool LoginUIModel::IsFirstLogin = true;
constinit bool LoginUIModel::isRegisterLoginFirstLoadBaseCamp = false;
constinit bool LoginUIModel::hasCachedUserAccount = false;
constinit std::string LoginUIModel::registerVersion;
constinit LoadingSliderTextType LoginUIModel::loadingSliderTextType = LoadingSliderTextType::None;
constinit Event<void(LoadingSliderTextType)> LoginUIModel::Event_ChangeLoadingSliderTextType;
constinit Event<void(int)> LoginUIModel::Event_StartLoadGameData;
constinit Event<void(const AccountData&)> LoginUIModel::Event_GetAccountData;

void LoginUIModel::SetUserAccount(std::shared_ptr<AccountData> account) {
    userAccount = std::move(account);
    // Reads through `userAccount`, since `account` has been moved from. A null account sets the id
    // back to 0.
    userID = userAccount ? userAccount->userID : 0;
}

void LoginUIModel::SetUserID(int id) {
    // Without an account there is nothing to number, so the call is ignored and the atomic keeps
    // its 0.
    if (!userAccount) return;
    userAccount->userID = id;
    userID = id;
}

void LoginUIModel::ChangeLoadingSliderTextType(LoadingSliderTextType newType) {
    // Stored before the event is raised, so a handler that asks for CurrentLoadingSliderTextType
    // gets the new stage.
    loadingSliderTextType = newType;
    Event_ChangeLoadingSliderTextType(newType);
}

void LoginUIModel::Initialize() {}
void LoginUIModel::RegisterGuestAccount() {}
void LoginUIModel::RegisterThridpartyAccount() {}
void LoginUIModel::GuestAccountLogin() {}
void LoginUIModel::ThirdpartyAccountLogin() {}
void LoginUIModel::ReviewAccountLogin() {}
