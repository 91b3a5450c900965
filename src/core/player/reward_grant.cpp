#include "core/player/reward_grant.h"

#include "core/app/global_variable.h"
#include "core/log/debug.h"
#include "core/player/com_util.h"
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "features/tutorial/guide_log_up_load.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "monsters/skin_pieces/skin_pieces_model.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/rewards/common_reward_data.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/rewards/hide_reward_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"

namespace {
constexpr int kMostOfAKind = 1000;  ///< objects; a count may be the server's

bool IsAmount(int id) {
    return IsDMDataID(id) || SkinPiecesModel::IsSkinPiece(id);
}

/// Applies what is an amount and returns the board objects, each as often as it was given.
std::vector<int> Apply(const std::vector<CommonRewardData>& data) {
    std::vector<int> trophies;
    for (const auto& [id, count] : data) {
        if (IsAmount(id)) {
            ComUtil::ChangeDirectModificationData(id, count);
        } else if (count < 1) {
            Debug::LogError("添加战利品时发现添加物体数量为负值");
        } else {
            trophies.insert(trophies.end(), static_cast<std::size_t>(std::min(count, kMostOfAKind)), id);
        }
    }
    return trophies;
}

MapObject* AddTrophyBall(std::vector<int>& trophies) {
    const auto* gestures = CameraGestureMgr::Instance();
    const Camera* camera = gestures ? gestures->gameCamera.Get() : nullptr;
    return TrophyBallMgr::AddTrophyBall(camera ? camera->Object().Position() : Vec3(), trophies);
}

/// Only two maps have a journal; the guide log hears of it everywhere.
void ReportBall(const std::vector<int>& trophies) {
    GameProto::Update_object_event event;
    event.set_type(GameProto::OBJECT_ACT_TYPE_ADD);
    auto& ball = *event.add_add_floating();
    ball = TrophyBallMgr::GetMapObjectServerFloatingData(trophies);
    switch (GlobalVariable::GetGameState()) {
        case GameState::MainSceneMode:
            NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
            break;
        case GameState::AnniversaryScene:
            NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateObject, event, MapMode::Anniversary);
            break;
        default:
            break;
    }
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Merge, TextOf(ball.id()));
}

void Grant(const std::vector<CommonRewardData>& data, bool sendTrophyToServer) {
    std::vector<int> trophies = Apply(data);
    if (trophies.empty()) return;
    AddTrophyBall(trophies);
    if (sendTrophyToServer && !trophies.empty()) ReportBall(trophies);  // a ball may refuse all of them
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
    if (!granted.trophies.empty()) granted.trophyBall = AddTrophyBall(granted.trophies);
    return granted;
}
