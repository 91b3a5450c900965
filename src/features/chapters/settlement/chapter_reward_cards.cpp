/*
 * Lets the player turn over reward cards and get the chest after a run. A click on a card draws a
 * reward from the loot rules of the current level, raises an event whose listener can read the
 * reward and its price, and then plays the turn, which shows the drawn data halfway through. Cards
 * that were not picked are turned over with grey faces when the player continues. InitData must
 * run before a card is turned, because it clears the last draw and adds the group that fades the
 * card. The chest card pays through OpenSettlement and adds its object to the chosen rewards
 * itself.
 */
#include "features/chapters/settlement/chapter_reward_cards.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/chapter_panel.h"
#include "features/chapters/settlement/open_settlement.h"
#include "features/shop/shop_looks.h"
#include "features/shop/shop_ui_ctrl.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_util.h"

namespace {
using Card = ChapterRwardSelectItem;

constexpr std::string_view CARD_BACK_BG = "chapter_pass_itme_bg_back",
                           CARD_BACK_BG_GREY = "chapter_pass_itme_bg_back_grey",
                           CARD_FRONT_BG = "chapter_pass_itme_bg_front",
                           CARD_FRONT_BG_GREY = "chapter_pass_itme_bg_front_grey",
                           FREE_LOG_NAME = "chapter_pass_item_free_logo", EGG_LOG_NAME = "chapter_pass_item_egg_logo";
constexpr int kUnknownReward = 21500006, kNoPicksLeft = 21500009, kLevel = 23300006;
constexpr int kRationedRarity = 4;
// When the daily limit for `kRationedRarity` is reached, such a reward is replaced by another draw. After this many
// draws it is given anyway, because the loot rule may contain no other rarity.
constexpr int kMostDraws = 20;
constexpr Vec2 kIconBox{100, 100}, kChestBox{120, 120};

void ShowPrice(Label& label, int price) {
    label.SetText(TextOf(price));
    ShopLooks::ColourPrice(label, HasGems(price));
}

// A missing rule gives null, just like a draw without a result, so callers need only one check.
RowPtr<MapObjectData> Draw(const std::shared_ptr<OutputData>& rule) {
    return rule ? rule->GetOutputResult() : nullptr;
}

/// Returns the loot rule of a paid pick. For the first `HIGH_PROBABILITY` times, the first pick uses the third pick's
/// better rule.
const std::shared_ptr<OutputData>& RuleOfPaidPick(const LevelData& level, int priceRow) {
    if (priceRow == Card::CONST_VALUE_INDEX + 1) return level.payReward2;
    if (priceRow == Card::CONST_VALUE_INDEX + 2) return level.payReward3;
    if (priceRow == Card::CONST_VALUE_INDEX + 3) return level.payReward4;
    // The count goes up as soon as the rule is chosen, so this function must run only once per
    // pick. Saved counts 0 to 9 lead to payReward3; at 10 the count stays as it is and payReward1
    // applies.
    const int firstPicks = PlayerProfile::LoadChapterGetDiamondBuyRewaredCount();
    if (firstPicks >= Card::HIGH_PROBABILITY) return level.payReward1;
    PlayerProfile::SaveChapterGetDiamondBuyRewaredCount(firstPicks + 1);
    return level.payReward3;
}
}  // namespace

template class RegisterClass<Card>;
template class RegisterClass<ChapterFreeBoxItem>;

// --- a card

void Card::Created() {
    itemButton->clicked.Add(this, &Card::OnItemButtonClick);
    helpButton->clicked.Add([this] { Event_ChapterRewardItemHelpClick(); });
    // A purchase elsewhere can make this card affordable or too expensive, so the price is
    // coloured again whenever the gems change.
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { ShowPrice(*diamondCountText, Price()); }});
}

void Card::InitData() {
    // Stop the turn before `data` is cleared: its callback ShowFace reads `data` and would
    // otherwise dereference null. A stopped turn can also leave the card narrow or transparent,
    // which is why scale and alpha are reset below.
    turning.Kill();
    isSelect = false;
    data = nullptr;
    itemButton->SetInteractable(true);
    helpButton->Object().SetActive(IsPaid());
    priceGroup->SetActive(IsPaid());
    qualityText->SetEnabled(!IsPaid());
    RefreshDiamondText(CONST_VALUE_INDEX);
    Object().SetLocalScale({1, 1, 1});
    Object().GetOrAdd<AlphaGroup>().SetAlpha(1);
    ShowPicture(*bgImage, CARD_BACK_BG);
    levelText->SetEnabled(false);
    qualityImage->SetEnabled(false);
    nameText->SetText(L10NMgr::GetText(kUnknownReward));
    iconImage->SetEnabled(true);
    iconImage->SetMaterial(nullptr);
    UIUtil::SetSpritePreserveAspectAndSize(
        *iconImage, UISpriteAtlasMgr::LoadSprite(IsPaid() ? EGG_LOG_NAME : FREE_LOG_NAME, ""), kIconBox);
}

int Card::Price() const {
    return ConstValueMgr::ValueOf(constValueTableIndex);
}

// An id past the last price is ignored. After the fourth pick the card therefore keeps the fourth
// price instead of reading an unrelated constant.
void Card::RefreshDiamondText(int value) {
    if (value > LAST_CONST_VALUE_INDEX) return;
    constValueTableIndex = value;
    ShowPrice(*diamondCountText, Price());
}

// Leaves `isSelect` false, so ClickContionButton still turns this card over later. ShowFace then
// enables the icon again.
void Card::FreeItemBackGrey() {
    ShowPicture(*bgImage, CARD_BACK_BG_GREY);
    iconImage->SetEnabled(false);
    qualityText->SetEnabled(false);
    nameText->SetText(L10NMgr::GetText(kNoPicksLeft));
    itemButton->SetInteractable(false);
}

void Card::OnItemButtonClick() {
    // Check the gems before drawing, because a draw can use up one of the first picks with better
    // chances or a part of the daily limit.
    if (IsPaid() && !HasGems(Price())) return ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    GetLotteryData(true);
    // Without a level, a rule or a result the card stays face down and clickable, and no price is
    // recorded.
    if (!data) return;
    if (IsPaid()) {
        // Keep the price before moving to the next one, since Price() depends on the index. With
        // the second price showing, `paidPrice` gets the second price and the label then shows the
        // third.
        paidPrice = Price();
        RefreshDiamondText(constValueTableIndex + 1);
    }
    // Set the state before raising the event, so that the listener sees a picked card with its
    // reward and PaidPrice(). The card takes no gems itself.
    isSelect = true;
    itemButton->SetInteractable(false);
    Event_ChapterRewardSelectItemClick(*this);
    ItemOpenPageStart(true);
}

// A card turned over here gets `data` too, but `isSelect` stays false. Use IsSelect(), not Data(),
// to tell whether the player owns the reward.
void Card::ClickContionButton() {
    if (isSelect) return;
    itemButton->SetInteractable(false);
    GetLotteryData(false);
    if (data) ItemOpenPageStart(false);
}

// Picked cards and missed cards draw from different rules: freeReward1 or freeReward2 for a free
// card, and the rule of the current price or payReward5 for a paid one.
void Card::GetLotteryData(bool isClickItem) {
    const auto level = ChapterModel::CurrentLevelData();
    if (!level) return;
    if (!IsPaid()) {
        data = Draw(isClickItem ? level->freeReward1 : level->freeReward2);
        return;
    }
    data =
        GetDiamondBuyRange(isClickItem ? RuleOfPaidPick(*level, constValueTableIndex) : level->payReward5, isClickItem);
}

RowPtr<MapObjectData> Card::GetDiamondBuyRange(const std::shared_ptr<OutputData>& outData, bool isClickItem) {
    for (int draws = 1;; ++draws) {
        const auto drawn = Draw(outData);
        // Only a picked card of the rationed rarity is checked against the limit. Missed cards are
        // just for show and do not count towards it.
        if (!drawn || drawn->rarity != kRationedRarity || !isClickItem) return drawn;
        if (PlayerProfile::CanGetEicpRewards()) {
            PlayerProfile::AddChapterGetDiamondBuyRawaredCount();
            return drawn;
        }
        // With the limit reached and 20 draws of the rationed rarity in a row, the twentieth is
        // returned without being counted.
        if (draws == kMostDraws) return drawn;
    }
}

// `data` must be set, because ShowFace reads it. The card shrinks to zero width in 0.15 seconds,
// changes its face while it can't be seen, waits 0.05 seconds and opens again in 0.11 seconds.
void Card::ItemOpenPageStart(bool isItemClick) {
    const auto width = [this](float scale, float seconds) { return TweenScale(Object(), Axis::X, scale, seconds); };
    turning = Sequence::Start();
    turning.Append(width(1.2f, 0.1f)).Append(width(0.8f, 0.02f)).Append(width(0, 0.03f));
    turning.Call([this, isItemClick] { ShowFace(isItemClick); }).Wait(0.05f);
    turning.Append(width(1.2f, 0.08f)).Join(TweenAlpha(*Object().Get<AlphaGroup>(), 1, 0.08f).From(0.0f));
    turning.Append(width(1, 0.03f));
}

void Card::ShowFace(bool isItemClick) {
    ShowPicture(*bgImage, isItemClick ? CARD_FRONT_BG : CARD_FRONT_BG_GREY);
    iconImage->SetEnabled(true);
    iconImage->SetMaterial(isItemClick ? nullptr : GlobalVariable::GetGreyMaterial());
    FitObjectPicture(*iconImage, data->id, kIconBox);
    qualityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(data->rarity));
    qualityImage->SetEnabled(true);
    qualityText->SetEnabled(false);
    priceGroup->SetActive(false);
    helpButton->Object().SetActive(false);
    nameText->SetText(L10NMgr::GetText(data->name));
    levelText->SetText(Format(L10NMgr::GetText(kLevel), data->level));
    levelText->SetEnabled(true);
}

// --- the chest

void ChapterFreeBoxItem::Created() {
    button->clicked.Add(this, &ChapterFreeBoxItem::OnItemButtonClick);
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { ShowPrice(*diamondCountText, price); }});
}

// `chest` must not be null. With `isHaveSolt` the chest is a gift: it can't be clicked, shows no
// price and is stamped at once.
void ChapterFreeBoxItem::InitRefresh(RowPtr<TimedChestData> chest, bool isHaveSolt) {
    data = std::move(chest);
    price = data->skipNeedDiamond;
    FitObjectPicture(*iconImage, data->outputIndex, kChestBox);
    ShowPrice(*diamondCountText, price);
    nameText->SetText(NameOfObject(data->outputIndex));
    button->SetInteractable(!isHaveSolt);
    priceGroup->SetActive(!isHaveSolt);
    // Stop the old stamp before hiding the image, or its delayed callback could show it again on
    // the new chest.
    stamping.Kill();
    purchasedImage->SetActive(false);
    if (isHaveSolt) PlayPurchasedAnimation();
}

void ChapterFreeBoxItem::OnItemButtonClick() {
    if (!HasGems(price)) return ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    OpenSettlement::Pay(price);
    priceGroup->SetActive(false);
    PlayPurchasedAnimation();
    button->SetInteractable(false);
    // The chest is bought as the object `outputIndex`, not as a chest in a slot, so it is counted
    // among the chosen rewards.
    ++ChapterModel::selectRewaredDict()[data->outputIndex];
}

void ChapterFreeBoxItem::PlayPurchasedAnimation() {
    // The image is enlarged while still hidden. It appears after half a second, shrinks to 0.8 and
    // settles at its normal size.
    purchasedImage->SetLocalScale({3, 3, 3});
    stamping = Sequence::Start();
    stamping.Wait(0.5f).Call([stamp = purchasedImage] { stamp->SetActive(true); });
    stamping.Append(TweenScale(*purchasedImage, 0.8f, 0.15f)).Append(TweenScale(*purchasedImage, 1, 0.1f));
}
