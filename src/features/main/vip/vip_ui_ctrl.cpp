/*
 * Runs the VIP shop window: level and score, the countdown to the next refresh, the refresh
 * markers, and the slots with their purchases. `OnCreate` subscribes to the model, the player and
 * the buttons, `OnShow` resets what is displayed, and `Step` polls the clock. Slots are drawn
 * through `FillShop`, which makes the list call back for its rows, while `playRefreshAnimation`
 * carries the wanted mode to that callback. A purchase has two halves linked by `currentChoice`: a
 * click on a slot opens the sale window, and the callback of that window pays and marks the
 * article as bought.
 */
#include "features/main/vip/vip_ui_ctrl.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/base/debug.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/particles.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/qitianle_model.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/league/league_model.h"
#include "features/main/vip/vip_model.h"
#include "features/main/vip/vip_privilege_panel.h"
#include "features/main/vip/vip_shop_item.h"
#include "features/shop/shop_ui_ctrl.h"
#include "map/merge/trophy_ball_mgr.h"
#include "net/requests/overtaken.h"
#include "ui/animations/timeline.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<VIPUICtrl>;

namespace {

constexpr int kFreeRefreshReady = 28100004, kHighestLevel = 28100006, kNotForSale = 92300030, kBought = 24300002;
constexpr int kNoShop = -2;  ///< value of `shownSeconds` while the shop has not come from the server yet
constexpr float kUnlockSeconds = 1.5f, kSecondsBetweenParticles = 2;
constexpr Vec2 kReadyTextPlace{-55.4f, 14.1f}, kCountdownPlace{-80.5f, 14.1f};

int ArticleCount() {
    return static_cast<int>(VIPModel::refreshList().size());
}

int Gems() {
    return PlayerModel::Data().CurrentGem();
}

void OpenPaidGoods() {
    ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
}

void Event_IconButtonClick(int itemId) {
    UIMgr::ShowUI("MapObjectMsgUI", itemId);
}

void CountRefresh() {
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::RefreshVIPShop, 1, 0);
}

/// Fades a marker in (`alpha` 1) or out (`alpha` 0), with a pulse.
void Flash(Image& marker, float alpha, float delay, float seconds) {
    marker.Object().SetActive(true);
    // Starts from the opposite state: a marker that fades in begins at alpha 0, one that fades out
    // at alpha 1, and it keeps that look until `delay` is over.
    marker.SetColor({1, 1, 1, 1 - alpha});
    Timeline line;
    line.Fade(marker, {{delay, seconds, alpha}});
    line.Scale(marker.Object(), {{delay, seconds / 2, 1.1f}, {delay + seconds / 2, seconds / 2, 1}});
    // The target ties the timeline to the marker, so that `KillTweens(*marker)` in
    // `RefreshAllMountChange` can stop it.
    line.SetTarget(marker);
}

}  // namespace

void VIPUICtrl::OnCreate() {
    // The order of the places matters: `RefreshAllMountChange` takes the position in
    // `allImageList` as the number of the refresh that lights the marker.
    for (const SceneObject* place : markers->Children()) allImageList.emplace_back(place->Child(0)->Get<Image>());
    privilegePanel->Object().SetActive(false);
    privilegePanel->Event_IconButtonClick.Add(Event_IconButtonClick);

    VIPModel::Event_VIPRefresh.Add(this, &VIPUICtrl::Event_VIPRefresh);
    VIPModel::Event_LevelChange.Add(this, &VIPUICtrl::Event_LevelChange);
    VIPModel::Event_refreshAllMountChange.Add({this, [this] { RefreshAllMountChange(true); }});
    PlayerModel::Data().Event_VIPScoreChange.Add({this, [this](int) { RefreshScore(); }});
    PlayerModel::Data().Event_DiamondChange.Add(this, &VIPUICtrl::Event_DiamondChange);

    closeButton->clicked.Add(this, &VIPUICtrl::OnCloseButonClick);
    promoteButton->clicked.Add(OpenPaidGoods);
    addDiamondButton->clicked.Add(OpenPaidGoods);
    morePrivilegesButton->clicked.Add(privilegePanel.Get(), &VIPPrivilegePanel::Open);
    freeRefreshButton->clicked.Add(this, &VIPUICtrl::OnFreeRefreshButtonClick);
    diamondRefreshButton->clicked.Add(this, &VIPUICtrl::OnUsingDiamondRefreshButtonClick);

    shopList->InitializeWrapContent();
    shopList->Event_OnCreateWrapContentItem.Add(this, &VIPUICtrl::Event_OnVIPShopCreateWrapContentItem);
    shopList->Event_OnRefreshWrapContentItem.Add(this, &VIPUICtrl::Event_OnVIPShopRefreshWrapContentItem);
}

// Draws everything anew, because events that arrive while the window is closed are mostly ignored.
// The slots' particles stay off until the panel has finished appearing.
void VIPUICtrl::OnShow() {
    UIBase::OnShow();
    TransformExpansion::HideUIAnimation(privilegePanel->Object());
    RefreshLevel();
    refreshParticle->Object().SetActive(false);
    diamondText->SetText(TextOf(Gems()));
    FillShop(false);
    shopList->MoveToTargetPosition(0, true);
    Event_ParticalState(false);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).OnComplete([this] {
        Event_ParticalState(true);
    });
    // Differs from `kNoShop`, so `UpdateVIPTime` does not mistake an ordinary opening for the late
    // arrival of the shop. The slots have been filled above, and `WaitForNewSlots` follows below.
    shownSeconds = -1;
    UpdateVIPTime();
    RefreshAllMountChange(false);
    WaitForNewSlots();
    PlayPromoteButtonAnimation();
    RefreshUsingDiamondRText();
    VIPModel::Event_RefreshTimeChange(0);
    TDGAModel::UserDefineEvent(SelfEvent::VIP_SHOP_OPEN_UI, "");
}

void VIPUICtrl::Step(float seconds) {
    UpdateVIPTime();
    // The particles belong to the state in which all markers are lit. `RefreshAllMountChange` sets
    // their timer to 0, so they start with the next step and then repeat every 2 seconds.
    if (VIPModel::RefreshAllMount() != VIPModel::kRefreshesBeforeBest) return;
    playVipRefreshParticale -= seconds;
    if (playVipRefreshParticale > 0) return;
    playVipRefreshParticale = kSecondsBetweenParticles;
    refreshParticle->Object().SetActive(true);
    refreshParticle->Play();
}

void VIPUICtrl::OnCloseButonClick() {
    Event_ParticalState(false);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide);
    Hide();
}

// --- level

void VIPUICtrl::RefreshLevel() {
    vipImage->SetPicture(GlobalVariable::GetVipSprite(PlayerModel::Data().VipLevel()));
    RefreshScore();
}

void VIPUICtrl::RefreshScore() {
    const PlayerData& player = PlayerModel::Data();
    const auto level = TableDataMgr::GetSingleVIPData(player.VipLevel());
    // A missing row or a level without `exp` also counts as the highest. This keeps the division
    // below away from zero.
    const bool isHighest = player.VipLevel() >= VIPModel::MaxVipLevel() || !level || level->exp <= 0;
    promoteButton->Object().SetActive(!isHighest);
    if (isHighest) {
        scoreBar->SetValueWithOutAnimation(1);
        scoreText->SetText(L10NMgr::GetText(kHighestLevel));
        return;
    }
    // With a score of 30 and an `exp` of 120 the bar stands at 0.25. A score above `exp` is
    // clamped to a full bar.
    scoreBar->SetValueWithOutAnimation(Clamp01(static_cast<float>(player.VipScore()) / static_cast<float>(level->exp)));
    scoreText->SetText(Format("{0}/<color=#FFCA28FF>{1}</color>", player.VipScore(), level->exp));
}

void VIPUICtrl::Event_LevelChange() {
    if (!UIMgr::IsOpen("VIPUI")) return;
    // If another window lies on top, the unlocking is left to `OnBecameTopCauseByOtherUIClose`, so
    // that the player gets to see it.
    if (UIMgr::CurrentUI() == this) WaitForNewSlots();
    RefreshLevel();
}

/// Unlocks the slots of a level that the player has reached while another window covered this one, such as the shop.
void VIPUICtrl::OnBecameTopCauseByOtherUIClose() {
    UIBase::OnBecameTopCauseByOtherUIClose();
    // Equality means that no slot waits to be unlocked, so the window can stay as it is.
    if (VIPModel::lockAnimationStartIndexMount == ArticleCount()) return;
    FillShop(false);
    WaitForNewSlots();
}

// Blocks touches for the 1.5 seconds of the unlock animation, then tells the model that it is
// over. Call it after `FillShop`, which hands the slots their articles.
void VIPUICtrl::WaitForNewSlots() {
    if (VIPModel::lockAnimationStartIndexMount == ArticleCount()) {
        MapSceneMgr::CloseFullSceneMask();
        return;
    }
    MapSceneMgr::ShowFullSceneMask();
    // The callback captures nothing and calls static functions, so it still lifts the mask if the
    // window has been closed in the meantime.
    Timer::AddDelayFunc(kUnlockSeconds, [] {
        MapSceneMgr::CloseFullSceneMask();
        VIPModel::EndUnlockAnimation();
    });
}

// Unfolds the button vertically: after 0.3 s it grows from height 0 to 1.1, reached at 0.45 s, and
// settles at 1 at 0.5 s. Its looping clip is disabled until then, so that the two do not drive the
// button at once.
void VIPUICtrl::PlayPromoteButtonAnimation() {
    SceneObject& button = morePrivilegesButton->Object();
    const Ref<ClipPlayer> beckoning = button.Get<ClipPlayer>();
    AlphaGroup& group = button.GetOrAdd<AlphaGroup>();
    // Stops the timeline of an earlier opening, which would otherwise go on beside the new one.
    KillTweens(*morePrivilegesButton);
    beckoning->SetEnabled(false);
    group.SetAlpha(0);
    button.SetLocalScale({1, 0, 1});
    Timeline line;
    line.Scale(button, Axis::Y, {{0.3f, 0.15f, 1.1f}, {0.45f, 0.05f, 1}});
    line.Fade(group, {{0.3f, 0.15f, 1}});
    line.SetTarget(*morePrivilegesButton).OnComplete([beckoning] { beckoning->SetEnabled(true); });
}

// --- refreshing

void VIPUICtrl::UpdateVIPTime() {
    const int seconds = VIPModel::HasShop() ? VIPModel::CurrentTime() : kNoShop;
    const int before = std::exchange(shownSeconds, seconds);
    // `Step` calls this again and again, but the labels and buttons need work only when the
    // displayed second changes.
    if (before == seconds) return;
    const bool isFree = VIPModel::IsFreeRefreshReady();
    freeRefreshButton->Object().SetActive(isFree);
    // Hidden at 0, when the free refresh takes over, and also for the negative `kNoShop`.
    diamondRefreshButton->Object().SetActive(seconds > 0);
    // Leaves before `kNoShop` could be formatted as a time. Past this point the shop is present.
    if (seconds == kNoShop) return refreshTimeText->SetText("");
    if (before == kNoShop) {  // the shop has come while the window was open
        FillShop(false);
        WaitForNewSlots();
    }
    refreshTimeText->SetText(isFree ? L10NMgr::GetText(kFreeRefreshReady)
                                    : GlobalVariable::GetTimeStr(static_cast<float>(seconds)));
    refreshTimeText->Object().GetRectangle()->SetAnchoredPosition(isFree ? kReadyTextPlace : kCountdownPlace);
}

void VIPUICtrl::RefreshUsingDiamondRText() {
    refreshPriceText->SetColor(VipPriceColor(Gems(), VIPModel::RefreshNeedDiamond()));
    refreshPriceText->SetText(TextOf(VIPModel::RefreshNeedDiamond()));
}

// Lights the first `done` markers. With animation, the newest one fades in: for `done` 3, places 0
// and 1 are simply lit and place 2 flashes. If `done` has returned to 0, the markers fade out
// instead.
void VIPUICtrl::RefreshAllMountChange(bool playAnimation) {
    playVipRefreshParticale = 0;
    const int done = VIPModel::RefreshAllMount();
    int place = 0;
    for (const Ref<Image>& marker : allImageList) {
        // A flash stopped halfway leaves its alpha and scale behind, so both are restored before
        // the marker is used again.
        KillTweens(*marker);
        marker->SetColor({1, 1, 1, 1});
        marker->Object().SetLocalScale({1, 1, 1});
        marker->Object().SetActive(place < done);
        if (playAnimation && done == 0) {
            // The last place has the shortest delay, 0.05 s, and each place before it waits 0.05 s
            // longer, so the row goes out from back to front. `Flash` also reactivates the marker
            // that was just hidden.
            Flash(*marker, 0, static_cast<float>(VIPModel::kRefreshesBeforeBest - place) * 0.05f, 0.15f);
        }
        if (playAnimation && place == done - 1) Flash(*marker, 1, 0, 0.3f);
        ++place;
    }
}

void VIPUICtrl::OnFreeRefreshButtonClick() {
    if (!VIPModel::IsFreeRefreshReady()) return;
    TDGAModel::UserDefineEvent(SelfEvent::VIP_SHOP_REFRESH_FREE, "");
    VIPModel::RefreshVipData(0);
    CountRefresh();
    RefreshUsingDiamondRText();
}

void VIPUICtrl::OnUsingDiamondRefreshButtonClick() {
    // Read once, before anything changes, so that the check, the payment and the request all use
    // the same price.
    const int price = VIPModel::RefreshNeedDiamond();
    if (Gems() < price) {
        OpenPaidGoods();
    } else {
        CountRefresh();
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
        VIPModel::RefreshVipData(price);
    }
    // The price and the number of gems may both have changed, and the colour of the label depends
    // on both.
    RefreshUsingDiamondRText();
}

void VIPUICtrl::Event_VIPRefresh(bool playAnimation) {
    if (!UIMgr::IsOpen("VIPUI")) return;
    TDGAModel::UserDefineEvent(SelfEvent::VIP_SHOP_REFRESH_COUNT, "");
    Debug::Log(VIPModel::CurrentTime());
    UpdateVIPTime();
    FillShop(playAnimation);
    MapSceneMgr::ShowFullSceneMask();
    // The mask stays longer the more articles there are: 6 articles give 6 * 0.1 + 0.7 = 1.3
    // seconds.
    Timer::AddDelayFunc(static_cast<float>(ArticleCount()) * 0.1f + 0.7f, MapSceneMgr::CloseFullSceneMask);
}

void VIPUICtrl::Event_DiamondChange(int) {
    diamondText->SetText(TextOf(Gems()));
    if (!UIMgr::IsOpen("VIPUI")) return;
    // The slots are filled again without animation, so that what they show about prices matches
    // the new number of gems.
    FillShop(false);
    RefreshUsingDiamondRText();
}

// --- slots

void VIPUICtrl::FillShop(bool playAnimation) {
    // The list's callback receives just a row and an index, so the mode travels in this member. It
    // is reset right after the refill, so rows that the list refreshes later, as when scrolling,
    // change without animation.
    playRefreshAnimation = playAnimation;
    shopList->RefreshWrapContent(VIPModel::GetNextOpenLevelStoreField(), true);
    playRefreshAnimation = false;
}

// Subscribes when a row is created, not when it is refreshed. A reused row would otherwise gather
// handlers and answer one click several times.
void VIPUICtrl::Event_OnVIPShopCreateWrapContentItem(SceneObject& row) {
    VIPShopItem* slot = row.Get<VIPShopItem>();
    slot->Event_BuyButtonClick.Add(this, &VIPUICtrl::Event_BuyButtonClick);
    slot->Event_ShopItemButtonClick.Add(Event_IconButtonClick);
    Event_ParticalState.Add(slot, &VIPShopItem::Event_ParticalState);
}

void VIPUICtrl::Event_OnVIPShopRefreshWrapContentItem(SceneObject& row, int index) {
    // The list can have more rows than there are articles. With 6 articles, the row with index 6
    // gets a null article and so appears locked.
    const auto article = index < ArticleCount() ? VIPModel::refreshList()[static_cast<std::size_t>(index)] : nullptr;
    if (playRefreshAnimation) {
        row.Get<VIPShopItem>()->SetNewData(article);
    } else {
        row.Get<VIPShopItem>()->SetVIPShopDataInit(article);
    }
}

void VIPUICtrl::Event_BuyButtonClick(VIPShopItem& slot) {
    // Shared ownership keeps the article alive while the sale window is open, even if a refresh
    // replaces the list. The slot must hold an article, because it is dereferenced at once.
    currentChoice = slot.VIPShopData();
    const RandomShopData& offer = *currentChoice->data;
    if (offer.number < 1 || !TrophyBallMgr::IsMapObjectValid(offer.index)) {
        ShowToast(kNotForSale);
        return;
    }
    auto* info = MapObjectMsgUI::Sell({offer.index, offer.basePrice, offer.currency, offer.number},
                                      {this, &VIPUICtrl::Event_BuyOver});
    if (info && PlayerModel::GetCurrencyCountByType(offer.currency) < offer.basePrice) info->ChangeColor();
}

void VIPUICtrl::Event_BuyOver() {
    const auto& articles = VIPModel::refreshList();
    // Compares pointers, not contents. If the shop was refreshed while the sale window was open,
    // the list holds other objects and the purchase ends without payment. The exchange also clears
    // the choice for the next purchase.
    const auto chosen = std::ranges::find(articles, std::exchange(currentChoice, nullptr));
    if (chosen == articles.end() || (*chosen)->isBuy) return SayThatItHasChanged([this] { FillShop(false); });
    ShowToast(kBought);
    const auto index = static_cast<int>(chosen - articles.begin());
    const RandomShopData& offer = *(*chosen)->data;

    // Paying can raise `Event_DiamondChange`, which redraws the slots while the article still
    // counts as unsold. The `FillShop` after setting `isBuy` is therefore needed.
    PlayerModel::ChangePlayerData(static_cast<PlayerDataType>(offer.currency), -offer.basePrice);
    (*chosen)->isBuy = true;
    FillShop(false);
    // Comes after the refill, which sets the slot's contents directly. If the list returns no such
    // slot for the index, the cast gives null and just the animation is skipped.
    if (auto* slot = dynamic_cast<VIPShopItem*>(shopList->GetItem(index))) slot->PlayBuyAnimation();
    VIPModel::BuyVIPShopObject(offer, index);
    TDGAModel::UserDefineEvent(SelfEvent::VIP_SHOP_BUY_COUNT, "");
    TDGAModel::UserDefineEvent(SelfEvent::VIP_SHOP_BUY_ITEM, TextOf(offer.index));
    LeagueModel::UpdateTask(TaskType::VIPShopBuy, 1);
}
