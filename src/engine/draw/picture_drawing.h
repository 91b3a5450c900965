#pragma once

#include <memory>
#include <span>

#include "engine/draw/geometry.h"

class Camera;
class Drawable;
class Picture;
struct DrawVertex;
struct PageArea;

// These functions draw into a picture instead of onto the screen, for effects that take several steps. The picture may
// have any size, for example half that of the screen; its old content is lost. Without a window nothing is drawn.

/// Draws the shapes of the drawables as the camera would show them, in white on a transparent background.
void DrawSilhouettes(Picture& into, const Camera& camera, std::span<Drawable* const> drawables);

/// How silhouettes are turned into shadows on water.
struct WaterShadow {
    Color color;
    Vec2 reach;  ///< how far shadows reach from their objects, as a fraction of the picture
    float darkest = 0.6f;
    Rect place{0, 0, 1, 1};  ///< the part of the water that the picture covers
    const Picture* noise = nullptr;
};
void DrawWaterShadow(Picture& into, const Picture& silhouettes, const WaterShadow& shadow);

/// Returns a copy of a page area in other colours, drawn with the colour, shade and values of `look`.
std::unique_ptr<Picture> DrawColoured(const PageArea& from, const DrawVertex& look);
