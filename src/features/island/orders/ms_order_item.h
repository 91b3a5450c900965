#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "config/row.h"
#include "ui/lists/qel_wrap_content_item.h"

class Button;
class CountdownLabel;
class Image;
class MSOrderRewardItem;
class PriceButton;
class ProgressBar;
class Skeleton;
struct MSNpcData;
struct NPCOrderData;
struct OrderData;

/// A row in the list of orders, for one slot of an islander. Shows the order's materials and rewards, or the time until
/// the next order.
class MSOrderItem : public QelWrapContentItem {
public:
    std::function<void()> Event_OrderAnimationFinish;  ///< runs once, after the animation of a completed order

    /// Shows the slot. If the row is playing the animation of a completed order, the slot appears when the animation
    /// has ended.
    void Show(const std::shared_ptr<NPCOrderData>& slot);
    const RowPtr<OrderData>& OrderRow() const { return orderRow; }  ///< the order that is shown
    /// Returns the image of the reward in this cell, or the islander's portrait if there is no such cell.
    const Ref<Image>& RewardImage(std::size_t cell) const;
    void NewOrderAnimation();

    void Created() override;
    void Step(float seconds) override;

    Ref<Image> playerIconImage;
    Ref<Label> playerNameText;
    Ref<ProgressBar> expSlider;
    Ref<SceneObject> orderButton, priorityOrderTransform, timeLimitTransform, timeLimitBgTransform, noOrderTransform;
    Ref<MSOrderRewardItem> costCell, rewardCell;  ///< templates, copied for each material and reward
    Ref<CountdownLabel> timeLimitTimeText, orderTimeText;
    Ref<Button> completeButton, freeAddSpeedButton;
    Ref<PriceButton> addSpeedButton;
    Ref<Skeleton> refreshSkeleton, baoSkeleton;

private:
    void Init();
    void RefreshOrderMsg(const MSNpcData& npc);
    void RefreshSkipPrice();
    void EndAnimation();
    bool IsCelebrating() const;

    std::shared_ptr<NPCOrderData> data;
    RowPtr<OrderData> orderRow;
    std::vector<Ref<Image>> rewardImages;
    int shownPrice = -1;

    BOOST_DESCRIBE_CLASS(MSOrderItem, (QelWrapContentItem),
                         (playerIconImage, playerNameText, expSlider, orderButton, priorityOrderTransform,
                          timeLimitTransform, timeLimitBgTransform, noOrderTransform, costCell, rewardCell,
                          timeLimitTimeText, orderTimeText, completeButton, freeAddSpeedButton, addSpeedButton,
                          refreshSkeleton, baoSkeleton),
                         (), ())
};
