#pragma once

#include <utility>

/// The state of an object in a raid's battle, which is played step by step.
class BattlePiece {
public:
    /// True if the battle, not the skeleton's animation, decides when the object shoots.
    bool IsFrameMapObject() const { return isFrameMapObject; }
    void JoinFrameBattle() { isFrameMapObject = true, playFrameHit = false; }
    void LeaveFrameBattle() { isFrameMapObject = false, playFrameHit = true; }

    /// Call this when the object dies. The first `TakeLastHit` afterwards returns true.
    void AwaitLastHit() { playFrameHit = false; }
    bool TakeLastHit() { return !std::exchange(playFrameHit, true); }
    void PutAway() { *this = {}; }

private:
    bool isFrameMapObject = false;
    bool playFrameHit = false;  ///< true once the last hit has been shown
};
