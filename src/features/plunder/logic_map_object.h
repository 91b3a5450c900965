#pragma once

/// A fighter as the frame-stepped battle computes it.
class LogicMapObject {
public:
    int id = 0;
    int index = 0;  ///< in its line-up
};
