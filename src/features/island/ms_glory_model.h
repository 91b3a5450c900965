#pragma once

#include "engine/base/event.h"
#include "protocol/forward.h"

/// Levels of the island and their rewards.
class MSGloryModel {
public:
    static int GloryLevel() { return gloryLevel; }
    static void SetGloryLevel(int level) { gloryLevel = level; }
    static int MaxLevel();
    static int Exp() { return exp; }  ///< inside the present level
    static void SetExp(int count) { exp = count; }
    static int MaxExp();  ///< that completes it
    static void AddExp(int count);

    static void LoadGameDataFromServer(const GameProto::Davidiv_glory_data*) {}  // STUB
    static int GetRedCountPoint() { return 0; }                                  // STUB

    static constinit inline bool GloryPlayer = false;  ///< owns the advanced pass
    static constinit int SeallockId;                   ///< the lowest sealed area that only the layout knows; 0: none

    static constinit inline Event<void(int from, int to)> Event_LevelChange;
    static constinit inline Event<void()> Event_ExpChange, Event_DataChange, Event_ActivateGlorySucceed;

private:
    static constinit inline int gloryLevel = 1, exp = 0;
};
