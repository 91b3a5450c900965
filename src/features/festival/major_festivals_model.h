#pragma once

/// The monthly festival.
class MajorFestivalsModel {
public:
    static bool IsActivityOpen();
    static int GloryMonth();
    static int GetTextID(int id) { return id + GloryMonth() * 100; }  ///< each month has texts of its own
    static int Integral();
    static void SetIntegral(int score);
};
