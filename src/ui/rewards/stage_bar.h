#pragma once

#include <vector>

#include "core/player/common_reward_data.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"

class ItemCell;
class ProgressBar;

/// A reward for reaching a score.
struct RewardStage {
    int need = 0;
    CommonRewardData reward;
    bool isReceived = false;
};

/// A bar with rewards along it, at equal distances. A reward shines while the player can claim it.
class StageBar : public Component {
public:
    /// Called with the index of a stage when the player taps a reward that can be claimed. Taps on other rewards open
    /// their description.
    Event<void(int)> claimed;

    /// `newStages` must be sorted by `need`.
    void Show(int score, std::vector<RewardStage> newStages);

    Ref<ProgressBar> stageProgress;
    Ref<ItemCell> stageCell;  ///< the first cell; the others are copies of it

private:
    bool IsClaimable(const RewardStage& stage) const { return !stage.isReceived && reached >= stage.need; }
    float FilledShare() const;
    void Tapped(std::size_t index, const ItemCell& cell);

    std::vector<RewardStage> stages;
    int reached = 0;

    BOOST_DESCRIBE_CLASS(StageBar, (Component), (stageProgress, stageCell), (), ())
};
