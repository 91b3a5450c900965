#pragma once

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "features/plunder/battle/battle_enums.h"

struct MapObjectData;

enum class PlunderInProgressUIState : int {
    ObservationPeriod,         ///< the player may still leave, or take another opponent
    SafetyPeriod,              ///< his creatures harvest undisturbed
    ProbabilityTriggerPeriod,  ///< each harvest may wake the defenders
    BattlePeriod,
    BattleOverPeriod,  ///< the fight is won, and the rest can be harvested
};

/// The clock of a raid, its phases, its harvests and its score. A facet of `PlunderInProgressModel`.
class RaidRun {
public:
    static constexpr float OBSERVATION_TIME = 30, ALL_TIME = 120, CHECK_TIME = 1;  ///< seconds

    /// With the previous and the new phase.
    static constinit Event<void(PlunderInProgressUIState, PlunderInProgressUIState)> Event_PlunderProgressChange;
    /// Each frame: the seconds left, and how near the end of the phase is, from 0 to 1.
    static constinit Event<void(float, float)> Event_UpdatePlunderInProgressUITime;
    /// Each frame: the score as a part of that for all stars, and the stars of the frame before.
    static constinit Event<void(float, int)> Event_UpdateScore;
    static constinit Event<void()> Event_PlunderTimeOver;  ///< also when nothing is left to harvest
    static constinit Event<void()> Event_PlunderGameOver;  ///< the player's last creature has fallen

    static void SetPlunderProgressState(PlunderInProgressUIState phase);
    static void EnterSafetyPeriod();
    static void EnterBattlePeriod();

    static float TimeLeft() { return ALL_TIME - ProgressTimer; }
    static float SafeFormula();     ///< at 1 the safety is over
    static float TriggerFormula();  ///< the chance that a harvest wakes the defenders; at 1 they wake anyway
    static float ScoreFormula(bool isResult);

    static void Event_CollectSuccess(int bCollectId, int obj, int mount, Point point);
    /// `bCollect`, which stands at `point`, has given `mount` of `itemData`.
    static void CollectedAnItem(int bCollectId, const MapObjectData& itemData, int mount, Point point,
                                const MapObjectData& bCollect);
    static void Event_OnEndOfFighting(FightingCamp winner);

    static constinit PlunderInProgressUIState PlunderProgressState;
    static constinit bool StartTiming;          ///< the clock runs
    static constinit float ProgressTimer;       ///< begins anew when the observation ends
    static constinit float safeTime;            ///< how long the safety lasted
    static constinit float PostWarPlunderTime;  ///< since the last look for something to harvest
    static constinit int CollectionMount;       ///< harvested in this phase
    static constinit int CollectionScore;
    static constinit int LiveNumber;             ///< five less the fallen, however small the line-up is
    static constinit FightingCamp fightingCamp;  ///< who has won
    static constinit int NextCount;              ///< how often the player has paid for another opponent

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
