#pragma once

#include "engine/base/ref.h"
#include "engine/motion/tween.h"

class SceneObject;
enum class GameState : int;

/// Lets an object drift across the board with the wind. It returns to its pool on the far side.
class FloatingLeaf {
public:
    /// Puts the object at the edge of the map and starts its drift. `speed` is in world units per second.
    void InitFloatLeaves(float speed);
    // The next two functions stop and resume the drift while the player holds the object or the game's timers are
    // paused. They do nothing for objects that do not drift.
    void StopLeafMove();
    void StartLeafMove();
    /// Ends the drift. Call this when the object returns to its pool before it has reached the far side.
    void RecycleLeaf();

    bool isFloatingLeaves = false;
    float speed = 0;
    float changeTime = 2;         ///< seconds between two sways
    Ref<SceneObject> spriteNode;  ///< the part that tumbles; by default the first child

private:
    void MoveAnimation();
    void CycleMoveY();
    void MoveTweenY();
    float TargetPosY();
    void ResetTween();
    void RecycleFloating(GameState state);

    Tween moveTweenX, moveTweenY, rotateTween;
    int cycleMoveYTimer = -1;
};
