#include "ui/currency_bars/currency_bar.h"

#include "assets/sound/sound_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/animations/anim_mgr.h"

void CurrencyBar::FirstStep() {
    button->clicked.Add(this, [this] { Event_OnClick(); });
    RefreshValueWithoutAnimation();
}

void CurrencyBar::RefreshValueWithoutAnimation() {
    KillTweens(*text);  // stop the running number animation, which would end at an old amount
    text->SetText(TextOf(Amount()));
}

void CurrencyBar::RefreshValueWithAnimation() {
    RollToAmount(0.3f);
}

void CurrencyBar::RollToAmount(float seconds) {
    KillTweens(*text);  // an older number animation could end later, at an old amount
    AnimMgr::PlayNumberAnimation(*text, AnimMgr::ShownNumber(*text), Amount(), seconds);
}

void CurrencyBar::PlayArrivalSound() {
    SoundMgr::PlayGetResource();
}

Label& CurrencyBar::Number() {
    return *text;
}
