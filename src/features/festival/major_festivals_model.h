#pragma once

/// The monthly festival.
class MajorFestivalsModel {
public:
    static bool IsActivityOpen();
    static int GloryMonth();
    static int Integral();
    static void SetIntegral(int score);
};
