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

/// The numbers are those of the server's `Fox_type`.
enum class FoxType : int { Null, Normol, Extra };
enum class FoxActionType : int { Collect, Build };
/// Where the extra fox comes from: a purchase, or an invitation on the board.
enum class BuyFoxType : int { Null, Recharge, Merge };

/// The foxes do all timed work on the island. Two live there; a third one stays for a while.
class IslandFoxes {
public:
    static constexpr int kExtraWorker = 97401, kGuideWorker = 97402;  ///< objects of the board
    static constexpr int kResidentFoxes = 2;
    static constexpr float UniversalCollectTime = 2.6f;  ///< seconds at a factory or miracle

    static constinit std::vector<std::shared_ptr<FoxData>> foxList;
    /// One has begun or ended a job, has come or has gone.
    static constinit Event<void()> Event_FoxCountChange;
    static constinit Event<void()> Event_FoxBuildMiracleOver;

    static int GetFoxCount();  ///< without an extra one whose time is over
    static int GetAtWorkFoxCount();
    static int FoxAtWorkCount() { return GetAtWorkFoxCount(); }
    static std::shared_ptr<FoxData> GetFoxData(int index);  ///< null for none
    static std::shared_ptr<FoxData> GetFoxData(FoxType type);
    static FoxData* FoxIsWorking(const MapObject& target);

    // --- jobs
    /// False when none is free. The caller has seen to the stamina.
    static bool FoxStartWorking(MapObject& target, FoxActionType action);
    static void FindWorkerFox();  ///< shows the player where they are busy
    /// Applies what the job yields, and reports it with the gems that were paid to skip its rest.
    static void FoxOutPut(FoxData& fox, int costGem);
    static void WorkingOverCallBack(FoxData& fox);
    static void SkipFoxWorkTime(FoxData& fox) { WorkingOverCallBack(fox); }
    static void MSCollectFactoryOrMiracleServer(const MapObject& object, int needStrength, int addExp);

    // --- the extra fox
    static void AddOneFox(BuyFoxType type);  ///< or lets it stay longer
    static void ExtraFoxTimeOver() { Event_FoxCountChange(); }
    static void MSClickWorkProductServer(const MapObject& worker);

    // --- loading: the list first, then each object names its job, and when the board stands the jobs go on
    static void InitFoxFormServer(const GameProto::Fox_data& data);
    static bool BoundFox(MapObject& target, std::int64_t timeStamp, int foxType);
    static void Event_MapInitialzeLoadFinishHandler_Fox();
    static void ClearFoxData();
};
