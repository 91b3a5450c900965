#include "core/app/feature_reset.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/chapters/chapter_model.h"

void FeatureReset::Chapters(ResetMoment moment) {
    // Keep the run at all other moments, because the game may still be saved afterwards, and the save needs the run.
    if (moment == ResetMoment::RollBack || moment == ResetMoment::SignOut) ChapterModel::ForgetRun();
    if (moment != ResetMoment::SignOut) return;
    ChapterModel::ChapterDBDataDict().clear();
    ChapterChestModel::ChapterChestDic().clear();
    ChapterChestModel::ChapterChestSlotStateDic().clear();
}
