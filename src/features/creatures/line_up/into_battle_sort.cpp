/*
 * Turns a line-up's settings into the sorted list of creatures to choose from, and stores those
 * settings in the player's profile. Candidates leads the work: Filtered selects by role and bond,
 * creatures already placed are added back, and Compare orders the result by line-up state first
 * and by MeritOf second. The lists hold plain pointers and own no creature, so they are of use
 * only while the records exist.
 */
#include "features/creatures/line_up/into_battle_sort.h"

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/row_values.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "storage/saved_record.h"

namespace {
/// Returns the value to sort by; creatures with larger values come first.
double MeritOf(const PlunderLineUpData& creature, IntoBattleSortEnum rule) {
    // A creature without a config row counts as 0 under each rule, even for level and rarity,
    // which are read from elsewhere.
    if (!creature.monsterData) return 0;
    const MonsterAttributesData& row = *creature.monsterData;
    switch (rule) {
        using enum IntoBattleSortEnum;
        case Power:
            return row.fightingValue;
        case Level:
            return creature.objectData->level;
        case Rarity:
            return creature.objectData->rarity;
        case Life:
            return row.bloodVolume;
        case Attack:
            return row.unitDamage;
        case Collect:
            // Negated because larger values come first: rates 2 and 5 become -2 and -5, so the
            // creature with 2 leads.
            return -row.collectRate;
        case MoveSpeed:
            return row.moveSpeed;
    }
    // Reached only if the number is none of the rules; all creatures then tie on merit.
    return 0;
}

int FirstYokeOf(const PlunderLineUpData& creature) {
    // Only the first bond counts: a creature with {3, 7} passes the filter for 3 but not the one
    // for 7. No row or no bond gives 0, which is what the filter value 0 looks for.
    return creature.monsterData && !creature.monsterData->yokeTag.empty() ? creature.monsterData->yokeTag[0] : 0;
}
}  // namespace

int IntoBattleSort::Compare(const PlunderLineUpData& a, const PlunderLineUpData& b, BiologicalState member) const {
    const auto keyOf = [&](const PlunderLineUpData& creature) {
        // Outside the state asked for, lineUpState is ignored, so a creature placed in some other
        // kind of line-up ranks like an unplaced one.
        const int placed = creature.HasState(member) ? static_cast<int>(creature.lineUpState) : 0;
        // Pairs compare by their first part and use the second only on a tie, so (1, 10) comes
        // before (0, 500).
        return std::pair(placed, MeritOf(creature, sortRule));
    };
    if (keyOf(a) == keyOf(b)) return 0;
    // The larger key gives -1, which turns the order around so that the best comes first.
    return keyOf(a) > keyOf(b) ? -1 : 1;
}

std::vector<PlunderLineUpData*> IntoBattleSort::Filtered() const {
    // A vector of its own, so removing creatures below doesn't shorten the manager's lists.
    std::vector<PlunderLineUpData*> list;
    if (selectType == 0) {
        list = MonsterMgr::AllMonsterLineUpList();
    } else if (const auto* ofType = MonsterMgr::GetMonsterLineUpTypeList(MonsterType{selectType})) {
        // If the manager has no list for this role, the result stays empty.
        list = *ofType;
    }
    if (selectYoke != -1) {
        std::erase_if(list, [&](const PlunderLineUpData* creature) { return FirstYokeOf(*creature) != selectYoke; });
    }
    return list;
}

std::vector<PlunderLineUpData*> IntoBattleSort::Candidates(std::span<PlunderLineUpData* const> lineUp,
                                                           BiologicalState member) const {
    std::vector<PlunderLineUpData*> list = Filtered();
    for (PlunderLineUpData* placed : lineUp) {
        // Slots of the line-up may be null, and a placed creature that passed the filters is
        // already listed; adding it again would show it twice.
        if (placed && std::ranges::find(list, placed) == list.end()) list.push_back(placed);
    }
    // The test for less than 0 gives the strict order that sorting requires, where equal creatures
    // are not before each other. Being stable, the sort leaves ties in the order in which they
    // were listed.
    std::ranges::stable_sort(list, [&](const auto* a, const auto* b) { return Compare(*a, *b, member) < 0; });
    return list;
}

// --- the settings for raids and for boss fights, saved on the device

static constexpr std::string_view kPlunderSort = "BattlePlunderSort_{0}", kBossSort = "BattleBossSort_{0}";

void PlayerProfile::SavePlunderBattleSort(const IntoBattleSort& sort) {
    // Saving and loading must use the same key, and each kind of fight has its own, so changing
    // one leaves the other as it was.
    SaveRecord(kPlunderSort, sort);
}
std::shared_ptr<IntoBattleSort> PlayerProfile::LoadPlunderBattleSort() {
    return LoadOrMake<IntoBattleSort>(kPlunderSort);
}
void PlayerProfile::SaveLeagueBossBattleSort(const IntoBattleSort& sort) {
    SaveRecord(kBossSort, sort);
}
std::shared_ptr<IntoBattleSort> PlayerProfile::LoadLeagueBossBattleSort() {
    return LoadOrMake<IntoBattleSort>(kBossSort);
}
