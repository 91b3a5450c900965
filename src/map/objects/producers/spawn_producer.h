#pragma once

#include <boost/describe/class.hpp>

#include "config/row.h"
#include "engine/base/ref.h"
#include "map/objects/producers/producer_books.h"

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

    bool ShowProgressbar() const { return spawns.showsBar; }
    void SetShowProgressbar(bool show);
    float DerivativeTime() const { return spawns.interval; }
    int DerivativeCurrentMount() const { return spawns.left; }
    int DerivativeChargeTimer() const { return spawnTimer.timer; }
    int DerivativeCurrentMaxMount() const { return spawns.full; }

    Ref<SceneObject> derivativeProgressbar;  ///< where to show the progress bar; null if there is none

private:
    struct Spawns {
        int left = 0, full = 0;
        float interval = 0;  ///< the latest random interval between two spawns, in seconds
        bool showsBar = false;
    };
    Spawns spawns;
    ProducerTimer spawnTimer;  ///< runs until the next spawn

    /// Gives the object its maximum number of spawns. Returns the object's spawn row, or null if the object does not
    /// spawn on this map.
    RowPtr<SpawnEventData> PrepareSpawns();
    bool SpawnFloating(const MapObjectData& output);
    bool SpawnOnCells(const MapObjectData& output, int radius);

    friend class ProducerBooks;
    Ref<DerivativeProgressbar> derivativeProgressbarInstance;  ///< null until the bar is first shown

    BOOST_DESCRIBE_CLASS(SpawnProducer, (), (derivativeProgressbar), (), ())
};
