#include "ui/currency_bars/stock_bar.h"

#include "assets/animations/anim_mgr.h"
#include "assets/sound/sound_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/widgets/qel_slider.h"

void StockBar::Follow(Event<void(int)>& amountChanged, Event<void(int)>& ceilingChanged) {
    amountChanged.Add(this, &StockBar::OnAmountChanged);
    ceilingChanged.Add({this, [this](int) { RefreshValueWithAnimation(); }});
    button->clicked.Add({this, [this] { Event_OnClick(); }});
    RefreshValueWithoutAnimation();
}

void StockBar::RefreshValueWithoutAnimation() {
    slider->SetValueWithOutAnimation(StoredShare());
    KillTweens(*text);
    text->SetText(TextOf(Amount()));
}

void StockBar::RefreshValueWithAnimation() {
    slider->SetValue(StoredShare());
    AnimMgr::PlayNumberAnimation(*text, AnimMgr::ShownNumber(*text), Amount(), slider->AnimationTime());
}

void StockBar::OnAmountChanged(int change) {
    if (change < 0) RefreshValueWithAnimation();
}

void StockBar::PlayArrivalSound() {
    SoundMgr::PlayGetResource();
}

Label& StockBar::Number() {
    return *text;
}
