/*
 * Sets 120 gems before the purchase window opens for id 9, so the window starts with that balance.
 */
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "windows/window_sample.h"

static const WindowSample purchase{"PurchaseSpecialItemUI", [] {
                                       PlayerModel::Data().SetCurrentGem(120);
                                       UIMgr::ShowUI("PurchaseSpecialItemUI", 9);
                                   }};
