/*
 * Keeps two positions in the ordered lists of chains to create, one for buildings and one for
 * islanders, and turns them into shop goods. `BuildMSFindList` has to run first, as it fills the
 * lists and puts both positions at the start. `CheckScheduleFromHandBook` then moves them on
 * according to what the hand book shows as unlocked, and the change handler calls it once a
 * chain's goal is reached. The results go to `islandSchedule`, whose groups the two shop lookups
 * read.
 */
#include "features/island/entry/island_progress.h"

#include <ranges>

#include "config/island_schedule.h"
#include "config/rows/const_values.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/parts.h"
#include "features/island/island_tools.h"
#include "features/island/ms_hand_book_model.h"

constinit std::vector<std::vector<int>> IslandProgress::msFindList;
constinit int IslandProgress::playerScheduleIndex = 0, IslandProgress::buildingScheduleIndex = 0;

namespace {

/// How far the player has come in one of the two lists of `msFindList`: the islanders or the buildings to create.
struct Schedule {
    std::size_t list;
    MSHandBookEnum category;
    int &index, &type, &group;

    std::span<const int> Chains() const {
        if (list >= IslandProgress::msFindList.size()) return {};
        return IslandProgress::msFindList[list];
    }
    // Writes through the references, so a const schedule still changes the shared progress.
    // `place` must be a valid index unless the list is empty, which gives type 0. The group comes
    // from the chain's first level: type 12 looks up id 1201.
    void PointAt(int place) const {
        index = place;
        type = Chains().empty() ? 0 : Chains()[place];
        const auto firstLevel = TableDataMgr::GetSingleMapObjectData(type * 100 + 1);
        group = firstLevel ? firstLevel->greenHillGroup : 0;
    }
};
constexpr Schedule kSchedules[] = {
    {1, MSHandBookEnum::Home, IslandProgress::buildingScheduleIndex, islandSchedule.buildingScheduleType,
     islandSchedule.buildingScheduleGroup},
    {0, MSHandBookEnum::Player, IslandProgress::playerScheduleIndex, islandSchedule.playerScheduleType,
     islandSchedule.playerScheduleGroup},
};

/// Returns the goal of a chain: its last building, or its islander.
const MSHandBookSubData* GoalOf(const MSHandBookData& chain) {
    if (chain.subList.empty()) return nullptr;
    // An islander's chain may have its goal before the end of the list. The last entry is the
    // fallback.
    if (chain.data->illustrationID == static_cast<int>(MSHandBookEnum::Player)) {
        if (const MSHandBookSubData* islander = MSHandBookModel::GetNpcLockState(chain).second) return islander;
    }
    return &chain.subList.back();
}

bool IsComplete(const std::vector<MSHandBookData>& chains, int type) {
    return std::ranges::any_of(chains, [&](const MSHandBookData& chain) {
        // An id is the type times 100 plus the level, so 1205 / 100 gives type 12.
        const MSHandBookSubData* goal = GoalOf(chain);
        return goal && goal->id / 100 == type && !goal->lockState;
    });
}

RowPtr<MapObjectData> LastWith(int tag, int group) {
    RowPtr<MapObjectData> last;
    // There is no early exit, so the last matching row in table order wins.
    for (const auto& row : TableDataMgr::GetAllGreenHillDatas()) {
        if (row->tag == tag && row->group == group) last = TableDataMgr::GetSingleMapObjectData(row->id);
    }
    return last;
}

}  // namespace

std::vector<std::vector<int>> IslandProgress::ParseFindList(std::string_view text) {
    std::vector<std::vector<int>> lists;
    for (const auto group : std::views::split(text, '_')) {
        auto& list = lists.emplace_back();
        // Parts that are not numbers are dropped, but their list stays, so later lists keep their
        // index: "_2,4" gives {{}, {2, 4}}.
        for (const auto number : std::views::split(group, ',')) {
            if (const auto type = ReadNumber<int>(std::string_view(number.begin(), number.end())))
                list.push_back(*type);
        }
    }
    return lists;
}

void IslandProgress::BuildMSFindList() {
    const auto row = TableDataMgr::GetSingleConstValue(ConstValues::DavidivDynamicOutputList);
    if (msFindList.empty() && row) msFindList = ParseFindList(row->array);
    for (const Schedule& schedule : kSchedules) {
        schedule.PointAt(0);
        // Replaces the group that `PointAt` has just taken from the map object's row.
        const auto firstLevel = TableDataMgr::GetSingleGreenHillData(schedule.type * 100 + 1);
        schedule.group = firstLevel ? firstLevel->group : 0;
    }
}

void IslandProgress::CheckScheduleFromHandBook() {
    for (const Schedule& schedule : kSchedules) {
        if (!MSHandBookModel::dataDic().contains(schedule.category)) continue;
        const auto& chains = MSHandBookModel::dataDic().at(schedule.category);
        const int count = static_cast<int>(schedule.Chains().size());
        // The furthest complete chain counts, even if earlier ones are incomplete. With {3, 5, 7},
        // completing 5 points at place 2, and completing 7 stays there because of the `min`.
        for (int i = 0; i < count; ++i) {
            if (IsComplete(chains, schedule.Chains()[i])) schedule.PointAt(std::min(i + 1, count - 1));
        }
        if (schedule.group == 0) schedule.PointAt(0);
    }
}

void IslandProgress::Event_MSHandBookChangeHandler(const MSHandBookData& chain) {
    const auto category = static_cast<MSHandBookEnum>(chain.data->illustrationID);
    if (category != MSHandBookEnum::Home && category != MSHandBookEnum::Player) return;
    const MSHandBookSubData* goal = GoalOf(chain);
    if (goal && !goal->lockState) CheckScheduleFromHandBook();
}

RowPtr<MapObjectData> IslandProgress::GetCurrentBuildingShopId(int stage, int tag) {
    constexpr int kStagesOnOffer = 3;
    const int current = islandSchedule.buildingScheduleGroup;
    // The stages form a window that ends at the current group: for group 5, stages 1 to 3 give
    // groups 3 to 5. Below group 3 the window starts at 1. Stage 0 means the current group itself.
    return LastWith(tag, stage == 0 ? current : stage + std::max(current - kStagesOnOffer, 0));
}

RowPtr<MapObjectData> IslandProgress::GetCurrentPlayerShopId(int tag) {
    return LastWith(tag, islandSchedule.playerScheduleGroup);
}
