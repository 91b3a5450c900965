/*
 * Requests the state of the alliance's bosses and builds the list that the windows show. A
 * successful answer passes through `Init`, which joins the table rows with the server's entries,
 * then through `LeagueBossReadyModel`, and only then are listeners told. `Init` also starts a
 * timer that requests the data again after the bosses' revival, so each good answer schedules the
 * next request.
 */
#include "features/league/league_boss_ui_model.h"

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_model.h"
#include "features/league/league_timers.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

void LeagueBossUIModel::ClientRequest_LeagueBossData() {
    const LoadQuestions questions;
    GameProto::Alliance_boss_level_event event;
    event.set_type(GameProto::ACT_BOSS_LEVEL_TYPE_GET_DATA);
    Ask<GameProto::Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss, event, [](const auto& answer) {
        // A missing answer, a failed status and an answer without data are treated alike: the
        // previous list and timer stay as they are.
        if (!answer || answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS || !answer->has_data()) {
            return Event_NoDataCome();
        }
        // The boss list is filled first, because `LoadDataFromServer` already raises an event of
        // its own.
        Init(*answer);
        LeagueBossReadyModel::LoadDataFromServer(*answer);
        Event_NewDataCome();
    });
}

void LeagueBossUIModel::Init(const GameProto::Alliance_boss_level_response& reply) {
    constexpr std::int64_t kAfterTheServer = 10;
    bossLevelData = std::make_shared<GameProto::Alliance_boss_level_data>(reply.data());
    const std::int64_t seconds = LeagueTimers::SecondsUntil(Saturated(bossLevelData->refresh_time())) + kAfterTheServer;
    // The timer ends 10 seconds after the server's time. If the sum is 0 or less, the wait is
    // still 10 seconds, so that an outdated time doesn't cause one request after another without a
    // pause.
    LeagueTimers::Restart(refreshTime, seconds > 0 ? seconds : kAfterTheServer, &BossRankTimerOver);

    allLeagueBossItemDataList.clear();
    // `current` is a list index, -1 if unknown, in which case no item is marked. This relies on
    // the table being ordered by level, starting at 1.
    const int ceiling = LeagueModel::MaxBossLevel(), current = GetIsAttackingBoss();
    for (const auto& row : TableDataMgr::GetAllBossLevelDatas()) {
        const int index = static_cast<int>(allLeagueBossItemDataList.size());
        // `serverData` points at one entry but shares ownership of the whole message, so an item
        // stays valid after `bossLevelData` is replaced.
        allLeagueBossItemDataList.push_back({.data = TableDataMgr::GetSingleBossAttributesData(row->bossId),
                                             .bossLevelData = row,
                                             .serverData = {bossLevelData, GetBossLevelData(row->id)},
                                             .canAttack = index < ceiling,
                                             .bossLevelId = row->bossId,
                                             .isAttacking = index == current});
    }
}

const GameProto::Boss_level_data* LeagueBossUIModel::GetBossLevelData(int level) {
    if (!bossLevelData) return nullptr;
    for (const auto& entry : bossLevelData->level_list()) {
        // `std::cmp_equal` compares the values correctly even if their signedness differs.
        if (std::cmp_equal(entry.level(), level)) return &entry;
    }
    return nullptr;
}

// Looks levels up by number, so the order of the server's entries doesn't matter. If levels 1 and
// 2 are dead and 3 is alive, the result is index 2.
int LeagueBossUIModel::GetIsAttackingBoss() {
    const int count = bossLevelData ? bossLevelData->level_list_size() : 0;
    for (int level = 1; level <= count; ++level) {
        const auto* entry = GetBossLevelData(level);
        if (!entry) return -1;  // no data: this boss may still be alive
        if (!entry->is_dead()) return level - 1;
    }
    // All are dead, or there are no entries, in which case this gives -1.
    return count - 1;
}

void LeagueBossUIModel::BossRankTimerOver() {
    const LoadQuestions questions;
    ClientRequest_LeagueBossData();
    // The red dot is set without waiting for the answer, so it appears even if the request fails.
    showTip = true;
}
