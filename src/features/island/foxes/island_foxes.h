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
    static constexpr int kResidentFoxes = 2;
    /// seconds that a fox needs to collect at a factory or miracle
    static constexpr float UniversalCollectTime = 2.6f;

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
    static void FindWorkerFox();  ///< moves the view to a working fox, and tells the player that all foxes are busy
    /// Applies the result of the job, and reports it. `costGem` is the number of gems paid to skip the remaining time.
    static void FoxOutPut(FoxData& fox, int costGem);
    static void WorkingOverCallBack(FoxData& fox);
    static void SkipFoxWorkTime(FoxData& fox) { WorkingOverCallBack(fox); }
    static void MSCollectFactoryOrMiracleServer(const MapObject& object, int needStrength, int addExp);

    // --- the extra fox
    static void AddOneFox(BuyFoxType type);  ///< adds the extra fox, or extends its stay if it is already there
    static void ExtraFoxTimeOver() { Event_FoxCountChange(); }
    static void MSClickWorkProductServer(const MapObject& worker);

    // --- loading
    static void InitFoxFormServer(const GameProto::Fox_data& data);
    /// Assigns a fox to the job that was saved with `target`. The fox continues the job when the board has been loaded.
    static bool BoundFox(MapObject& target, std::int64_t timeStamp, int foxType);
    static void Event_MapInitialzeLoadFinishHandler_Fox();
    static void ClearFoxData();
};
