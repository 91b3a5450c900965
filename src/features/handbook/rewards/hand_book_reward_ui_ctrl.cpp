/*
 * Opens the window of handbook rewards and keeps its list in step with the model. OnShow and the
 * received event of a line both end in Refresh, which renews the data, sorts it and fills the rows
 * again.
 */
#include "features/handbook/rewards/hand_book_reward_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/handbook/hand_book_reward_model.h"
#include "features/handbook/rewards/base_camp_chain_score_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<HandBookRewardUICtrl>;

void HandBookRewardUICtrl::Enter() {
    if (!HandBookRewardModel::HandBookRewardModelGetServerData()) return;
    TDGAModel::UserDefineEvent(SelfEvent::Click_HandbookReward_Enter_Button, "");
    UIMgr::ShowUI("HandbookRewardUI");
}

void HandBookRewardUICtrl::ShowClaimable(SceneObject& dot, Label& countText) {
    int count = 0;
    // The call fills count as well as giving the dot's state, so it must come before the label is
    // set.
    dot.SetActive(HandBookRewardModel::CheckHaveReward(count));
    countText.SetText(TextOf(count));
}

void HandBookRewardUICtrl::OnCreate() {
    lines.Bind(*content, [this](HandBookRewardItem& row, const std::shared_ptr<HandBookRewardData>& line) {
        row.Show(line);
        // Lines are bound again on each Refresh; assigning the handler, not adding it, avoids
        // stacking one per refresh.
        line->Event_RewardRecieve = {this, &HandBookRewardUICtrl::Refresh};
    });
    chainScoreHelpButton->clicked.Add(&*baseCampChainScoreUI, &BaseCampChainScoreUI::Show);
}

void HandBookRewardUICtrl::OnShow() {
    UIBase::OnShow();
    // Closes a score panel left open on an earlier visit.
    baseCampChainScoreUI->Hide();
    Refresh();
}

void HandBookRewardUICtrl::Refresh() {
    HandBookRewardModel::HandBookRefreshData();
    HandBookRewardModel::Sort();
    scoreValueText->SetText(TextOf(HandbookModel::GetChainScoreValue()));
    lines.Show(HandBookRewardModel::HandBookRewardList());
    content->MoveTargetToCenter(0);
}
