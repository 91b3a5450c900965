/*
 * Subscribes the island's model to changes of the handbook and of the glory level.
 */
#include "features/island/ms_model.h"

#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"

void MSModel::BindEvent() {
    MSHandBookModel::Event_MSHandBookChange.Add(&Event_MSHandBookChangeHandler);
    MSGloryModel::Event_LevelChange.Add(&Event_LevelChangeHandler);
}
