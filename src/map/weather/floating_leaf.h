#pragma once

#include "core/time/owned_timer.h"
#include "engine/base/ref.h"
#include "engine/motion/tween.h"

class SceneObject;
enum class GameState : int;

/// Lets an object drift across the board with the wind. It returns to its pool on the far side.
class FloatingLeaf {
public:
    /// Puts the object at the edge of the map and starts its drift. `speed` is in world units per second.
    void InitFloatLeaves(float speed);
    // The next two functions pause and resume the drift. They do nothing for objects that do not drift.
    void StopLeafMove();
    void StartLeafMove();
    /// Ends the drift. Call this when the object returns to its pool.
    void RecycleLeaf();
    void PutAway() {
        RecycleLeaf();
        *this = {};
    }
    bool IsFloatingLeaves() const { return isFloatingLeaves; }
    float Speed() const { return speed; }

private:
    void MoveAnimation();
    void CycleMoveY();
    void MoveTweenY();
    float TargetPosY();
    void ResetTween();
    void RecycleFloating(GameState state);

    bool isFloatingLeaves = false;
    float speed = 0;
    float changeTime = 2;         ///< seconds between two changes of direction
    Ref<SceneObject> spriteNode;  ///< the part that rotates; by default the first child
    Tween moveTweenX, moveTweenY, rotateTween;
    OwnedTimer cycleMoveYTimer;
};
