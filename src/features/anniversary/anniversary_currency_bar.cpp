/*
 * Shows the backpack's count of the anniversary currency and animates it when some is spent.
 */
#include "features/anniversary/anniversary_currency_bar.h"

#include "config/dm_data_id.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/player/backpack_model.h"

template class RegisterClass<AnniversaryCurrencyBar>;

static constexpr int kShownCurrency = static_cast<int>(DMDataID::AnniversaryCurrency);

void AnniversaryCurrencyBar::FirstStep() {
    CurrencyBar::FirstStep();
    BackpackModel::Event_OneBackpackItemChanged.Add(this, [this](int id, int change) {
        // A gain, such as `change` = 5, is skipped here; `HearOfTap` starts the fly-in animation
        // for it.
        if (id == kShownCurrency && change < 0) RefreshValueWithAnimation();
    });
}

int AnniversaryCurrencyBar::Amount() const {
    return BackpackModel::GetCount(kShownCurrency);
}
