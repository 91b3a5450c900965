/*
 * Holds the player's shield, free raids and darkened cells, and collects the raids that the player
 * has not seen yet. Login data passes through `LoadDataFromServer`, but the free raids and cells
 * are taken over only when the server has all reports. Until then the number of free raids is
 * asked for again after a delay. Curing a cell, using a free raid and buying a shield change the
 * local data at once and queue a message, without waiting for an answer.
 */
#include "features/plunder/plunder_initial_prompt_ui_model.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/player/unanswered/own_deed.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "protocol/net_api_def.h"
#include "ui/notices/news.h"
#include "ui/windows/ui_mgr.h"

using Defence = PlunderInitialPromptUIModel;

constinit OwnedTimer Defence::shieldBreakTimer;
constinit bool Defence::buyingShield = false;

namespace {

constinit OwnedTimer retryTimer;

/// Loads the number of free raids after some seconds. Use this if the server has not received all reports yet, because
/// they may change the number.
void LoadFreeRaidsSoon() {
    // `LoadFreeRaids` comes back here while reports are still unsent, so the request repeats at
    // this interval until they are through.
    constexpr int kSecondsToRetry = 10;
    retryTimer = OpenOneTimerUntil(TimerMgr::GetSeconds() + kSecondsToRetry, &Defence::LoadFreeRaids);
}

void TellOfRaids() {
    // This may run long after it was requested, so it checks again whether the window is still
    // due.
    if (Defence::showPlunderInitialPromptUI) UIMgr::ShowUI("PlunderInitialPromptUI");
}

}  // namespace

void Defence::LoadDataFromServer(const GameProto::Plunder_data& data) {
    // If the window is still to open, its raids have not been shown yet and must be kept.
    // Otherwise they are left from an earlier showing.
    if (!showPlunderInitialPromptUI) bothPlunderDic.clear();
    // Protobuf returns the default instance for a message field that is not set, so comparing
    // addresses detects missing data.
    if (&data == &GameProto::Plunder_data::default_instance()) return Debug::Log("从服务器获取的掠夺的被攻击列表为空");

    shieldBreakTimer = OpenOneTimerUntil(Saturated(data.shield_break_time()));
    // With unsent reports the server's number is outdated. If the player has just used one of 3
    // free raids, loading it would turn the 2 back into 3.
    if (NetMgr::IsAllCachedDataSended(MapMode::Normol)) {
        LoadReportedData(data);
    } else {
        LoadFreeRaidsSoon();
    }

    Debug::Log("从服务器获取到掠夺被攻击列表--");
    // This fills `PlunderHistoryDefenceList`, which `FindUnseenRaids` reads, so it must come
    // first.
    PlunderBattleCombatRecordModel::LoadPlunderBattleCombatDefenceData(data);
    FindUnseenRaids();
}

void Defence::LoadReportedData(const GameProto::Plunder_data& data) {
    SetPlunderFreeTimes(static_cast<int>(data.free_count()));
    pointList.clear();
    for (const GameProto::Coord& cell : data.coord_list()) {
        pointList.emplace_back(static_cast<int>(cell.x()), static_cast<int>(cell.y()));
    }
}

void Defence::FindUnseenRaids() {
    for (const auto& raid : PlunderBattleCombatRecordModel::PlunderHistoryDefenceList) {
        if (raid->show_flag()) continue;
        // The server sends the same raids again at each login until the player has seen them.
        const bool isListed = std::ranges::any_of(bothPlunderDic, [&](const auto& listed) {
            // The same opponent may attack several times, so only the opponent and the start time
            // together identify a raid.
            return listed->enemy_id() == raid->enemy_id() && listed->start_time() == raid->start_time();
        });
        if (!isListed && bothPlunderDic.size() < kMostShown) bothPlunderDic.push_back(raid);
    }
    if (bothPlunderDic.empty()) return;
    showPlunderInitialPromptUI = true;
    TellWhenFree(&TellOfRaids);  // for a silent reconnect, after which no map is loaded
}

bool Defence::ClearPlunderMapGrid(Point point) {
    const auto found = std::ranges::find(pointList, point);
    if (found == pointList.end()) return false;
    GameProto::Plunder_del_dark event;
    GameProto::Coord& cell = *event.add_coord_list();
    cell.set_x(point.x);
    cell.set_y(point.y);
    NetMgr::CacheSend(NetAPIDef::eCTS_GAMESER_DEL_DARK_COORD, event, MapMode::Normol);
    // The cell leaves the list without waiting for an answer. A repeated call finds nothing,
    // returns false and sends no second report.
    pointList.erase(found);
    return true;
}

// --- free raids

void Defence::LoadFreeRaids() {
    Ask<GameProto::Login_data>(CmdProto::GetDataSaveIndex, [](const auto& answer) {
        // Without an answer the old number stays, and no further attempt is scheduled here.
        if (!answer) return;
        // Check this after the answer has arrived, because a report may have been queued while the
        // request was under way.
        if (!NetMgr::IsAllCachedDataSended(MapMode::Normol)) return LoadFreeRaidsSoon();
        SetPlunderFreeTimes(static_cast<int>(answer->plunder_data().free_count()));
    });
}

void Defence::SetPlunderFreeTimes(int count) {
    plunderFreeTimes = count;
    Event_FreeTimesChange();
}

void Defence::DelPlunderFreeTimes() {
    // Count this as an action of the player. Otherwise the report could be held back, because the player's tap on the
    // button was some time ago.
    const OwnDeed raid;
    // The number is not checked here, so callers must make sure that a free raid is left.
    // `Event_FreeTimesChange` is not raised.
    --plunderFreeTimes;
    NetMgr::CacheSend(CmdProto::FreePlunder, MapMode::Normol);
}

// --- the shield

float Defence::ShieldTimeLeft() {
    return TimerMgr::IsTimerOpen(shieldBreakTimer) ? TimerMgr::GetRemainTimeToFloat(shieldBreakTimer) : 0;
}

void Defence::SendToAddShieldTime(int id) {
    if (buyingShield) return;
    GameProto::Buy_plunder_time event;
    event.set_id(static_cast<std::uint32_t>(id));
    NetMgr::CacheSend(CmdProto::BuyProtectTime, event, MapMode::Normol);
    AddShieldBreakTime(id);
}

void Defence::AddShieldBreakTime(int id) {
    const auto row = TableDataMgr::GetSingleShieldData(id);
    // An unknown id counts as 0 seconds: it neither extends a running shield nor starts a new one.
    const float seconds = row ? static_cast<float>(row->time) : 0;
    if (TimerMgr::IsTimerOpen(shieldBreakTimer)) {
        // A running shield is extended, not replaced: 100 seconds left and a row of 3600 give
        // 3700.
        TimerMgr::AppendTime(shieldBreakTimer, seconds);
    } else if (seconds > 0) {
        shieldBreakTimer = OpenOneTimerUntil(TimerMgr::GetSeconds() + row->time);
    }
    buyingShield = false;
}

void Defence::BreakTheShield() {
    shieldBreakTimer = {};
    TDGAModel::UserDefineEvent(SelfEvent::SHEILD_GIVE_UP, "放弃护盾");
}

void PlunderInitialPromptUIModel::HearOfCuredCell(Point point) {
    // The points are cells of the home map, so cells cured elsewhere must not be looked up in the
    // list.
    if (IsIn(GameState::MainSceneMode)) ClearPlunderMapGrid(point);
}
