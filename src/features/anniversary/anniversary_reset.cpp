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
        AnniversaryModel::Forget();
    }
    if (moment == ResetMoment::ConnectionLost) {
        OutpostModel::RevertUpDataToMapObject();
        OutpostModel::ResetSaveTimeout();
        if (UIMgr::IsOpen("OutpostUI")) UIMgr::HideUI("OutpostUI");
    }
    // Let the next visit load the map again, to open the map's journal. The journal has closed with the connection, and
    // nothing else opens it while the player is on the home map.
    if (moment == ResetMoment::ConnectionLost || moment == ResetMoment::RollBack) AnniversaryModel::DropData();
}
