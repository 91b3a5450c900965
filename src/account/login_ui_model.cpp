#include "account/login_ui_model.h"

#include "account/account_data.h"

constinit std::shared_ptr<AccountData> LoginUIModel::userAccount;

void LoginUIModel::SetUserAccount(std::shared_ptr<AccountData> account) {
    userAccount = std::move(account);
}
