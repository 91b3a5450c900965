/*
 * Draws one slot of the VIP shop as locked, on sale or sold, and runs its unlock, refresh and
 * purchase animations. `Init` derives the whole look from `data`, where null means a locked slot.
 * `SetVIPShopData` shows an article at once, while `SetNewData` keeps the old one until the
 * refresh animation has faded the slot out. Clicks are only passed on as events.
 */
#include "features/main/vip/vip_shop_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/style.h"
#include "engine/base/format.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/vip/vip_model.h"
#include "ui/animations/timeline.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<VIPShopItem>;

namespace {

constexpr int kOpensAtVipLevel = 28100005;
constexpr int kFirstShiningGrade = 6;
// `currency` counts from 1, so 1 is the first icon and 3 the last.
constexpr std::string_view kCurrencyIcons[] = {"icon_coin", "icon_stone", "icon_diamond"};
constexpr Vec3 kFullSize{1, 1, 1};

void ShowWhole(AlphaGroup& group, bool isShown) {
    group.SetAlpha(1);
    group.Object().SetLocalScale(kFullSize);
    group.Object().SetActive(isShown);
}

}  // namespace

Color VipPriceColor(int held, int price) {
    // Holding exactly the price is enough for the normal colour.
    return held < price ? StyleSheet::GetColor("badOnDark") : HexColor(0xB3D35A);
}

void VIPShopItem::Created() {
    buyButton->clicked.Add(this, &VIPShopItem::OnBuyButtonClick);
    iconButton->clicked.Add(this, &VIPShopItem::OnShopItemButtonClick);
}

void VIPShopItem::SetVIPShopData(Article article) {
    data = std::move(article);
    Init();
}

void VIPShopItem::SetVIPShopDataInit(Article article) {
    // Stops a running refresh first; otherwise its timed step would later replace this article
    // with `newData`.
    InitRefreshAnimation();
    SetVIPShopData(std::move(article));
}

void VIPShopItem::SetNewData(Article article) {
    newData = std::move(article);
    InitRefreshAnimation();
    PlayRefreshAnimation();
}

bool VIPShopItem::IsOnSale() const {
    return data && !data->isBuy;
}

void VIPShopItem::Init() {
    // An unlock still waiting or playing would go on to change the panels that are set up below.
    unlocking.Kill();
    defaultImage->Object().SetLocalScale(kFullSize);
    highlightImage->Object().SetActive(false);
    discountBadge->SetActive(false);
    ShowWhole(*buyGroup, data != nullptr);
    ShowWhole(*lockedPanel, data == nullptr);
    lockedText->Object().SetActive(data == nullptr);
    particles->SetActive(IsOnSale());
    soldOut->Object().SetActive(data && data->isBuy);
    if (!data) {
        lockedText->SetText(Format(L10NMgr::GetText(kOpensAtVipLevel), VIPModel::GetNextOpenLevel()));
        return;
    }
    ShowArticle();
    ShowPrice();
    // With a start index of 4, slots 0 to 3 stop here, while slots 4 and up that hold an article
    // are shown locked again and open after half a second.
    if (Index() < VIPModel::lockAnimationStartIndexMount) return;
    InitLockAnimation();
    unlocking = Sequence::Start().Wait(0.5f).Call([this] { PlayLockAnimation(); }).SetTarget(*this);
}

void VIPShopItem::ShowArticle() {
    const RandomShopData& offer = *data->data;
    const auto item = TableDataMgr::GetSingleMapObjectData(offer.index);
    levelText->SetText(item ? Format("Lv.{0}", item->level) : "");
    nameText->SetText(item ? L10NMgr::GetText(item->name) : "");
    itemIcon->SetColor({1, 1, 1, 1});
    UIUtil::SetSpritePreserveAspectAndSize(*itemIcon, GlobalVariable::GetMapObejctSprite(TextOf(offer.index)),
                                           {117, 96});
    countText->Object().SetActive(offer.number >= 2);
    countText->SetText(Format("x{0}", offer.number));
    // A sold article needs neither lights nor a discount.
    if (data->isBuy) return;
    ShowPartical(offer.price);
    discountText->SetText(TextOf(offer.discount * 100) + "%");
}

void VIPShopItem::ShowPrice() {
    const RandomShopData& offer = *data->data;
    priceText->SetText(TextOf(offer.basePrice));
    oldPriceText->SetText(TextOf(offer.originalPrice));
    // Keeps the array access in range; with another currency, the icons and the price colour stay
    // as they were.
    if (offer.currency < 1 || offer.currency > std::ssize(kCurrencyIcons)) return;
    const auto icon = UISpriteAtlasMgr::LoadSprite(kCurrencyIcons[offer.currency - 1], "VipNew");
    priceImage->SetPicture(icon);
    oldPriceImage->SetPicture(icon);
    priceText->SetColor(VipPriceColor(PlayerModel::GetCurrencyCountByType(offer.currency), offer.basePrice));
}

void VIPShopItem::ShowPartical(int type) {
    int grade = kFirstShiningGrade;
    // The children stand for grades 6, 7 and so on: type 7 lights only the second child, and a
    // type below 6 turns them all off.
    for (SceneObject* lights : particles->Children()) lights->SetActive(grade++ == type);
}

void VIPShopItem::Event_ParticalState(bool state) {
    // The lights stay off while the locked panel is visible, even if the slot already holds an
    // article.
    particles->SetActive(state && IsOnSale() && !lockedPanel->Object().IsActive());
}

void VIPShopItem::OnBuyButtonClick() {
    if (IsOnSale()) Event_BuyButtonClick(*this);
}

void VIPShopItem::OnShopItemButtonClick() {
    if (data) Event_ShopItemButtonClick(data->data->index);
}

// --- animations

void VIPShopItem::InitLockAnimation() {
    // Sets the starting pose for `PlayLockAnimation`: the article is transparent and has no width,
    // and the locked panel covers the slot although `data` is set.
    buyGroup->SetAlpha(0);
    buyGroup->Object().SetActive(true);
    buyGroup->Object().SetLocalScale({0, 1, 1});
    ShowWhole(*lockedPanel, true);
    soldOut->Object().SetActive(false);
    defaultImage->Object().SetLocalScale(kFullSize);
    highlightImage->Object().SetActive(true);
    highlightImage->SetColor({1, 1, 1, 0});
    particles->SetActive(false);
}

void VIPShopItem::PlayLockAnimation() {
    Timeline line;
    // Each step is a start, a duration and a target value. The locked panel folds to zero width at
    // 0.5 + 0.125 = 0.625 seconds, just when the article begins to unfold, so the slot seems to
    // turn over.
    line.Scale(defaultImage->Object(), {{0, 0.1f, 1.2f}, {0.1f, 0.1f, 1}});
    line.Fade(*highlightImage, {{0, 0.1f, 1}});
    line.Scale(lockedPanel->Object(), Axis::X, {{0.45f, 0.05f, 1.05f}, {0.5f, 0.125f, 0}});
    line.Fade(*lockedPanel, {{0.5f, 0.075f, 0}});
    line.Scale(buyGroup->Object(), Axis::X, {{0.625f, 0.125f, 1.05f}, {0.75f, 0.05f, 1}});
    line.Fade(*buyGroup, {{0.625f, 0.075f, 1}});
    unlocking = line.SetTarget(*this).OnComplete([this] { EndLockAnimation(); });
}

void VIPShopItem::EndLockAnimation() {
    // Brings back the lights or the sold mark that `InitLockAnimation` had hidden.
    lockedPanel->Object().SetActive(false);
    particles->SetActive(IsOnSale());
    soldOut->Object().SetActive(data && data->isBuy);
}

void VIPShopItem::InitRefreshAnimation() {
    refreshing.Kill();
    ShowWhole(*slotGroup, true);
    buyGroup->Object().SetActive(newData != nullptr);
    particles->SetActive(false);
}

void VIPShopItem::PlayRefreshAnimation() {
    // Slots start a tenth of a second apart, so slot 3 begins after 0.3 seconds.
    const float start = static_cast<float>(Index()) * 0.1f;
    Timeline line;
    line.Scale(slotGroup->Object(),
               {{start, 0.1f, 1.1f}, {start + 0.1f, 0.2f, 0.4f}, {start + 0.4f, 0.2f, 1.1f}, {start + 0.6f, 0.1f, 1}});
    line.Fade(*slotGroup, {{start + 0.1f, 0.15f, 0}, {start + 0.4f, 0.15f, 1}});
    // The slot is fully transparent from 0.25 to 0.4 seconds after its start, so the change of
    // article at 0.35 isn't seen.
    line.CallAt(start + 0.35f, [this] { SetVIPShopData(newData); });
    refreshing = line.SetTarget(*this).OnComplete([this] {
        particles->SetActive(IsOnSale());
        buyGroup->Object().SetLocalScale(kFullSize);
    });
}

void VIPShopItem::InitBuyAnimation() {
    // The flag is cleared before the idle clip starts, which undoes what `PlayBuyAnimation` set.
    soldOut->SetFlag("Play", false);
    soldOut->Play("Idle");
}

void VIPShopItem::PlayBuyAnimation() {
    soldOut->SetFlag("Play", true);
    soldOut->Play("VipShopAnimator");
    discountBadge->SetActive(false);
}
