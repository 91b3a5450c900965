#pragma once

#include <memory>
#include <vector>

#include "features/plunder/plunder_battle_player_cache_data.h"
#include "net/requests/request.h"

namespace GameProto {
class Plunder_event;
class Report_plunder_result_event;
class Report_plunder_result_response;
}  // namespace GameProto

/// Keeps an interrupted raid on the device until the player continues it or gives it up. A base class of
/// `PlunderUIModel`.
class InterruptedRaid {
public:
    static void LoadCacheRewardData();
    /// Takes the line-ups from the device instead of from the server.
    static void LoadPlunderFromLocalCache();
    /// Call this when the player gives up the raid: reports it to the server as lost.
    static void CancelAbnormalRestore();
    static void RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer);
    static void ForgetInterruptedRaid();

    static constinit std::vector<AbnormalExit> abnormalData;
    static constinit std::vector<PlunderRewardSendData> rewardDataList;
    static constinit std::vector<int> attack_army, attack_armyOnlyId;
    /// The messages for the player's choice: to continue the raid, or to report it as lost. Null if there is nothing to
    /// choose.
    static constinit std::shared_ptr<GameProto::Plunder_event> abnormalPlunderEvent;
    static constinit std::shared_ptr<GameProto::Report_plunder_result_event> report_plunder_result_event;

protected:
    /// Prepares the messages for the player's choice. If the fight had already ended, there is no choice: its report is
    /// sent at once.
    static void PrepareAbnormalRestore();
};
