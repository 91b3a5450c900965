#pragma once

#include <memory>

#include "features/handbook/rewards/hand_book_reward_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class BaseCampChainScoreUI;

/// The window with the handbook's rewards. Claimable ones are listed first.
class HandBookRewardUICtrl : public UIBase {
public:
    /// Opens the window. Does nothing until the server has said which rewards the player has received.
    static void Enter();
    /// Shows the number of claimable lines on the red dot of a button that opens this window.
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
