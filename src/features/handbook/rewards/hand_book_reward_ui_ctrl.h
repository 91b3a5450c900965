#pragma once

#include <memory>

#include "features/handbook/rewards/hand_book_reward_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class BaseCampChainScoreUI;

/// The rewards of the handbook, those that can be claimed first.
class HandBookRewardUICtrl : public UIBase {
public:
    /// For the button of a handbook window: nothing happens until the server has said what was received.
    static void Enter();
    /// Lets such a button's red dot count the lines that can be claimed.
    static void ShowClaimable(SceneObject& dot, Label& countText);

    void OnCreate() override;
    void OnShow() override;

    Ref<QelWrapContent> content;
    Ref<Label> scoreValueText;
    Ref<Button> chainScoreHelpButton;
    Ref<BaseCampChainScoreUI> baseCampChainScoreUI;

private:
    void Refresh();

    ListOf<HandBookRewardItem, std::shared_ptr<HandBookRewardData>> lines;

    BOOST_DESCRIBE_CLASS(HandBookRewardUICtrl, (UIBase),
                         (content, scoreValueText, chainScoreHelpButton, baseCampChainScoreUI), (), ())
};
