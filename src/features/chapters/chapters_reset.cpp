#include "core/app/feature_reset.h"
#include "features/chapters/chapter_model.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Chapters(ResetMoment moment) {
    // Keep the current run after `ConnectionLost` and `Reload`, because it can still be saved after these resets.
    if (moment == ResetMoment::RollBack || moment == ResetMoment::SignOut) ChapterModel::ForgetRun();
    // This window remembers the chapter that the player has just completed.
    if (moment == ResetMoment::SignOut) UIMgr::DestoryUI("ChapterSelectUI");
}
