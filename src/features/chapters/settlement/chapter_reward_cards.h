#pragma once

#include <boost/describe/enum.hpp>
#include <memory>

#include "config/row.h"
#include "config/rows/const_values.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
struct MapObjectData;
struct OutputData;
struct TimedChestData;

enum class ChapterRewardSelectItemType : int { Free, DiamondBuy };
BOOST_DESCRIBE_ENUM(ChapterRewardSelectItemType, Free, DiamondBuy)

/// A face-down card of the settlement. Its reward is chosen at random when the card is turned over.
class ChapterRwardSelectItem : public Component {
public:
    /// Ids of the constants with the prices of the first and the last paid pick.
    static constexpr int CONST_VALUE_INDEX = ConstValues::LevelFirstSelectReward,
                         LAST_CONST_VALUE_INDEX = ConstValues::LevelFourthSelectReward;
    /// How many times per device the first paid pick has better chances.
    static constexpr int HIGH_PROBABILITY = 10;

    Event<void(ChapterRwardSelectItem&)> Event_ChapterRewardSelectItemClick;
    Event<void()> Event_ChapterRewardItemHelpClick;

    void InitData();
    void OnItemButtonClick();
    /// Call this when the player continues. Turns over the card if it was not picked, to show what the player has
    /// missed.
    void ClickContionButton();
    void FreeItemBackGrey();
    void RefreshDiamondText(int value);
    int ConstValueTableIndex() const { return constValueTableIndex; }
    const RowPtr<MapObjectData>& Data() const { return data; }
    bool IsSelect() const { return isSelect; }
    bool IsPaid() const { return type == ChapterRewardSelectItemType::DiamondBuy; }
    int PaidPrice() const { return paidPrice; }  ///< gems that the picked card costs

    static RowPtr<MapObjectData> GetDiamondBuyRange(const std::shared_ptr<OutputData>& outData, bool isClickItem);

    void Created() override;

    ChapterRewardSelectItemType type = ChapterRewardSelectItemType::Free;
    Ref<Image> bgImage, iconImage, qualityImage;
    Ref<Label> levelText, nameText, qualityText, diamondCountText;
    Ref<SceneObject> priceGroup;
    Ref<Button> itemButton, helpButton;

private:
    int Price() const;
    void GetLotteryData(bool isClickItem);
    void ItemOpenPageStart(bool isItemClick);
    void ShowFace(bool isItemClick);

    bool isSelect = false;
    int paidPrice = 0;
    RowPtr<MapObjectData> data;
    int constValueTableIndex = CONST_VALUE_INDEX;
    Sequence turning;

    BOOST_DESCRIBE_CLASS(ChapterRwardSelectItem, (Component),
                         (type, bgImage, iconImage, qualityImage, levelText, nameText, qualityText, diamondCountText,
                          priceGroup, itemButton, helpButton),
                         (), ())
};

/// The card with the chest of a won run. The chest is a gift if a chest slot is empty; otherwise it costs gems.
class ChapterFreeBoxItem : public Component {
public:
    void InitRefresh(RowPtr<TimedChestData> chest, bool isHaveSolt);
    const Ref<Image>& GetIconImage() const { return iconImage; }

    void Created() override;

    Ref<Button> button;
    Ref<Image> iconImage;
    Ref<SceneObject> purchasedImage, priceGroup;
    Ref<Label> nameText, diamondCountText;

private:
    void OnItemButtonClick();
    void PlayPurchasedAnimation();

    RowPtr<TimedChestData> data;
    int price = 0;
    Sequence stamping;

    BOOST_DESCRIBE_CLASS(ChapterFreeBoxItem, (Component),
                         (button, iconImage, purchasedImage, priceGroup, nameText, diamondCountText), (), ())
};
