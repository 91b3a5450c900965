#pragma once

#include <memory>
#include <vector>

#include "core/scene/bindable_component.h"

class Button;
class Image;
class Label;
class Skeleton;
struct HappyForwardData;

/// A reward on the happiness board, with the paths to the next rewards. The paths fill when the reward is taken.
class PrizeItemLine : public BindableComponent {
public:
    void Created() override;
    void RefreshUI(const std::shared_ptr<HappyForwardData>& node);
    /// Chooses the paths to the next rewards. Call this after those rewards have been placed.
    void Init(const HappyForwardData& node);
    void PlayAnimation();

    int Id() const;  ///< id of the reward's row in `HappinessReward`
    const std::shared_ptr<HappyForwardData>& Data() const { return data; }

    Ref<Button> itemButton;
    Ref<Image> itemBg, itemIcon, itemIconShadow;
    Ref<SceneObject> receivedBg, received1Bg, targetScoreBg, takeEffect;
    Ref<Label> targetScoreText, rewardCountText;
    Ref<Skeleton> itemUpLight, itemBottomLight;
    Ref<SceneObject> image1_3, image1_2, image2_1_Down, image2_1_Up, image1_1, Image1_1_Up;
    Ref<Image> fillImage1_3, fillImage1_2, fillImage2_1_Down, fillImage2_1_Up, fillImage1_1, fillImage1_1_Up;

private:
    void ChoosePaths(const HappyForwardData& node);
    void Use(SceneObject& path, const Ref<Image>& fill);
    void SetFillValue(float value);
    void OnItemButtonClick();

    std::shared_ptr<HappyForwardData> data;
    std::vector<Ref<Image>> willPlayAnimation;  ///< fill images of the visible paths

    BOOST_DESCRIBE_CLASS(PrizeItemLine, (BindableComponent),
                         (itemButton, itemBg, itemIcon, itemIconShadow, receivedBg, received1Bg, targetScoreBg,
                          takeEffect, targetScoreText, rewardCountText, itemUpLight, itemBottomLight, image1_3,
                          image1_2, image2_1_Down, image2_1_Up, image1_1, Image1_1_Up, fillImage1_3, fillImage1_2,
                          fillImage2_1_Down, fillImage2_1_Up, fillImage1_1, fillImage1_1_Up),
                         (), ())
};
