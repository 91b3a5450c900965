#pragma once

#include "config/rows/const_values.h"

/// The constants that the game reads often, kept from their table. All are 0 until the tables are ready.
class ConstValueMgr {
public:
    static constexpr int Merge_Monster_Extra_Ap_ID = ConstValues::FirstMergeDragonAdditionalAp;
    static constexpr int Skip_Sleep_Extra_Ap_ID = ConstValues::SkipDragonRestAdditionAp;
    static constexpr int Chapter_MaxAP_ID = ConstValues::ChapterMaxAp;

    /// Any constant, looked up now; 0 without a row.
    static int ValueOf(int id);

    /// Extra action points of a creature that a merge produces from first-class eggs.
    static int MergeExtraAp() { return mergeExtraAp; }
    /// Extra action points of a creature that is woken for diamonds.
    static int SkipSleepExtraAp() { return skipSleepExtraAp; }
    /// Most action points that a chapter asks for.
    static int ChapterMaxAp() { return chapterMaxAp; }

    /// Reads the constants again whenever the tables may have changed.
    static void BindEvent();
    static void Response_InitializeConstValue();

private:
    static constinit int mergeExtraAp, skipSleepExtraAp, chapterMaxAp;
};
