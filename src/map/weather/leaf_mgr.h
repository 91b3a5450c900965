#pragma once

#include <optional>

#include "engine/base/math.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"

enum class GameState : int;
struct WindTableData;

/// One wave of things in the wind.
struct WindGameData {
    int chapterIndex = 0;        ///< 0 is the home map
    float speed = 0;             ///< world units a second
    int itemOutputInterval = 0;  ///< seconds between two things
    int outputCount = 0;
    int windInterval = 0;  ///< seconds until it begins
};

/// Sends waves of drifting things over the map. Without its component in the scene there is no wind.
class LeafMgr : public Component {
public:
    /// The next wave of each chapter; the local store keeps them.
    static OrderedMap<int, WindGameData>& WindGameDataDict();
    static void InitDataFromCache();
    static void SaveWindGameData();    ///< notes how long the present map's wave still has to wait
    static void RemoveWindGameData();  ///< the present chapter is over

    static void MapMgrInitializeLoadFinishHandler();
    static void WeatherChangeForBasecamp();
    static void GameStateChanged(GameState state);
    static void Pause();
    static void Resume();
    static Vec3 GetCreatePos();  ///< where the next thing enters

    void Created() override;

private:
    std::optional<WindTableData> GetWindTableData();
    std::optional<WindGameData> GetNewWindGameData();
    void BeginMap();
    void Schedule(const WindGameData& wave);
    void StartNextWaveTimer();
    void NextWaveTimerFinish(const WindGameData& wave);
    void StartWave(const WindGameData& wave);
    void StopWaves();
    Task GenetateItem(WindGameData wave);

    bool isPaused = false;
    int nextWaveTimer = -1;
    int chapterIndex = 0;
    TaskHandle runningWave;

    static constinit Ref<LeafMgr> instance;

    BOOST_DESCRIBE_CLASS(LeafMgr, (Component), (), (), ())
};
