#include "features/anniversary/outpost_model.h"
#include "windows/window_sample.h"

static const WindowSample outpost{"OutpostUI", [] {
                                      OutpostModel::unlockList = {true, true, true};
                                      UIMgr::ShowUI("OutpostUI");
                                  }};
