#pragma once

#include <boost/describe/class.hpp>

#include "config/row.h"
#include "engine/base/ref.h"

class DerivativeProgressbar;
class SceneObject;
struct MapObjectData;
struct SpawnEventData;

/// Creates objects around itself at random intervals, without a tap or a worker.
class SpawnProducer {
public:
    void DerivativeInit();
    void DerivativeInit(int currentMount, int maxMount, float time, bool sendToServer);
    /// Sets the number of spawns left to 0, and hides the progress bar. Also closes the timer if `doDetach` is true.
    void DerivativeClear(bool doDetach);
    void PutAway();

    void StartDerivativeTurnOnTheTimer(const SpawnEventData& data, float coolDownTime);
    void StopDerivativeTimer();
    void DerivativeChargeFinish();
    /// Creates the products of one spawn. If none of them finds room, the spawn is not used up.
    void DerivativeOutPutData();

    bool ShowProgressbar() const { return showProgressbar; }
    void SetShowProgressbar(bool show);
    float DerivativeTime() const { return derivativeTime; }
    int DerivativeCurrentMount() const { return derivativeCurrentMount; }
    int DerivativeChargeTimer() const { return derivativeChargeTimer; }
    int DerivativeCurrentMaxMount() const { return derivativeCurrentMaxMount; }

    Ref<SceneObject> derivativeProgressbar;  ///< where to show the progress bar; null if there is none

private:
    bool isDerivativeMapObject = false;
    bool showProgressbar = false;
    float derivativeTime = 0;           ///< the latest random interval between two spawns, in seconds
    int derivativeCurrentMount = 0;     ///< spawns left
    int derivativeCurrentMaxMount = 0;  ///< spawns when full
    int derivativeChargeTimer = -1;
    float derivativeChargeTimeOutTime = 0;        ///< seconds left while the timer is paused
    float derivativeChargeTimeOutBrokenLine = 0;  ///< whole seconds left on the timer at the last save

    /// Gives the object its maximum number of spawns. Returns the object's spawn row, or null if the object does not
    /// spawn on this map.
    RowPtr<SpawnEventData> PrepareSpawns();
    bool SpawnFloating(const MapObjectData& output);
    bool SpawnOnCells(const MapObjectData& output, int radius);

    friend class ProducerBooks;
    Ref<DerivativeProgressbar> derivativeProgressbarInstance;  ///< null until the bar is first shown

    BOOST_DESCRIBE_CLASS(SpawnProducer, (), (derivativeProgressbar), (), ())
};
