#pragma once

#include <boost/describe/class.hpp>
#include <string>

namespace GameProto {
enum Platform_type : int;
}

/// The account with which the player logs in, as saved on the device.
struct AccountData {
    int userID = 0;  ///< 0 until the first login; set by `LoginUIModel::SetUserID`
    GameProto::Platform_type type{};
    std::string account;
    std::string password;
    std::string platformUID;
    std::string version;
    std::string remarks;
    std::string mailAddress;
    std::string thirdPartyAvatar;
    std::string Birthday;  ///< yyyyMMdd; empty until the real-name check
    std::string UserName;
    int MothlyRecharge = 0;

    std::string ToString() const;  ///< text for the log, without the password
    bool HasName() const;          ///< false if `UserName` is empty or the platform's placeholder
};
BOOST_DESCRIBE_STRUCT(AccountData, (),
                      (userID, type, account, password, platformUID, version, remarks, mailAddress, thirdPartyAvatar,
                       Birthday, UserName, MothlyRecharge))
