#pragma once

#include <memory>

#include "engine/base/math.h"

class Camera;
class Image;
class Label;
class Picture;
class Rectangle;
class Sprite;

/// Fits pictures into boxes, converts points between the board and a canvas, and shortens large numbers.
class UIUtil {
public:
    /// Shrinks a sprite so that it covers at most `width` x `height` pixels of a screen that is `uiHeight` pixels high.
    /// Never enlarges it.
    static void ScaleSprite(Sprite& sr, int width, int height, int uiHeight, float standardCameraOrthographicSize);

    /// Converts a world position to a position on the canvas, relative to the canvas's pivot.
    static Vec2 WorldToCanvasPosition(const Rectangle& canvas, const Camera& camera, Vec3 position);
    static Vec3 CanvasToWorldPosition(const Rectangle& canvas, const Camera& camera, Vec2 anchoredPosition);

    /// Gives the image the pivot of its picture, so that the image turns and grows about this point.
    static void ApplyTexturePivotToImage(Image& image);
    /// Shows a picture, shrunk to `size` if it is larger. Without a picture, the image is hidden.
    static void SetSpritePreserveAspectAndSize(Image& image, std::shared_ptr<Picture> sprite, Vec2 size);

    /// Writes 1500 as 1.5K.
    static void ToText(Label& text, int mount);
};
