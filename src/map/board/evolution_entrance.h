#pragma once

/// What the board knows about evolving. A base class of `EvolutionModel`.
class EvolutionEntrance {
public:
    static constinit inline int EvolutionOpenLevel = 15;  ///< player level that unlocks evolving
};
