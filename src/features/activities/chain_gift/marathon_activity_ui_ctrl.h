#pragma once

#include "features/activities/chain_gift/marathon_activity_model.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class Image;
class ItemCell;
class Label;
class Rectangle;

using MarathonRewardIconItem = ItemCell;

/// A step of the chain gift.
class MarathonActivityRewardItem : public Component {
public:
    void Show(const MarathonActivityRewardData& step);

    Ref<Rectangle> stepPanel;
    Ref<MarathonRewardIconItem> rewardIcon;  ///< the first icon; the others are copies of it
    Ref<Button> buyButton, lockButton;
    Ref<Label> buyText, lockText;
    Ref<Image> stepImage, buyImage, lockImage, lockIcon;
    Ref<SceneObject> maskImage, freeAnimation, nextArrow;

    BOOST_DESCRIBE_CLASS(MarathonActivityRewardItem, (Component),
                         (stepPanel, rewardIcon, buyButton, lockButton, buyText, lockText, stepImage, buyImage,
                          lockImage, lockIcon, maskImage, freeAnimation, nextArrow),
                         (), ())
};

/// The window of the chain gift, with its steps in a row. It closes when all steps are taken or the activity ends.
class MarathonActivityUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Label> title, descText;
    Ref<QelWrapContent> stepList;

private:
    void OnRefreshData();
    static void Take(const MarathonActivityRewardData& step);

    ListOf<MarathonActivityRewardItem, MarathonActivityRewardData> steps;

    BOOST_DESCRIBE_CLASS(MarathonActivityUICtrl, (UIBase), (title, descText, stepList), (), ())
};
