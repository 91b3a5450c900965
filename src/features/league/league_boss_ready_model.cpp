/*
 * Keeps the player's line-up for boss attacks and works out the price of the next attack. The
 * saved ids in `battleServerData` are read from the device first, and `InitData` turns them into
 * creatures once the home map has loaded or its creatures change. Edits go the other way: they
 * change `battleLineUpList`, and `RefreshLineUpList` copies the slots back to ids and saves them.
 * Separately, server replies and `CountAttack` set `attackCount`, from which the price and the
 * refresh timer follow.
 */
#include "features/league/league_boss_ready_model.h"

#include "config/rows/player_rows.h"
#include "core/app/const_value_mgr.h"
#include "core/app/game_state.h"
#include "core/app/is_in.h"
#include "core/basics/saturated.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/json_if_good.h"
#include "features/battle/league_war_model.h"
#include "features/creatures/line_up/line_up_slots.h"
#include "features/league/boss/boss_war_report.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_records.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "storage/result_table.h"
#include "ui/windows/ui_mgr.h"

void LeagueBossReadyModel::LoadPlunderFromLocalCache() {
    // Removing the handler before adding it keeps it registered once, however often the cache is
    // loaded. This happens before the check for an open cache, so the map handler is set even if
    // nothing can be read.
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&OnMapLoaded);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&OnMapLoaded);
    battleServerData.clear();
    if (!LocalCache::IsOpen()) return;

    const ResultTable table = LocalCache::LoadTable("LeagueCache");
    if (!table.HasColumn("League_CacheData")) return LocalCache::LeagueCacheDropAndCreate();
    if (table.RowCount() == 0) Debug::Log("缓存中数据为Null");
    for (std::size_t row = 0; row < table.RowCount(); ++row) {
        // Each row replaces the ids of the row before it, and ids that can't be parsed leave an
        // empty line-up.
        battleServerData = FromJsonIfGood<std::vector<int>>(table.Text(row, "attack_army"), "attack_army")
                               .value_or(std::vector<int>());
        std::ranges::for_each(battleServerData, &MonsterMgr::ReserveOnlyId);
        if (const auto cached =
                FromJsonIfGood<LeagueCacheData>(table.Text(row, "League_CacheData"), "League_CacheData")) {
            // The value comes from a file, so it is forced into the valid range: a saved 0 becomes
            // 1. If the settings can't be parsed, the speed and the red dot keep their current
            // values.
            LeagueWarModel::AddSpeedIndex = std::clamp(cached->addSpeed, 1, LeagueWarModel::Max_Speed);
            LeagueBossUIModel::showTip = cached->showTip;
        }
    }
}

void LeagueBossReadyModel::LoadSortData() {
    // `std::exchange` returns the old flag, so the profile is read on the first call only, and
    // later calls don't overwrite a rule chosen since then.
    if (!std::exchange(isSortLoaded, true)) sort = {.sortRule = PlayerProfile::LoadLeagueBossBattleSort()->sortRule};
}

void LeagueBossReadyModel::OnMapLoaded() {
    if (!IsIn(GameState::MainSceneMode)) return;
    InitData();
    BossWarReport::SettleUnanswered();
}

void LeagueBossReadyModel::BindEvent() {
    // Both events refill the whole line-up, whichever creature was added or removed.
    for (auto* event :
         {&MapObject::Event_AddMonsterWhenGameProgress, &MapObject::Event_RemoveMonsterWhenGameProgress}) {
        event->Add([](MapObject&) {
            if (IsIn(GameState::MainSceneMode)) InitData();
        });
    }
}

void LeagueBossReadyModel::InitData() {
    // The list holds plain pointers to creatures, so it is emptied before the line-up is looked up
    // again.
    OperateMonsterList.clear();
    LineUpSlots::FindCreatures(battleServerData, battleLineUpList, BiologicalState::LeagueBossAttack);
}

// --- the price

void LeagueBossReadyModel::LoadDataFromServer(const GameProto::Alliance_boss_level_response& reply) {
    attackCount = Saturated(reply.attack_count());
    attackCountEnd = reply.refresh_time();
    bossesEnd = static_cast<std::int64_t>(reply.data().refresh_time());
    FollowAttackCount();
}

void LeagueBossReadyModel::CountAttack(std::int64_t dayEnd) {
    // Ignores an attack whose day is over, either because newer data has moved `attackCountEnd` or
    // because that time has passed. Otherwise an attack begun before the reset would make the
    // first attack of the new day cost diamonds.
    if (dayEnd != attackCountEnd || TimerMgr::GetSeconds() >= attackCountEnd) return;
    ++attackCount;
    FollowAttackCount();
}

void LeagueBossReadyModel::FollowAttackCount() {
    constexpr int kAfterTheServer = 10;
    // With no attacks counted, the next one is already free, so 0 is passed instead of an end
    // time. Otherwise the timer ends 10 seconds after the server's reset, so that the request
    // finds the new count.
    attackRefreshTime = OpenOneTimerUntil(attackCount >= 1 ? attackCountEnd + kAfterTheServer : 0, &refreshTimeOver);
    Event_RefreshUI();
}

void LeagueBossReadyModel::refreshTimeOver() {
    const LoadQuestions questions;
    if (!UIMgr::IsOpen("LeagueBossUI")) LeagueBossUIModel::LoadServerData();
}

int LeagueBossReadyModel::GetCostDiamondCount() {
    constexpr int kDearestAttack = 6;
    if (attackCount <= 0) return 0;
    // Example: 1 attack made gives 0 doublings and the base price, 3 give 2 doublings and 4 times
    // the base, 6 or more give 5 doublings and 32 times the base. The limit also keeps the shift
    // small.
    const int doublings = std::min(attackCount, kDearestAttack) - 1;
    return ConstValueMgr::ValueOf(ConstValues::AllianceChallengeBossBaseDiamond) * (1 << doublings);
}

// --- the slots

const std::vector<PlunderLineUpData*>& LeagueBossReadyModel::GetMonsterTypeData_Sort() {
    // The result is stored so that a reference can be returned. The next call replaces its
    // contents.
    OperateMonsterList = sort.Candidates(battleLineUpList, BiologicalState::LeagueBossAttack);
    return OperateMonsterList;
}

int LeagueBossReadyModel::SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b) {
    return sort.Compare(a, b, BiologicalState::LeagueBossAttack);
}

int LeagueBossReadyModel::FindLineUpPostion() {
    return LineUpSlots::FirstEmpty(battleLineUpList);
}

int LeagueBossReadyModel::GetCurrentBattleLineUpMount() {
    return LineUpSlots::CountFilled(battleLineUpList);
}

void LeagueBossReadyModel::OnCancelLineUp(PlunderLineUpData* creature) {
    if (!creature) return;
    // Both the creature's state and its slot must be cleared, or the two would disagree about
    // whether it is in the line-up.
    creature->SetState(BiologicalState::LeagueBossAttack, false);
    LineUpSlots::TakeOut(battleLineUpList, *creature);
}

// Writes one id per slot, with 0 for an empty one, so that creatures return to the same places.
// Slots with creature 7, nothing and creature 9 become 7, 0, 9.
void LeagueBossReadyModel::RefreshLineUpList() {
    battleServerData.clear();
    for (const PlunderLineUpData* creature : battleLineUpList)
        battleServerData.push_back(creature ? creature->monsterOnlyId : 0);
    LocalCache::SaveLeagueData();
}
