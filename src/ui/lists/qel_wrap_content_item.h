#pragma once

#include <vector>

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/object.h"

class Label;
class Rectangle;

/// Base of the rows of a `QelWrapContent`. Rows of variable length call `ChangeSize` when they are filled.
class QelWrapContentItem : public BindableComponent {
public:
    Event<void(int, Vec2)> Event_OnWrapContentItemSizeChanged;

    /// The index of the data that the row shows; -1 before it has shown any.
    virtual int Index() const { return index; }
    virtual void SetIndex(int newIndex) { index = newIndex; }
    /// Measures the row including all its children.
    virtual void ComputeItemSize();

    Vec2 Size();
    /// Tells the list the row's new size, so that the following rows move. Does not resize the row's own `Rectangle`.
    void ChangeSize(Vec2 newSize);
    void CheckSize();
    Vec2 Position() const;

    /// Distance from the middle of a gallery: 1 is half the length of the view; values before the middle are negative.
    float RelativePosToCenter() const { return relativePosToCenter; }
    void SetRelativePosToCenter(float distance) { relativePosToCenter = distance; }
    void Scale(float scale);
    /// Scales a row of a gallery so that it gets the width of `newSize`.
    void SetSize(Vec2 newSize);

protected:
    /// Call this in an override of `ComputeItemSize`.
    void SetMeasuredSize(Vec2 measured) { size = originSize = measured; }

private:
    int index = -1;
    Vec2 originSize, size;
    bool sizeCacluated = false;
    float relativePosToCenter = 0;

    BOOST_DESCRIBE_CLASS(QelWrapContentItem, (BindableComponent), (), (), ())
};

/// A row with labels that show pictures inside their texts.
class QelWrapContentForMixingItem : public QelWrapContentItem {
public:
    virtual void Refresh() {}

    std::vector<Ref<Label>> MixingText;

    BOOST_DESCRIBE_CLASS(QelWrapContentForMixingItem, (QelWrapContentItem), (), (), ())
};
