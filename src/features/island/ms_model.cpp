#include "features/island/ms_model.h"

#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "ui/windows/ui_mgr.h"

void MSModel::BindEvent() {
    MSHandBookModel::Event_MSHandBookChange.Add(&Event_MSHandBookChangeHandler);
    MSGloryModel::Event_LevelChange.Add(&Event_LevelChangeHandler);
    UIMgr::Event_UIHide.Add(&AskAgainAfterReconnect);
}
