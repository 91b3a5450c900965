/*
 * Supplies a currency bar with the player's `LingShi` count and starts an animated refresh when
 * that count's event fires; the number carried by the event is ignored.
 */
#include "features/island/screen/ms_currency_bar.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<MSCurrencyBar>;

void MSCurrencyBar::FirstStep() {
    CurrencyBar::FirstStep();
    PlayerModel::Data().Event_LingShiCountChanged.Add(this, [this](int) { RefreshValueWithAnimation(); });
}

int MSCurrencyBar::Amount() const {
    return PlayerModel::Data().LingShi();
}
