#pragma once

#include <map>
#include <memory>

struct AvatarData;

/// The player's profile: avatars and frames, and what unlocks them.
class UserInforModel {
public:
    static void BindEvent();  ///< once, when the application starts
    static const std::map<int, std::shared_ptr<AvatarData>>& HeadDic();
    static const std::map<int, std::shared_ptr<AvatarData>>& FrameDic();
};
