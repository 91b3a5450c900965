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
    /// Discards the spawns that are left. Also closes the timer if `doDetach` is true.
    void DerivativeClear(bool doDetach);

    void StartDerivativeTurnOnTheTimer(const SpawnEventData& data, float coolDownTime);
    void StopDerivativeTimer();
    void DerivativeChargeFinish();
    /// Spawns once. If there is no room for any of the products, the number of remaining spawns does not change.
    void DerivativeOutPutData();

    bool ShowProgressbar() const { return showProgressbar; }
    void SetShowProgressbar(bool show);
    float DerivativeTime() const { return derivativeTime; }
    int DerivativeCurrentMount() const { return derivativeCurrentMount; }
    int DerivativeCurrentMaxMount() const { return derivativeCurrentMaxMount; }
    void SetDerivativeCurrentMaxMount(int count) { derivativeCurrentMaxMount = count; }

    bool isDerivativeMapObject = false;
    Ref<SceneObject> derivativeProgressbar;  ///< position of the progress bar, if the object has one
    bool showProgressbar = false;
    float derivativeTime = 0;           ///< length of the current interval between two spawns, in seconds
    int derivativeCurrentMount = 0;     ///< spawns left
    int derivativeCurrentMaxMount = 0;  ///< spawns when full
    int derivativeChargeTimer = -1;
    float derivativeChargeTimeOutTime = 0;        ///< seconds left while paused
    float derivativeChargeTimeOutBrokenLine = 0;  ///< whole seconds left at the last save

private:
    /// Fills the object with all its spawns. Returns its row, or null if it does not spawn on this map.
    RowPtr<SpawnEventData> PrepareSpawns();
    bool SpawnFloating(const MapObjectData& output);
    bool SpawnOnCells(const MapObjectData& output, int radius);

    friend class ProducerBooks;
    Ref<DerivativeProgressbar> derivativeProgressbarInstance;  ///< created when it is first shown, and then kept

    BOOST_DESCRIBE_CLASS(SpawnProducer, (), (derivativeProgressbar), (), ())
};
