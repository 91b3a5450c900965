/*
 * Declares the ticket panel and the card for one bundle. The card only holds references and its
 * row; the panel fills it, connects its buttons and animates it. `Event_BuyTicketOver` is static,
 * so a listener can subscribe without having the panel.
 */
#pragma once

#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "net/requests/request.h"

class Button;
class GemBar;
class Image;
class Label;
struct LotteryPriceData;

/// One bundle of lottery tickets.
class TicketBundle : public Component {
public:
    // Set by `Created` and null if the table has no such row, so test it before use.
    RowPtr<LotteryPriceData> row;
    Ref<Image> ticketPicture, strip;
    Ref<Button> ticketButton, buyButton;
    Ref<Label> countText, diamondText, discountDiamondText;

    BOOST_DESCRIBE_CLASS(TicketBundle, (Component),
                         (ticketPicture, strip, ticketButton, buyButton, countText, diamondText, discountDiamondText),
                         (), ())
};

/// The panel of the lottery's window that sells tickets for diamonds.
class MajorFestivalsBuyTicket : public Component {
public:
    static constinit inline Event<void()> Event_BuyTicketOver;

    void Created() override;
    void InitUI();  ///< opens the panel

    Ref<SceneObject> ticketPanel;
    Ref<Label> titleText, ticketCountText;
    std::vector<Ref<Image>> ticketIcons;
    std::vector<Ref<TicketBundle>> bundles;  ///< the offers in rows 1, 2 and 3 of `LotteryPriceData`
    Ref<GemBar> gemBar;
    Ref<Button> closeButton;

private:
    void PlayAppearAnimation();
    void DropStrips();
    void RefreshColors();
    void RefreshTicketCount();
    void Buy(const RowPtr<LotteryPriceData>& row);
    void Deliver(const LotteryPriceData& row);

    // The tweens of cards and strips, kept so that a new opening can kill them. The delay of each
    // card depends on the size of this list.
    std::vector<Tween> motions;
    // `Buy` does nothing but report while this waits for an answer.
    Request<> purchase;

    BOOST_DESCRIBE_CLASS(MajorFestivalsBuyTicket, (Component),
                         (ticketPanel, titleText, ticketCountText, ticketIcons, bundles, gemBar, closeButton), (), ())
};
