#include "features/island/screen/ms_currency_bar.h"

#include "assets/animations/anim_mgr.h"
#include "assets/sound/sound_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<MSCurrencyBar>;

void MSCurrencyBar::FirstStep() {
    button->clicked.Add(this, [this] { Event_OnClick(); });
    PlayerModel::Data().Event_LingShiCountChanged.Add(this, [this](int) { RefreshValueWithAnimation(); });
    RefreshValueWithoutAnimation();
}

void MSCurrencyBar::RefreshValueWithoutAnimation() {
    text->SetText(TextOf(PlayerModel::Data().LingShi()));
}

void MSCurrencyBar::RefreshValueWithAnimation() {
    AnimMgr::PlayNumberAnimation(*text, AnimMgr::ShownNumber(*text), PlayerModel::Data().LingShi(), 0.3f);
}

void MSCurrencyBar::PlayArrivalSound() {
    SoundMgr::PlayGetResource();
}

Label& MSCurrencyBar::Number() {
    return *text;
}
