/*
 * Reads the raid feature's static models into named text facts, so that the state before and after
 * a restart can be compared as plain strings. Each reader fills keys of its own and changes
 * nothing in the models. The static objects at the end pair each reader with a kind of keeping.
 */
#include "core/app/global_variable.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_battle_player_cache_data.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "game/kept.h"
#include "map/creatures/plunder_line_up_data.h"
#include "protocol/messages.h"

static void ReadLineUps(Facts& facts) {
    // Compare only the order of the creatures, because a restart closes gaps in the line-up. Skip the line-up that is
    // being edited, because it is not saved yet. Away from home, the creatures are not loaded.
    const GameState state = GlobalVariable::GetGameState();
    const bool isHome = state == GameState::MainSceneMode || state == GameState::ChooseLevelMode;
    const auto addLineUp = [&](const char* name, const PlunderLineUp& lineUp) {
        // The test compares addresses, so the line-up must be passed on by reference. A copy would
        // never match the line-up in the editor.
        if (!isHome || &lineUp == PlunderUIModel::GetCurrentLineupData()) return;
        std::string& members = facts[name];
        for (const PlunderLineUpData* creature : lineUp) {
            if (creature) members += Format("{0} ", creature->monsterOnlyId);
        }
    };
    addLineUp("line-up of attack", PlunderUIModel::battleLineUpList);
    addLineUp("line-up of defence", PlunderUIModel::defensiveLineUpList);
}

static void ReadRaids(Facts& facts) {
    const auto& running = PlunderInProgressModel::abnormalExitList;
    const auto& raids = running.empty() ? PlunderUIModel::abnormalData : running;
    // A running raid takes precedence, and the stored data counts only while the running list is
    // empty. If both are empty, the fact is missing.
    if (!raids.empty())
        facts["raid"] = Format("against {0}, {1} others paid for", raids.back().enemyId, raids.back().nextMount);
    facts["free raids"] = TextOf(PlunderInitialPromptUIModel::PlunderFreeTimes());
    // The text grows in list order, so the same attacks in another order count as a difference.
    for (const auto& attack : PlunderBattleCombatRecordModel::PlunderHistoryAttackList) {
        facts["attacks"] += Format("{0}: {1} {2}; ", attack->enemy_id(), attack->trophy_change(), attack->win_flag());
    }
}

static void ReadSortRule(Facts& facts) {
    facts["line-ups sorted by"] = TextOf(static_cast<int>(PlunderUIModel::sort.sortRule));
}

static const Kept lineUps{Kept::Fetched, &ReadLineUps}, raids{Kept::Booked, &ReadRaids};
static const Kept sortRule{Kept::Loose, &ReadSortRule};
