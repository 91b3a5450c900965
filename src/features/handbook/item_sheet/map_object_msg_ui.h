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

/// Describes one item of any kind; its id is the parameter. Given a shop's entry instead, it asks whether to buy that:
/// a `std::shared_ptr` of `CommonShopGameData`, `LimitShopData`, `LeagueShopItemData`, `MSShopData` or
/// `HappyForwardData`, a `RowPtr<RandomShopData>`, or an `Activity_market_item_data`.
class MapObjectMsgUI : public OfferWindow {
public:
    /// Asks whether to buy a shop's entry; `buy` runs at most once, and only while its owner exists. The window pays
    /// only for `CommonShopGameData` and `LimitShopData`. The island and the happiness board are called also when the
    /// player cannot pay: they test the price themselves.
    static MapObjectMsgUI* Sell(const std::any& entry, Delegate<void()> buy);
    /// What `Sell` listens to; each show clears it.
    static constinit Event<void()> Event_BuyOver;

    // Set for another player's creature; they serve the next show only.
    static inline std::string monsterName;
    static inline std::shared_ptr<const GameProto::Get_more_info_response> moreInfodata;
    static inline std::map<int, int> skinMsg;  ///< his skin for each creature type
    static inline bool otherPlayer = false;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    /// The price is too high for a reason that only the shop knows.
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
