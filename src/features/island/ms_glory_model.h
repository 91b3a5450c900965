#pragma once

/// Levels of the island and their rewards.
class MSGloryModel {
public:
    static int GloryLevel();
    static constinit int SeallockId;  ///< the lowest sealed area that only the layout knows; 0: none

    static int Exp();
    static void AddExp(int count);

    static int GetRedCountPoint() { return 0; }  // STUB
};
