#pragma once

#include <memory>
#include <span>

#include "engine/draw/geometry.h"

class Camera;
class Drawable;
class Picture;
struct DrawVertex;
struct PageArea;

// Drawing into a picture instead of onto the screen, for effects that need a step in between. The picture may have any
// size, half that of the screen for example; what it showed before is lost. Without a window nothing happens.

/// The shapes of these drawables as the camera would show them, white on nothing.
void DrawSilhouettes(Picture& into, const Camera& camera, std::span<Drawable* const> drawables);

/// How silhouettes become shadows on water.
struct WaterShadow {
    Color color;
    Vec2 reach;  ///< where the shadow of a point ends, as a part of the picture
    float darkest = 0.6f;
    Rect place{0, 0, 1, 1};  ///< the part of the water that the picture covers
    const Picture* noise = nullptr;
};
void DrawWaterShadow(Picture& into, const Picture& silhouettes, const WaterShadow& shadow);

/// A part of a page in other colours: as a pixel there looks when drawn like this corner.
std::unique_ptr<Picture> DrawColoured(const PageArea& from, const DrawVertex& look);
