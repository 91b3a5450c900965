#pragma once

#include <map>
#include <memory>

#include "protocol/forward.h"

struct AvatarData;

struct ThirdpartyAuthorizeData;

/// The player's profile: avatars and frames, and what unlocks them.
class UserInforModel {
public:
    static void LoadGameDataFromServer(const GameProto::Avatar_data& data);
    static void RecordThirdPartyAccountRegister();
    static void ProcessThirdPartyAvatarSuccess(GameProto::Platform_type type, const ThirdpartyAuthorizeData& data);

    static void BindEvent();  ///< once, when the application starts
    static const std::map<int, std::shared_ptr<AvatarData>>& HeadDic();
    static const std::map<int, std::shared_ptr<AvatarData>>& FrameDic();
};
