#pragma once

#include "config/rows/const_values.h"

/// Constants that the game reads often, copied from their table. All are 0 until the tables are ready.
class ConstValueMgr {
public:
    static constexpr int Merge_Monster_Extra_Ap_ID = ConstValues::FirstMergeDragonAdditionalAp;
    static constexpr int Skip_Sleep_Extra_Ap_ID = ConstValues::SkipDragonRestAdditionAp;
    static constexpr int Chapter_MaxAP_ID = ConstValues::ChapterMaxAp;

    /// Looks up any constant in the table; returns 0 if it has no row.
    static int ValueOf(int id);

    /// Extra action points of a creature that hatches when eggs are merged.
    static int MergeExtraAp() { return mergeExtraAp; }
    /// Extra action points of a creature that is woken up for diamonds.
    static int SkipSleepExtraAp() { return skipSleepExtraAp; }
    /// Maximum number of action points that a chapter costs.
    static int ChapterMaxAp() { return chapterMaxAp; }

    /// Call once at the start. From then on, the constants are read each time the tables become ready.
    static void BindEvent();
    static void Response_InitializeConstValue();

private:
    static constinit int mergeExtraAp, skipSleepExtraAp, chapterMaxAp;
};
