/*
 * Moves and zooms the game camera, for features as well as for the player's gestures. `FirstStep`
 * subscribes to drags and pinches; `OnDrag` and `OnPinch` ask `DisableGestureFunction` first, then
 * act through `Pan` and `ScaleCameraInstant`. When a drag ends, `LateStep` lets the view glide on,
 * unless `SpringBackIntoRange` has to pull it back. The clamping in `CorrectPosition` and
 * `CorrectScale` depends on the ranges that `Init` sets for a map. `isCameraMoving` keeps gestures
 * and the following of dragged objects from disturbing a running `MoveCamera`.
 */
#include "map/camera/camera_gesture_mgr.h"

#include <algorithm>

#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/draw/camera.h"
#include "engine/draw/drawable.h"
#include "engine/draw/layers.h"
#include "engine/draw/window.h"
#include "engine/input/keys.h"
#include "engine/input/picking.h"
#include "engine/input/pointer.h"
#include "engine/motion/tween.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "map/board/board_events.h"
#include "map/touch/finger_mgr.h"
#include "net/net_mgr.h"

template class RegisterClass<CameraGestureMgr>;

constinit Ref<CameraGestureMgr> CameraGestureMgr::instance;
constinit Event<bool()> CameraGestureMgr::Event_CheckTutorailOver;
constinit Event<void(Vec3)> CameraGestureMgr::Event_CameraMoved;
constinit Event<void(float)> CameraGestureMgr::Event_CameraScaled;

namespace {

// The camera's z. `CorrectPosition` puts it into every result, so the z of a requested target has
// no effect.
constexpr float kDepth = -10;

/// Clamps a value to [low, high], or returns the middle if `low` is greater than `high`.
float KeepInside(float value, float low, float high) {
    // The bounds cross when the view is larger than the land. With land from -5 to 5 and a half
    // view of 6, they are 1 and -1, and the view is centered at 0.
    return low > high ? (low + high) / 2 : Clamp(value, low, high);
}

/// Returns the factor for `Lerp` that slows down a glide equally at every frame rate.
float SpringLerp(float strength, float seconds) {
    // Each millisecond removes `strength` thousandths of what is left. With a strength of 5, a
    // step of 16 ms keeps 0.995^16 = 0.923, so the factor is 0.077; two steps of 8 ms keep just as
    // much. Steps longer than a second count as one second.
    return 1 - std::pow(1 - Clamp01(strength * 0.001f), std::nearbyint(std::min(seconds, 1.0f) * 1000));
}

Tween TweenZoom(CameraGestureMgr& camera, float size, float seconds) {
    return TweenValue(camera.OrthographicSize(), size, seconds,
                      [camera = Ref(&camera)](float now) { camera->SetOrthographicSize(now); })
        .SetTarget(camera);
}

}  // namespace

void CameraGestureMgr::Created() {
    instance = this;
    if (!gameCamera && !Camera::All().empty()) gameCamera = Camera::All().front();
    if (!gameCamera) return;
    gameCamera->Object().SetPosition({0, 0, kDepth});
    // In `MainSceneMode` the camera keeps the size it already has.
    if (!IsIn(GameState::MainSceneMode)) {
        gameCamera->SetHalfHeight(ENTER_GAME_ORTHOGRAPHIC_SIZE);
    }
}

void CameraGestureMgr::FirstStep() {
    FingerMgr::Event_Drag.Add(this, &CameraGestureMgr::OnDrag);
    FingerMgr::Event_Pinch.Add(this, &CameraGestureMgr::OnPinch);
    NetMgr::OnDisconnected.Add(this, &CameraGestureMgr::OnDisconnected);
}

void CameraGestureMgr::Init(float minSize, Rect range) {
    // The size is half the height of the view, so at this maximum the view is exactly as high as
    // the range. A range 10 high gives 5.
    maxOrthographicSize = range.height / 2;
    minOrthographicSize = std::min(maxOrthographicSize, minSize);
    // The limits lie outside the normal bounds, so that a pinch can stretch the zoom a little
    // before `OnPinch` lets it spring back.
    maxOrthographicSizeLimit = maxOrthographicSize + MAX_SIZE_EXCEED;
    minOrthographicSizeLimit = minSize - MIN_SIZE_EXCEED;
    viewRange = range;
    isCameraMoving = isCameraScaling = false;  // reset, because a lost connection may have interrupted a movement
}

// --- position and zoom

float CameraGestureMgr::OrthographicSize() const {
    return gameCamera->HalfHeight();
}

void CameraGestureMgr::SetOrthographicSize(float size) {
    // Taken before the camera changes, because listeners receive the difference and not the new
    // size. The size is not clamped here; callers do that where they need it.
    const float change = size - OrthographicSize();
    gameCamera->SetHalfHeight(size);
    Event_CameraScaled(change);
}

Vec3 CameraGestureMgr::CameraPosition() const {
    return gameCamera->Object().Position();
}

void CameraGestureMgr::SetCameraPosition(Vec3 position) {
    const Vec3 change = position - CameraPosition();
    gameCamera->Object().SetPosition(position);
    Event_CameraMoved(change);
}

float CameraGestureMgr::CameraOrthoHalfWidth() const {
    // Half the height times the aspect ratio: a size of 5 in a window of 1920 by 1080 gives 8.89.
    return OrthographicSize() * GameWindow::Size().x / GameWindow::Size().y;
}

float CameraGestureMgr::PixelToOrthographicSizeRatio() const {
    const Rect area = gameCamera->Area();
    // World units per pixel. With a size of 5 and an area of 1920 by 1080, this is 10 / 1080, or
    // about 0.0093.
    return 2 * OrthographicSize() / std::min(area.width, area.height);
}

Vec3 CameraGestureMgr::CorrectPosition(Vec3 position) const {
    const Vec2 half{CameraOrthoHalfWidth(), CameraOrthoHalfHeight()};
    // The center must stay half a view away from the borders, so that nothing beyond them is seen.
    // With x from -10 to 10 and a half width of 4, it can go from -6 to 6.
    const Vec2 low = viewRange.Min() + half, high = viewRange.Max() - half;
    return {KeepInside(position.x, low.x, high.x), KeepInside(position.y, low.y, high.y), kDepth};
}

float CameraGestureMgr::CorrectScale(float size) const {
    // The first clamp uses the present bounds, the second the limits stored by `Init`. The bounds
    // can be changed without `Init`, and then the tighter of the two applies.
    const float stretched = Clamp(size, minOrthographicSize - MIN_SIZE_EXCEED, maxOrthographicSize + MAX_SIZE_EXCEED);
    return Clamp(stretched, minOrthographicSizeLimit, maxOrthographicSizeLimit);
}

Vec3 CameraGestureMgr::ReturnMinUpPos() const {
    // Keeps to the middle two thirds if the range is centered on x = 0: a right border at 9 gives
    // -6 to 6.
    const float reach = viewRange.Max().x * 2 / 3;
    return {RandomFloat(-reach, reach), viewRange.Max().y};
}

Vec3 CameraGestureMgr::ReturnMinDownPos() const {
    return {RandomFloat(-viewRange.Max().x, viewRange.Max().x), viewRange.y};
}

// --- camera movements for features

void CameraGestureMgr::MoveCameraInstant(Vec3 target) {
    SetCameraPosition(CorrectPosition(target));
}

void CameraGestureMgr::MoveCamera(Vec3 target, float moveTime, std::function<void()> endCallback, Ease easeType) {
    const Vec3 start = CameraPosition(), end = CorrectPosition(target);
    if (moveTime <= 0) return MoveCameraInstant(end);
    // Ways shorter than one orthographic size take proportionally less time. With a size of 5, a
    // way of 2.5 takes half of `moveTime`; from 5 on, it takes all of it.
    moveTime *= std::min(Distance(start, end) / OrthographicSize(), 1.0f);
    isCameraMoving = true;
    const Ref self(this);
    TweenValue(0.0f, 1.0f, moveTime, [self, start, end](float way) { self->SetCameraPosition(Lerp(start, end, way)); })
        .SetTarget(*this)
        .SetEase(easeType)
        .OnComplete([self, endCallback = std::move(endCallback)] {
            // Cleared before the callback, which may start another movement. Clearing it
            // afterwards would wipe out the flag of that new movement.
            self->isCameraMoving = false;
            if (endCallback) endCallback();
        });
}

void CameraGestureMgr::ScaleCameraInstant(float newOrthographicSize) {
    SetOrthographicSize(CorrectScale(newOrthographicSize));
}

void CameraGestureMgr::ScaleCamera(float newOrthographicSize, float duration, std::function<void()> endCallback) {
    // While one zoom is running, further requests are dropped together with their callbacks.
    if (std::exchange(isCameraScaling, true)) return;
    TweenZoom(*this, CorrectScale(newOrthographicSize), duration)
        .SetEase(Ease::Linear)
        .OnComplete([self = Ref(this), endCallback = std::move(endCallback)] {
            // Must come before the callback, or a zoom started there would be dropped as a second
            // request.
            self->isCameraScaling = false;
            if (endCallback) endCallback();
        });
}

void CameraGestureMgr::ReplyPerspective(float time) {
    TweenZoom(*this, ENTER_GAME_ORTHOGRAPHIC_SIZE, time);
}

void CameraGestureMgr::ShakeCamera(float shakeTime, Vec2 shakeVector, int shakeStrenth, float random) {
    TweenShake(gameCamera->Object(), shakeVector, shakeTime, {.vibrato = shakeStrenth, .randomness = random});
}

// Moves the camera's object directly instead of through `SetCameraPosition`, so
// `Event_CameraMoved` is not sent and `isCameraMoving` does not change.
void CameraGestureMgr::LookAtTarget(Vec3 target, bool instant) {
    if (instant) return gameCamera->Object().SetPosition(CorrectPosition(target));
    TweenPosition(gameCamera->Object(), CorrectPosition(target), 3);
}

// --- following a dragged object

bool CameraGestureMgr::IsNearEdge(Vec2 fromCamera) const {
    constexpr float kEdge = 0.5f;
    // With a size of 5, a point is near the upper or lower edge from 4.5 units off the center.
    return CameraOrthoHalfWidth() - std::abs(fromCamera.x) <= kEdge ||
           CameraOrthoHalfHeight() - std::abs(fromCamera.y) <= kEdge;
}

void CameraGestureMgr::MoveCameraToIncludePosition(Vec3 carriedObject) {
    constexpr float kWindowsPerSecond = 0.5f;
    if (isCameraMoving || IsHeldByGuide()) return;
    const Vec2 finger = PrimaryPointer::Position();
    const int layer = RenderLayers().Number("BoundaryLimit");
    // The mask limits the search to the one layer. An unknown layer has a negative number, which
    // must not be used for the shift.
    const SceneObject* wall = uiCamera && layer >= 0 ? PickAt(*uiCamera, finger, 1u << layer) : nullptr;
    // If the finger is on a wall, the wall's own position sets the direction. It belongs to the UI
    // camera, so it is converted to the screen first and from there to the game's world.
    const Vec3 place = gameCamera->ScreenToWorld(wall ? uiCamera->WorldToScreen(wall->Position()).XY() : finger);
    const Vec2 way = (place - CameraPosition()).XY();
    if (!wall && !IsNearEdge(way)) return;
    // An object that can't follow the finger beyond the land stays in view.
    if (Dot((carriedObject - CameraPosition()).XY(), way) <= 0) return;
    // At the edge, `way` is half a window long, so doubling it and multiplying by 0.5 gives half a
    // window per second. The speed falls as the finger gets closer to the center.
    MoveCameraInstant(CameraPosition() + Vec3(way * (2 * kWindowsPerSecond * FrameClock::Seconds())));
}

void CameraGestureMgr::MoveCameraToIncludePosition(const SceneObject& target, float time) {
    const auto parts = target.GetAllBelow<Drawable>();
    if (parts.empty()) return;
    Vec2 low = parts.front()->WorldBounds().Min(), high = parts.front()->WorldBounds().Max();
    for (const Drawable* part : parts) {
        const Rect box = part->WorldBounds();
        if (box.width == 0 || box.height == 0) continue;
        low = {std::min(low.x, box.x), std::min(low.y, box.y)};
        high = {std::max(high.x, box.Max().x), std::max(high.y, box.Max().y)};
    }
    const Vec2 away = (low + high) / 2 - CameraPosition().XY();
    // How far the middle of the box may be from the center of the view while the box is still
    // fully visible.
    const Vec2 room = Vec2{CameraOrthoHalfWidth(), CameraOrthoHalfHeight()} - (high - low) / 2;
    // Returns only the part of the way that exceeds the free room, with its sign. With 7 units of
    // room, an object at -10 moves the camera by -3, and one at 5 does not move it.
    const auto beyond = [](float way, float free) { return std::copysign(std::max(std::abs(way) - free, 0.0f), way); };
    MoveCamera(CameraPosition() + Vec3(beyond(away.x, room.x), beyond(away.y, room.y)), time);
}

// --- gestures

bool CameraGestureMgr::DisableGestureFunction(FingerMgrOperation type) const {
    // Equal bounds are accepted; they merely leave no room for zooming.
    const auto areWrong = [](float min, float max) {
        if (max < min) Debug::LogWarning("Orthographic值设置错误");
        return max < min;
    };
    return type != FingerMgrOperation::OperationMap || isCameraMoving ||
           areWrong(minOrthographicSize, maxOrthographicSize) || IsHeldByGuide() ||
           areWrong(minOrthographicSizeLimit, maxOrthographicSizeLimit);
}

void CameraGestureMgr::Pan(Vec2 pixels) {
    // Subtracted, so that the land follows the finger: at 0.01 units per pixel, dragging 100
    // pixels to the right moves the camera 1 unit to the left.
    MoveCameraInstant(CameraPosition() - Vec3(pixels * PixelToOrthographicSizeRatio()));
}

void CameraGestureMgr::OnDrag(FingerMgrOperation type, const Gesture& gesture) {
    if (!gameCamera || !gameCamera->IsEnabled() || DisableGestureFunction(type)) return;
    if (gesture.phase == GesturePhase::Updated) Pan(gesture.movement);
    if (gesture.phase != GesturePhase::Ended) return;
    BoardEvents::viewMoved();
    dragEndDeltaMove = gesture.movement;
    // Compares the squared length, so the view glides on only if the last movement was longer than
    // one pixel.
    if (Dot(dragEndDeltaMove, dragEndDeltaMove) > 1) shouldMoveAfterDragEnd = true;
    // Has to follow the line above, because it cancels the glide if the camera is out of range.
    SpringBackIntoRange();
}

void CameraGestureMgr::SpringBackIntoRange() {
    const auto springBack = [this](Axis axis, float value, float low, float high) {
        if (value >= low && value <= high) return;
        // A glide would work against the tween that brings the camera back.
        shouldMoveAfterDragEnd = false;
        TweenPosition(gameCamera->Object(), axis, Clamp(value, low, high), correctPosTime);
    };
    // Each axis has a tween of its own, so a camera beyond a corner returns on both.
    springBack(Axis::Y, CameraPosition().y, viewRange.y, viewRange.Max().y);
    springBack(Axis::X, CameraPosition().x, viewRange.x, viewRange.Max().x);
}

void CameraGestureMgr::OnPinch(FingerMgrOperation type, const Gesture& gesture) {
    if (!gameCamera || DisableGestureFunction(type)) return;
    if (gesture.phase == GesturePhase::Updated) {
        const float factor = Keys::IsHeld(Key::LeftShift) ? 10 : 1;
        // A positive `gapChange` makes the size smaller and so zooms in. At 0.01 units per pixel
        // and a `pinchSpeed` of 1, a change of 50 pixels takes 0.5 off the size.
        ScaleCameraInstant(OrthographicSize() -
                           factor * gesture.gapChange * PixelToOrthographicSizeRatio() * pinchSpeed);
        // Comes after the zoom, so the pixels are converted at the new size.
        Pan(gesture.movement);
    }
    if (gesture.phase != GesturePhase::Ended) return;
    // A size stretched past its bounds returns to the nearest one: 5.3 goes back to a maximum of
    // 5. A size within them starts no tween.
    if (const float rest = Clamp(OrthographicSize(), minOrthographicSize, maxOrthographicSize);
        rest != OrthographicSize()) {
        TweenZoom(*this, rest, correctOrthographicSizeTime);
    }
    dragEndDeltaMove = gesture.movement;
    BoardEvents::viewMoved();
}

void CameraGestureMgr::LateStep(float seconds) {
    // A new touch stops the glide at once, so the view does not slip away under the finger.
    if (PrimaryPointer::WasPressed() || IsIn(GameState::PlunderMode)) {
        shouldMoveAfterDragEnd = false;
        dragEndDeltaMove = {};
    }
    if (!shouldMoveAfterDragEnd || seconds == 0) return;  // a glide never slows down while time stands still
    dragEndDeltaMove = Lerp(dragEndDeltaMove, Vec2{}, SpringLerp(moveLerpStrenth, seconds));
    Pan(dragEndDeltaMove);
    // The glide ends when a frame would move the view by less than one pixel; `Lerp` alone would
    // only approach zero.
    shouldMoveAfterDragEnd = Length(dragEndDeltaMove) >= 1;
}
