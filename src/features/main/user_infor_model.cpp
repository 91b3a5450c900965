/*
 * Supplies empty avatar and frame collections, and accepts server data, platform accounts and
 * event binding without any effect.
 */
#include "features/main/user_infor_model.h"

void UserInforModel::LoadGameDataFromServer(const GameProto::Avatar_data&) {}  // STUB
void UserInforModel::RecordThirdPartyAccountRegister() {}                      // STUB
void UserInforModel::ProcessThirdPartyAvatarSuccess(GameProto::Platform_type, const ThirdpartyAuthorizeData&) {
}  // STUB

// Both lookups share this static map, so the references they return stay valid after the call.
static const std::map<int, std::shared_ptr<AvatarData>>& None() {
    static const std::map<int, std::shared_ptr<AvatarData>> none;
    return none;
}

const std::map<int, std::shared_ptr<AvatarData>>& UserInforModel::HeadDic() {
    return None();
}
const std::map<int, std::shared_ptr<AvatarData>>& UserInforModel::FrameDic() {
    return None();
}

void UserInforModel::BindEvent() {}  // STUB
