#pragma once

#include <vector>

#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"
#include "ui/windows/ui_base.h"

class Image;
class PrizeItem;

/// The prizes of one rarity, or all mystery eggs and coins if `quality` is `kMystery`.
struct HappyRewardQualityData {
    static constexpr int kMystery = -1;

    int quality = kMystery;
    std::vector<int> data;
};

/// One row of `PrizeDetailUICtrl`, with all prizes of one rarity or all mystery prizes. Its height depends on the
/// number of prizes.
class PrizeDetailItem : public QelWrapContentItem {
public:
    static Vec2 SizeFor(const HappyRewardQualityData& row);
    void Show(const HappyRewardQualityData& row);

    Ref<Image> qualityIcon;
    Ref<SceneObject> grid;
    Ref<PrizeItem> prize;  ///< the first prize; the others are copies of it

    BOOST_DESCRIBE_CLASS(PrizeDetailItem, (QelWrapContentItem), (qualityIcon, grid, prize), (), ())
};

/// Everything that the happiness draw can offer, the rarest first.
class PrizeDetailUICtrl : public UIBase {
public:
    static constexpr int MysteryEgg_ObjectType = 717;

    void OnCreate() override;
    void OnShow() override;

    Ref<QelWrapContent> rowList;

private:
    ListOf<PrizeDetailItem, HappyRewardQualityData> refreshList;

    BOOST_DESCRIBE_CLASS(PrizeDetailUICtrl, (UIBase), (rowList), (), ())
};
