/*
 * Turns a list of creature ids into a line-up of pointers and answers simple questions about its
 * slots. A null pointer marks an empty slot, and the other methods count, find or write such
 * nulls.
 */
#include "features/creatures/line_up/line_up_slots.h"

#include <algorithm>

#include "engine/base/debug.h"
#include "map/creatures/monster_mgr.h"

void LineUpSlots::FindCreatures(std::vector<int>& onlyIds, PlunderLineUp& lineUp, BiologicalState state) {
    // The id 0 stands for an empty slot and stays, so that later ids keep their places. Removing a
    // missing creature moves them up: {5, 9, 7} without 9 becomes {5, 7}, and 7 goes to slot 1.
    std::erase_if(onlyIds, [](int onlyId) {
        if (onlyId == 0 || MonsterMgr::GetMonsterLineUp(onlyId)) return false;
        Debug::LogFormat("生物OnlyID:{0}不存在于玩家LineUp数据中，应该是被删除了", onlyId);
        return true;
    });
    lineUp.fill(nullptr);
    // Ids beyond the last slot are ignored; slots without an id stay null.
    for (std::size_t slot = 0; slot < std::min(onlyIds.size(), lineUp.size()); ++slot) {
        lineUp[slot] = MonsterMgr::GetMonsterLineUp(onlyIds[slot]);
        if (lineUp[slot]) lineUp[slot]->SetState(state, true);
    }
}

int LineUpSlots::CountFilled(const PlunderLineUp& lineUp) {
    return static_cast<int>(std::ssize(lineUp) - std::ranges::count(lineUp, nullptr));
}

int LineUpSlots::FirstEmpty(const PlunderLineUp& lineUp) {
    const auto empty = std::ranges::find(lineUp, nullptr);
    return empty == lineUp.end() ? -1 : static_cast<int>(empty - lineUp.begin());
}

void LineUpSlots::TakeOut(PlunderLineUp& lineUp, const PlunderLineUpData& creature) {
    std::ranges::replace(lineUp, &creature, nullptr);
}
