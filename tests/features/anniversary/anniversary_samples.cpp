/*
 * Registers two window samples: the outpost's window, and the unlock tip with its anniversary
 * type.
 */
#include "features/anniversary/entrance/duplicate_entry_unlock_tip_ui_ctrl.h"
#include "features/anniversary/outpost_model.h"
#include "windows/window_sample.h"

static const WindowSample outpost{"OutpostUI", [] {
                                      // Set before ShowUI, because the call passes only the
                                      // window's name and no seats.
                                      OutpostModel::unlockList = {true, true, true};
                                      UIMgr::ShowUI("OutpostUI");
                                  }};
static const WindowSample opened{"DuplicateEntryUnlockTipUI", [] {
                                     UIMgr::ShowUI("DuplicateEntryUnlockTipUI", EntryUnlockTipType::AnniversaryUnLock);
                                 }};
