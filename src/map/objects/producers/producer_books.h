#pragma once

enum class MapObjectSignStateEnum : int;

/// Manages an object's timers for taps, harvests, spawning and a limited life. `MapObjectSignState()` has a bit for
/// each timer that the object uses.
class ProducerBooks {
public:
    /// Clears the object's bit for `type`, if it is set, and reports the change.
    void SetSignStateToNo(MapObjectSignStateEnum type, int id);

    // These return the seconds left on a timer, or 0 if the object has no such timer. For a timer that is neither
    // running nor paused, they return the time that was left at the last save.
    float ClickOutPutCooldownCurrentTime() const;
    float CollectChargeTime() const;
    float DerivativeTimeLeft() const;
    float SurvivalTime() const;
    /// Sets the time that `MapObejctTimeRecovery` gives back to a paused timer.
    void SetPausedSeconds(MapObjectSignStateEnum way, float seconds);
    /// Call this before saving the object: stores the remaining time of its running timers.
    void TemporarySaveTimerTime();

    void ClickOutChargeTimeTimeOut();
    void CollectChargeTimeTimeOut();
    void DerivativeChargeTimeTimeOut();
    void SurvivalTimeTimeOut();
    void RestoreClickOutChargeTimeTimeOut();
    void RestoreCollectChargeTimeTimeOut();
    void RestoreDerivativeChargeTimeTimeOut();
    void RestoreSurvivalTimeTimeOut();

private:
    struct Ledger;
    static const Ledger kLedgers[];
    friend class TapProducer;
    friend class Harvestable;
    friend class SpawnProducer;
    friend class Mortal;
    using Way = MapObjectSignStateEnum;

    static const Ledger& LedgerOf(Way way);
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
