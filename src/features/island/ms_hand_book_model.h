#pragma once

#include <utility>
#include <vector>

#include "config/row.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

class MapObject;
struct GreenHillChainTypeData;
struct MapObjectData;

namespace GameProto {
class Davidiv_sign_data;
}

enum class MSHandBookEnum : int { Home = 1, Ruin, Plant, Box, Currency, Player };

/// An object in the island's handbook.
struct MSHandBookSubData {
    int id = 0;
    bool lockState = true;
    bool acceptReward = false;
    bool hideArrow = false;  ///< it ends a line of the window
    bool end = false;
    bool isCrop = false;  ///< the fruit of a plant

    bool IsClaimable() const { return !lockState && !acceptReward; }
    int Reward() const;  ///< in spirit stones
};

/// A chain in the island's handbook.
struct MSHandBookData {
    static constexpr std::size_t kPerLine = 6;

    RowPtr<GreenHillChainTypeData> data;
    std::vector<MSHandBookSubData> subList;

    bool AllLock() const;
};

/// The island's handbook: what the player has discovered, with a reward for each. Loot, orders and shop ask it about
/// chains. The server works the discoveries out by itself.
class MSHandBookModel {
public:
    static void Initialize();  ///< once, when the application starts
    static void Forget();

    static void UnlockOneHandBook(const MapObjectData& data);
    static bool IsExitPlayer(int id);                           ///< it is an islander
    static bool IsSecondaryPlayer(int id);                      ///< the last stage before an islander is complete
    static void GetWillChangeLingShiPlayerList();               ///< fills the list below
    static constinit std::vector<int> changeNpcList;            ///< stages of islanders who are complete
    static std::vector<MapObject*> ChangeAllPlayerToLingShi();  ///< turns those into spirit stones

    static OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>& dataDic();
    static constinit inline Event<void(const MSHandBookData&)> Event_MSHandBookChange;
    static constinit inline Event<void()> Event_MSHandBookRedDotChange;

    static const std::vector<MSHandBookData>& ChainsOf(MSHandBookEnum category);
    static void InitDataForServer(const GameProto::Davidiv_sign_data& signs);
    static std::vector<int> GetNpcList();  ///< the types of the islanders who live here
    /// Whether a chain's islander lives here, and his entry in that chain.
    static std::pair<bool, const MSHandBookSubData*> GetNpcLockState(const MSHandBookData& chain);
    static bool AllPlayerHas();
    // Seeds and fruits of the plants that the player has met; never none.
    static std::vector<int> GetCanOutPutCrop();
    static std::vector<int> GetCanOutPutCropFruit();
    static std::vector<int> RandOneCrop(int count);
    static std::vector<int> RandOneCropFruit(int count);

    // --- entries; one lives until the next load
    static MSHandBookSubData* Find(int id);
    static bool ExitHandBook(int id) { return Find(id) != nullptr; }
    static bool GetHandBookUnLockState(int id);  ///< true while it is locked, and for an id without entry
    /// The object's category and the place of its chain there.
    static std::pair<MSHandBookEnum, int> GetTagertPostion(int id);
    /// For its chain and those after it in the category: their last objects, and their numbers.
    static std::pair<std::vector<int>, std::vector<int>> GetEndListID(int id);

    // --- rewards
    static void ReceiveHandBookReward(MSHandBookSubData& entry);
    static void AchieveSignReward_Server(int id, int addCount);
    /// How many wait, and for each category the first chain with one, or -1.
    static std::pair<int, OrderedMap<MSHandBookEnum, int>> GetAllRedDotCount();
    static int GetTagertPostion(MSHandBookEnum category);  ///< that chain, or 0
};
