#pragma once

enum class MapObjectSignStateEnum : int;

/// What tapping, harvesting, spawning and a timed life have in common: a sign bit each, and a timer that runs, is
/// paused with its seconds kept, or is stopped with the seconds of the last save.
class ProducerBooks {
public:
    /// Clears the bit of a way of producing that the object has lost, and tells the server.
    void SetSignStateToNo(MapObjectSignStateEnum type, int id);

    // Seconds left; 0 for what the object doesn't do.
    float ClickOutPutCooldownCurrentTime() const;
    float CollectChargeTime() const;
    float DerivativeTimeLeft() const;
    float SurvivalTime() const;
    /// Keeps what the running timers have left, for a save that reads it afterwards.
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
    /// The tables gave a saved object this way of producing; it has just been set up afresh.
    void ReportNewSign(Way way, bool sendToServer);

    /// Time passes only for what floats or stands on cured land.
    bool CanCountDown() const;
    /// Replaces the timer that may be running.
    void OpenProducerTimer(Way way, float seconds);
    /// Forgets paused seconds too.
    void CloseProducerTimer(Way way);
    float SecondsLeft(Way way) const;
    void Pause(Way way);
    bool Resume(Way way);  ///< false when nothing was paused
    /// The home map's store writes the object with its next flush.
    void MarkDirtyAtHome();
};
