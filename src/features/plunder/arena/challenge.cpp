// The challenges in the arena: who fights.

#include "config/rows/map_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/battle/league_boss_war_mgr.h"
#include "features/battle/league_war_model.h"
#include "features/battle/world_war_mgr.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/raid_start.h"
#include "map/creatures/yoke_helper.h"

void WorldWarMgr::InitPlunderChallenge() {
    EnterBattleView("PlunderUI", "PlunderBattleUI");
}

// The order matters: InitPlunderChallenge hands both line-ups to warMgr, which must have them
// before the fight starts.
void LeagueWarModel::StartPlunderBossWar() {
    BeginWar(BattleType::PlunderBattle);
    InitPlunderChallenge();
    warMgr->Finghting();
}

void LeagueWarModel::InitPlunderChallenge() {
    constexpr float kWithoutLimit = 60'000;
    // Keeps the trophy count from before the fight, since the player's own count can change
    // afterwards.
    RaidStart::enterPlunderInProgressTropy = PlayerModel::Data().TrophyCount();
    // Clears the collected objects together with their id counter, so that a new challenge starts
    // without leftovers from the previous raid.
    PlunderInProgressModel::AllCollectData.clear();
    PlunderInProgressModel::tropyObjectIdCount = 0;
    progressTimer = kWithoutLimit;
    selfLineUpList = FightersOf(PlunderUIModel::battleLineUpList, &YokeHelper::AddOneMonster_Attacker);
    enemyLineUpList = FightersOf(PlunderInProgressModel::EnemyList, &YokeHelper::AddOneMonster_Defener);
    // Comes after both line-ups, which are built with YokeHelper's add functions for attacker and
    // defender.
    idList = YokeHelper::ReportActivatedYokes("");
    warMgr->Init(selfLineUpList, enemyLineUpList);
}
