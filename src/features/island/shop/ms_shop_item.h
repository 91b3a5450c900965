/*
 * Declares a card that keeps one shop entry and redraws itself from it, with separate buttons for
 * goods with a price and for free ones.
 */
#pragma once

#include "config/dm_data_id.h"
#include "features/island/ms_shop_ui_model.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class Image;

/// A card of the island's shop. Before buying goods that are not free, the player sees a description and confirms.
class MSShopItem : public QelWrapContentItem {
public:
    void SetData(MSShopUIModel::Entry entry);
    const MSShopUIModel::Entry& Data() const { return data; }
    // Can be called at any time to redraw; does nothing while the card has no entry.
    void InitUI();
    static void SetCurrencyCount(DMDataID currency, int amount, Label& text);
    void Created() override;

    // Raised by both buttons before the purchase or its confirmation starts, so it does not mean
    // that anything was bought.
    Event<void(MSShopItem&)> Event_OnBuyButtonClick;

    Ref<Button> sellButton, freeButton;
    Ref<SceneObject> freeRedDotTransform, normolBG, timeLimitBG, lockTransform, sellOutTransform;
    // All labels in this list receive the same name, and all images in the next the same picture.
    std::vector<Ref<Label>> nameTextList;
    std::vector<Ref<Image>> itemImageList;
    Ref<Label> remainingText, describeText, priceText, countText, lockedDesText, progressText;
    Ref<Image> priceIconImage;

private:
    void ShowStock();
    void ShowGoods();
    void ShowPrice();
    void OnSellButtonClick();
    void OnFreeButtonClick();

    // Empty until the first `SetData`.
    MSShopUIModel::Entry data;

    BOOST_DESCRIBE_CLASS(MSShopItem, (QelWrapContentItem),
                         (sellButton, freeButton, freeRedDotTransform, normolBG, timeLimitBG, lockTransform,
                          sellOutTransform, nameTextList, itemImageList, remainingText, describeText, priceText,
                          countText, lockedDesText, progressText, priceIconImage),
                         (), ())
};
