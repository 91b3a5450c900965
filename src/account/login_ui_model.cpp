#include "account/login_ui_model.h"

#include "account/account_data.h"

constinit std::shared_ptr<AccountData> LoginUIModel::userAccount;
constinit ActionAfterConnected LoginUIModel::ActionAfterConnectedType = ActionAfterConnected::None;
constinit std::atomic<DisconnectStatus> LoginUIModel::StatusWhenDisconnected = DisconnectStatus::BeforeLogin;

void LoginUIModel::SetUserAccount(std::shared_ptr<AccountData> account) {
    userAccount = std::move(account);
}
