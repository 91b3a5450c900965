#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "ui/rewards/common_reward_data.h"

class ItemCell;
class ProgressBar;

/// What the player gets for reaching a score.
struct RewardStage {
    int need = 0;
    CommonRewardData reward;
    bool isReceived = false;
};

/// A bar with rewards along it, at equal distances. One that is reached shines until it is received.
class StageBar : public Component {
public:
    /// A tap on a reward that shines, with the index of its stage. Other taps open the reward's description.
    Event<void(int)> claimed;

    /// The stages in rising order.
    void Show(int score, std::vector<RewardStage> newStages);

    Ref<ProgressBar> stageProgress;
    Ref<ItemCell> stageCell;  ///< the first, and the pattern of the others

private:
    bool IsClaimable(const RewardStage& stage) const { return !stage.isReceived && reached >= stage.need; }
    float FilledShare() const;
    void Tapped(std::size_t index, const ItemCell& cell);

    std::vector<RewardStage> stages;
    int reached = 0;

    BOOST_DESCRIBE_CLASS(StageBar, (Component), (stageProgress, stageCell), (), ())
};
