#pragma once

#include <vector>

#include "core/scene/bindable_component.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/object.h"

class Label;
class Rectangle;

/// Base of the rows of a `QelWrapContent`. A row whose content decides its length sets its size after it was filled.
class QelWrapContentItem : public BindableComponent {
public:
    Event<void(int, Vec2)> Event_OnWrapContentItemSizeChanged;

    /// The index of the data that the row shows; -1 before the first.
    virtual int Index() const { return index; }
    virtual void SetIndex(int newIndex) { index = newIndex; }
    /// Measures the row with everything in it.
    virtual void ComputeItemSize();

    Vec2 Size();
    /// For a row whose content decides its length: the list makes room.
    void ChangeSize(Vec2 newSize);
    void CheckSize();
    Vec2 Position() const;

    /// How far it is from the middle of a gallery: 1 is half of what the gallery shows, below 0 is before the middle.
    float RelativePosToCenter() const { return relativePosToCenter; }
    void SetRelativePosToCenter(float distance) { relativePosToCenter = distance; }
    void Scale(float scale);
    /// Scales the row of a gallery so that it is this wide.
    void SetSize(Vec2 newSize);

protected:
    /// For a row that measures itself.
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
