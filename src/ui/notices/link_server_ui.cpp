/*
 * Keeps a list of overlapping waits and shows the last one. `ShowLinkServer` adds or renews a wait
 * and `HideLinkServer` ends one by its type. When another wait comes to the end of the list,
 * `ShowLatest` hides the panel, and `ShowPanel` brings it back after a short delay with the look
 * and text of that wait. From then on the text task calls the action of the wait after each round
 * of dots.
 */
#include "ui/notices/link_server_ui.h"

#include <optional>

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LinkServerUI>;

namespace {

constexpr float kDelay = 0.5f, kDotTime = 0.5f, kSwingTime = 0.4f;
constexpr std::size_t kMostDots = 4;

/// How the window looks for each `LinkServerEnum`.
struct Look {
    // Id of the text. With 0, as for `LeagueTask`, only the dots are shown.
    int text;
    std::optional<bool> showsSword;  ///< nullopt: leave the sword as it is
    bool showsBuyObject;
};
// Indexed by the value of `LinkServerEnum`, so the rows must keep the order of the enumerators.
constexpr Look kLooks[] = {
    {29300029, true, false}, {29300029, true, false}, {23800020, false, true}, {31500006, false, true},
    {27800018, {}, false},   {34100041, false, true}, {0, false, true},        {30790004, false, false},
};

// Returns null for a value beyond the table. A negative one turns into a huge index and is caught
// by the same test.
const Look* LookOf(LinkServerEnum type) {
    const auto index = static_cast<std::size_t>(type);
    return index < std::size(kLooks) ? &kLooks[index] : nullptr;
}

}  // namespace

void LinkServerUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    const auto data = std::any_cast<LinkServerData>(param1);
    // Must be read before the list changes. With waits A and B, showing B again only replaces its
    // data, while showing A again moves it to the end and restarts the display.
    const bool isShown = !waits.empty() && waits.back().type == data.type;
    std::erase_if(waits, [&](const LinkServerData& wait) { return wait.type == data.type; });
    waits.push_back(data);
    if (!isShown) ShowLatest();
}

void LinkServerUI::OnHide() {
    UIBase::OnHide();
    waits.clear();
    delayTimer = {};
}

void LinkServerUI::EndWait(LinkServerEnum type) {
    // Also read before erasing, since `Current` then names another wait. Ending a wait that is not
    // shown leaves the display alone.
    const bool isShown = Current().type == type;
    std::erase_if(waits, [&](const LinkServerData& wait) { return wait.type == type; });
    if (waits.empty()) return Hide();
    if (isShown) ShowLatest();
}

LinkServerData LinkServerUI::Current() const {
    return waits.empty() ? LinkServerData() : waits.back();
}

void LinkServerUI::ShowLatest() {
    waitImage->SetActive(true);
    textTask.Stop();  // it would call the action of the new wait too early
    TransformExpansion::HideUIAnimation(*panel);
    delayTimer = {};
    // `BookingQueue` has already waited before it shows this window.
    if (Current().type == LinkServerEnum::Wait_Booking) return ShowPanel();
    delayTimer = TimerMgr::OpenOneTimerWithSecond(kDelay, [this](const std::any&) { ShowPanel(); });
}

void LinkServerUI::ShowPanel() {
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).SetMaskAnimationTime(kDelay);
    if (const Look* look = LookOf(Current().type)) {
        if (look->showsSword) sword->SetActive(*look->showsSword);
        buyObject->SetActive(look->showsBuyObject);
    }
    textTask.Stop();
    textTask = StartTask(*this, AnimateText());
    // Tested after the look has been applied, because that may just have switched the sword on or
    // off. Swords that already swing go on undisturbed.
    if (!swordTask.IsRunning() && sword->IsActiveInTree()) swordTask = StartTask(*this, CrossSwords());
}

Task LinkServerUI::AnimateText() {
    const Look* look = LookOf(Current().type);
    const std::string text = look && look->text ? L10NMgr::GetText(look->text) : "";
    while (Object().IsActiveInTree()) {
        // Five steps of 0.5 seconds, from no dot to four, make a round of 2.5 seconds. With the
        // 0.5 seconds before the panel appears, the first action comes after 3 seconds, or after
        // 2.5 for `Wait_Booking`.
        for (std::size_t dots = 0; dots <= kMostDots; ++dots) {
            linkServerText->SetText(text + std::string(dots, '.'));
            co_await WaitSeconds(kDotTime);
        }
        // The local copy keeps the function alive if it ends its own wait and so removes the entry
        // from `waits`.
        if (const auto action = Current().action) action();
    }
}

/// Swings the two swords against each other until the task is stopped.
Task LinkServerUI::CrossSwords() {
    for (bool isLeftInFront = true;; isLeftInFront = !isLeftInFront) {
        (isLeftInFront ? leftSword : rightSword)->SetLastSibling();
        // Two swings of 0.4 seconds each, so the sword in front changes every 0.8 seconds.
        for (const float angle : {35.0f, -10.0f}) {
            TweenAngles(*leftSword, {0, 0, -angle}, kSwingTime);
            TweenAngles(*rightSword, {0, 0, angle}, kSwingTime);
            co_await WaitSeconds(kSwingTime);
        }
    }
}

// --- opening and closing the window

static constexpr std::string_view kLinkServerUI = "LinkServerUI";

void GlobalVariable::ShowLinkServer(const LinkServerData& data) {
    // `ShowUI` with a name does nothing if the window is already on top, so `data` would be lost.
    if (UIBase* open = UIMgr::GetUI(kLinkServerUI)) return UIMgr::ShowUI(*open, data);
    UIMgr::ShowUI(kLinkServerUI, data);
}

void GlobalVariable::HideLinkServer(LinkServerEnum type) {
    if (auto* open = UIMgr::GetUI<LinkServerUI>(kLinkServerUI)) open->EndWait(type);
}
