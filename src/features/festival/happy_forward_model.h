#pragma once

/// The happiness board.
class HappyForwardModel {
public:
    static constinit int totalScore;
    static constinit int lotteryCoin;
};
