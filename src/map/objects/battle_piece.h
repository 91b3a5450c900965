#pragma once

/// What an object is in a battle that is played step by step.
class BattlePiece {
public:
    bool isFrameMapObject = false;  ///< the battle decides when it shoots, not its skeleton
    bool playFrameHit = false;
};
