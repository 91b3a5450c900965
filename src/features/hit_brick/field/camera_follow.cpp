/*
 * Centres the camera on the brick field and picks its half height from the window's shape.
 * Switching on frames the field at once, and a step frames it again only when the window's size
 * differs from the stored one.
 */
#include "features/hit_brick/field/camera_follow.h"

#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/scene/register.h"
#include "features/hit_brick/field/map_load.h"

template class RegisterClass<CameraFollow>;

void CameraFollow::Created() {
    instance = this;
    worldCamera = Object().Get<Camera>();
    presetSize = worldCamera->HalfHeight();
    Switch(false);
}

void CameraFollow::Switch(bool isOn) {
    SetEnabled(isOn);
    worldCamera->SetEnabled(isOn);
    if (isOn) FrameField();
}

/// Checks the window's size, which can change during a game on a desktop.
void CameraFollow::Step(float) {
    if (GameWindow::Size() != Vec2(ScreenWidth, ScreenHeight)) FrameField();
}

void CameraFollow::FrameField() {
    ScreenWidth = GameWindow::Size().x;
    ScreenHeight = GameWindow::Size().y;
    proportionWH = ScreenHeight / ScreenWidth;
    // The last test that holds wins: 1920 by 1080 gives 0.5625 and ends at 4.1.
    float size = presetSize;
    if (proportionWH < 0.94f) size = 6.8f;
    if (proportionWH <= 0.5625f) size = 4.1f;
    if (proportionWH <= 0.5f) size = 3.6f;
    worldCamera->SetHalfHeight(size);
    Object().SetPosition({MapLoad::kWidth / 2, MapLoad::kHeight / 2, -10});
}
