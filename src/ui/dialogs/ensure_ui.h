#pragma once

#include "engine/base/event.h"
#include "ui/dialogs/offer_window.h"

class Button;
class Image;
class Label;

/// Asks whether to buy an item of a shop. If the parameter is a `CommonShopGameData` or `LimitShopData`, the window
/// buys the item itself. If it is a row of `RandomShopData`, a handler of `Event_BuyOver` has to do so.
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
