#pragma once

/// The state of an object in a raid's battle, which is played step by step.
class BattlePiece {
public:
    bool isFrameMapObject = false;  ///< true if the battle decides when the object shoots, not its skeleton
    bool playFrameHit = false;
};
