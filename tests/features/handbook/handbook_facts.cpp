/*
 * Writes the handbook's entries, bonus and claimed rewards as named texts, through two functions
 * that are handed to `Kept` objects.
 */
#include "engine/base/format.h"
#include "features/handbook/hand_book_reward_model.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/handbook_nodes.h"
#include "game/kept.h"

static void ReadEntries(Facts& facts) {
    for (const auto& [groupId, group] : HandbookModel::GroupDataDic()) {
        for (const auto& chain : group->ObjectTypeDataList()) {
            for (const auto& [id, entry] : chain->GoodsDataDic()) {
                // A locked entry leaves no fact, so unlocking one adds a key instead of changing a
                // value.
                if (entry->Status() == HandbookStatus::Locked) continue;
                facts[Format("handbook entry {0}", id)] =
                    entry->Status() == HandbookStatus::Unlocked ? "viewed" : "new";
            }
        }
    }
}

static void ReadRewards(Facts& facts) {
    facts["handbook bonus"] = TextOf(HandbookModel::SeverBonus());
    // The list is refreshed before it is read below.
    HandBookRewardModel::HandBookRefreshData();
    for (const auto& line : HandBookRewardModel::HandBookRewardList()) {
        // Just the number of claimed rewards is recorded, not which ones they are.
        facts[Format("handbook rewards of line {0}", line->SoreIndex)] = TextOf(line->recievedList.size());
    }
}

/// The entries are `Cured`, so they are not compared while land is being cured: the objects on it may add entries.
static const Kept entries{Kept::Cured, &ReadEntries}, rewards{Kept::Played, &ReadRewards};
