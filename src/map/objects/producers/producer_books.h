#pragma once

enum class MapObjectSignStateEnum : int;

/// Manages what tapping, harvesting, spawning and a timed life have in common: each has a bit in `MapObjectSignState()`
/// and a timer. A paused timer keeps its remaining seconds. If there is no timer, the seconds stored by the last save
/// are used.
class ProducerBooks {
public:
    /// Clears the bit of a way in which the object can no longer produce, and tells the server.
    void SetSignStateToNo(MapObjectSignStateEnum type, int id);

    // Seconds left; 0 if the object has no such timer.
    float ClickOutPutCooldownCurrentTime() const;
    float CollectChargeTime() const;
    float DerivativeTimeLeft() const;
    float SurvivalTime() const;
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
    friend class TapProducer;
    friend class Harvestable;
    friend class SpawnProducer;
    friend class Mortal;
    using Way = MapObjectSignStateEnum;

    bool HasSign(Way way) const;
    void SetSign(Way way);
    /// Call this if a saved object can produce in a new way because the tables have changed. Sets the bit and reports
    /// it.
    void ReportNewSign(Way way, bool sendToServer);

    /// True if the object floats or stands on cured land. Elsewhere its timers do not run.
    bool CanCountDown() const;
    /// Starts the timer, and closes one that is still running.
    void OpenProducerTimer(Way way, float seconds);
    /// Closes the timer and clears its paused seconds.
    void CloseProducerTimer(Way way);
    float SecondsLeft(Way way) const;
    void Pause(Way way);
    bool Resume(Way way);  ///< false if nothing was paused
    /// Marks an object on the home map as changed, so that it will be saved.
    void MarkDirtyAtHome();
};
