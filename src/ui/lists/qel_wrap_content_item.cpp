#include "ui/lists/qel_wrap_content_item.h"

#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<QelWrapContentItem>;
template class RegisterClass<QelWrapContentForMixingItem>;

void QelWrapContentItem::ComputeItemSize() {
    size = originSize = Object().BoundsOfAll().Size();
}

void QelWrapContentItem::CheckSize() {
    if (sizeCacluated) return;
    sizeCacluated = true;
    ComputeItemSize();
}

Vec2 QelWrapContentItem::Size() {
    CheckSize();
    return size;
}

void QelWrapContentItem::ChangeSize(Vec2 newSize) {
    size = newSize;
    Event_OnWrapContentItemSizeChanged(Index(), size);
}

Vec2 QelWrapContentItem::Position() const {
    return Object().GetRectangle()->AnchoredPosition();
}

void QelWrapContentItem::Scale(float scale) {
    CheckSize();
    Object().SetLocalScale({scale, scale, 1});
    size = originSize * scale;
}

void QelWrapContentItem::SetSize(Vec2 newSize) {
    CheckSize();
    const float scale = originSize.x > 0 ? newSize.x / originSize.x : 1;
    Object().SetLocalScale({scale, scale, 1});
    size = newSize;
}
