#pragma once

/// Turns three kinds of creatures into a rarer one.
class EvolutionModel {
public:
    static constinit int EvolutionOpenLevel;  ///< of the player

    /// The creatures on the board have changed.
    static void EvolutionStateChange() {}
};
