#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapObject;
enum class StatusName : int;

/// Lets a creature rest in a house when its action points are used up. The home map and the anniversary map have
/// separate action points.
class RestingCreature {
public:
    enum class QuitBuildingReason : int {
        OnTheLine,  ///< its rest ended while the player was offline or on another map
        TimeOver,
        SkipTime,
        ClickBuilding,
        HandbookMerge,
        ControlLimit,
        RecycleBuilding,
    };
    Event<void(MapObject&)> Event_EnterSleepBuilding;
    Event<void(MapObject&, QuitBuildingReason)> Event_QuitSleepBuilding;

    int CurrentAP() const { return currentAP; }
    int AnniversaryAP() const { return anniversaryAP; }
    int APCeiling() const { return aPCeiling; }
    void SetCurrentAP(int points) { currentAP = points; }
    void SetAnniversaryAP(int points) { anniversaryAP = points; }
    void InitializeAP(int ceiling) { currentAP = aPCeiling = ceiling; }
    /// True if the creature has no action points left for the current map. Always false on maps without action points.
    bool IsTired() const;
    void SpendActionPoint();  ///< does nothing on maps without action points
    /// Gives back the action point of a harvest that never reached the server.
    void RecoverAnniversaryAPCauseByAutoReconnect() { ++anniversaryAP; }
    /// Fills the action points. If `paid` is true, adds some extra points. If `exit` is false, the creature stays
    /// inside.
    void SleepSucceed(QuitBuildingReason reason, bool exit, bool paid);

    void MoveToSleepStatusEnter();
    void MoveToSleepStatusUpdate();
    void MoveToSleepStatusQuit() { LeaveHouse(); }
    void EnterHomeAnimationStatusEnter();
    void EnterHomeAnimationStatusQuit();
    void SleepingStatusEnter();
    void SleepingStatusQuit();
    void QuitHomeAnimationStatusEnter();
    void QuitHomeAnimationStatusQuit();
    /// Puts the creature into `house` at once, without an animation or a report to the server.
    void PutInside(MapObject& house);

    /// Makes the creature leave its house, or turn back on its way there.
    void LeaveFor(QuitBuildingReason reason, StatusName next);
    void PutAway() { rest = {}; }

private:
    /// Returns where the action points for the current map are stored, or null if it has none.
    static int RestingCreature::* PointsHere();
    void LeaveHouse();
    void BreakOff(Sequence& tween);

    struct Rest {
        /// The house in which the creature rests, or to which it is on its way. Differs from `targetObject` if the next
        /// target is already chosen.
        MapObject* house = nullptr;
        QuitBuildingReason quitReason = QuitBuildingReason::TimeOver;
        Sequence enterTween, quiteTween;
    };
    Rest rest;
    int currentAP = 0, anniversaryAP = 0, aPCeiling = 0;
};
