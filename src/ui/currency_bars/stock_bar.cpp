#include "ui/currency_bars/stock_bar.h"

#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/rewards/reward_popup.h"
#include "ui/widgets/qel_slider.h"

/// Icons need less time to fly to the bar.
static constexpr float kFlightSeconds = 3;

void StockBar::Follow(Event<void(int)>& amountChanged, Event<void(int)>& ceilingChanged) {
    amountChanged.Add(this, &StockBar::OnAmountChanged);
    ceilingChanged.Add({this, [this](int) { RefreshValueWithAnimation(); }});
    CurrencyBar::FirstStep();
}

void StockBar::RefreshValueWithoutAnimation() {
    slider->SetValueWithOutAnimation(StoredShare());
    CurrencyBar::RefreshValueWithoutAnimation();
}

void StockBar::RefreshValueWithAnimation() {
    slider->SetValue(StoredShare());
    RollToAmount(slider->AnimationTime());
}

void StockBar::OnAmountChanged(int change) {
    // A change of 0 is raised when a reserved price becomes free again.
    if (change <= 0) return RefreshValueWithAnimation();
    secondsToArrive = kFlightSeconds;
}

void StockBar::Step(float seconds) {
    // The icons of a reward popup fly only when it closes.
    if (secondsToArrive <= 0 || RewardPopup::IsAnyShown()) return;
    secondsToArrive -= seconds;
    if (secondsToArrive <= 0) RefreshValueWithAnimation();
}
