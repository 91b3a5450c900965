#pragma once

#include <memory>
#include <vector>

#include "core/player/player_state.h"
#include "features/plunder/plunder_battle_player_cache_data.h"
#include "net/requests/request.h"

namespace GameProto {
class Plunder_event;
class Report_plunder_result_event;
class Report_plunder_result_response;
}  // namespace GameProto

/// Loads an interrupted raid from the device, so that the player can continue it or give it up. A base class of
/// `PlunderUIModel`.
class InterruptedRaid {
public:
    static void LoadCacheRewardData();
    /// Replaces the line-ups from the server by those saved on the device.
    static void LoadPlunderFromLocalCache();
    /// Reports the interrupted raid to the server as lost. Call this when the player gives up the raid, unless it was
    /// still in its observation phase.
    static void CancelAbnormalRestore();
    static void RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer);
    static void ForgetInterruptedRaid();

    static inline auto& abnormalData = PlayerState<std::vector<AbnormalExit>>();
    static inline auto& rewardDataList = PlayerState<std::vector<PlunderRewardSendData>>();
    static inline auto& attack_army = PlayerState<std::vector<int>>();
    static inline auto& attack_armyOnlyId = PlayerState<std::vector<int>>();
    /// Messages for giving up the interrupted raid. The first ends it without a result, if the sender sets `operate` to
    /// `PLUNDER_OPERATE_QUIT`. The second reports a defeat. Both are null if no raid was interrupted.
    static inline auto& abnormalPlunderEvent = PlayerState<std::shared_ptr<GameProto::Plunder_event>>();
    static inline auto& report_plunder_result_event =
        PlayerState<std::shared_ptr<GameProto::Report_plunder_result_event>>();

protected:
    /// Prepares the messages for giving up the interrupted raid. If its fight was already decided, sends the result
    /// instead.
    static void PrepareAbnormalRestore();
};
