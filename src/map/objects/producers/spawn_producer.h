#pragma once

#include <boost/describe/class.hpp>

#include "config/row.h"
#include "engine/base/ref.h"

class DerivativeProgressbar;
class SceneObject;
struct MapObjectData;
struct SpawnEventData;

/// Puts objects around itself at random intervals, without anybody's help.
class SpawnProducer {
public:
    void DerivativeInit();
    void DerivativeInit(int currentMount, int maxMount, float time, bool sendToServer);
    /// The timer is closed only with `doDetach`.
    void DerivativeClear(bool doDetach);

    void StartDerivativeTurnOnTheTimer(const SpawnEventData& data, float coolDownTime);
    void StopDerivativeTimer();
    void DerivativeChargeFinish();
    /// One spawn. It is used up only if something found a place.
    void DerivativeOutPutData();

    bool ShowProgressbar() const { return showProgressbar; }
    void SetShowProgressbar(bool show);
    float DerivativeTime() const { return derivativeTime; }
    int DerivativeCurrentMount() const { return derivativeCurrentMount; }
    int DerivativeCurrentMaxMount() const { return derivativeCurrentMaxMount; }
    void SetDerivativeCurrentMaxMount(int count) { derivativeCurrentMaxMount = count; }

    bool isDerivativeMapObject = false;
    Ref<SceneObject> derivativeProgressbar;  ///< where its bar stands, if it has one
    bool showProgressbar = false;
    float derivativeTime = 0;           ///< seconds of the present interval
    int derivativeCurrentMount = 0;     ///< spawns left
    int derivativeCurrentMaxMount = 0;  ///< spawns when full
    int derivativeChargeTimer = -1;
    float derivativeChargeTimeOutTime = 0;        ///< seconds left while paused
    float derivativeChargeTimeOutBrokenLine = 0;  ///< whole seconds left at the last save

private:
    /// Leaves it full. Returns the row, or none if it is no spawner here.
    RowPtr<SpawnEventData> PrepareSpawns();
    bool SpawnFloating(const MapObjectData& output);
    bool SpawnOnCells(const MapObjectData& output, int radius);

    friend class ProducerBooks;
    Ref<DerivativeProgressbar> derivativeProgressbarInstance;  ///< kept once it has been shown

    BOOST_DESCRIBE_CLASS(SpawnProducer, (), (derivativeProgressbar), (), ())
};
