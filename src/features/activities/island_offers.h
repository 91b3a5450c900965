#pragma once

#include <memory>
#include <vector>

#include "core/player/player_state.h"

class ActivityTaskData;

namespace GameProto {
class Activity_base_data;
}

/// The part of `MSModel` that keeps the island's offers. `ActivityTaskUIModel` receives them with all other activities.
class IslandOffers {
public:
    /// True if the offer contains stamina or spirit stones.
    static bool CheckIsMsStrenghtAndLingShiActivity(const GameProto::Activity_base_data& offer);
    /// Announces a new offer, unless it contains stamina or spirit stones.
    static void ShowMSActivityAppearUI();

    /// The offers on the island; the newest comes last.
    static inline auto& allMSActivityData = PlayerState<std::vector<std::shared_ptr<ActivityTaskData>>>();
    static inline auto& showActivityAppearUI = PlayerState<bool>();
    /// The number of offers when `MS_FinishOrder_Server` last asked for new ones, or -1 if it has not asked yet. If
    /// there are more offers afterwards, one of them is new.
    static inline auto& sendOldCount = PlayerState<int, -1>();
};
