#pragma once

#include <vector>

#include "features/handbook/handbook_model.h"
#include "ui/windows/ui_base.h"

class BaseCampChainScoreDialog;
class BaseCampHandBookComponent;
class Button;
class HandBookTagItem;
class Image;
class Label;

/// The handbook, which shows the merge chains of one category at a time. An optional parameter is the id of the object
/// to show first.
class BaseCampHandBookUICtrl : public UIBase {
public:
    static constinit Ref<BaseCampHandBookUICtrl> Instance;

    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;

    /// Marks the tab of this category as active.
    void RefreshUI(HandBookTypeEnum active);
    void RefreshScore();
    /// Lets points fly from the viewed entry to the button for the rewards.
    void PlayFlyInAnimationFromUIElement_Lingshi(const Image& uiElement, int changeCount);

    Ref<BaseCampHandBookComponent> baseCampComponent;
    Ref<Label> handBookProgressText, handBookRewardButtonRedDotText;
    Ref<Button> handBookRewardButton;
    Ref<SceneObject> mtyRedTip, flyTransform;
    Ref<HandBookTagItem> tagItem;
    Ref<BaseCampChainScoreDialog> chainScoreDialog;

private:
    void ShowCategory(HandBookTypeEnum category, int choiceIndex);
    void Event_TagButtonClickHander(HandBookTypeEnum category);
    void Event_AddMonsterPowerAnimationHandler(const Handbook_IdData& entry, float oldBonus, float newBonus);
    void EventHideUI(UIBase& hidden);

    HandBookTypeEnum type = HandBookTypeEnum::Resource;
    std::vector<Ref<HandBookTagItem>> tagList;

    BOOST_DESCRIBE_CLASS(BaseCampHandBookUICtrl, (UIBase),
                         (baseCampComponent, handBookProgressText, handBookRewardButtonRedDotText, handBookRewardButton,
                          mtyRedTip, flyTransform, tagItem, chainScoreDialog),
                         (), ())
};
