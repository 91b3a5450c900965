#pragma once

/// Loads a level of the brick-breaker.
class MapLoad {
public:
    static constinit inline int levelNumber = 1;  // STUB
};
