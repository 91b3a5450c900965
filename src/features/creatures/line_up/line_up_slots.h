#pragma once

#include <vector>

#include "map/creatures/plunder_line_up_data.h"

/// Reads and changes the slots of a line-up.
struct LineUpSlots {
    /// Fills the line-up with the creatures that have these ids and sets their state. Removes the ids of creatures that
    /// no longer exist.
    static void FindCreatures(std::vector<int>& onlyIds, PlunderLineUp& lineUp, BiologicalState state);
    static int CountFilled(const PlunderLineUp& lineUp);
    static int FirstEmpty(const PlunderLineUp& lineUp);  ///< index of the slot, or -1
    static void TakeOut(PlunderLineUp& lineUp, const PlunderLineUpData& creature);
};
