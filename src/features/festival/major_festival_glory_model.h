#pragma once

/// Glory pass of the monthly festival.
class MajorFestivalGloryModel {
public:
    static void ActivateMajorGlorySucceed(int productId);
    static bool GloryPlayer() { return false; }  // STUB
};
