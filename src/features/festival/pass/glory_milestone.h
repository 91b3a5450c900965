#pragma once

#include <array>

#include "config/row.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
struct PassportData;

/// Shows the rewards of the festival pass's next milestone, which is the first one after the levels visible in the
/// list.
class GloryMilestone : public Component {
public:
    void Created() override;
    /// Shows the first milestone above this level or, for the highest level, that level if it is a milestone. Changes
    /// nothing if there is none.
    void ShowAfter(int level);
    /// Updates the ticks on claimed rewards. Call this when the claimed levels have changed.
    void Refresh();

    Ref<Label> day;
    Ref<Button> normalRewardButton, advancedReward1Button, advancedReward2Button;
    Ref<Image> normalRewardImage, advancedReward1Image, advancedReward2Image;
    Ref<Image> normalRewardMask, advancedReward1Mask, advancedReward2Mask;
    Ref<Label> normalRewardCount, advancedReward1Count, advancedReward2Count;
    Ref<SceneObject> normalReceived, advancedReward1Received, advancedReward2Received;

private:
    struct Slot;
    std::array<Slot, 3> Slots() const;

    RowPtr<PassportData> currentData;

    BOOST_DESCRIBE_CLASS(GloryMilestone, (Component),
                         (day, normalRewardButton, advancedReward1Button, advancedReward2Button, normalRewardImage,
                          advancedReward1Image, advancedReward2Image, normalRewardMask, advancedReward1Mask,
                          advancedReward2Mask, normalRewardCount, advancedReward1Count, advancedReward2Count,
                          normalReceived, advancedReward1Received, advancedReward2Received),
                         (), ())
};
