#pragma once

#include <memory>
#include <vector>

#include "ui/lists/qel_wrap_content_item.h"

class Button;
class ClipPlayer;
class Image;
struct LimitShopData;

/// The card of an offer in the timed shop. The last offer is covered: once the other three are sold out, a tap reveals
/// it.
class LimitShopItem : public QelWrapContentItem {
public:
    Event<void(const std::shared_ptr<LimitShopData>&)> Event_BuyItem;
    bool playAnim = false;  ///< true if the next refresh should animate that an offer has sold out

    const std::shared_ptr<LimitShopData>& ShopData() const { return shopData; }
    void SetShopData(std::shared_ptr<LimitShopData> offer);
    void RefreshUI();
    void SetPriceTextColor();
    void OnClickItem();
    void Created() override;

    Ref<Image> itemImage, tagImage;
    Ref<Label> itemText, tagText, priceText, desText, lockeDes, free, dragonPower, combatPower;
    Ref<Button> buyBtn, lockedObj;
    Ref<SceneObject> tagObject, monsterDes, normalDes;
    Ref<ClipPlayer> soldoutPanel;
    std::vector<Ref<Image>> unlockTag;
    std::vector<Ref<SceneObject>> unlockTagAnim;

private:
    void RefreshItem();
    void RefreshPrice();
    void ShowSoldOut();
    void ShowLocked();
    void ShowReadyToReveal();
    void ShowMark(std::size_t index, bool isLit);

    std::shared_ptr<LimitShopData> shopData;

    BOOST_DESCRIBE_CLASS(LimitShopItem, (QelWrapContentItem),
                         (itemImage, tagImage, itemText, tagText, priceText, desText, lockeDes, free, dragonPower,
                          combatPower, buyBtn, lockedObj, tagObject, monsterDes, normalDes, soldoutPanel, unlockTag,
                          unlockTagAnim),
                         (), ())
};
