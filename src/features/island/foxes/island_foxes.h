#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/event.h"

class FoxData;
class MapObject;

namespace GameProto {
class Fox_data;
}

/// The values are those of the server's `Fox_type`.
enum class FoxType : int { Null, Normol, Extra };
enum class FoxActionType : int { Collect, Build };
/// Where the extra fox comes from: a purchase, or an object on the board.
enum class BuyFoxType : int { Null, Recharge, Merge };

/// The foxes, which do all timed work on the island. Two live there, a third one can stay for a while.
class IslandFoxes {
public:
    static constexpr int kExtraWorker = 97401, kGuideWorker = 97402;  ///< ids of board objects
    static constexpr int kResidentFoxes = 2;
    static constexpr float UniversalCollectTime = 2.6f;  ///< duration of a job at a factory or miracle, in seconds

    static constinit std::vector<std::shared_ptr<FoxData>> foxList;
    /// Called when a fox begins or ends a job, arrives or leaves.
    static constinit Event<void()> Event_FoxCountChange;
    static constinit Event<void()> Event_FoxBuildMiracleOver;

    static int GetFoxCount();  ///< does not count an extra fox whose time is over
    static int GetAtWorkFoxCount();
    static int FoxAtWorkCount() { return GetAtWorkFoxCount(); }
    static std::shared_ptr<FoxData> GetFoxData(int index);  ///< null if there is none
    static std::shared_ptr<FoxData> GetFoxData(FoxType type);
    static FoxData* FoxIsWorking(const MapObject& target);

    // --- jobs
    /// Returns false if no fox is free, or if a fox already works on the target. The caller must have checked the
    /// stamina.
    static bool FoxStartWorking(MapObject& target, FoxActionType action);
    static void FindWorkerFox();  ///< moves the view to a fox at work, and says that all are busy
    /// Applies the result of the job, and reports it. `costGem` is the price that was paid to skip the rest.
    static void FoxOutPut(FoxData& fox, int costGem);
    static void WorkingOverCallBack(FoxData& fox);
    static void SkipFoxWorkTime(FoxData& fox) { WorkingOverCallBack(fox); }
    static void MSCollectFactoryOrMiracleServer(const MapObject& object, int needStrength, int addExp);

    // --- the extra fox
    static void AddOneFox(BuyFoxType type);  ///< extends the stay if the extra fox is already there
    static void ExtraFoxTimeOver() { Event_FoxCountChange(); }
    static void MSClickWorkProductServer(const MapObject& worker);

    // --- loading: read the foxes, let each object name its saved job, and continue the jobs when the board is complete
    static void InitFoxFormServer(const GameProto::Fox_data& data);
    static bool BoundFox(MapObject& target, std::int64_t timeStamp, int foxType);
    static void Event_MapInitialzeLoadFinishHandler_Fox();
    static void ClearFoxData();
};
