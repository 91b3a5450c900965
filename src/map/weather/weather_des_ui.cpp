/*
 * Fills the window that explains the weather and keeps it up to date while it is open. `Step`
 * compares the model with what was last shown: a new weather renews the texts and the icon, a new
 * second only the bar and the countdown. The window closes early when the model announces
 * sunshine, or at the latest when sunshine has begun.
 */
#include "map/weather/weather_des_ui.h"

#include "account/analytics/tdga_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "map/weather/weather_model.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<WeatherDesUI>;

namespace {
struct Kind {
    WeatherEnum weather;
    int title, description;
};
constexpr Kind kKinds[] = {
    {WeatherEnum::RainyDay, 32700009, 32700010},
    {WeatherEnum::Windy, 32700011, 32700012},
    {WeatherEnum::Night, 32700013, 32700014},
};
}  // namespace

void WeatherDesUI::OnCreate() {
    WeatherModel::Event_WeatherWillChange.Add(this, &WeatherDesUI::OnWeatherWillChange);
    closeButton->clicked.Add(this, &WeatherDesUI::OnCloseButtonClick);
}

void WeatherDesUI::OnShow() {
    UIBase::OnShow();
    TDGAModel::UserRightEvent(SelfEvent::Weather_Click_WeatherIcon, "天气", static_cast<int>(WeatherModel::weather));
    ShowWeather();
}

void WeatherDesUI::Step(float) {
    // Check this each frame: `OnWeatherWillChange` handles only a change to sunshine, and only if the window is already
    // open.
    if (shown != WeatherModel::weather) {
        if (WeatherModel::weather == WeatherEnum::SunnyDay) return Hide();
        ShowWeather();
    }
    if (shownSeconds != WeatherModel::LastTime()) ShowTimeLeft();
}

void WeatherDesUI::ShowWeather() {
    shown = WeatherModel::weather;
    const auto kind = std::ranges::find(kKinds, shown, &Kind::weather);
    // A weather without an entry in `kKinds` leaves the old texts and icon in place, but the time
    // below is still renewed.
    if (kind != std::end(kKinds)) {
        titleText->SetText(L10NMgr::GetText(kind->title));
        desText->SetText(L10NMgr::GetText(kind->description));
        icon->SetPicture(WeatherModel::GetWeatherSprite());
    }
    ShowTimeLeft();
}

void WeatherDesUI::ShowTimeLeft() {
    constexpr float kFullWidth = 408;
    const std::int64_t total = WeatherModel::serverWeatherData.endTotalTime;
    shownSeconds = WeatherModel::LastTime();
    // With 150 of 600 seconds left, the bar is 408 * 0.25 = 102 wide. A total of 0 gives an empty
    // bar and avoids the division.
    progressBar->SetWidth(total > 0 ? kFullWidth * Clamp01(shownSeconds / static_cast<float>(total)) : 0);
    timeText->SetText(Format(L10NMgr::GetText(32700005), shownSeconds, total));
}

void WeatherDesUI::OnWeatherWillChange(WeatherEnum next, float) {
    // The listener is added once in `OnCreate`, so it also hears the event while the window is
    // closed.
    if (next == WeatherEnum::SunnyDay && UIMgr::IsOpen(Name())) OnCloseButtonClick();
}

void WeatherDesUI::OnCloseButtonClick() {
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
