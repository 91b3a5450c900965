#pragma once

/// How far the player has come in the brick-breaker.
class HitBrickGameModel {
public:
    static constinit inline int NowPlayerScore = 0;  // STUB
};
