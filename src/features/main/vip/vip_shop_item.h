#pragma once

#include <memory>
#include <vector>

#include "engine/motion/tween.h"
#include "ui/lists/qel_wrap_content_item.h"

class AlphaGroup;
class Button;
class ClipPlayer;
class Image;
class Label;
struct VipShopItemData;

/// One slot of the VIP shop. Without an article, it is locked and names the VIP level that unlocks it.
class VIPShopItem : public QelWrapContentItem {
public:
    using Article = std::shared_ptr<VipShopItemData>;

    Event<void(VIPShopItem&)> Event_BuyButtonClick;
    Event<void(int itemId)> Event_ShopItemButtonClick;

    const Article& VIPShopData() const { return data; }
    void SetVIPShopData(Article article);
    /// Shows the article at once, and stops a running refresh animation.
    void SetVIPShopDataInit(Article article);
    /// Plays the refresh animation: the slot shrinks, then grows again with the new article.
    void SetNewData(Article article);
    void Init();

    void InitRefreshAnimation();
    void PlayRefreshAnimation();
    void InitLockAnimation();
    void PlayLockAnimation();
    void InitBuyAnimation();
    void PlayBuyAnimation();
    void ShowPartical(int type);  ///< shows the particles of this grade
    void Event_ParticalState(bool state);
    void OnBuyButtonClick();
    void OnShopItemButtonClick();

    void Created() override;

    Ref<AlphaGroup> slotGroup, buyGroup, lockedPanel;
    Ref<Button> buyButton, iconButton;
    Ref<Label> priceText, oldPriceText, levelText, nameText, countText, discountText, lockedText;
    Ref<Image> priceImage, oldPriceImage, itemIcon, defaultImage, highlightImage;
    Ref<SceneObject> discountBadge, particles;  ///< `particles` has one child for each grade, from grade 6 up
    Ref<ClipPlayer> soldOut;

private:
    void ShowArticle();
    void ShowPrice();
    void EndLockAnimation();
    bool IsOnSale() const;

    Article data, newData;
    Tween unlocking, refreshing;

    BOOST_DESCRIBE_CLASS(VIPShopItem, (QelWrapContentItem),
                         (slotGroup, buyGroup, lockedPanel, buyButton, iconButton, priceText, oldPriceText, levelText,
                          nameText, countText, discountText, lockedText, priceImage, oldPriceImage, itemIcon,
                          defaultImage, highlightImage, discountBadge, particles, soldOut),
                         (), ())
};

/// Returns green if the player can pay, else red.
Color VipPriceColor(int held, int price);
