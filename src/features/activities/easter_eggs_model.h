#pragma once

/// Surprises that hide on the home map.
class EasterEggsModel {
public:
    static bool IsEasterEggs(int id);
    static void SaveWaterEasterEggsPoint();
};
