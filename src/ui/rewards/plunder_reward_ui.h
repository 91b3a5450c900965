#pragma once

#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class ItemCell;
class Label;
class Rectangle;
struct PlunderRewardSendData;

/// Item ids with their counts, in the order in which they are shown.
using ItemCounts = OrderedMap<int, int>;

/// Shows the items of one rarity, five per line. Its height depends on the number of lines.
class PlunderRewardItem : public QelWrapContentItem {
public:
    static constexpr int Height = 180, AddHeight = 100;

    void Init(int rarity, const ItemCounts& rewardDic);

    Ref<Image> rarityImage;
    Ref<Label> rarityText;
    Ref<Rectangle> panel;
    Ref<ItemCell> rewardItemPredf;  ///< the first cell; the others are copies of it

    BOOST_DESCRIBE_CLASS(PlunderRewardItem, (QelWrapContentItem), (rarityImage, rarityText, panel, rewardItemPredf), (),
                         ())
};

/// Lists rewards, the rarest first. Pass them as `ItemCounts` or `std::map<int, int>`. Set `titleString` before showing
/// the window.
class PlunderRewardUI : public UIBase {
public:
    static constexpr int kMedal = 62401;  ///< item id that stands for all kinds of medals

    static void InitData(const ItemCounts& items);

    // --- the loot of a raid
    static void ShowLootOfRaid();
    static void RefreshLootOfRaid();  ///< call after a harvest; does nothing while the window is closed
    /// Fills `allRewardData` with the total of each item in the records, and the medals.
    static void InitDataNew(const std::vector<PlunderRewardSendData>& records);

    static std::string titleString;
    /// One entry for each rarity that occurs, the lowest first.
    static constinit std::vector<ItemCounts> allRewardData;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnRewardOKButtonClick();

    Ref<Label> titleText;
    Ref<QelWrapContent> rewardList;
    Ref<Button> rewardOKButton;

private:
    void ShowRows() { rows.Show({allRewardData.rbegin(), allRewardData.rend()}); }

    ListOf<PlunderRewardItem, ItemCounts> rows;

    BOOST_DESCRIBE_CLASS(PlunderRewardUI, (UIBase), (titleText, rewardList, rewardOKButton), (), ())
};
