/*
 * Shows one picture as a rectangle placed by its pivot, size and flips. The setters mark the
 * sprite as changed only if a value differs, so repeated calls cost nothing. Build draws the
 * rectangle from Quad, which adds the mirroring to LocalBounds.
 */
#include "engine/draw/sprite.h"

#include "engine/scene/register.h"

template class RegisterClass<Sprite>;

void Sprite::SetPicture(std::shared_ptr<Picture> newPicture) {
    if (picture == newPicture) return;
    picture = std::move(newPicture);
    MarkChanged();
}

void Sprite::SetFlip(bool x, bool y) {
    if (flipX == x && flipY == y) return;
    flipX = x, flipY = y;
    MarkChanged();
}

Vec2 Sprite::Size() const {
    return size != Vec2() || !picture ? size : picture->Local().Size();
}

void Sprite::SetSize(Vec2 newSize) {
    if (size == newSize) return;
    size = newSize;
    MarkChanged();
}

Rect Sprite::LocalBounds() const {
    if (!picture) return {};
    const Vec2 shown = Size(), pivot = picture->Pivot();
    // A flip mirrors around the pivot: with pivot 0.25 and width 40, the box starts at -10, or at
    // -30 if flipped.
    return {(flipX ? pivot.x - 1 : -pivot.x) * shown.x, (flipY ? pivot.y - 1 : -pivot.y) * shown.y, shown.x, shown.y};
}

std::optional<Rect> Sprite::Quad() const {
    Rect box = LocalBounds();
    // Starting at the far edge with a negative size mirrors the picture but covers the same area.
    if (flipX) box.x += box.width, box.width = -box.width;
    if (flipY) box.y += box.height, box.height = -box.height;
    return box;
}

void Sprite::Build(Geometry& out, const Affine& place) {
    if (picture) out.AddRectangle(*Quad(), place, *picture, color);
}
