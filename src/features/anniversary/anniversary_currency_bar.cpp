#include "features/anniversary/anniversary_currency_bar.h"

#include "assets/animations/anim_mgr.h"
#include "assets/sound/sound_mgr.h"
#include "core/app/dm_data_id.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/main/backpack_model.h"

template class RegisterClass<AnniversaryCurrencyBar>;

static constexpr int kShownCurrency = static_cast<int>(DMDataID::AnniversaryCurrency);

void AnniversaryCurrencyBar::FirstStep() {
    button->clicked.Add(this, [this] { Event_OnClick(); });
    RefreshValueWithoutAnimation();
    BackpackModel::Event_OneBackpackItemChanged.Add(this, [this](int id, int change) {
        if (id == kShownCurrency && change < 0) RefreshValueWithAnimation();
    });
}

void AnniversaryCurrencyBar::RefreshValueWithoutAnimation() {
    text->SetText(TextOf(BackpackModel::GetCount(kShownCurrency)));
}

void AnniversaryCurrencyBar::RefreshValueWithAnimation() {
    AnimMgr::PlayNumberAnimation(*text, AnimMgr::ShownNumber(*text), BackpackModel::GetCount(kShownCurrency), 0.3f);
}

void AnniversaryCurrencyBar::PlayArrivalSound() {
    SoundMgr::PlayGetResource();
}

Label& AnniversaryCurrencyBar::Number() {
    return *text;
}
