#pragma once

#include <memory>

#include "engine/base/math.h"

class Camera;
class Image;
class Label;
class Picture;
class Rectangle;
class Sprite;

/// Fits pictures into boxes, carries points between board and canvas, writes large counts briefly.
class UIUtil {
public:
    /// Shrinks a sprite so that it covers at most so many pixels of a screen `uiHeight` high; never enlarges it.
    static void ScaleSprite(Sprite& sr, int width, int height, int uiHeight, float standardCameraOrthographicSize);

    /// The place on a canvas above a point of the world.
    static Vec2 WorldToCanvasPosition(const Rectangle& canvas, const Camera& camera, Vec3 position);
    static Vec3 CanvasToWorldPosition(const Rectangle& canvas, const Camera& camera, Vec2 anchoredPosition);

    /// The image then turns and grows about its picture's own pivot.
    static void ApplyTexturePivotToImage(Image& image);
    /// Large pictures shrink into the box, small ones keep their size. Without a picture the image is not seen.
    static void SetSpritePreserveAspectAndSize(Image& image, std::shared_ptr<Picture> sprite, Vec2 size);

    /// 1500 is written 1.5K.
    static void ToText(Label& text, int mount);
};
