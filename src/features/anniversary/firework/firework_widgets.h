#pragma once

#include "engine/ui/scroll_view.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/lists/qel_wrap_content_item.h"

class ProgressBar;

/// Shows how many firework tickets the player has.
class FireworkBar : public GemBar {
public:
    void FirstStep() override;

private:
    int Amount() const override;

    BOOST_DESCRIBE_CLASS(FireworkBar, (GemBar), (), (), ())
};

/// A cell of the carousel: a prize pool, or a blank.
class FireworkActivityItem : public QelWrapContentItem {
public:
    const FireworkActivityModel::Pool& Data() const { return data; }
    void SetData(FireworkActivityModel::Pool pool);
    void Init();
    void Created() override;

    Ref<SceneObject> root;  ///< the part that the carousel scales
    Ref<Button> giftButton;
    Ref<Image> giftImage;
    Ref<SceneObject> tag, unlockedGroup, lockedGroup, lockAnimation, highlight, line;
    Ref<ProgressBar> progress;

private:
    FireworkActivityModel::Pool data;

    BOOST_DESCRIBE_CLASS(FireworkActivityItem, (QelWrapContentItem),
                         (root, giftButton, giftImage, tag, unlockedGroup, lockedGroup, lockAnimation, highlight, line,
                          progress),
                         (), ())
};

/// Scrolls this object's list to the nearest whole cell when the player stops dragging.
class CarouselSnap : public Component, public PointerHandler {
public:
    /// Returns how far the cell is from the position of the selected cell, which is the second one in view. Negative if
    /// the cell is further left.
    float DistanceOf(int index) const;

    unsigned PointerUses() const override { return TakesDrag; }
    void DragEnds(const PointerEvent& event) override;

private:
    float cellWidth = 200;

    BOOST_DESCRIBE_CLASS(CarouselSnap, (Component), (cellWidth), (), ())
};
