#pragma once

#include <functional>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/motion/ease.h"
#include "engine/scene/component.h"

class Camera;
struct Gesture;
enum class FingerMgrOperation : int;

/// Moves the camera of the board when the player drags or pinches, or when a feature wants to show something. Keeps the
/// view inside the map. The zoom is half the height of the visible area, in world units.
class CameraGestureMgr : public Component {
public:
    static constexpr bool kOptionalRefs = true;
    static constexpr float ENTER_GAME_ORTHOGRAPHIC_SIZE = 6.5f;
    /// How far a pinch can move the zoom beyond its limits. The zoom springs back when the pinch ends.
    static constexpr float MAX_SIZE_EXCEED = 1, MIN_SIZE_EXCEED = 0.5f;

    static CameraGestureMgr* Instance() { return instance.Get(); }
    /// while a listener returns false, gestures do not move the camera
    static constinit Event<bool()> Event_CheckTutorailOver;
    static bool IsHeldByGuide() { return !Event_CheckTutorailOver().value_or(true); }
    static constinit Event<void(Vec3)> Event_CameraMoved;    ///< the parameter is the change of position
    static constinit Event<void(float)> Event_CameraScaled;  ///< the parameter is the change of zoom

    void Init(float minOrthographicSize, Rect viewRange);  ///< sets the limits of view and zoom for a new map
    Rect ViewRange() const { return viewRange; }           ///< the area that the camera may show

    float OrthographicSize() const;
    void SetOrthographicSize(float size);
    Vec3 CameraPosition() const;
    void SetCameraPosition(Vec3 position);
    float CameraOrthoHalfHeight() const { return OrthographicSize(); }
    float CameraOrthoHalfWidth() const;
    float PixelToOrthographicSizeRatio() const;  ///< world units per pixel

    /// The next two functions return the allowed position or zoom that is nearest to the given one.
    Vec3 CorrectPosition(Vec3 position) const;
    float CorrectScale(float size) const;

    /// Moves the camera within `moveTime` seconds, or faster if the distance is short. If `moveTime` is 0, the camera
    /// jumps and `endCallback` is not called.
    void MoveCamera(Vec3 target, float moveTime, std::function<void()> endCallback = nullptr,
                    Ease easeType = Ease::OutQuad);
    void MoveCameraInstant(Vec3 target);
    /// Changes the zoom. Does nothing and does not call `endCallback` if an earlier change is still in progress.
    void ScaleCamera(float newOrthographicSize, float duration, std::function<void()> endCallback = nullptr);
    void ScaleCameraInstant(float newOrthographicSize);
    void ReplyPerspective(float time);  ///< zooms back to `ENTER_GAME_ORTHOGRAPHIC_SIZE`
    void ShakeCamera(float shakeTime, Vec2 shakeVector, int shakeStrenth, float random);
    /// Centres the view on the target, at once or within 3 seconds.
    void LookAtTarget(Vec3 target, bool instant);

    /// Moves the camera evenly while the finger is near the edge of the view, until the carried object is in the
    /// middle. Call in each frame of a drag.
    void MoveCameraToIncludePosition(Vec3 carriedObject);
    /// Moves the camera just far enough to show the whole object.
    void MoveCameraToIncludePosition(const SceneObject& target, float time);

    // Positions on the edge of the view range, where objects enter and leave the map.
    Vec3 ReturnLeftUpPos() const { return {viewRange.x, viewRange.Max().y}; }
    Vec3 ReturnRightDownPos() const { return {viewRange.Max().x, viewRange.y}; }
    Vec3 ReturnMinUpPos() const;    ///< a random position on the upper edge
    Vec3 ReturnMinDownPos() const;  ///< a random position on the lower edge

    void OnDrag(FingerMgrOperation type, const Gesture& gesture);
    void OnPinch(FingerMgrOperation type, const Gesture& gesture);

    void Created() override;
    void FirstStep() override;
    void LateStep(float seconds) override;

    Ref<Camera> gameCamera;
    Ref<Camera> uiCamera;  ///< shows the windows

    bool shouldMoveAfterDragEnd = false;  ///< true while the camera glides on after a flick
    Vec2 dragEndDeltaMove;                ///< pixels that the camera glides per frame
    bool isCameraMoving = false;          ///< true while `MoveCamera` moves the camera; gestures are ignored meanwhile
    bool isCameraScaling = false;

    float maxOrthographicSizeLimit = 5, minOrthographicSizeLimit = 1;  ///< hard limits of the zoom
    float maxOrthographicSize = 6, minOrthographicSize = 2;            ///< the zoom springs back to these limits
    float pinchSpeed = 0.5f;
    float correctOrthographicSizeTime = 0.25f, correctPosTime = 0.3f;  ///< seconds to spring back into the limits
    float moveLerpStrenth = 5;                                         ///< how quickly a glide slows down

private:
    bool DisableGestureFunction(FingerMgrOperation type) const;
    void Pan(Vec2 pixels);
    void SpringBackIntoRange();
    bool IsNearEdge(Vec2 fromCamera) const;
    void OnDisconnected() { isCameraMoving = false; }

    Rect viewRange;
    static constinit Ref<CameraGestureMgr> instance;

    BOOST_DESCRIBE_CLASS(CameraGestureMgr, (Component),
                         (gameCamera, uiCamera, pinchSpeed, correctOrthographicSizeTime, correctPosTime,
                          moveLerpStrenth),
                         (), ())
};
