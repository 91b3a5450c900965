#include "features/main/user_infor_model.h"

void UserInforModel::LoadGameDataFromServer(const GameProto::Avatar_data&) {}
void UserInforModel::RecordThirdPartyAccountRegister() {}
void UserInforModel::ProcessThirdPartyAvatarSuccess(GameProto::Platform_type, const ThirdpartyAuthorizeData&) {}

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

void UserInforModel::BindEvent() {}
