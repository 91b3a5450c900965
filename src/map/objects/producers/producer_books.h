#pragma once

#include "core/time/owned_timer.h"
#include "map/objects/object_enums.h"

/// A countdown of an object on the board.
struct ProducerTimer {
    bool isSetUp = false;  ///< false if the object has no such countdown on this map
    OwnedTimer timer;
    float pausedSeconds = 0;  ///< seconds left while the timer is paused
    float savedSeconds = 0;   ///< seconds left at the last save
};

/// Manages an object's timers for taps, harvests, spawning and a limited life. `MapObjectSignState()` has a bit for
/// each timer that the object uses.
class ProducerBooks {
    using Way = MapObjectSignStateEnum;

public:
    /// Clears the object's bit for `type`, if it is set, and reports the change.
    void SetSignStateToNo(Way type, int id);

    // These return the seconds left on a timer, or 0 if the object has no such timer. For a timer that is neither
    // running nor paused, they return the time that was left at the last save.
    float ClickOutPutCooldownCurrentTime() const { return SecondsLeft(Way::Click); }
    float CollectChargeTime() const { return SecondsLeft(Way::Collect); }
    float DerivativeTimeLeft() const { return SecondsLeft(Way::Derivative); }
    float SurvivalTime() const { return SecondsLeft(Way::Survival); }
    /// Sets the time that `MapObejctTimeRecovery` gives back to a paused timer.
    void SetPausedSeconds(Way way, float seconds) { CountdownOf(way).pausedSeconds = seconds; }
    /// Call this before saving the object: stores the remaining time of its running timers.
    void TemporarySaveTimerTime();

    void ClickOutChargeTimeTimeOut() { Pause(Way::Click); }
    void CollectChargeTimeTimeOut() { Pause(Way::Collect); }
    void DerivativeChargeTimeTimeOut() { Pause(Way::Derivative); }
    void SurvivalTimeTimeOut() { Pause(Way::Survival); }
    void RestoreClickOutChargeTimeTimeOut() { Resume(Way::Click); }
    void RestoreCollectChargeTimeTimeOut() { Resume(Way::Collect); }
    void RestoreDerivativeChargeTimeTimeOut();
    void RestoreSurvivalTimeTimeOut() { Resume(Way::Survival); }

private:
    struct Ledger;
    static const Ledger kLedgers[];
    friend class TapProducer;
    friend class Harvestable;
    friend class SpawnProducer;
    friend class TimedLife;

    static const Ledger& LedgerOf(Way way);
    ProducerTimer& CountdownOf(Way way);
    bool HasSign(Way way) const;
    void SetSign(Way way);
    /// Sets the object's bit for `way` and reports the change: at once if `sendToServer` is true, otherwise with the
    /// next `DataConvert::SendDelayDataToServer`.
    void ReportNewSign(Way way, bool sendToServer);

    /// True if the object floats or stands on cured land. Elsewhere its timers do not run.
    bool CanCountDown() const;
    /// Starts the timer, or restarts it if it is already running.
    void OpenProducerTimer(Way way, float seconds);
    /// Closes the timer, even if it is paused.
    void CloseProducerTimer(Way way);
    float SecondsLeft(Way way) const;
    void Pause(Way way);
    bool Resume(Way way);  ///< false if the timer was not paused
    /// If the object stands on the home map, marks it as changed, so that it will be saved.
    void MarkDirtyAtHome();
};
