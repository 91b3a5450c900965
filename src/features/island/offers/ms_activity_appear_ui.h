#pragma once

#include <memory>

#include "ui/windows/ui_base.h"

class ActivityTaskData;
class Button;
class CountdownLabel;
class Image;
class Label;
class MSGloryRewardSubItem;

/// Announces a new offer, which is the window's parameter. The window closes when the offer ends or is sold out.
class MSActivityAppearUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void Step(float seconds) override;

    Ref<Label> titleText, desText, priceText, oldPriceText;
    Ref<CountdownLabel> timeText;
    Ref<Image> playerIconImage;
    /// templates, copied for each reward of the upper and the lower row
    Ref<MSGloryRewardSubItem> itemUpList, itemDownList;
    Ref<SceneObject> layOutDownTransform;
    Ref<Button> buyButton;

private:
    void RefreshUI();
    void FindOfferAgain();

    std::shared_ptr<ActivityTaskData> data;

    BOOST_DESCRIBE_CLASS(MSActivityAppearUI, (UIBase),
                         (titleText, desText, priceText, oldPriceText, timeText, playerIconImage, itemUpList,
                          itemDownList, layOutDownTransform, buyButton),
                         (), ())
};
