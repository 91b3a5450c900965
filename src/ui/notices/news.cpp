#include "ui/notices/news.h"

#include <algorithm>
#include <vector>

#include "core/app/player_wait.h"
#include "core/player/player_state.h"
#include "engine/input/pointer.h"
#include "engine/scene/frame.h"
#include "ui/rewards/reward_popup.h"
#include "ui/windows/ui_mgr.h"

constinit Event<void(bool& isBusy)> Event_IsPlayerBusy;

namespace {

std::vector<void (*)()>& Waiting() {
    static auto& news = PlayerState<std::vector<void (*)()>>();
    return news;
}

bool IsPlayerFree() {
    const UIBase* top = UIMgr::CurrentUI();
    const bool isAtMainScreen = top && top->Name() == "MainUI" && top->Object().IsActiveInTree();
    if (!isAtMainScreen || PrimaryPointer::IsHeld() || RewardPopup::IsAnyShown() || PlayerWait::IsOn()) return false;
    bool isBusy = false;
    Event_IsPlayerBusy(isBusy);
    return !isBusy;
}

/// News that arrives while the player is busy is shown once the player has been free for this long. Shorter pauses
/// occur whenever one window follows another.
constexpr float kPause = 0.5f;  // seconds
constinit double lastBusy = 0;

}  // namespace

void TellWhenFree(void (*tell)()) {
    if (std::ranges::count(Waiting(), tell) == 0) Waiting().push_back(tell);
}

void TellNews() {
    if (Waiting().empty()) return;
    const double now = FrameClock::RealTime();
    if (!IsPlayerFree()) lastBusy = now;
    if (now < lastBusy + kPause) return;
    const auto tell = Waiting().front();
    Waiting().erase(Waiting().begin());
    tell();
}
