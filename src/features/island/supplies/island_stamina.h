#pragma once

#include "core/time/time_form_data.h"
#include "engine/base/event.h"

namespace GameProto {
class Davidiv_ap_data;
}

/// The stamina that foxes work with. Below its cap it grows by a point in each period; gifts may pass the cap.
class IslandStamina {
public:
    static constinit int strengthCount;
    static constinit int StrenghtRecoverTime;     ///< seconds for a point
    static constinit TimeFormData strengthTimer;  ///< until the next one
    static constinit Event<void()> Event_StrenghtChange;

    static int StrengthUpperLimit();
    static bool CheckStrength(int count) { return strengthCount >= count; }
    /// With `limit` the result stays within the cap.
    static void ChangeStrength(int count, bool limit);
    /// Catches up on the time away.
    static void InitStrengthDataFromServer(const GameProto::Davidiv_ap_data& data);
    static void TurnOnStrengthTimer();
    static void StopStrengthTimer() { strengthTimer.StopTiming(); }
    /// The player gains what the cap grows by.
    static void Event_LevelChangeHandler(int oldLevel, int newLevel);

private:
    static void StrengthTimeCallBack();
    static void AwaitNextPoint(int seconds);
};
