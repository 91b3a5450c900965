#include "core/app/feature_reset.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/anniversary/outpost_model.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Anniversary(ResetMoment moment) {
    if (moment == ResetMoment::SignOut) {
        YearAttendanceModel::Forget();
        FireworkActivityModel::Forget();
    }
    if (moment == ResetMoment::ConnectionLost) {
        AnniversaryModel::Initializing = false;
        OutpostModel::RevertUpDataToMapObject();
        OutpostModel::ResetSaveTimeout();
        if (UIMgr::IsOpen("OutpostUI")) UIMgr::HideUI("OutpostUI");
    }
    if (moment == ResetMoment::RollBack || moment == ResetMoment::SignOut) AnniversaryModel::Initialized = false;
    // STUB: forget the player at ResetMoment::SignOut
}
