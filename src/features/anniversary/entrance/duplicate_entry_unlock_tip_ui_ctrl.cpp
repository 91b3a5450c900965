/*
 * Shows the gem reward for the opened map and pays it out on confirmation. The amount comes from
 * the constants table through one function, so the displayed, granted and announced numbers agree.
 */
#include "features/anniversary/entrance/duplicate_entry_unlock_tip_ui_ctrl.h"

#include "core/app/const_value_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<DuplicateEntryUnlockTipUICtrl>;

int DuplicateEntryUnlockTipUICtrl::UNLOCK_ANNIVERSARY_REWARD_GEM() {
    return ConstValueMgr::ValueOf(ConstValues::AnniversaryUnlockAddDiamond);
}

void DuplicateEntryUnlockTipUICtrl::OnCreate() {
    confirmButton->clicked.Add(this, &DuplicateEntryUnlockTipUICtrl::OnConfirmButtonClick);
}

void DuplicateEntryUnlockTipUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The window must be opened with exactly an `EntryUnlockTipType`; an empty parameter or a
    // plain int makes `any_cast` throw.
    entryUnlockTipType = std::any_cast<EntryUnlockTipType>(param1);
    gemCount->SetText(Format("×{0}", UNLOCK_ANNIVERSARY_REWARD_GEM()));
}

void DuplicateEntryUnlockTipUICtrl::OnConfirmButtonClick() {
    Hide();
    // Marks the reward as played before the gems are added.
    PlayerModel::IsUnlockRewardDiamonPlayed = true;
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, UNLOCK_ANNIVERSARY_REWARD_GEM());
    ComUtil::ShowObtained({{static_cast<int>(DMDataID::Gem), UNLOCK_ANNIVERSARY_REWARD_GEM()}});
}
