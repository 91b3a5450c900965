/*
 * Declares a shop card that shares ownership of the entry it shows. A caller sets the entry with
 * SetData, calls RefreshUI when the entry's contents change, and learns of buy clicks through an
 * event that passes the card itself, so the listener can read Data().
 */
#pragma once

#include <memory>
#include <vector>

#include "ui/lists/qel_wrap_content_item.h"

class AlphaGroup;
class Button;
class ClipPlayer;
class CommonItemFrame;
class CommonShopGameData;
class Image;

/// The card of a building, a chest, an egg, or an item in a chapter's shop.
class CommonShopItem : public QelWrapContentItem {
public:
    Event<void(CommonShopItem&)> Event_OnBuyButtonClick;

    // Null until SetData receives an entry.
    const std::shared_ptr<CommonShopGameData>& Data() const { return data; }
    void SetData(std::shared_ptr<CommonShopGameData> entry);
    // Needs a non-null entry, because it reads `data` without a check.
    void RefreshUI();
    // Created connects only the buy button; this handler is public and listed in the class
    // description below.
    void OnUnlockButtonClick();
    void Created() override;

    Ref<Button> buyButton;
    std::vector<Ref<Image>> itemIconArray;
    Ref<CommonItemFrame> commonItemFrame;
    Ref<AlphaGroup> unlockedContent;
    Ref<SceneObject> lockedContent, sellOut, unlockButton;
    Ref<Image> currencyIcon;
    Ref<Label> unlockedName, describeText, itemPrice, freePrice, lockedName, lockedProgress;
    Ref<ClipPlayer> unlockAnim;

private:
    void RefreshPrice();
    void RefreshState();
    void OnBuyButtonClick();

    std::shared_ptr<CommonShopGameData> data;

    BOOST_DESCRIBE_CLASS(CommonShopItem, (QelWrapContentItem),
                         (buyButton, itemIconArray, commonItemFrame, unlockedContent, lockedContent, sellOut,
                          unlockButton, currencyIcon, unlockedName, describeText, itemPrice, freePrice, lockedName,
                          lockedProgress, unlockAnim, OnUnlockButtonClick),
                         (), ())
};
