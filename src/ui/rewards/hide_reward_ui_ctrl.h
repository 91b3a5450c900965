/*
 * Declares a reward popup whose items appear in time with a skeleton animation.
 */
#pragma once

#include <memory>

#include "ui/rewards/reward_popup.h"

class Skeleton;
struct SkeletonAnimationTime;

/// The popup for hidden rewards, which are revealed by an animation.
class HideRewardUICtrl : public RewardPopup {
public:
    // Returns this popup even if the call must wait. `showRaritybool` has no effect.
    HideRewardUICtrl* ShowUI(std::vector<ShowObjectData> dataList, std::function<void()> callback, bool showRaritybool);

    void Created() override;

    Ref<Skeleton> rewardSkeleton;

protected:
    void Response_Appeared() override;

private:
    // Set in `Created`.
    std::shared_ptr<SkeletonAnimationTime> skeletonTime;

    BOOST_DESCRIBE_CLASS(HideRewardUICtrl, (RewardPopup), (rewardSkeleton), (), ())
};
