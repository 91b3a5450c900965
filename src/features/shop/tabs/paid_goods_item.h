/*
 * Declares a list row that holds one shared shop entry and the references to the widgets that can
 * display it, with separate content objects for ordinary goods and the month card. The owner of
 * the list hands over an entry with `SetData` and subscribes to the click event, which passes the
 * entry's data along. Starting the purchase is up to the subscriber.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;
struct PaidGoodsItemData;
struct PurchaseData;

/// Shows one article that costs real money: a pack of gems or a month card.
class PaidGoodsItem : public QelWrapContentItem {
public:
    static constexpr int Tag_Null = 0, Tag_Special = 1, Tag_Hot = 2, Tag_OnlyOne = 3, Tag_Privilege = 4;

    Event<void(const PaidGoodsItemData&)> Event_OnGoodsButtonClick;

    // The reference is to the member itself, so it shows another entry once the member is
    // replaced. Copy the pointer to keep the entry.
    const std::shared_ptr<PaidGoodsItemData>& Data() const { return data; }
    void SetData(std::shared_ptr<PaidGoodsItemData> entry);
    void RefreshUI();
    void RefreshReward();
    void RefreshParticle(bool normal, bool particle);
    void Created() override;

    Ref<Button> goodsButton;
    Ref<Image> bgImage, labelImage, goodsIcon, noReward, monthCardRewardImage;
    Ref<Label> labelText, goodsName, priceText, externDescText, diamondCount, vipScoreCount, monthCardVIPScoreCount,
        monthCardDiamondCount, monthCardRewardDesc, monthCardExpireInfo;
    Ref<SceneObject> rewardContent, externDesc, normalParticle, specialParticle, normalContent, monthCardContent,
        collectPowerImage, collectPowerText;
    std::vector<Ref<Image>> rewardImageList;
    std::vector<Ref<Label>> rewardCountList;

private:
    void ShowMonthCard(const PurchaseData& row);
    void ShowGems(const PurchaseData& row);
    void ShowTag(const PurchaseData& row);
    /// Shows a text below the price. If the text is empty, the price moves into its space.
    void ShowRemark(const std::string& text);

    std::shared_ptr<PaidGoodsItemData> data;

    // Lists the public members that reflection can see; the two empty lists are for protected and
    // private ones. A new widget field stays invisible to reflection until it is added here.
    BOOST_DESCRIBE_CLASS(PaidGoodsItem, (QelWrapContentItem),
                         (goodsButton, bgImage, labelImage, goodsIcon, noReward, monthCardRewardImage, labelText,
                          goodsName, priceText, externDescText, diamondCount, vipScoreCount, monthCardVIPScoreCount,
                          monthCardDiamondCount, monthCardRewardDesc, monthCardExpireInfo, rewardContent, externDesc,
                          normalParticle, specialParticle, normalContent, monthCardContent, collectPowerImage,
                          collectPowerText, rewardImageList, rewardCountList),
                         (), ())
};
