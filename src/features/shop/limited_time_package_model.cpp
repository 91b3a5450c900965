/*
 * Keeps the one package on offer in the player's state. A load asks the server, clears the old
 * package, offers the new one and then raises the load event. A purchase or the end of the
 * countdown clears it too. The timer that a package opens on construction ends in the model's
 * static events, whose listeners can find that no package is left.
 */
#include "features/shop/limited_time_package_model.h"

#include "account/analytics/tdga_model.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/queue.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

namespace {

constexpr int kFreshSeconds = 4 * 3600;
constexpr SelfEvent kActivations[] = {SelfEvent::LimitedPackage_Activate_1, SelfEvent::LimitedPackage_Activate_2,
                                      SelfEvent::LimitedPackage_Activate_3};

std::unique_ptr<LimitedTimePackageData>& Current() {
    static auto& currentData = PlayerState<std::unique_ptr<LimitedTimePackageData>>();
    return currentData;
}

// Counts an activation only for ids 1 to 3 that arrive with at least 14400 seconds left. Id 2 with
// 15000 seconds sends the second event; with 14000 seconds it sends none.
void ReportActivation(const LimitedTimePackageData& package) {
    if (package.ID() < 1 || package.ID() > std::ssize(kActivations) || package.RemainingTime() < kFreshSeconds) return;
    TDGAModel::UserDefineEvent(kActivations[package.ID() - 1], TextOf(PlayerModel::Data().Level()));
}

}  // namespace

LimitedTimePackageData::LimitedTimePackageData(const GameProto::Limited_time_package_data& serverData)
    : id(Saturated(serverData.id())),
      remainingTime(Saturated(serverData.duration())),
      needDiamond(Saturated(serverData.need_diamond())) {
    for (const auto& item : serverData.reward()) RewardList.emplace_back(item);
    // A duration of 0 still ends one second from now, not at once, because Offer adds its handler
    // only after construction. The callback holds this object's address, so the object must not
    // move.
    timerID = OpenOneTimerUntil(std::int64_t{TimerMgr::GetSeconds()} + std::max(remainingTime, 1),
                                [this] { Event_CountdownOver(); });
}

const LimitedTimePackageData* LimitedTimePackageModel::CurrentData() {
    return Current().get();
}

void LimitedTimePackageModel::LoadGameDataFromServer() {
    Ask<GameProto::Get_limited_time_package_response>(CmdProto::ActivityCmdGetLimitedTimePackage,
                                                      [](const auto& answer) {
                                                          // Without an answer the current package stays and no
                                                          // event is raised.
                                                          if (!answer) return;
                                                          Current().reset();
                                                          if (answer->status() == GameProto::GAME_COMMON_STATUS_SUCCESS)
                                                              Offer(answer->current_data());
                                                          // Raised after a refusal as well, so listeners learn
                                                          // that nothing is on offer.
                                                          Event_LoadGameDataOver();
                                                          if (Current()) ReportActivation(*Current());
                                                      });
}

void LimitedTimePackageModel::Offer(const GameProto::Limited_time_package_data& serverData) {
    Current() = std::make_unique<LimitedTimePackageData>(serverData);
    Current()->Event_CountdownOver.Add([] {
        // destroy the package later, because it is still raising this event
        RunOnMainThread([expired = std::shared_ptr(std::move(Current()))] {});
        // The move above has already emptied Current(), so listeners see null from CurrentData().
        Event_EndOfCountdown();
    });
}

void LimitedTimePackageModel::ExchangePackage() {
    Current().reset();
    Event_ExchangeSuccessed();
}
