#pragma once

#include <memory>

struct AccountData;

/// The way from the finished start-up to the player's data.
class LoginUIModel {
public:
    static const std::shared_ptr<AccountData>& UserAccount() { return userAccount; }
    static void SetUserAccount(std::shared_ptr<AccountData> account);

private:
    static constinit std::shared_ptr<AccountData> userAccount;
};
