/*
 * Declares the list row that shows one order, with its images, its skeletons and an event for the
 * end of its animation.
 */
#pragma once

#include <functional>
#include <vector>

#include "config/row.h"
#include "ui/lists/qel_wrap_content_item.h"

class Image;
class Skeleton;
struct OrderData;

/// An order of an islander.
class MSOrderItem : public QelWrapContentItem {
public:
    std::function<void()> Event_OrderAnimationFinish;  ///< once, when the next order has come

    const RowPtr<OrderData>& OrderRow() const { return orderRow; }
    // Throws `std::out_of_range` if `cell` is not below the size of `rewardImages`.
    const Ref<Image>& RewardImage(std::size_t cell) const { return rewardImages.at(cell); }
    void NewOrderAnimation() {}

    Ref<Image> playerIconImage;
    Ref<Skeleton> refreshSkeleton;
    Ref<Skeleton> baoSkeleton;
    std::vector<Ref<Image>> rewardImages;

private:
    RowPtr<OrderData> orderRow;

    BOOST_DESCRIBE_CLASS(MSOrderItem, (QelWrapContentItem),
                         (playerIconImage, refreshSkeleton, baoSkeleton, rewardImages), (), ())
};
