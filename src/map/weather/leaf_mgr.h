#pragma once

#include <optional>

#include "core/time/owned_timer.h"
#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"

enum class GameState : int;

/// One wave of objects that drift in the wind.
struct WindGameData {
    int chapterIndex = 0;        ///< 0 is the home map
    float speed = 0;             ///< in world units per second
    int itemOutputInterval = 0;  ///< seconds between two objects
    int outputCount = 0;
    int windInterval = 0;  ///< seconds until the wave begins
};

/// Sends waves of drifting objects across the map.
class LeafMgr : public Component {
public:
    /// The next wave of each chapter, saved on the device.
    static OrderedMap<int, WindGameData>& WindGameDataDict();
    static void InitDataFromCache();
    static void SaveWindGameData();    ///< updates `WindGameDataDict` with the seconds left until the next wave
    static void RemoveWindGameData();  ///< call this when the current chapter is over

    static void MapMgrInitializeLoadFinishHandler();
    static void WeatherChangeForBasecamp();
    static void StartWaveAtHome();  ///< starts a wave on the home map now, instead of after the usual wait
    static void GameStateChanged(GameState state);
    static void Pause();
    static void Resume();
    static Vec3 GetCreatePos();  ///< where the next object appears

    void Created() override;

private:
    std::optional<WindGameData> GetNewWindGameData();
    void BeginMap();
    void Schedule(const WindGameData& wave);
    void StartNextWaveTimer();
    void NextWaveTimerFinish(const WindGameData& wave);
    void StartWave(const WindGameData& wave);
    void StopWaves();
    Task GenetateItem(WindGameData wave);

    bool isPaused = false;
    OwnedTimer nextWaveTimer;
    int chapterIndex = 0;
    TaskHandle runningWave;

    static constinit Ref<LeafMgr> instance;

    BOOST_DESCRIBE_CLASS(LeafMgr, (Component), (), (), ())
};
