/*
 * Runs the screen of the anniversary map: its buttons lead to other windows or back home, and its
 * avatar, handbook badge and chat button follow their models. `OnCreate` binds the buttons and
 * events and publishes the two currency bars through `GlobalVariable`, where
 * `AnniversaryModel::HearOfTap` finds the currency bar. `OnShow` refreshes what may have changed
 * since the last visit, starts listening for taps on the map and tells the server that the player
 * has entered. `OnHide` stops the listening, so taps on other maps do not reach this screen.
 */
#include "features/anniversary/anniversary_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/anniversary/anniversary_currency_bar.h"
#include "features/anniversary/anniversary_model.h"
#include "features/handbook/hand_book_reward_model.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/item_sheet/map_object_detail.h"
#include "features/player/avatars/avatar_component.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/social/chat_ui_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_object_mgr.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<AnniversaryCtrl>;
template class RegisterClass<AnniversaryTipCtrl>;

namespace {

void OpenHandbook() {
    TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_HANDBOOK, "");
    UIMgr::ShowUI("BaseCampHandBookUI");
    TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Handbook, "");
}

void OpenChat() {
    // If the chat is already the current window, a tap neither opens it again nor counts in the
    // analytics.
    if (UIMgr::CurrentUI()->Name() == "ChatUI") return;
    UIMgr::ShowUI("ChatUI");
    TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Chat, "");
}

void OpenGemShop() {
    OverChat::CheckChatUI();
    ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_Diamond, "");
}

}  // namespace

void AnniversaryCtrl::OnCreate() {
    BindButtons();
    GlobalVariable::gemBarInMainUI = GlobalVariable::gemBarInAnniversaryUI = gemBar;
    GlobalVariable::anniversaryCurrencyBar = currencyBar;
    // The event bound below only reports later changes, so the first state has to be read here.
    RefreshChatButton();
    BindEvents();
}

void AnniversaryCtrl::BindButtons() {
    avatarComponent->Event_OnAvatarButtonClick.Add([] { UIMgr::ShowUI("UserInforUI"); });
    handbookButton->clicked.Add(&OpenHandbook);
    chatButton->clicked.Add(&OpenChat);
    gemBar->Event_OnClick.Add(&OpenGemShop);
    backBaseCampButton->clicked.Add([] {
        OverChat::CheckChatUI();
        AnniversaryModel::GoHome();
    });
}

void AnniversaryCtrl::BindEvents() {
    // The events pass different arguments, which the refresh methods do not need. The generic
    // lambda accepts them and drops them.
    const auto on = [this](auto& event, void (AnniversaryCtrl::*refresh)()) {
        event.Add(this, [this, refresh](auto&&...) { (this->*refresh)(); });
    };
    on(ChatUIModel::Event_ChatSwitchStatus, &AnniversaryCtrl::RefreshChatButton);
    on(HandbookModel::Event_CanClickCountChanged, &AnniversaryCtrl::RefreshHandbookButton);
    on(HandbookModel::Event_UnlockOneHandbook, &AnniversaryCtrl::RefreshHandbookButton);
    on(PlayerModel::Data().Event_AvatarDataChanged, &AnniversaryCtrl::RefreshAvatar);
    on(PlayerModel::Data().Event_AvatarUrlChanged, &AnniversaryCtrl::RefreshAvatar);
    // The badge also counts rewards, and no event bound here reports those. The count is therefore
    // taken again when the handbook closes.
    UIMgr::Event_UIHide.Add(this, [this](UIBase& hidden) {
        if (hidden.Name() == "BaseCampHandBookUI") RefreshHandbookButton();
    });
}

void AnniversaryCtrl::OnShow() {
    UIBase::OnShow();
    gemBar->RefreshValueWithoutAnimation();
    // `currencyBar` may still show the amount of the previous player.
    currencyBar->RefreshValueWithoutAnimation();
    RefreshHandbookButton();
    // Removing the old handler first keeps a single one even if the screen is shown twice without
    // being hidden. Otherwise one tap would be handled twice.
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
    ClickObjectMgr::Event_ClickObject.Add(this, &AnniversaryCtrl::EventSelectItem);
    RefreshAvatar();
    NetMgr::Send(CmdProto::AnniversaryCmdEnter);
}

void AnniversaryCtrl::OnHide() {
    UIBase::OnHide();
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
}

void AnniversaryCtrl::EventSelectItem(Vec3, MapObject* mapObject) {
    // Both pointers can be null. Without the first test, a tap on nothing would match a missing
    // unlock object and return early, leaving the previous object selected.
    if (mapObject && mapObject == MapMgr::anniversaryUnlockMapObject) return;
    currentSelectObject = mapObject;
    mapObjectDetail->ShowTapped(mapObject);
}

void AnniversaryCtrl::RefreshAvatar() {
    const PlayerData& player = PlayerModel::Data();
    avatarComponent->ShowAvatar(player.AvatarID(), player.AvatarBoxID(), player.AvatarUrl(), player.Level());
}

// Adds the handbook's rewards to its clickable entries. With 2 rewards and 3 entries the badge
// shows 5 and the animated icon replaces the still one; with 0 the badge is hidden and the still
// icon returns.
void AnniversaryCtrl::RefreshHandbookButton() {
    int count = 0;
    HandBookRewardModel::CheckHaveReward(count);
    count += HandbookModel::CanClickCount();
    handbookIconAnim->SetActive(count > 0);
    handbookIcon->SetEnabled(count <= 0);
    handbookText->SetText(count > 0 ? TextOf(count) : "");
    handbookText->Object().Parent()->SetActive(count > 0);
}

void AnniversaryCtrl::RefreshChatButton() {
    chatButton->Object().SetActive(ChatUIModel::ChatSwitch());
}
