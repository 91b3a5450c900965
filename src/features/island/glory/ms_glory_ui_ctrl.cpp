/*
 * Shows the list of glory levels with the player's progress, a button that claims rewards, and a
 * preview of a special level further down the list. Events of the model keep it current: changed
 * data or an activated pass redraws everything and scrolls, a new level redraws without scrolling,
 * and new experience updates only the level and the bar. Scrolling the list updates the preview.
 */
#include "features/island/glory/ms_glory_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/island/island_tools.h"
#include "storage/player_profile.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/over_chat.h"

template class RegisterClass<MSGloryUICtrl>;

using Model = MSGloryModel;

namespace {
constexpr int kLevel = 34000002, kHighestLevel = 31200016;
}

void MSGloryUICtrl::OnCreate() {
    activateButton->clicked.Add(this, &MSGloryUICtrl::OnActiveButtonClick);
    receiveButton->clicked.Add(this, &MSGloryUICtrl::OnReceiveButtonClick);
    rows.Bind(*wrapContent, [](MSGloryRewardItem& row, const Model::Reward& reward) { row.SetData(reward); });
    wrapContent->Event_OnScrolling.Add(this, &MSGloryUICtrl::RefreshSpecialReward);
    Model::Event_DataChange.Add(this, &MSGloryUICtrl::RefreshUI);
    Model::Event_ActivateGlorySucceed.Add(this, &MSGloryUICtrl::RefreshUI);
    Model::Event_ExpChange.Add(this, &MSGloryUICtrl::RefreshLevel);
    // Uses RefreshRewards rather than RefreshUI, so the list keeps its scroll position when the
    // level rises.
    Model::Event_LevelChange.Add(this, [this](int, int) { RefreshRewards(); });
}

void MSGloryUICtrl::OnShow() {
    UIBase::OnShow();
    RefreshUI();
}

void MSGloryUICtrl::RefreshUI() {
    RefreshRewards();
    ScrollToUnclaimed();
}

void MSGloryUICtrl::RefreshRewards() {
    RefreshLevel();
    activateButton->Object().SetActive(!Model::GloryPlayer);
    normolSceneObject->SetAnchoredPosition({Model::GloryPlayer ? 138.0f : 0, 0});
    rows.Show(Model::refreshList);
    RefreshReceiveButton();
    // Reads the rows in view, so the list must have been filled before.
    RefreshSpecialReward();
    // SetData redraws only when the preview gets another reward. This covers the same reward with
    // a changed state.
    if (specialRewardItem->Data()) specialRewardItem->RefreshUI();
    ShowPreview(!Model::AllGet && specialRewardItem->Data());
}

void MSGloryUICtrl::RefreshLevel() {
    currentLevel->SetText(Format(L10NMgr::GetText(kLevel), Model::GloryLevel()));
    // At the highest level there is no next goal, so the bar is full and a text replaces the
    // numbers.
    if (Model::GloryLevel() >= Model::MaxLevel()) {
        expProgress->Fill(1);
        expProgressText->SetText(L10NMgr::GetText(kHighestLevel));
        return;
    }
    expProgress->Show(Model::Exp(), Model::MaxExp());
    expProgressText->SetText(Format("{0}/<color=#F0F562>{1}</color>", Model::Exp(), Model::MaxExp()));
}

void MSGloryUICtrl::ScrollToUnclaimed() {
    constexpr int kNearTheEnd = 97, kClaimedRowsInView = 2;
    const auto& rewards = Model::refreshList;
    // Finds the first record whose free reward is unclaimed. If there is none, `claimed` equals
    // the size of the list.
    const auto unclaimed = std::ranges::find(rewards, false, &MountainsGloryRewardData::receive);
    const auto claimed = static_cast<int>(unclaimed - rewards.begin());
    // Two claimed rows stay in view above the target: 10 claimed rows scroll to index 8, and 1
    // scrolls to 0. Beyond 97 the target is the unclaimed row itself, so 98 scrolls to 98.
    const int target = claimed > kNearTheEnd ? claimed : std::max(claimed - kClaimedRowsInView, 0);
    // With 100 rows, all claimed, the target would be 100, past the last index, and the list does
    // not move.
    if (target < rows.Count()) wrapContent->MoveToTargetPosition(target, true);
}

void MSGloryUICtrl::RefreshReceiveButton() {
    // Without rewards due, the number disappears together with its parent object, and the button
    // turns grey and ignores taps.
    const int due = Model::GetRedCountPoint();
    receiveRedPointText->SetText(TextOf(due));
    receiveRedPointText->Object().Parent()->SetActive(due != 0);
    receiveButtonImage->SetMaterial(due != 0 ? nullptr : GlobalVariable::GetGreyMaterial());
    receiveButton->SetInteractable(due != 0);
}

void MSGloryUICtrl::RefreshSpecialReward() {
    const auto shown = wrapContent->ItemList();
    // The code below reads the last row but one, which needs at least two rows.
    if (shown.size() < 2) return ShowPreview(false);
    const auto& lastButOne = static_cast<MSGloryRewardItem*>(shown[shown.size() - 2])->Data();
    // The search begins one level after the last row but one. If levels 5 to 12 are in view, it
    // starts at 12, so the last row can still be the one previewed.
    const Model::Reward next = lastButOne ? Model::GetShowSpeciaLReward(lastButOne->renownData->id + 1) : nullptr;
    if (!next) return ShowPreview(false);
    // This runs during scrolling, so the preview is redrawn only when its reward changes.
    if (next != specialRewardItem->Data()) specialRewardItem->SetData(next);
    // Once the highest level is itself the last row, the preview would only repeat it and is
    // hidden.
    const bool isLastInView =
        next->renownData->id == Model::MaxLevel() && static_cast<MSGloryRewardItem*>(shown.back())->Data() == next;
    ShowPreview(!isLastInView);
}

void MSGloryUICtrl::ShowPreview(bool isShown) {
    specialRewardItem->Object().Parent()->SetActive(isShown);
}

void MSGloryUICtrl::OnActiveButtonClick() {
    OverChat::ShowOverChat("MSActivateGloryUI");
}

void MSGloryUICtrl::OnReceiveButtonClick() {
    Model::ReceiveReward();
    // Reports the player's level at the first claim only.
    if (island::IsFirstTime(PlayerProfile::LoadMS_GloryFirstReceiveReward,
                            PlayerProfile::SaveMS_GloryFirstReceiveReward)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_GloryLevel_FirstReceiveReward, "首次领取青丘荣耀奖励的等级",
                                  Model::GloryLevel());
    }
}
