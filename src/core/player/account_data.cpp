/*
 * Describes an account for the log and tells whether it has a real user name.
 */
#include "core/player/account_data.h"

#include "engine/base/format.h"

std::string AccountData::ToString() const {
    // The type appears as its number.
    return Format("userID:{0} type:{1} account:{2} platformUID:{3} version:{4} remarks:{5} mailAddress:{6} ", userID,
                  static_cast<int>(type), account, platformUID, version, remarks, mailAddress) +
           Format("thirdPartyAvatar:{0} Birthday:{1} UserName:{2} MothlyRecharge:{3}", thirdPartyAvatar, Birthday,
                  UserName, MothlyRecharge);
}

bool AccountData::HasName() const {
    // The comparison is exact: a longer name that contains the placeholder counts as a name.
    return !UserName.empty() && UserName != "默认帐号";
}
