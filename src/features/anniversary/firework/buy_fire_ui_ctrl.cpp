/*
 * Lets the player choose a number of tickets and hands it on if the gems suffice. Buttons and the
 * opening parameter go through `Choose`, which limits the number and moves the slider; the slider
 * writes `buyCount` itself. Both paths end in `ShowCount`, so number and price stay in step.
 */
#include "features/anniversary/firework/buy_fire_ui_ctrl.h"

#include "core/text/text_color_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<BuyFireUICtrl>;

static constexpr int kMost = 100;

void BuyFireUICtrl::OnCreate() {
    minusButton->clicked.Add([this] { Choose(buyCount - 1); });
    plusButton->clicked.Add([this] { Choose(buyCount + 1); });
    costButton->clicked.Add(this, &BuyFireUICtrl::OnCostButtonClick);
    slider->SetRange(1, kMost);
    slider->changed.Add([this](float value) {
        buyCount = static_cast<int>(value);
        ShowCount();
    });
    // Another window may have changed the player's gems by the time it closes, so the price is
    // coloured again.
    UIMgr::Event_UIHide.Add({this, [this](UIBase&) { TextColorMgr::RefreshText(*costText, DMDataID::Gem, Cost()); }});
}

void BuyFireUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    Choose(std::any_cast<int>(param1));
}

int BuyFireUICtrl::Cost() const {
    return FireworkActivityModel::TicketPrice() * buyCount;
}

void BuyFireUICtrl::Choose(int count) {
    // Minus at 1 asks for 0 and stays at 1; plus at 100 asks for 101 and stays at 100.
    buyCount = std::clamp(count, 1, kMost);
    slider->SetValue(static_cast<float>(buyCount));
    ShowCount();
}

void BuyFireUICtrl::ShowCount() {
    countText->SetText(Format("{0}/{1}", buyCount, kMost));
    TextColorMgr::RefreshText(*costText, DMDataID::Gem, Cost());
}

void BuyFireUICtrl::OnCostButtonClick() {
    // With too few gems the window stays open and keeps the chosen number.
    if (!HasGemsOrSaysSo(Cost())) return;
    Event_BuyFireOver(buyCount);
    Hide();
}
