/*
 * Turns the server's reply about an opponent into a running raid. A caller first tests the reply
 * with `CheckUsable` and the price with `CanPay`, then uses `Pay` and `Enter`. `Enter` closes the
 * windows of the garden and calls `LoadOpponent`, which fills the board and
 * `PlunderInProgressModel`. `ReportStrengths` reads that model, so it has to follow the loading.
 */
#include "features/plunder/raid/raid_match.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "features/handbook/handbook_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/raid_start.h"
#include "map/board/map_mgr.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

using Defence = PlunderInitialPromptUIModel;
using Raid = PlunderInProgressModel;

bool RaidMatch::CheckUsable(const GameProto::Plunder_response& reply) {
    const auto state = reply.state();
    // An opponent may be another player or one controlled by the computer. Any other state means
    // that there is nobody to raid.
    if (state == GameProto::PLUNDER_WAR_STATE_SUCCESS || state == GameProto::PLUNDER_WAR_STATE_MATCH_AI) return true;
    Debug::Log("请求玩家失败返回状态" + GameProto::Plunder_event_state_Name(state));
    return false;
}

bool RaidMatch::CanPay() {
    return Defence::PlunderFreeTimes() >= 1 || PlayerModel::Data().CurrentGold() >= RaidStart::PLUNDER_COST_COUNT;
}

// Checks free raids in the same order as `CanPay`: with 1 free raid and no gold, the raid is used
// up and the gold stays untouched. The gold is not checked here, so call `CanPay` first.
void RaidMatch::Pay() {
    if (Defence::PlunderFreeTimes() >= 1) return Defence::DelPlunderFreeTimes();
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_MONEY, GameProto::ECMT_BUY_LEVEL_TIME,
                                            -RaidStart::PLUNDER_COST_COUNT);
}

void RaidMatch::Enter(GameProto::Plunder_response& reply) {
    if (Defence::ShieldTimeLeft() > 0) Defence::BreakTheShield();
    UIMgr::HideUI("PlunderUI");
    UIMgr::HideUI("MainUI");
    // Remembers the trophies from before the raid, while its result cannot have changed them yet.
    RaidStart::enterPlunderInProgressTropy = PlayerModel::Data().TrophyCount();
    // The map has to be loaded before the window is shown, because `RaidMap::IsLoadedByWindow`
    // returns false.
    LoadOpponent(reply, true);
    UIMgr::ShowUI("PlunderInProgressUI");
    SoundMgr::PlayPlunderBGM();
}

void RaidMatch::LoadOpponent(GameProto::Plunder_response& reply, bool isHaveLoading) {
    // Works on the reply's own grid, so it must run before the grid is copied for `MapMgr`. This
    // is why the reply is not const.
    UnknownIDHandlerModel::CheckMapDataChangeUnknownID(*reply.mutable_grid());
    std::vector<GameProto::Sky_data> sky;
    for (const auto& [key, object] : reply.sky()) sky.push_back(object);
    MapMgr::LoadPlunderData({reply.grid().begin(), reply.grid().end()}, std::move(sky), isHaveLoading);
    Raid::ParseFromProtobuffData(reply);
}

void RaidMatch::ReportFound(const GameProto::Plunder_response& reply) {
    // Every state other than success counts as a computer opponent here, so pass only replies that
    // `CheckUsable` has accepted.
    const bool isPlayer = reply.state() == GameProto::PLUNDER_WAR_STATE_SUCCESS;
    TDGAModel::UserDefineEvent(isPlayer ? SelfEvent::PLUNDER_MATCH_PLAYER : SelfEvent::PLUNDER_MATCH_AI,
                               TextOf(reply.dest_user_id()));
}

void RaidMatch::ReportStrengths() {
    TDGAModel::PlunderMatchCupRecording(PlayerModel::Data().TrophyCount(), Raid::OtherPlayerTrophyMount);
    // The bonus is a fraction of the power: 1000 with a bonus of 0.2 gives 1200.
    const auto withBonus = [](int power, float bonus) {
        return static_cast<float>(power) + bonus * static_cast<float>(power);
    };
    const float enemy =
        withBonus(GlobalVariable::GetOtherLineupCombat(Raid::monster, &Raid::blackTech), Raid::handbookBonus);
    const float own = withBonus(GlobalVariable::GetOwnerLineupCombat(PlunderUIModel::battleLineUpList),
                                HandbookModel::HandbookBonus());
    // Only a stronger enemy is reported. Equal strengths are not.
    if (enemy <= own) return;
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_MATCH_HIGH_WARFARE,
                               Format("enemy CombatPower:{0}self CombatPower:{1}", enemy, own));
}
