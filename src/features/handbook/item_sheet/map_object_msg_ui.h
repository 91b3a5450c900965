#pragma once

#include <map>
#include <memory>
#include <string>

#include "ui/dialogs/offer_window.h"

class Button;
class CreatureSheet;
class Label;
class PriceButton;

namespace GameProto {
class Get_more_info_response;
}

enum class MapObjectMsgType : int { Buy, Show };

/// The window that describes an item. Its parameter is the item's id. Use `Sell` to offer the item for sale.
class MapObjectMsgUI : public OfferWindow {
public:
    struct Offer {
        int item = 0, price = 0, currency = 0;
        int count = 1;             ///< number of items that the price buys
        bool checksPrice = false;  ///< true if `buy` itself refuses players who cannot pay
    };
    /// Opens the window with a buy button, and calls `buy` if the player agrees and can pay. `buy` must subtract the
    /// price.
    static MapObjectMsgUI* Sell(const Offer& offer, Delegate<void()> buy);
    /// Raised when the player agrees to buy. Use `Sell` to set the handler.
    static constinit Event<void()> Event_BuyOver;
    /// Asks for the text that replaces the name or description of festival tickets this month.
    static constinit Event<int(int textId)> Event_TextOfMonth;

    // Set these before you show another player's creature. They are reset as soon as the window is shown.
    static inline std::string monsterName;
    static inline std::shared_ptr<const GameProto::Get_more_info_response> moreInfodata;
    static inline std::map<int, int> skinMsg;  ///< the other player's skins by creature type
    static inline bool otherPlayer = false;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    /// Shows the price in red. Call this if the player cannot pay.
    void ChangeColor();

    Ref<SceneObject> normalPanel, confirmButton, okButton;
    Ref<Image> itemIcon, qualityIcon;
    Ref<Label> titleText, describeText;
    Ref<PriceButton> buyButton, monsterBuyButton;
    Ref<CreatureSheet> monsterPanel;

private:
    void Refresh();
    void ShowItem(int id);
    void OnBuyMapObjectClick();
    void Refuse();

    MapObjectMsgType type = MapObjectMsgType::Show;
    Offer offer;

    BOOST_DESCRIBE_CLASS(MapObjectMsgUI, (OfferWindow),
                         (normalPanel, confirmButton, okButton, itemIcon, qualityIcon, titleText, describeText,
                          buyButton, monsterBuyButton, monsterPanel),
                         (), ())
};
