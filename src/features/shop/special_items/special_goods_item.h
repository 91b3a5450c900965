#pragma once

#include <string_view>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Image;
class Label;
class PriceButton;
class Rectangle;

/// A card that sells several pieces of an item for gems. If the player has too few gems, the buy button opens the shop.
class SpecialGoodsItem : public Component {
public:
    static constexpr std::string_view Goods_Icon_Name = "special_goods_icon_{0}_{1}",
                                      Item_Icon_Name = "special_item_icon_{0}";

    Event<void(int id, int index)> Event_OnPurchaseButtonClick;

    void RefreshUI(int id, int index, int count, int originalPrice, int currentPrice, bool showAniamtion);
    /// Resets everything that the entrance animation changes.
    void ResetMember();

    void Created() override;

    Ref<Rectangle> streamer;  ///< a streak of light that runs through its parent
    Ref<Image> goodsIcon, itemImage;
    Ref<Label> itemCount, originalPrice;
    Ref<PriceButton> purchaseButton;

private:
    void OnPurchaseButtonClick();

    int id = 0, index = 0;

    BOOST_DESCRIBE_CLASS(SpecialGoodsItem, (Component),
                         (streamer, goodsIcon, itemImage, itemCount, originalPrice, purchaseButton), (), ())
};
