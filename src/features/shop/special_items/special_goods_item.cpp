/*
 * Draws the card of one bundle and reports clicks on its buy button. RefreshUI stores the item id
 * and bundle index, and the click handler sends the same pair through Event_OnPurchaseButtonClick,
 * so the listener knows which bundle was meant. If the player can't pay, the click opens the paid
 * goods tab and the event doesn't fire.
 */
#include "features/shop/special_items/special_goods_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/widgets/price_button.h"

template class RegisterClass<SpecialGoodsItem>;

/// Shows the picture `name`, or `otherwise` if there is none.
static void ShowPicture(Image& image, const std::string& name, const std::string& otherwise) {
    const auto own = UISpriteAtlasMgr::FindSprite(name, AtlasDef::PurchaseSpecialItem);
    image.SetPicture(own ? own : ComUtil::GetSprite(otherwise));
    image.SetNativeSize();
}

void SpecialGoodsItem::Created() {
    purchaseButton->clicked.Add(this, &SpecialGoodsItem::OnPurchaseButtonClick);
}

void SpecialGoodsItem::RefreshUI(int newId, int newIndex, int count, int usualPrice, int currentPrice,
                                 bool showAniamtion) {
    id = newId;
    index = newIndex;
    itemCount->SetText(Format("x{0}", count));
    originalPrice->SetText(TextOf(usualPrice));
    // The usual price shows only if it is higher: 100 against 80 shows it, 80 against 80 hides it.
    originalPrice->Object().SetActive(usualPrice > currentPrice);
    purchaseButton->Show(DMDataID::Gem, currentPrice);
    ShowPicture(*goodsIcon, Format(Goods_Icon_Name, id, index), Format("special_goods_holder_{0}", index));
    ShowPicture(*itemImage, Format(Item_Icon_Name, id), TextOf(id));
    // Comes before the animation, so that a replay starts from the resting state and a refresh
    // without animation ends in it.
    ResetMember();
    // The last argument grows with the index: 0 for the first card, 0.2 for the third.
    if (showAniamtion) AnimMgr::PlaySpecialShowItemAniamtion(Object(), *streamer, static_cast<float>(index) * 0.1f);
}

void SpecialGoodsItem::ResetMember() {
    streamer->Object().Parent()->SetActive(false);
    streamer->SetAnchoredPosition({0, 380});
    Object().SetLocalScale({1, 1, 1});
}

void SpecialGoodsItem::OnPurchaseButtonClick() {
    if (!purchaseButton->CanPay()) return ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    Event_OnPurchaseButtonClick(id, index);
}
