/*
 * Shows the daily chest and lets the player take it, close the window or go to the raids. `OnShow`
 * asks `DailyRewardModel` for the current chest and for the next rank with a different one, and
 * chooses between two layouts by whether such a rank exists. Taking and closing are answered
 * through `callback`, which `InitData` sets once the window is shown.
 */
#include "features/activities/daily_chest/rank_chest_receive_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/player_rows.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/player/door_levels.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<RankChestReceiveUICtrl>;

namespace {

constexpr int kNextRankText = 23000014, kMissingTrophiesText = 23000017, kHighestRankText = 23000027;

void ShowChest(int id, Image& icon, Label& name) {
    if (id == 0) return;  // the chest is not loaded yet
    icon.SetPicture(ComUtil::GetSprite(TextOf(id)));
    name.SetText(ComUtil::GetNameForId(id));
}

void Report(SelfEvent event) {
    TDGAModel::UserDefineEvent(event, TextOf(DailyRewardModel::Data().boxId));
}

}  // namespace

void RankChestReceiveUICtrl::OnCreate() {
    closeButton->clicked.Add(this, &RankChestReceiveUICtrl::OnCloseButtonClick);
    receiveButton->clicked.Add(this, &RankChestReceiveUICtrl::OnReceiveButtonClick);
    haveNextChest_ReceiveButton->clicked.Add(this, &RankChestReceiveUICtrl::OnReceiveButtonClick);
    haveNextChest_RankUpButton->clicked.Add(this, &RankChestReceiveUICtrl::OnRankUpButtonClick);
    // The lights are found by name, so these names must match the children in the scene.
    const SceneObject& lights = *alreadyHighest_Light;
    AnimMgr::PlayRayRotationAnimation({.light1 = lights.Child("bgLight1"),
                                       .light2 = lights.Child("bgLight2"),
                                       .light3 = lights.Child("bgLight3"),
                                       .item = &alreadyHighest_ChestIconImage->Object()},
                                      "RankChestReceiveUI");
}

void RankChestReceiveUICtrl::OnShow() {
    UIBase::OnShow();
    const int chestId = DailyRewardModel::Data().boxId;
    const auto next = DailyRewardModel::NextRankData();
    haveNextRank->SetActive(next != nullptr);
    alreadyHighestRank->SetActive(!next);
    desText->SetText(L10NMgr::GetText(next ? kNextRankText : kHighestRankText));
    if (next) {
        ShowChest(chestId, *currentIconImage, *haveNextChest_CurrentChestText);
        ShowChest(next->rankChest, *nextIconImage, *haveNextChest_NextChestText);
        // Ranks with the same chest are skipped, so `next` may lie several ranks up, and this
        // counts the trophies missing up to there. With `needScore` 1200 and 1150 trophies it is
        // 50.
        const int missing = next->needScore - PlayerModel::Data().TrophyCount();
        haveNextChest_NextTargetText->SetText(Format(L10NMgr::GetText(kMissingTrophiesText), missing));
        // The button opens the raids, so it stays hidden below this level.
        const bool hasRaids = PlayerModel::Data().Level() >= DoorLevels::OpenLeftButtonLevel;
        haveNextChest_RankUpButton->Object().SetActive(hasRaids);
    } else {
        ShowChest(chestId, *alreadyHighest_ChestIconImage, *alreadyHighest_ChestNameText);
    }
    Report(SelfEvent::DAILY_RANK_CHEST_UI_SHOW_VALUE_CHEST_ID);
}

void RankChestReceiveUICtrl::OnReceiveButtonClick() {
    // For the daily chest this runs `DailyReward::ReveiceChestCallback`, which picks the chest if
    // it is still ripe. The callback is empty until `InitData` has been called.
    if (callback) callback(true);
    Report(SelfEvent::DAILY_RANK_CHEST_RECEICE_BUTTON_CLICK_VALUE_CHEST_ID);
    Hide();
}

void RankChestReceiveUICtrl::OnCloseButtonClick() {
    // With false, `DailyReward` picks nothing and just refreshes the tree.
    if (callback) callback(false);
    Hide();
}

// The chest stays unpicked on the tree, and its kind can still change if the raids move the player
// to another rank.
void RankChestReceiveUICtrl::OnRankUpButtonClick() {
    Report(SelfEvent::DAILY_RANK_CHEST_RANK_UP_BUTTON_CLICK_VALUE_CHEST_ID);
    Hide();
    UIMgr::ShowUI("PlunderUI");
}
