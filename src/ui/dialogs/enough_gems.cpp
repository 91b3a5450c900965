/*
 * Compares the player's gems with a price without spending them; a balance equal to the price is
 * enough, so 50 gems pass for 50.
 */
#include "ui/dialogs/enough_gems.h"

#include "config/dm_data_id.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "ui/windows/ui_mgr.h"

bool HasGemsOrSaysSo(int price) {
    if (PlayerModel::Data().CurrentGem() >= price) return true;
    UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(DMDataID::Gem));
    return false;
}
