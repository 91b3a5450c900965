#include "features/main/main_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "config/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/festival/month_main_contrl.h"
#include "features/main/gem_bar.h"
#include "features/main/gold_bar.h"
#include "features/main/score_and_exp_bar.h"
#include "map/merge/click_object_mgr.h"
#include "map/panels/map_object_detail.h"
#include "ui/widgets/qel_slider.h"
#include "ui/widgets/stone_bar.h"
#include "ui/windows/ui_mgr.h"

static const RegisterClass<MainUICtrl> registration;

void MainUICtrl::OnCreate() {
    GlobalVariable::goldBarInMainUI = goldBar;
    GlobalVariable::stoneBarInMainUI = stoneBar;
    GlobalVariable::gemBarInMainUI = gemBar;
    goldBar->Event_OnClick.Add([] { UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentGold)); });
    stoneBar->Event_OnClick.Add([] { UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentStone)); });
    ClickObjectMgr::Event_ClickObject.Add(
        {this, [this](Vec3, MapObject* selected) { mapObjectDetail->ShowItemDetailInformation(selected); }});
    PlayerData& player = PlayerModel::Data();
    player.Event_LevelChanged.Add(this, &MainUICtrl::RefreshUserLevel);
    player.Event_UserNameChange.Add({this, [this](const std::string& newName) { nameText->SetText(newName); }});
}

void MainUICtrl::OnShow() {
    UIBase::OnShow();
    nameText->SetText(PlayerModel::Data().UserName());
    RefreshUserLevel();
    goldBar->RefreshValueWithoutAnimation();
    stoneBar->RefreshValueWithoutAnimation();
    gemBar->RefreshValueWithoutAnimation();
    SoundMgr::PlayLoginAndBaseCampBGM();
    GlobalVariable::expBarInMain = expBar;
}

/// Experience within a level has no event.
void MainUICtrl::Step(float) {
    if (PlayerModel::Data().CurrentExp() != shownExp) RefreshUserLevel();
}

void MainUICtrl::RefreshUserLevel() {
    const PlayerData& player = PlayerModel::Data();
    const auto level = TableDataMgr::GetSingleRoleExpData(player.Level());
    const int need = level ? level->exp : 0;
    shownExp = player.CurrentExp();
    levelText->SetText(TextOf(player.Level()));
    expBar->scoreValueText->SetText(Format("{0} / {1}", shownExp, need));
    expSlider->SetValueWithOutAnimation(need > 0 ? Clamp01(static_cast<float>(shownExp) / static_cast<float>(need))
                                                 : 0);
}
