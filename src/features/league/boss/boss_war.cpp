// The alliance's attacks on a boss: who fights, how much life the boss has left, and the reward.

#include "assets/sound/sound_mgr.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/common_reward_data.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "features/battle/league_boss_war_mgr.h"
#include "features/battle/league_war_model.h"
#include "features/battle/world_war_mgr.h"
#include "features/league/league_boss_ready_model.h"
#include "map/creatures/yoke_helper.h"
#include "protocol/messages.h"

constinit std::int64_t LeagueWarModel::bosstotalLife = 2000;
constinit std::shared_ptr<GameProto::Boss_level_data> LeagueWarModel::bossLevelData;

void WorldWarMgr::InitLeagueBoss() {
    EnterBattleView("LeagueUI", "LeagueBossUI");
    SoundMgr::PlayLeaguebossBGM();
}

// All three table rows are checked before `BeginWar`, so a missing one ends the attempt with an
// error and no war begun. Without boss data the level is taken as 0.
void LeagueWarModel::StartLeagueBossWar() {
    const int level = bossLevelData ? static_cast<int>(bossLevelData->level()) : 0;
    const auto boss = TableDataMgr::GetSingleBossAttributesData(level);
    if (!boss || !TableDataMgr::GetSingleBossLevelData(level) || !TableDataMgr::GetSingleMapObjectData(boss->bossId)) {
        return Debug::LogErrorFormat("The boss of level {0} is not in the tables", level);
    }
    BeginWar(BattleType::LegueBoss);
    // `levelId` and `bossId` must be set before `InitLeagueBoss`, which copies both into the
    // boss's line-up entry. `GetBossReward` also finds its row by `levelId`.
    levelId = level;
    bossId = boss->bossId;
    InitLeagueBoss();
    SetTimeScale(AddSpeedIndex);
    warMgr->Finghting();
}

void LeagueWarModel::InitLeagueBoss() {
    selfLineUpList = FightersOf(LeagueBossReadyModel::battleLineUpList, &YokeHelper::AddOneMonster_Attacker);
    bosstotalLife = static_cast<std::int64_t>(bossLevelData->total_hd());
    // The boss starts with the life that the server's data says is left, not with full life.
    bossRemainLife = static_cast<std::int64_t>(bossLevelData->cur_hd());
    progressTimer = WAR_TIME;

    // The boss is the only enemy, and its entry must be complete before `warMgr` gets both
    // line-ups.
    enemyLineUpList = {std::make_shared<LeagueWarLineUpData>()};
    LeagueWarLineUpData& boss = *enemyLineUpList.front();
    boss.id = bossId;
    boss.isBoss = true;
    boss.remainLife = BossRemainLife();
    boss.bossLevelIndex = levelId;
    warMgr->Init(selfLineUpList, enemyLineUpList);
    idList = YokeHelper::ReportActivatedYokes(",");
}

float LeagueWarModel::BOSSProgress() {
    // Both numbers become `float` before the division, since whole numbers would give 0 for
    // anything below full life: 500 of 2000 gives 0.25. A total of 0 gives 0 instead of dividing
    // by zero.
    return bosstotalLife > 0 ? static_cast<float>(BossRemainLife()) / static_cast<float>(bosstotalLife) : 0;
}

std::string LeagueWarModel::BOSSProgressString() {
    return GlobalVariable::IntToString(static_cast<float>(BossRemainLife())) + "/" +
           GlobalVariable::IntToString(static_cast<float>(bosstotalLife));
}

// Draws anew on each call, so two calls for the same war can return different loot. Keep the
// result if it is needed again. The list is empty if no row has the id `levelId`.
std::vector<CommonRewardData> LeagueWarModel::GetBossReward() {
    std::vector<CommonRewardData> rewards;
    const auto addFixed = [&](const RowList<int>& itemAndCount) {
        // The list holds an item id and its count. A shorter list gives no reward.
        if (itemAndCount.size() >= 2) rewards.emplace_back(itemAndCount[0], itemAndCount[1]);
    };
    const auto addDrawn = [&](const OutputData* rule, const RowList<int>& counts) {
        const auto item = rule ? rule->GetOutputResult() : nullptr;
        // Here the rule picks the item and the two numbers are the bounds of its random count. A
        // missing rule, a draw without a result or a short list adds nothing.
        if (item && counts.size() >= 2) rewards.emplace_back(item->id, RandomInt(counts[0], counts[1]));
    };
    for (const auto& level : TableDataMgr::GetAllBossLevelDatas()) {
        if (level->id != levelId) continue;
        addFixed(level->output4);
        addDrawn(level->output1.get(), level->count1);
        addDrawn(level->output2.get(), level->count2);
        addFixed(level->output3);
    }
    return rewards;
}
