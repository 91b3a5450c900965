/*
 * Runs a short timed show: the panel appears, the medal plays "idle" once and then loops "idle2",
 * and the panel leaves again. The closing timer starts with the window, while the medal's timer
 * starts only after the panel has appeared.
 */
#include "features/island/glory/ms_advanced_glory_ui.h"

#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "features/island/island_tools.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MSAdvancedGloryUI>;

void MSAdvancedGloryUI::OnCreate() {
    duration = island::LengthOf(*advancedGlorySkeleton, "idle");
}

void MSAdvancedGloryUI::OnShow(const std::any& param1) {
    constexpr float kSecondsShown = 5;
    UIBase::OnShow(param1);
    // The parameter must hold a bool; an empty or different value makes any_cast throw.
    showVIPLevelUp = std::any_cast<bool>(param1);
    advancedGlorySkeleton->Object().SetActive(false);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).OnComplete([this] { PlayMedal(); });
    closeTimer = TimerMgr::OpenOneTimerWithSecond(kSecondsShown, {this, &MSAdvancedGloryUI::TimerOver});
}

void MSAdvancedGloryUI::OnHide() {
    // Dropping both timers keeps a window that was hidden early from being changed or closed by a
    // late callback.
    timer = {};
    closeTimer = {};
    UIBase::OnHide();
}

void MSAdvancedGloryUI::PlayMedal() {
    advancedGlorySkeleton->Object().SetActive(true);
    advancedGlorySkeleton->Initialize();
    advancedGlorySkeleton->Play(0, "idle", false);
    timer =
        TimerMgr::OpenOneTimerWithSecond(duration, {this, [this] { advancedGlorySkeleton->Play(0, "idle2", true); }});
}

void MSAdvancedGloryUI::TimerOver() {
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).SetScaleIntervalValue(1, 1).OnComplete([this] {
        Hide();
        // The next window opens only after this one is hidden, so the two do not overlap.
        if (showVIPLevelUp) UIMgr::ShowUI("VIPLevelUpUI");
    });
}
