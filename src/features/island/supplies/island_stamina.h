#pragma once

#include "core/time/time_form_data.h"
#include "engine/base/event.h"

namespace GameProto {
class Davidiv_ap_data;
}

/// The stamina that foxes need for their work. Below the cap, it grows by one point in each period. Gifts may exceed
/// the cap.
class IslandStamina {
public:
    static constinit int strengthCount;
    static constinit int StrenghtRecoverTime;     ///< seconds until one point has grown
    static constinit TimeFormData strengthTimer;  ///< runs until the next point
    static constinit Event<void()> Event_StrenghtChange;

    static int StrengthUpperLimit();
    static bool CheckStrength(int count) { return strengthCount >= count; }
    /// Adds `count` to the stamina. With `limit`, the result does not exceed the cap.
    static void ChangeStrength(int count, bool limit);
    /// Adds the points that have grown while the player was away.
    static void InitStrengthDataFromServer(const GameProto::Davidiv_ap_data& data);
    static void TurnOnStrengthTimer();
    static void StopStrengthTimer() { strengthTimer.StopTiming(); }
    /// Adds the difference when a new glory level raises the cap.
    static void Event_LevelChangeHandler(int oldLevel, int newLevel);

private:
    static void StrengthTimeCallBack();
    static void AwaitNextPoint(int seconds);
};
