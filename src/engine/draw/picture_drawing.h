#pragma once

#include <memory>
#include <span>

#include "engine/draw/geometry.h"

class Camera;
class Drawable;
class Picture;
struct DrawVertex;
struct PageArea;

// These functions draw into a picture instead of onto the screen, and replace its old content. `DrawColoured` needs an
// open window; without one, the others do nothing.

/// Draws the shapes of the drawables as the camera would show them, in white on a transparent background.
void DrawSilhouettes(Picture& into, const Camera& camera, std::span<Drawable* const> drawables);

/// How silhouettes are turned into shadows on water.
struct WaterShadow {
    Color color;
    Vec2 reach;  ///< direction and length of the shadows, as fractions of the picture's size
    float darkest = 0.6f;
    Rect place{0, 0, 1, 1};  ///< the part of the water that the picture covers; {0, 0, 1, 1} is all of it
    const Picture* noise = nullptr;
};
void DrawWaterShadow(Picture& into, const Picture& silhouettes, const WaterShadow& shadow);

/// Returns a recoloured copy of the area `from` of the texture page `look.page`. The new colours come from the
/// `colour`, `shade` and `values` of `look`.
std::unique_ptr<Picture> DrawColoured(const PageArea& from, const DrawVertex& look);
