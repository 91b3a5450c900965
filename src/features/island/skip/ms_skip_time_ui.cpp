/*
 * Offers to finish a running piece of work for gems, or for nothing when little time is left.
 * `Offer` opens the window with the id of a timer and then attaches the object and the kind of
 * work. While it is open, `Step` keeps the price in line with the remaining time and closes the
 * window when the timer ends. Both buttons lead to `Finish`, which leaves payment and completion
 * to `IslandPrices`.
 */
#include "features/island/skip/ms_skip_time_ui.h"

#include "account/analytics/tdga_model.h"
#include "core/time/time_form_data.h"
#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "engine/scene/register.h"
#include "features/island/island_tools.h"
#include "features/island/ms_shop_ui_model.h"
#include "map/objects/map_object.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/over_chat.h"

template class RegisterClass<MSSkipTimeUI>;

MSSkipTimeUI* MSSkipTimeUI::Offer(const TimeFormData& time, MapObject& object, SkipTimeType type) {
    // `OnShow` reads this with `std::any_cast<int>`, which throws for any other type, so the id
    // must be passed as exactly an `int`.
    auto* window = dynamic_cast<MSSkipTimeUI*>(OverChat::ShowOverChat("MSSkipTimeUI", int{time.needTimer}));
    // Must follow the opening, because `OnShow` sets `mapObject` to null.
    if (window) window->SetMapObjectAndAction(object, type);
    return window;
}

void MSSkipTimeUI::SetMapObjectAndAction(MapObject& object, SkipTimeType type) {
    mapObject = &object;
    skipTimeType = type;
}

void MSSkipTimeUI::OnCreate() {
    gemButton->clicked.Add(this, &MSSkipTimeUI::OnGemButtonClick);
    freeButton->clicked.Add(this, &MSSkipTimeUI::Finish);
}

void MSSkipTimeUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The window can be shown again for other work, so listeners and the object of the previous
    // offer must not remain.
    Event_MSSkipTimeUIFinish.Clear();
    mapObject = nullptr;
    timer = std::any_cast<int>(param1);
    RefreshPrice();
}

void MSSkipTimeUI::Step(float) {
    constexpr int kFramesPerPrice = 30;
    // Renews the price on every 30th frame only, so the shown price can lag slightly behind the
    // timer.
    if (FrameClock::Count() % kFramesPerPrice != 0) return;
    RefreshPrice();
    if (!TimerMgr::IsTimerOpen(timer)) Hide();
}

void MSSkipTimeUI::RefreshPrice() {
    // A timer that has ended gives 0, which swaps the gem button for the free one.
    gem = TimerMgr::IsTimerOpen(timer) ? IslandPrices::TimeToGem(TimerMgr::GetRemainTimeToFloat(timer)) : 0;
    gemButton->Show(DMDataID::Gem, gem);
    gemButton->Object().SetActive(gem >= 1);
    freeButton->Object().SetActive(gem < 1);
}

void MSSkipTimeUI::OnGemButtonClick() {
    // With too few gems, the window gives way to the shop's payment tab, and the work goes on.
    if (!gemButton->CanPay()) {
        Hide();
        return island::ShowShop(MountainsShopTag::Pay);
    }
    if (gem >= 1 && mapObject) {
        TDGAModel::UserRightEvent(
            SelfEvent::MS_SkipTime, "跳过时间",
            Format("Type:{0} id:{1}", boost::describe::enum_to_string(skipTimeType, ""), mapObject->Id()));
    }
    Finish();
}

void MSSkipTimeUI::Finish() {
    // The timer may have ended since the last check in `Step`; there is nothing left to skip then,
    // and the window just closes.
    if (TimerMgr::IsTimerOpen(timer) && mapObject) {
        IslandPrices::MSSkipTimeUIHandle(*mapObject, skipTimeType);
        Event_MSSkipTimeUIFinish();
    }
    Hide();
}
