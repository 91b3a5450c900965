#pragma once

#include <functional>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/motion/ease.h"
#include "engine/scene/component.h"

class Camera;
struct Gesture;
enum class FingerMgrOperation : int;

/// Moves the camera of the board: by the player's fingers, and for features that want to show something. It keeps the
/// view inside the map. The zoom is half the height that the camera shows, in world units.
class CameraGestureMgr : public Component {
public:
    static constexpr bool kOptionalRefs = true;
    static constexpr float ENTER_GAME_ORTHOGRAPHIC_SIZE = 6.5f;
    /// How far a pinch may pull the zoom beyond its limits before it springs back.
    static constexpr float MAX_SIZE_EXCEED = 1, MIN_SIZE_EXCEED = 0.5f;

    static CameraGestureMgr* Instance() { return instance.Get(); }
    static constinit Event<bool()> Event_CheckTutorailOver;  ///< while it says no, fingers don't move the camera
    static bool IsHeldByGuide() { return !Event_CheckTutorailOver().value_or(true); }
    static constinit Event<void(Vec3)> Event_CameraMoved;    ///< by how much
    static constinit Event<void(float)> Event_CameraScaled;  ///< by how much

    void Init(float minOrthographicSize, Rect viewRange);  ///< for a map that was loaded
    Rect ViewRange() const { return viewRange; }           ///< where the camera may look

    float OrthographicSize() const;
    void SetOrthographicSize(float size);
    Vec3 CameraPosition() const;
    void SetCameraPosition(Vec3 position);
    float CameraOrthoHalfHeight() const { return OrthographicSize(); }
    float CameraOrthoHalfWidth() const;
    float PixelToOrthographicSizeRatio() const;  ///< world units in a pixel

    /// The nearest place and zoom that are allowed.
    Vec3 CorrectPosition(Vec3 position) const;
    float CorrectScale(float size) const;

    /// Short ways take less time. Without time it jumps, and the callback does not run.
    void MoveCamera(Vec3 target, float moveTime, std::function<void()> endCallback = nullptr,
                    Ease easeType = Ease::OutQuad);
    void MoveCameraInstant(Vec3 target);
    /// Does nothing, callback included, while an earlier one runs.
    void ScaleCamera(float newOrthographicSize, float duration, std::function<void()> endCallback = nullptr);
    void ScaleCameraInstant(float newOrthographicSize);
    void ReplyPerspective(float time);  ///< back to the zoom that the game begins with
    void ShakeCamera(float shakeTime, Vec2 shakeVector, int shakeStrenth, float random);
    /// The camera always faces the board, so it looks at something by standing above it.
    void LookAtTarget(Vec3 target, bool instant);

    /// Follows the finger that drags an object to the edge of the screen.
    void MoveCameraToIncludePosition();
    void MoveCameraToIncludePosition(Vec3 position);
    /// Just far enough to show all of it.
    void MoveCameraToIncludePosition(const SceneObject& target, float time);

    // Places on the edge of the range, for what enters and leaves the map.
    Vec3 ReturnLeftUpPos() const { return {viewRange.x, viewRange.Max().y}; }
    Vec3 ReturnRightDownPos() const { return {viewRange.Max().x, viewRange.y}; }
    Vec3 ReturnMinUpPos() const;    ///< by chance
    Vec3 ReturnMinDownPos() const;  ///< by chance

    void OnDrag(FingerMgrOperation type, const Gesture& gesture);
    void OnPinch(FingerMgrOperation type, const Gesture& gesture);

    void Created() override;
    void FirstStep() override;
    void LateStep(float seconds) override;

    Ref<Camera> gameCamera;
    Ref<Camera> uiCamera;  ///< shows the windows

    bool shouldMoveAfterDragEnd = false;  ///< it glides on after a flick
    Vec2 dragEndDeltaMove;                ///< pixels that it glides in a frame
    bool isCameraMoving = false;          ///< by `MoveCamera`; fingers have to wait
    bool isCameraScaling = false;

    float maxOrthographicSizeLimit = 5, minOrthographicSizeLimit = 1;  ///< never passed
    float maxOrthographicSize = 6, minOrthographicSize = 2;            ///< where a pinch comes to rest
    float pinchSpeed = 0.5f;
    float correctOrthographicSizeTime = 0.25f, correctPosTime = 0.3f;  ///< seconds to spring back
    float moveLerpStrenth = 5;                                         ///< how soon a glide dies down

private:
    bool DisableGestureFunction(FingerMgrOperation type) const;
    void Pan(Vec2 pixels);
    void SpringBackIntoRange();
    bool IsNearEdge(Vec2 fromCamera) const;
    void FollowBy(Vec2 fromCamera);
    void OnDisconnected() { isCameraMoving = false; }

    Rect viewRange;
    static constinit Ref<CameraGestureMgr> instance;

    BOOST_DESCRIBE_CLASS(CameraGestureMgr, (Component),
                         (gameCamera, uiCamera, pinchSpeed, correctOrthographicSizeTime, correctPosTime,
                          moveLerpStrenth),
                         (), ())
};
