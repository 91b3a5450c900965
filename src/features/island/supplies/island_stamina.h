#pragma once

#include "core/time/time_form_data.h"
#include "engine/base/event.h"

namespace GameProto {
class Davidiv_ap_data;
}

/// The stamina that foxes need for their work. It grows by one point every `StrenghtRecoverTime` seconds, up to a cap.
/// Gifts and purchases can raise it above the cap.
class IslandStamina {
public:
    static constinit int strengthCount;
    static constinit int StrenghtRecoverTime;     ///< seconds in which the stamina grows by one point
    static constinit TimeFormData strengthTimer;  ///< runs until the next point
    static constinit Event<void()> Event_StrenghtChange;

    static int StrengthUpperLimit();
    static bool CheckStrength(int count) { return strengthCount >= count; }
    /// Adds `count` to the stamina. If `limit` is true, the result is at most the cap.
    static void ChangeStrength(int count, bool limit);
    /// Loads the stamina, and adds the points gained while the player was away.
    static void InitStrengthDataFromServer(const GameProto::Davidiv_ap_data& data);
    static void TurnOnStrengthTimer();
    static void StopStrengthTimer() { strengthTimer.StopTiming(); }
    /// When a new glory level raises the cap, adds the same amount to the stamina.
    static void Event_LevelChangeHandler(int oldLevel, int newLevel);

private:
    static std::int64_t Period() { return std::int64_t{StrenghtRecoverTime} * 1000; }
    static void Change(int count, bool limit);
    static void StrengthTimeCallBack();
    static void AwaitNextPoint(std::int64_t milliseconds);
};
