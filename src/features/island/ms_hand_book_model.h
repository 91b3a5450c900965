#pragma once

#include <map>
#include <utility>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "protocol/forward.h"

class MapObject;
struct GreenHillChainTypeData;
struct MapObjectData;

enum class MSHandBookEnum : int { Home = 1, Ruin, Plant, Box, Currency, Player };

/// An object in the island's handbook.
struct MSHandBookSubData {
    int id = 0;
    bool lockState = true;
};

/// A chain in the island's handbook.
struct MSHandBookData {
    RowPtr<GreenHillChainTypeData> data;
    std::vector<MSHandBookSubData> subList;
};

/// The island's handbook.
class MSHandBookModel {
public:
    /// Once, when the application starts.
    static void Initialize();

    static void UnlockOneHandBook(const MapObjectData& data);
    static bool IsExitPlayer(int id);                           ///< it is an islander
    static bool IsSecondaryPlayer(int id);                      ///< the last stage before an islander is complete
    static void GetWillChangeLingShiPlayerList();               ///< fills the list below
    static constinit std::vector<int> changeNpcList;            ///< stages of islanders who are complete
    static std::vector<MapObject*> ChangeAllPlayerToLingShi();  ///< turns those into spirit stones

    static OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>& dataDic();
    static constinit inline Event<void(const MSHandBookData&)> Event_MSHandBookChange;
    static constinit inline Event<void()> Event_MSHandBookRedDotChange;

    static void InitDataForServer(const GameProto::Davidiv_sign_data&) {}                      // STUB
    static std::vector<int> GetNpcList() { return {}; }                                        // STUB
    static bool AllPlayerHas() { return false; }                                               // STUB
    static std::vector<int> GetCanOutPutCrop() { return {95301}; }                             // STUB
    static std::vector<int> GetCanOutPutCropFruit() { return {96101}; }                        // STUB
    static std::vector<int> RandOneCrop(int count) { return std::vector(count, 95301); }       // STUB
    static std::vector<int> RandOneCropFruit(int count) { return std::vector(count, 96101); }  // STUB
    static std::pair<int, std::map<MSHandBookEnum, int>> GetAllRedDotCount() { return {}; }    // STUB
};
