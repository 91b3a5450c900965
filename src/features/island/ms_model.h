#pragma once

/// The island.
class MSModel {
public:
    static constinit int strengthCount;  ///< stamina

    static void ChangeStrength(int count, bool limit);
};
