// The part of `RewardGrant` that puts board objects into balls and shows the rewards.

#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "engine/base/debug.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/guide_log_up_load.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/hide_reward_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"

namespace {
/// Gives the player the currencies and skin pieces, and returns the ids of the board objects (see `ObjectsOf`).
std::vector<int> Apply(const std::vector<CommonRewardData>& data) {
    RewardGrant::GrantAmounts(data);
    const auto isWrong = [](const auto& line) { return line.rewardCount < 1 && !RewardGrant::IsAmount(line.rewardID); };
    if (std::ranges::any_of(data, isWrong)) Debug::LogError("添加战利品时发现添加物体数量为负值");
    return RewardGrant::ObjectsOf(data);
}

/// Reports the new ball as part of the anniversary map if the player is there, otherwise as part of the home map.
void ReportBall(const std::vector<int>& trophies) {
    GameProto::Update_object_event event;
    event.set_type(GameProto::OBJECT_ACT_TYPE_ADD);
    auto& ball = *event.add_add_floating();
    ball = TrophyBallMgr::GetMapObjectServerFloatingData(trophies);
    if (IsIn(GameState::AnniversaryScene)) {
        NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, event, MapMode::Anniversary);
    } else {
        NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
    }
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Merge, TextOf(ball.id()));
}

void Grant(const std::vector<CommonRewardData>& data, bool sendTrophyToServer) {
    std::vector<int> trophies = Apply(data);
    // If `sendTrophyToServer` is false, the server puts the ball on the home map by itself. Put it there on this
    // device, too, even if the player is on the anniversary map.
    if (sendTrophyToServer && IsIn(GameState::AnniversaryScene)) {
        TrophyBallMgr::AddTrophyBall(TrophyBallMgr::MiddleOfView(), trophies);
    } else if (sendTrophyToServer) {
        TrophyBallMgr::ReportHome(trophies, TrophyBallMgr::MiddleOfView());
    } else {
        TrophyBallMgr::SendHome(trophies, TrophyBallMgr::MiddleOfView());
    }
    // `trophies` may be empty now: the calls above remove the ids that no ball can hold.
    if (sendTrophyToServer && !trophies.empty()) ReportBall(trophies);
}
}  // namespace

GetObjectUICtrl* RewardGrant::ShowObtained(std::vector<ShowObjectData> lines) {
    GetObjectUICtrl* popup = CommonObjectMgr::GetObjectCtrl();
    return popup ? popup->ShowUI(std::move(lines), nullptr, false, GetObjectUIType::None) : nullptr;
}

GetObjectUICtrl* RewardGrant::AddPlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                            bool sendTrophyToServer) {
    Grant(data, sendTrophyToServer);
    return showGetUI ? ShowObtained(ShowObjectData::ConverFromCommonRewardData(data)) : nullptr;
}

HideRewardUICtrl* RewardGrant::AddHidePlayerData(const std::vector<CommonRewardData>& data, bool showGetUI,
                                                 bool sendTrophyToServer) {
    Grant(data, sendTrophyToServer);
    HideRewardUICtrl* popup = showGetUI ? CommonObjectMgr::HideRewardUI() : nullptr;
    return popup ? popup->ShowUI(ShowObjectData::ConverFromCommonRewardData(data), nullptr, false) : nullptr;
}

RewardGrant::Granted RewardGrant::AddPlayerData(const std::vector<CommonRewardData>& data) {
    Granted granted;
    granted.trophies = Apply(data);
    for (const CommonRewardData& line : data) {
        if (IsDMDataID(line.rewardID)) granted.currency = ShowObjectData::ConverFromCommonRewardData(line);
    }
    if (!data.empty()) ShowObtained(ShowObjectData::ConverFromCommonRewardData(data));
    granted.trophyBall = TrophyBallMgr::SendHome(granted.trophies, TrophyBallMgr::MiddleOfView());
    return granted;
}
