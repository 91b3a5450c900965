/*
 * Draws a card of the paid shop, either a month card or a gem pack, and reports clicks together
 * with its entry. SetData stores the entry, and RefreshUI picks the layout by the row's type
 * before it fills the parts that both layouts share. The order matters: ShowMonthCard and ShowGems
 * set the usual colours and background, and ShowTag runs after them to replace some of these for
 * tagged products.
 */
#include "features/shop/tabs/paid_goods_item.h"

#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/player/monthly_card_model.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_looks.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/mail_model.h"

template class RegisterClass<PaidGoodsItem>;

namespace {

constexpr int kInAll = 23800021, kMakesVip = 23800022, kDaysLeft = 23800027, kEachDay = 23800028, kAtOnce = 23800029;
constexpr Color Label_Color_Tag_Hot = HexColor(0xD5A045), Label_Color_Tag_OnlyOne = HexColor(0xA14668),
                Name_Color_Senior = HexColor(0x9b3cad), Name_Color_Junior = HexColor(0x5d78a4);
constexpr Color NoReward_Color_Senior{0x5E / 255.0f, 0x24 / 255.0f, 0x66 / 255.0f, 0x88 / 255.0f},
    NoReward_Color_Junior{0x29 / 255.0f, 0x4A / 255.0f, 0x7C / 255.0f, 0x88 / 255.0f};
constexpr Vec2 kPriceAboveRemark{0, -176}, kPriceAlone{0, -194};
constexpr int kSpecialGlowPrice = 328;

}  // namespace

void PaidGoodsItem::Created() {
    // The copied pointer keeps the entry alive until the event ends, even if a listener gives this
    // card new data.
    goodsButton->clicked.Add([this] { Event_OnGoodsButtonClick(*std::shared_ptr(data)); });
    ShopLooks::Pulse(*labelText);
}

void PaidGoodsItem::SetData(std::shared_ptr<PaidGoodsItemData> entry) {
    // A null entry is ignored, so the card goes on showing and selling the previous one.
    if (!entry) return;
    data = std::move(entry);
    RefreshUI();
}

void PaidGoodsItem::RefreshUI() {
    const PurchaseData& row = *data->tableData;
    const bool isMonthCard = row.type == ShopUIModel::ShopItemType_MonthCard;
    // Only the senior month card turns these two on again, so a card reused for another product
    // must switch them off first.
    collectPowerImage->SetActive(false);
    collectPowerText->SetActive(false);
    normalContent->SetActive(!isMonthCard);
    monthCardContent->SetActive(isMonthCard);
    if (isMonthCard) {
        ShowMonthCard(row);
    } else {
        ShowGems(row);
    }
    goodsName->SetText(L10NMgr::GetText(row.productName));
    priceText->SetText(L10NMgr::GetText(row.priceText));
    ShowTag(row);
    RefreshReward();
    // Exactly one of the two effects is on: a `priceCN` of 327 gets the normal one, 328 the
    // special one.
    RefreshParticle(row.priceCN < kSpecialGlowPrice, row.priceCN >= kSpecialGlowPrice);
}

void PaidGoodsItem::ShowMonthCard(const PurchaseData& row) {
    bgImage->SetPicture(ShopLooks::Sprite(Format("monthcard_bg_{0}", row.id)));
    monthCardDiamondCount->SetText(Format("<size=20>{0}</size><sprite name=icon_diamond>{1}", L10NMgr::GetText(kInAll),
                                          row.diamondCount * row.continueDays));
    monthCardRewardDesc->SetText(Format(L10NMgr::GetText(kEachDay), row.diamondCount) + " +");
    monthCardVIPScoreCount->SetText(TextOf(row.vipExp));
    ShowRemark(Format(L10NMgr::GetText(kAtOnce), row.diamondCount));

    const bool isJunior = row.id == ShopUIModel::ShopDataID_JuniorMonthCard;
    // Any month card without the junior id is treated as the senior one.
    const int days = isJunior ? MailModel::JuniorMonthCardRemain() : MailModel::SeniorMonthCardRemain();
    // The junior card runs as long as days remain, while for the senior card MonthlyCardModel
    // decides. The text with the days is set in either case but shown only while the card runs.
    const bool isRunning = isJunior ? days > 0 : MonthlyCardModel::IsSeniorMonthCardValid();
    for (const auto& label : {goodsName, monthCardExpireInfo})
        label->SetColor(isJunior ? Name_Color_Junior : Name_Color_Senior);
    ShopLooks::ShowWhole(*goodsIcon, isJunior ? "icon_junior_monthcard" : "icon_senior_monthcard");
    ShopLooks::ShowWhole(*monthCardRewardImage, isJunior ? "monthcard_201_reward" : "monthcard_202_reward");
    monthCardExpireInfo->SetText(Format(L10NMgr::GetText(kDaysLeft), days));
    monthCardExpireInfo->Object().SetActive(isRunning);
    if (isJunior) return;
    // For the senior card, the image disappears once the card runs, but the text stays.
    collectPowerImage->SetActive(!isRunning);
    collectPowerText->SetActive(true);
}

void PaidGoodsItem::ShowGems(const PurchaseData& row) {
    bgImage->SetPicture(ShopLooks::Sprite("paid_shop_item_bg_2"));
    ShopLooks::ShowWhole(*goodsIcon, row.productIcon);
    diamondCount->SetText(Format("<sprite name=icon_diamond>{0}", row.diamondCount));
    goodsName->SetColor(Name_Color_Junior);
    vipScoreCount->SetText(TextOf(row.vipExp));
    noReward->SetColor(NoReward_Color_Junior);
    const auto firstLevel = TableDataMgr::GetSingleVIPData(0);
    // The remark needs a player below level 1 and a pack whose points exactly equal those in the
    // first VIP row. If that row asks for 10, a pack with 10 gets the remark and one with 60
    // doesn't. Without the row, there is no remark.
    const bool makesVip = PlayerModel::Data().VipLevel() < 1 && firstLevel && row.vipExp == firstLevel->exp;
    ShowRemark(makesVip ? L10NMgr::GetText(kMakesVip) : "");
}

void PaidGoodsItem::ShowRemark(const std::string& text) {
    externDesc->SetActive(!text.empty());
    externDescText->SetText(text);
    // The price moves up to y -176 to make room for a remark, and sits at -194 without one.
    priceText->Object().GetRectangle()->SetAnchoredPosition(text.empty() ? kPriceAlone : kPriceAboveRemark);
}

void PaidGoodsItem::ShowTag(const PurchaseData& row) {
    labelImage->Object().SetActive(row.tag != Tag_Null);
    if (row.tag == Tag_Null) return;
    labelImage->SetColor(Label_Color_Tag_Hot);
    labelText->SetText(L10NMgr::GetText(row.tagName));
    // Any tag changes this colour, but only Tag_OnlyOne goes on to replace the name colour, label
    // colour and background.
    noReward->SetColor(NoReward_Color_Senior);
    if (row.tag != Tag_OnlyOne) return;
    goodsName->SetColor(Name_Color_Senior);
    labelImage->SetColor(Label_Color_Tag_OnlyOne);
    bgImage->SetPicture(ShopLooks::Sprite("paid_shop_item_bg_1"));
}

void PaidGoodsItem::RefreshReward() {
    const RowList<int>& reward = data->tableData->reward;
    noReward->Object().SetActive(reward.empty());
    rewardContent->SetActive(!reward.empty());
    for (std::size_t i = 0; i < rewardImageList.size(); ++i) {
        // `reward` is a flat list of id and count pairs. {101, 5, 102, 3} uses two slots, and slot
        // 1 reads id 102 at index 2 and count 3 at index 3. The division drops an unpaired last
        // value, and pairs beyond the last slot aren't shown.
        const bool isUsed = i < reward.size() / 2;
        rewardImageList[i]->Object().SetActive(isUsed);
        // Uses the same index as the images, so `rewardCountList` must be at least as long as
        // `rewardImageList`.
        rewardCountList[i]->Object().SetActive(isUsed);
        if (!isUsed) continue;
        rewardImageList[i]->SetPicture(ComUtil::GetSprite(TextOf(reward[2 * i])));
        rewardCountList[i]->SetText(ComUtil::GetStringAdd(ComUtil::Text_x, reward[2 * i + 1]));
    }
}

void PaidGoodsItem::RefreshParticle(bool normal, bool particle) {
    normalParticle->SetActive(normal);
    specialParticle->SetActive(particle);
}
