#pragma once

/// Levels of the island and their rewards.
class MSGloryModel {
public:
    static int GloryLevel();

    static int Exp();
    static void AddExp(int count);
};
