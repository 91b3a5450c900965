/*
 * Keeps the player's avatar, name, VIP button, experience and currency bars in step with the
 * player data. BindPlayer and FollowAvatar subscribe to the changes, RefreshPlayer fills in the
 * initial values, and FollowExperience polls the one value that has no event. A level change
 * passes through RefreshUserLevel, which also updates the doors of the screen. The breathing VIP
 * button is a task whose handle is kept so that it can be restarted.
 */
#include "features/main/screen/main_screen_player.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/main_ui_ctrl.h"
#include "features/main/vip/vip_model.h"
#include "features/player/avatars/avatar_component.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/currency_bars/score_and_exp_bar.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_mgr.h"

namespace {

void Calm(SceneObject& node) {
    // The tweens go first, because one that is still running would overwrite the scale set below.
    KillTweens(node);
    node.SetLocalScale({1, 1, 1});
}

// Never returns by itself; it runs until its task is stopped. One cycle lasts 14 seconds: 4 of
// breathing, then 10 at rest. The reference is taken by value so that the coroutine keeps its own
// copy across the waits.
Task BreatheNowAndThen(Ref<SceneObject> node) {
    for (;;) {
        AnimMgr::PlayBreathAnimation(*node, 1.15f, 1);
        co_await WaitSeconds(4);
        Calm(*node);
        co_await WaitSeconds(10);
    }
}

void Explain(PlayerDataType currency) {
    UIMgr::ShowUI("ItemInfoUI", static_cast<int>(currency));
}

}  // namespace

void MainScreenPlayer::BindPlayer() {
    avatarComponent->Event_OnAvatarButtonClick.Add(
        [] { MainScreenDoors::Enter("UserInforUI", SelfEvent::MAINUI_CLICK_AVATAR); });
    vipButton->clicked.Add([] { MainScreenDoors::Enter("VIPUI", SelfEvent::MAINUI_CLICK_VIP); });
    goldBar->Event_OnClick.Add([] { Explain(PlayerDataType::CurrentGold); });
    stoneBar->Event_OnClick.Add([] { Explain(PlayerDataType::CurrentStone); });
    // Unlike gold and stone, which only explain themselves, gems lead to the shop's page of paid
    // goods.
    gemBar->Event_OnClick.Add([] {
        OverChat::CheckChatUI();
        TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_PURCHASE, "");
        ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    });

    auto& screen = static_cast<MainUICtrl&>(*this);
    PlayerData& player = PlayerModel::Data();
    screen.On(player.Event_LevelChanged, &MainScreenPlayer::RefreshUserLevel);
    screen.On(player.Event_UserNameChange, &MainScreenPlayer::RefreshName);
    screen.On(player.Event_VIPLevelChange, &MainScreenPlayer::RefreshVipLevel);
    VIPModel::Event_RefreshTimeChange.Add(&screen, &MainScreenPlayer::Event_RefreshTimeChange);

    // Published so that code outside this screen can reach the bars.
    GlobalVariable::goldBarInMainUI = goldBar;
    GlobalVariable::stoneBarInMainUI = stoneBar;
    GlobalVariable::gemBarInMainUI = gemBar;
}

void MainScreenPlayer::FollowAvatar() {
    auto& screen = static_cast<MainUICtrl&>(*this);
    screen.On(PlayerModel::Data().Event_AvatarDataChanged, &MainScreenPlayer::RefreshAvatar);
    screen.On(PlayerModel::Data().Event_AvatarUrlChanged, &MainScreenPlayer::RefreshAvatar);
}

void MainScreenPlayer::RefreshPlayer() {
    RefreshName();
    RefreshVipLevel();
    PlayVipButtonAnim();
    // 0 is not the value that forces the hint, so here the free refresh alone decides.
    Event_RefreshTimeChange(0);
    RefreshStock();
    GlobalVariable::expBarInMain = expBar;
    // Don't refresh `expBar` here: the game state is still that of the previous map, so the bar would show that map's
    // score.
}

void MainScreenPlayer::RefreshStock() {
    goldBar->RefreshValueWithoutAnimation();
    stoneBar->RefreshValueWithoutAnimation();
    gemBar->RefreshValueWithoutAnimation();
}

// All three depend on the level: the avatar displays it, the experience bar takes its maximum from
// the level's row, and the doors open by it.
void MainScreenPlayer::RefreshUserLevel() {
    RefreshAvatar();
    RefreshExperience();
    static_cast<MainUICtrl&>(*this).TurorialControlButton();
}

void MainScreenPlayer::RefreshAvatar() {
    const PlayerData& player = PlayerModel::Data();
    avatarComponent->ShowAvatar(player.AvatarID(), player.AvatarBoxID(), player.AvatarUrl(), player.Level());
}

void MainScreenPlayer::RefreshName() {
    nameText->SetText(PlayerModel::Data().UserName());
}

void MainScreenPlayer::FollowExperience() {
    // Compares with the number last drawn, so a frame without a change costs one comparison. A new
    // level with an equal number isn't noticed here; the level event covers that case.
    if (PlayerModel::Data().CurrentExp() != shownExp) RefreshExperience();
}

void MainScreenPlayer::RefreshExperience() {
    const int level = PlayerModel::Data().Level();
    // Stored before the early return below. Otherwise FollowExperience would see a difference at
    // the highest level and refresh in each frame.
    shownExp = PlayerModel::Data().CurrentExp();
    // The highest level is the one without a successor in the table: if the rows ended at 60, a
    // player at 60 would look for 61, find nothing and get the full display.
    if (!TableDataMgr::GetSingleRoleExpData(level + 1)) return expProgress->ShowHighest();
    const auto row = TableDataMgr::GetSingleRoleExpData(level);
    expProgress->Show(shownExp, row ? row->exp : 0);
}

void MainScreenPlayer::RefreshVipLevel() {
    for (const Ref<Image>& image : {vipButtonImage, vipButtonImageMenCeng}) {
        image->SetPicture(GlobalVariable::GetVipSprite(PlayerModel::Data().VipLevel()));
        // Has to follow SetPicture, because the size comes from the new picture.
        image->SetNativeSize();
    }
}

void MainScreenPlayer::PlayVipButtonAnim() {
    auto& screen = static_cast<MainUICtrl&>(*this);
    // Ends the earlier task before another starts, so that two never drive the same node. It may
    // have been stopped in mid-breath, hence the reset that follows.
    vipBreathing.Stop();
    Calm(*vipAnimTrans);
    // While the screen is off the button stays at rest, so this must be called again once the
    // screen is on.
    if (screen.IsOn()) vipBreathing = StartTask(screen, BreatheNowAndThen(vipAnimTrans));
}

void MainScreenPlayer::Event_RefreshTimeChange(int tip) {
    const bool hints = tip == 1 || VIPModel::IsFreeRefreshReady();
    vIPPatical->SetActive(hints);
    vipRedDot->SetActive(hints);
}
