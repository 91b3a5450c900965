#pragma once

#include "engine/base/ref.h"
#include "engine/motion/tween.h"

class SceneObject;
enum class GameState : int;

/// Drifts over the board with the wind, and goes back to its pool on the far side.
class FloatingLeaf {
public:
    /// Puts it at the edge of the map and lets it go, at so many world units a second.
    void InitFloatLeaves(float speed);
    // The leaf stops while it is held or time stands still. Other objects ignore both.
    void StopLeafMove();
    void StartLeafMove();
    /// The leaf goes back to its pool for another reason than the end of its way.
    void RecycleLeaf();

    bool isFloatingLeaves = false;
    float speed = 0;
    float changeTime = 2;         ///< seconds between two sways
    Ref<SceneObject> spriteNode;  ///< what tumbles; by default the first child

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
