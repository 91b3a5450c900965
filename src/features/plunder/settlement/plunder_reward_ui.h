#pragma once

#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "features/plunder/plunder_battle_player_cache_data.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class ItemCell;
class Label;
class Rectangle;

/// Counts by item, in the order in which they are shown.
using ItemCounts = OrderedMap<int, int>;

/// The items of one rarity, five in a line; it grows with them.
class PlunderRewardItem : public QelWrapContentItem {
public:
    static constexpr int Height = 180, AddHeight = 100;

    void Init(int rarity, const ItemCounts& rewardDic);

    Ref<Image> rarityImage;
    Ref<Label> rarityText;
    Ref<Rectangle> panel;
    Ref<ItemCell> rewardItemPredf;  ///< the first cell, and the pattern of the others

    BOOST_DESCRIBE_CLASS(PlunderRewardItem, (QelWrapContentItem), (rarityImage, rarityText, panel, rewardItemPredf), (),
                         ())
};

/// Lists rewards, the rarest on top. Its parameter is `ItemCounts`, a `std::map<int, int>`, or the
/// `std::vector<PlunderRewardSendData>` of a raid; set `titleString` first.
class PlunderRewardUI : public UIBase {
public:
    static constexpr int kMedal = 62401;  ///< stands for all medals of a raid

    static void ShowLootOfRaid();
    /// Each record counts once, whatever its own count.
    static void InitDataNew(const std::vector<PlunderRewardSendData>& records);
    static void InitData(const ItemCounts& items);

    static std::string titleString;
    static constinit bool showMount;
    static constinit std::vector<ItemCounts> allRewardData;  ///< one for each rarity that occurs, the lowest first

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnRewardOKButtonClick();

    Ref<Label> titleText;
    Ref<QelWrapContent> rewardList;
    Ref<Button> rewardOKButton;

private:
    ListOf<PlunderRewardItem, ItemCounts> rows;

    BOOST_DESCRIBE_CLASS(PlunderRewardUI, (UIBase), (titleText, rewardList, rewardOKButton), (), ())
};
