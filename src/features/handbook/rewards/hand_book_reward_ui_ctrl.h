#pragma once

#include <memory>

#include "features/handbook/rewards/hand_book_reward_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class BaseCampChainScoreUI;

/// The window with the handbook's rewards. Claimable ones are listed first.
class HandBookRewardUICtrl : public UIBase {
public:
    /// Opens the window if the server's list of received rewards has been loaded.
    static void Enter();
    /// Shows how many lines of this window have a claimable reward, in the red dot of a button that opens the window.
    /// Hides the dot if there are none.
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
