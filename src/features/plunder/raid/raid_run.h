#pragma once

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "features/battle/battle_enums.h"

struct MapObjectData;

enum class PlunderInProgressUIState : int {
    ObservationPeriod,         ///< the player may still leave, or search for another opponent
    SafetyPeriod,              ///< the player's creatures harvest undisturbed
    ProbabilityTriggerPeriod,  ///< each harvest may wake the defenders
    BattlePeriod,
    BattleOverPeriod,  ///< the fight is won, and the player can harvest the rest
};

/// The clock of a raid, its phases, harvests and score. A base class of `PlunderInProgressModel`.
class RaidRun {
public:
    static constexpr float OBSERVATION_TIME = 30, ALL_TIME = 120, CHECK_TIME = 1;  ///< seconds

    /// Sent with the previous and the new phase.
    static constinit Event<void(PlunderInProgressUIState, PlunderInProgressUIState)> Event_PlunderProgressChange;
    /// Sent in each frame with the seconds until the observation or the raid ends, and with the value of `SafeFormula`
    /// or `TriggerFormula` in the phases that use these functions, else 0.
    static constinit Event<void(float, float)> Event_UpdatePlunderInProgressUITime;
    /// Sent in each frame after the observation. The first value is the score, where 1 means three stars. The second is
    /// the number of stars in the previous frame.
    static constinit Event<void(float, int)> Event_UpdateScore;
    /// Sent when the time is up, or when nothing is left to harvest after a won fight.
    static constinit Event<void()> Event_PlunderTimeOver;
    static constinit Event<void()> Event_PlunderGameOver;  ///< sent when the player's last creature has died
    /// Sent when the raid is over or the player leaves it. `hasStar` is true if the player has earned a star.
    static constinit inline Event<void(bool hasStar)> Event_RaidEnded;

    static void SetPlunderProgressState(PlunderInProgressUIState phase);
    static void EnterSafetyPeriod();
    static void EnterBattlePeriod();

    static float TimeLeft() { return ALL_TIME - ProgressTimer; }
    static float SafeFormula();  ///< progress of the safety phase, which ends at 1
    /// Returns the probability that a harvest wakes the defenders. At 1, they wake up even without a harvest.
    static float TriggerFormula();
    static float ScoreFormula(bool isResult);

    static void Event_CollectSuccess(int bCollectId, int obj, int mount, Point point);
    /// Call this when an object of the type `bCollect` at `point` has yielded `mount` items of the type `itemData`.
    static void CollectedAnItem(int bCollectId, const MapObjectData& itemData, int mount, Point point,
                                const MapObjectData& bCollect);
    static void Event_OnEndOfFighting(FightingCamp winner);

    static constinit PlunderInProgressUIState PlunderProgressState;
    /// True while the clock is running, and also while the intro of the fight pauses it.
    static constinit bool StartTiming;
    static constinit float ProgressTimer;  ///< in seconds; starts again at 0 when the observation ends
    static constinit float safeTime;       ///< value of `ProgressTimer` at the end of the safety phase
    /// After the fight: seconds since the last harvest, or since the last check whether anything is left to harvest.
    /// Starts below 0 to delay the first check.
    static constinit float PostWarPlunderTime;
    static constinit int CollectionMount;  ///< items harvested; starts again at 0 when the safety phase ends
    static constinit int CollectionScore;
    /// Number of survivors for the score: five minus the dead creatures, even if the line-up had fewer than five.
    static constinit int LiveNumber;
    static constinit FightingCamp fightingCamp;  ///< the winner of the fight
    static constinit int NextCount;              ///< how often the player has paid for another opponent in this raid

protected:
    static void Tick(float seconds);
    static void ResetRun();

private:
    static void TickObservation();
    static void TickScore();
    static void TickSafety();
    static void TickTrigger();
    static void TickBattle();
    static void TickAfterBattle(float seconds);
    static void EndByTime();
};
