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

/// What the device has kept of a raid that was cut off, until the player goes on with it or gives it up. A facet of
/// `PlunderUIModel`.
class InterruptedRaid {
public:
    static void LoadCacheRewardData();
    /// Takes the line-ups from the device in place of the server's.
    static void LoadPlunderFromLocalCache();
    /// Sends the report that waits: of a raid that is given up, or of a fight whose answer was lost.
    static void CancelAbnormalRestore();
    static void RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer);
    static void ForgetInterruptedRaid();

    static constinit std::vector<AbnormalExit> abnormalData;
    static constinit std::vector<PlunderRewardSendData> rewardDataList;
    static constinit std::vector<int> attack_army, attack_armyOnlyId;
    static constinit std::shared_ptr<GameProto::Plunder_event> abnormalPlunderEvent;  ///< while the choice is open
    static constinit std::shared_ptr<GameProto::Report_plunder_result_event> report_plunder_result_event;

protected:
    /// Makes the two messages. A fight that has ended needs no choice: its report goes out.
    static void PrepareAbnormalRestore();
};
