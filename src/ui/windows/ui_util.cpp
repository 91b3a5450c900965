/*
 * Converts between pixels, world units and canvas units to fit pictures into boxes and to place
 * things on a canvas, and shortens large numbers for labels. The functions keep no state and do
 * not depend on each other. Sizes that serve as divisors, such as those of a box, a canvas or a
 * picture, must not be zero.
 */
#include "ui/windows/ui_util.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/draw/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/sprite.h"
#include "engine/draw/window.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

// Shrinks the sprite until it fits into `width` by `height` pixels, and keeps its proportions. It
// replaces the object's local scale and does not take the scale of its parents into account.
// Without a picture, the scale stays as it is.
void UIUtil::ScaleSprite(Sprite& sr, int width, int height, int uiHeight, float standardCameraOrthographicSize) {
    if (!sr.GetPicture()) return;
    // The orthographic size is half the height that the camera sees, hence the factor 0.5. With a
    // height of 1920 and a size of 9.6, one world unit covers 100 pixels.
    const float pixelsPerUnit = static_cast<float>(uiHeight) / standardCameraOrthographicSize * 0.5f;
    const Vec2 size = sr.GetPicture()->Size() / sr.GetPicture()->PixelsPerUnit();
    // The tighter direction decides. At 100 pixels per unit, a picture of 4 by 2 units in a box of
    // 200 by 200 pixels gives min(0.5, 1) = 0.5.
    const float fitting = std::min(static_cast<float>(width) / pixelsPerUnit / size.x,
                                   static_cast<float>(height) / pixelsPerUnit / size.y);
    // The limit of 1 keeps a small picture at its own size instead of enlarging it to fill the
    // box.
    const float scale = Clamp01(fitting);
    sr.Object().SetLocalScale({scale, scale, scale});
}

// Returns the offset from the canvas's pivot, in canvas units. With a canvas of 1000 by 2000, a
// pivot of (0.5, 0.5) and a viewport point of (0.75, 0.5), the result is (250, 0). The distance
// from the camera is dropped.
Vec2 UIUtil::WorldToCanvasPosition(const Rectangle& canvas, const Camera& camera, Vec3 position) {
    return (camera.WorldToViewport(position).XY() - canvas.Pivot()) * canvas.Size();
}

// Goes the other way: from the pivot offset to a place measured from the canvas's corner, then to
// window pixels, then through the camera back to the canvas. An offset of 250 on a canvas 1000
// wide becomes 750, which is pixel 600 in a window 800 wide. The depth that
// `WorldToCanvasPosition` dropped does not come back.
Vec3 UIUtil::CanvasToWorldPosition(const Rectangle& canvas, const Camera& camera, Vec2 anchoredPosition) {
    const Vec2 size = canvas.Size(), place = anchoredPosition + size * canvas.Pivot(), window = GameWindow::Size();
    const auto point = canvas.ScreenToLocal({place.x / size.x * window.x, place.y / size.y * window.y}, &camera);
    // If the screen point cannot be mapped to the canvas, the caller gets a default `Vec3`, which
    // looks like any other position.
    return point ? canvas.Object().ToWorld(*point) : Vec3();
}

// Keeps the pivot's distance from the corner as it is in the picture, not its fraction. For a
// picture of 100 by 200 with pivot (0.5, 0.25), the distance is (50, 50), so a box of 200 by 200
// gets the pivot (0.25, 0.25).
void UIUtil::ApplyTexturePivotToImage(Image& image) {
    const auto& sprite = image.GetPicture();
    if (!sprite) return;
    Rectangle& box = *image.Object().GetRectangle();
    const Vec2 pivot = sprite->Pivot() * sprite->Size(), size = box.Size();
    box.SetPivot({pivot.x / size.x, pivot.y / size.y});
}

// Shows the picture in a box of the given size, but not larger than its native size. Null hides
// the image and still sets the size of the box.
void UIUtil::SetSpritePreserveAspectAndSize(Image& image, std::shared_ptr<Picture> sprite, Vec2 size) {
    const Vec2 own = sprite ? sprite->Size() * (100 / sprite->PixelsPerUnit()) : size;  // in canvas units
    image.SetKeepAspect(true);
    image.SetVisible(sprite != nullptr);
    // `sprite` is empty after this move, so its size and the visibility must be worked out
    // earlier.
    image.SetPicture(std::move(sprite));
    // Both directions must have room to spare. A picture of 128 by 64 canvas units gets its native
    // size in a box of 150 by 150, but in one of 150 by 50 the box size is used and the picture is
    // fitted into it. Without a picture, `own` equals `size`, so this is false.
    if (size.x > own.x && size.y > own.y) return image.SetNativeSize();
    image.Object().GetRectangle()->SetSize(size);
}

// Exactly 1000 is still written in full, while 1500 becomes "1.5K". There is no larger unit, so
// 1500000 becomes "1500.0K". Negative numbers are not shortened.
void UIUtil::ToText(Label& text, int mount) {
    text.SetText(mount > 1000 ? Format("{0:f1}K", static_cast<float>(mount) / 1000) : TextOf(mount));
}
