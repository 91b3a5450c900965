#pragma once

#include <memory>
#include <optional>

#include "engine/base/math.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class Skeleton;
struct HappyForwardData;

/// The happiness board, which is the main window of the happiness festival. It shows the rewards as a tree that grows
/// from left to right, and has buttons for the rules, the shop and the draw.
class HappyForwardUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void Step(float seconds) override;

    Ref<Label> titleText, remainTimeText, scoreText;
    Ref<Image> scoreImage, shopRewardButtonImage;
    Ref<Button> readRuleButton, luckyDrawButton, shopRewardButton;
    Ref<SceneObject> coinIcon, lotteryTipBg, cells, startPostion;
    Ref<Skeleton> luckyDrawSkeleton;
    float Width = 170;   ///< horizontal distance between two columns of cells
    float Height = 99;   ///< vertical distance between neighbouring branches of the root
    float Height2 = 51;  ///< vertical distance of two branches from the reward where they split or join
    float oneFrameTime = 1.0f / 30;

private:
    void RefreshUI();
    void BuildCells();
    void Place(HappyForwardData& node, Vec2 place);
    void PlaceSuccessors(const HappyForwardData& node, Vec2 from);
    void OnRewardTaken(const std::shared_ptr<HappyForwardData>& node);
    void OnShopButtonClick();

    std::shared_ptr<HappyForwardData> builtFrom;  ///< root of the chain that the cells show
    std::optional<int> shownSeconds;

    BOOST_DESCRIBE_CLASS(HappyForwardUICtrl, (UIBase),
                         (titleText, remainTimeText, scoreText, scoreImage, shopRewardButtonImage, readRuleButton,
                          luckyDrawButton, shopRewardButton, coinIcon, lotteryTipBg, cells, startPostion,
                          luckyDrawSkeleton, Width, Height, Height2, oneFrameTime),
                         (), ())
};
