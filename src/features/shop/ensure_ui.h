#pragma once

#include "engine/base/event.h"
#include "ui/dialogs/offer_window.h"

class Button;
class Image;
class Label;

/// Not used at present: the shop asks with `MapObjectMsgUI::Sell`. Asks whether to buy an item of a shop, and buys it.
/// An item of type `RandomShopData` has to be bought by a handler of `Event_BuyOver`.
class EnsureUI : public OfferWindow {
public:
    Event<void()> Event_BuyOver;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void RefreshUI();
    void Ensure();
    void CloseUI() { Hide(); }
    const std::any& Data() const { return data; }

    Ref<SceneObject> panel;
    Ref<Button> closeBtn, ensureButton;
    Ref<Label> title;
    Ref<Image> item;
    Ref<Label> descibe, price;
    Ref<Image> currencyImage;

private:
    void RefreshItemSprite(int id);

    std::any data;

    BOOST_DESCRIBE_CLASS(EnsureUI, (OfferWindow),
                         (panel, closeBtn, ensureButton, title, item, descibe, price, currencyImage), (), ())
};
