#include "core/app/feature_reset.h"
#include "features/anniversary/anniversary_model.h"
#include "features/anniversary/outpost_model.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Anniversary(ResetMoment moment) {
    if (moment == ResetMoment::SignOut) AnniversaryModel::Forget();
    if (moment == ResetMoment::ConnectionLost) {
        OutpostModel::RevertUpDataToMapObject();
        OutpostModel::ResetSaveTimeout();
        if (UIMgr::IsOpen("OutpostUI")) UIMgr::HideUI("OutpostUI");
    }
    // Make the next visit load the map again, because only loading reopens the map's `MapJournal`, which was closed
    // with the connection.
    if (moment == ResetMoment::ConnectionLost || moment == ResetMoment::RollBack) AnniversaryModel::DropData();
}
