#pragma once

#include <vector>

#include "engine/base/event.h"

class MapObject;
class PolluteSlider;

/// Lets an enemy turn a cured cell back into dead land, by standing on the cell's turf for a while.
class Polluter {
public:
    // --- the enemy
    void MoveToPolluteStatusEnter();
    void MoveToPolluteStatusUpdate();
    void MoveToPolluteStatusQuit();
    void PolluteStatusEnter();
    void PolluteStatusUpdate();
    void PolluteStatusQuit();

    // --- the turf
    Event<void(MapObject&)> Event_SelfBecomeDeathTrap;

    void IncreasePolluter(MapObject& zombie);
    void BePollute(MapObject& zombie);
    void RemovePolluter(MapObject& zombie);
    void ClearAllPolluter();
    void PutAway() { ClearAllPolluter(); }
    void CalculateBePolluteStatus();
    void BecomesDeathTrap(int deadLevel);

    /// Shows the progress bar, unless it is already shown. `totalTime` is in seconds.
    void BindPolluteSlider(int totalTime);
    void RecyclePolluteSlider();
    void StopPolluteSlider();
    void StartPolluteSlider();
    const Ref<PolluteSlider>& ShownPolluteSlider() const { return polluteSlider; }

private:
    /// The turf that lists this enemy as a polluter. Differs from `targetObject` if the next target is already chosen.
    MapObject* pollutedTurf = nullptr;
    std::vector<MapObject*> moveToPolluteList, polluterList;
    Ref<PolluteSlider> polluteSlider;
    float polluteTimer = 0;
};
