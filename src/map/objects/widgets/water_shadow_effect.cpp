/*
 * Draws the shadows in two passes: first the silhouettes of the visible parts go into one picture,
 * then a second picture is made from it and shown by the water image. `FirstStep` creates both
 * pictures and collects the parts, so it has to run before `LateStep`. `LateStep` redraws only
 * when forced or when the camera has moved, and the camera state it stores is what the next check
 * compares with.
 */
#include "map/objects/widgets/water_shadow_effect.h"

#include <cmath>
#include <numbers>

#include "engine/draw/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/picture_drawing.h"
#include "engine/draw/window.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "map/camera/camera_gesture_mgr.h"

template class RegisterClass<WaterShadowEffect>;

constinit Ref<WaterShadowEffect> WaterShadowEffect::instance;

namespace {
constexpr float kStillWithin = 0.01f;
constexpr float kXRotation = 26, kYRotation = 65;  // angles of the light, in degrees

float Sine(float degrees) {
    return std::sin(degrees * std::numbers::pi_v<float> / 180);
}
std::shared_ptr<Picture> HalfScreen() {
    // Half the window's size in each direction, but at least one pixel, so that a tiny window
    // gives no empty picture.
    return std::make_shared<Picture>(
        Pixels(std::max(GameWindow::Width() / 2, 1), std::max(GameWindow::Height() / 2, 1)));
}
}  // namespace

void WaterShadowEffect::FirstStep() {
    camera = Object().Get<Camera>();
    renderTexture = HalfScreen();
    shadowRendereTexture = HalfScreen();
    if (waterImage) {
        waterImage->SetPicture(shadowRendereTexture);
        waterImage->Object().SetActive(true);
    }
    // Takes the list out of the member, which stays empty afterwards. Later additions to
    // `targetObjects` therefore have no effect.
    for (const auto& target : std::exchange(targetObjects, {})) {
        if (!target) continue;
        for (Drawable* part : target->GetAllBelow<Drawable>()) rendererList.emplace_back(part);
    }
}

/// True if the camera has moved, zoomed or turned since the last redraw.
bool WaterShadowEffect::CameraHasMoved() const {
    // The comparison is with the last redraw and not with the last frame, so a slow drift adds up
    // until it passes the threshold.
    return Distance(Object().Position(), cameraPosCache) > kStillWithin ||
           std::abs(camera->HalfHeight() - cameraOrthCache) > kStillWithin || Object().Angle() != cameraRotation;
}

WaterShadow WaterShadowEffect::ShadowInView() const {
    // Is 1 at the starting zoom and 2 when the camera shows half that height, which doubles the
    // shadow's length in pixels.
    const float zoom = CameraGestureMgr::ENTER_GAME_ORTHOGRAPHIC_SIZE / camera->HalfHeight();
    const Vec2 pixels = Vec2{Sine(kXRotation), -Sine(kYRotation)} * (shadowLength * zoom), size = renderTexture->Size();
    const Rect view = camera->View();
    const Rect range = CameraGestureMgr::Instance() ? CameraGestureMgr::Instance()->ViewRange() : view;
    // Without a gesture manager or with an empty range, the view itself is the water area. This
    // also keeps the divisions below from dividing by an empty range.
    const Rect water = range.width > 0 && range.height > 0 ? range : view;
    // `place` is the view as a fraction of the water area: a view 20 wide that starts 10 into an
    // area 100 wide gives x = 0.1 and width = 0.2. The vertical offset vanishes at the starting
    // zoom, where 1 - zoom is 0.
    return {.color = shadowColor,
            .reach = {shadowOffsetX + pixels.x / size.x, shadowOffsetY * (1 - zoom) + pixels.y / size.y},
            .darkest = maxShadowness,
            .place = {(view.x - water.x) / water.width, (view.y - water.y) / water.height, view.width / water.width,
                      view.height / water.height},
            .noise = noiseTexture.get()};
}

void WaterShadowEffect::LateStep(float) {
    if (rendererList.empty() || !(forceUpdate || CameraHasMoved())) return;
    forceUpdate = false;
    cameraPosCache = Object().Position();
    cameraOrthCache = camera->HalfHeight();
    cameraRotation = Object().Angle();

    inView.clear();
    for (const auto& part : rendererList) {
        // A part may have been destroyed since `FirstStep`; its reference stays in the list and is
        // skipped.
        if (!part) continue;
        const bool isSeen = camera->Sees(part->WorldBounds());
        part->Object().SetActive(isSeen);
        if (isSeen) inView.push_back(part.Get());
    }
    DrawSilhouettes(*renderTexture, *camera, inView);
    DrawWaterShadow(*shadowRendereTexture, *renderTexture, ShadowInView());
    ++redraws;
}
