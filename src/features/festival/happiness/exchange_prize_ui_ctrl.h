/*
 * Declares a window that takes a `Node` as its show parameter and hands it back through a callback
 * when the player confirms.
 */
#pragma once

#include <functional>
#include <memory>

#include "ui/dialogs/offer_window.h"

class Button;
class Label;
struct HappyForwardData;

/// Offers a reward of the happiness board. Not used at present: the board opens `MapObjectMsgUI` instead.
class ExchangePrizeUICtrl : public OfferWindow {
public:
    using Node = std::shared_ptr<HappyForwardData>;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    // The callback outlasts `Hide`, so it serves later showings too until another call replaces
    // it.
    void SetConfirmCallback(std::function<void(const Node&)> action) { confirmCallback = std::move(action); }

    Ref<Image> prizeIcon, qualityIcon;
    Ref<SceneObject> normalLight;
    Ref<Label> titleText, desText, countText, confirmButtonText;
    Ref<Button> confirmButton;

private:
    // Shared ownership keeps the node alive here even after the model has dropped its chain.
    Node prizeData;
    std::function<void(const Node&)> confirmCallback;

    BOOST_DESCRIBE_CLASS(ExchangePrizeUICtrl, (OfferWindow),
                         (prizeIcon, qualityIcon, normalLight, titleText, desText, countText, confirmButtonText,
                          confirmButton),
                         (), ())
};
