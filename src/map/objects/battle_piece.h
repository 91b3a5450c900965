#pragma once

/// The state of an object in a raid's battle, which is played step by step.
class BattlePiece {
public:
    /// True if the battle, not the skeleton's animation, decides when the object shoots.
    bool isFrameMapObject = false;
    bool playFrameHit = false;
};
