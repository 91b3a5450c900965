#include "features/plunder/raid/raid_match.h"

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/log/debug.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/handbook/handbook_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "map/board/map_mgr.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"

using Raid = PlunderInProgressModel;

bool RaidMatch::CheckUsable(const GameProto::Plunder_response& reply) {
    const auto state = reply.state();
    if (state == GameProto::PLUNDER_WAR_STATE_SUCCESS || state == GameProto::PLUNDER_WAR_STATE_MATCH_AI) return true;
    Debug::Log("请求玩家失败返回状态" + GameProto::Plunder_event_state_Name(state));
    return false;
}

void RaidMatch::LoadOpponent(GameProto::Plunder_response& reply, bool isHaveLoading) {
    UnknownIDHandlerModel::CheckMapDataChangeUnknownID(*reply.mutable_grid());
    std::vector<GameProto::Sky_data> sky;
    for (const auto& [key, object] : reply.sky()) sky.push_back(object);
    MapMgr::LoadPlunderData({reply.grid().begin(), reply.grid().end()}, std::move(sky), isHaveLoading);
    Raid::ParseFromProtobuffData(reply);
}

void RaidMatch::ReportFound(const GameProto::Plunder_response& reply) {
    const bool isPlayer = reply.state() == GameProto::PLUNDER_WAR_STATE_SUCCESS;
    TDGAModel::UserDefineEvent(isPlayer ? SelfEvent::PLUNDER_MATCH_PLAYER : SelfEvent::PLUNDER_MATCH_AI,
                               TextOf(reply.dest_user_id()));
}

void RaidMatch::ReportStrengths() {
    TDGAModel::PlunderMatchCupRecording(PlayerModel::Data().TrophyCount(), Raid::OtherPlayerTrophyMount);
    const auto withBonus = [](int power, float bonus) {
        return static_cast<float>(power) + bonus * static_cast<float>(power);
    };
    const float enemy =
        withBonus(GlobalVariable::GetOtherLineupCombat(Raid::monster, &Raid::blackTech), Raid::handbookBonus);
    const float own = withBonus(GlobalVariable::GetOwnerLineupCombat(PlunderUIModel::battleLineUpList),
                                HandbookModel::HandbookBonus());
    if (enemy <= own) return;
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_MATCH_HIGH_WARFARE,
                               Format("enemy CombatPower:{0}self CombatPower:{1}", enemy, own));
}
