/*
 * Sells energy up to the player's maximum, using the timer `ApTimer` both for the countdown and to
 * tell whether a point is recovering at all.
 */
#include "features/player/energy/ap_not_full_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<APNotFullUICtrl>;

namespace {

constexpr int kNotFullTip = 22400003;

bool IsRecovering() {
    return TimerMgr::IsTimerOpen(PlayerModel::Data().ApTimer());
}

int SecondsToNextPoint() {
    // 0 stands for no recovery, and keeps `Step` from starting a countdown.
    return IsRecovering() ? TimerMgr::GetRemainTimeToInt(PlayerModel::Data().ApTimer()) : 0;
}

}  // namespace

void APNotFullUICtrl::OnCreate() {
    EnergyOffer::OnCreate();
    tipText->SetText(Format("{0}{1}", ComUtil::Expression_Warning, L10NMgr::GetText(kNotFullTip)));
}

void APNotFullUICtrl::Step(float) {
    refreshTime->Object().SetActive(IsRecovering());
    // `Follow` gets the function itself, not a number. A countdown that is already running is left
    // alone, although `Step` comes here repeatedly.
    if (!refreshTime->IsRunning() && SecondsToNextPoint() > 0) refreshTime->Follow(SecondsToNextPoint);
}

int APNotFullUICtrl::MissingPoints() const {
    return PlayerModel::Data().APCeiling() - PlayerModel::Data().CurrentAP();
}

void APNotFullUICtrl::SayEnough() const {
    UIMgr::ShowUI("APFullUI");
}

void APNotFullUICtrl::Buying(int) {
    TDGAModel::UserDefineEvent(SelfEvent::AP_BUY_COUNT, "");
    TDGAModel::UserDefineEvent(SelfEvent::AP_BUY_POINT_COUNT, "");
}

void APNotFullUICtrl::Bought(int points, int gems) {
    // Emptying `callback` before the call makes the action run once, and lets it set a new action
    // that is not erased.
    if (const auto goOn = std::exchange(callback, nullptr)) goOn();
    Debug::Log("", "GamePlayer", Format("体力补充满，扣除钻石{0}，增加体力{1}", gems, points));
}
