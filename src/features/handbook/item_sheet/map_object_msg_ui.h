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

/// Describes an item of any kind, whose id is the parameter. If the parameter is an entry of a shop, the window asks
/// whether to buy it. Such an entry is a `std::shared_ptr` of `CommonShopGameData`, `LimitShopData`,
/// `LeagueShopItemData`, `MSShopData` or `HappyForwardData`, a `RowPtr<RandomShopData>`, or an
/// `Activity_market_item_data`.
class MapObjectMsgUI : public OfferWindow {
public:
    /// Asks whether to buy a shop's entry. `buy` runs at most once, and only while its owner exists. The window itself
    /// only pays for `CommonShopGameData` and `LimitShopData`; for all others, `buy` has to pay. For the island and the
    /// happiness board, `buy` also runs if the player cannot afford the price, so it must check that as well.
    static MapObjectMsgUI* Sell(const std::any& entry, Delegate<void()> buy);
    /// Raised when the player agrees to buy. `Sell` sets the handler, and each show of the window removes it.
    static constinit Event<void()> Event_BuyOver;

    // Set these before you show another player's creature. They are reset as soon as the window is shown.
    static inline std::string monsterName;
    static inline std::shared_ptr<const GameProto::Get_more_info_response> moreInfodata;
    static inline std::map<int, int> skinMsg;  ///< the other player's skins by creature type
    static inline bool otherPlayer = false;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    /// Shows the price in red. Call this if the price is too high for a reason that only the shop knows.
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
    std::any data;
    int costType = 0, costMount = 0;

    BOOST_DESCRIBE_CLASS(MapObjectMsgUI, (OfferWindow),
                         (normalPanel, confirmButton, okButton, itemIcon, qualityIcon, titleText, describeText,
                          buyButton, monsterBuyButton, monsterPanel),
                         (), ())
};
