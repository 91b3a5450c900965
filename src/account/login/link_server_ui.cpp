/*
 * Shows a waiting window in two stages. `OnShow` turns on `waitImage` at once and hides the panel;
 * `ShowPanel` follows half a second later, so a shorter wait never shows the panel. `ShowPanel`
 * then picks the look for `data.type` and starts the tasks for the text and the swords. `OnHide`
 * cancels a panel that is still due.
 */
#include "account/login/link_server_ui.h"

#include <optional>

#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<LinkServerUI>;

namespace {

constexpr float kDelay = 0.5f, kDotTime = 0.5f, kSwingTime = 0.4f;
constexpr std::size_t kMostDots = 4;

/// How the window looks for each `LinkServerEnum`.
struct Look {
    int text;
    std::optional<bool> showsSword;  ///< nullopt: leave the sword as it is
    bool showsBuyObject;
};
// The position is the enum's number, so the order must match: type 4 gets text 27800018, keeps the
// sword as it is and hides `buyObject`.
constexpr Look kLooks[] = {
    {29300029, true, false}, {29300029, true, false}, {23800020, false, true}, {31500006, false, true},
    {27800018, {}, false},   {34100041, false, true}, {0, false, true},        {30790004, false, false},
};

const Look* LookOf(LinkServerEnum type) {
    const auto index = static_cast<std::size_t>(type);
    // A negative type turns into a huge index, so it gives null too.
    return index < std::size(kLooks) ? &kLooks[index] : nullptr;
}

}  // namespace

void LinkServerUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Throws if the parameter holds anything but a `LinkServerData`.
    data = std::any_cast<LinkServerData>(param1);
    waitImage->SetActive(true);
    TransformExpansion::HideUIAnimation(*panel);
    // Showing the window again restarts the delay instead of leaving two timers.
    TimerMgr::CloseOneTimer(delayTimer);
    delayTimer = TimerMgr::OpenOneTimerWithSecond(kDelay, [this](const std::any&) { ShowPanel(); });
}

void LinkServerUI::OnHide() {
    UIBase::OnHide();
    TimerMgr::CloseOneTimer(std::exchange(delayTimer, -1));
}

void LinkServerUI::ShowPanel() {
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).SetMaskAnimationTime(kDelay);
    if (const Look* look = LookOf(data.type)) {
        if (look->showsSword) sword->SetActive(*look->showsSword);
        buyObject->SetActive(look->showsBuyObject);
    }
    textTask.Stop();
    textTask = StartTask(*this, AnimateText());
    if (!swordTask.IsRunning() && sword->IsActiveInTree()) swordTask = StartTask(*this, CrossSwords());
}

Task LinkServerUI::AnimateText() {
    const Look* look = LookOf(data.type);
    // Text id 0 means no text, so only the dots appear.
    const std::string text = look && look->text ? L10NMgr::GetText(look->text) : "";
    while (Object().IsActiveInTree()) {
        for (std::size_t dots = 0; dots <= kMostDots; ++dots) {
            linkServerText->SetText(text + std::string(dots, '.'));
            co_await WaitSeconds(kDotTime);
        }
        // Runs after each round of 0 to 4 dots, so every 5 × 0.5 = 2.5 seconds. The copy stays
        // valid even if the action replaces `data`.
        if (const auto action = data.action) action();
    }
}

/// Swings the two swords against each other until the task is stopped.
Task LinkServerUI::CrossSwords() {
    for (bool isLeftInFront = true;; isLeftInFront = !isLeftInFront) {
        (isLeftInFront ? leftSword : rightSword)->SetLastSibling();
        // The swords mirror each other: first -35 and 35 degrees, then 10 and -10. After these 0.8
        // seconds the other sword comes to the front.
        for (const float angle : {35.0f, -10.0f}) {
            TweenAngles(*leftSword, {0, 0, -angle}, kSwingTime);
            TweenAngles(*rightSword, {0, 0, angle}, kSwingTime);
            co_await WaitSeconds(kSwingTime);
        }
    }
}
