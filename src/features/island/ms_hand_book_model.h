#pragma once

#include <utility>
#include <vector>

#include "config/row.h"
#include "core/player/player_state.h"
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
    bool hideArrow = false;  ///< true for the last object in each line of the handbook's window
    bool end = false;
    bool isCrop = false;  ///< true for the fruit of a plant

    bool IsClaimable() const { return !lockState && !acceptReward; }
    int Reward() const;  ///< in spirit stones
};

/// A merge chain in the island's handbook.
struct MSHandBookData {
    static constexpr std::size_t kPerLine = 6;

    RowPtr<GreenHillChainTypeData> data;
    std::vector<MSHandBookSubData> subList;

    bool AllLock() const;
};

/// The island's handbook: the objects that the player has discovered, with a reward for each. Discoveries are not
/// reported, because the server detects them itself.
class MSHandBookModel {
public:
    static void Initialize();  ///< call this once, when the application starts

    static void UnlockOneHandBook(const MapObjectData& data);
    static bool IsExitPlayer(int id);              ///< true if the object is an islander
    static bool IsSecondaryPlayer(int id);         ///< true if merging the object creates an islander
    static void GetWillChangeLingShiPlayerList();  ///< fills `changeNpcList`
    /// Ids of the objects that merge into islanders who have already moved in.
    static inline auto& changeNpcList = PlayerState<std::vector<int>>();
    /// Fills `changeNpcList`. Replaces all objects with these ids by spirit stones, except those on grey land. Returns
    /// the replaced objects, which are already back in their pools.
    static std::vector<MapObject*> ChangeAllPlayerToLingShi();

    static OrderedMap<MSHandBookEnum, std::vector<MSHandBookData>>& dataDic();
    static constinit inline Event<void(const MSHandBookData&)> Event_MSHandBookChange;
    static constinit inline Event<void()> Event_MSHandBookRedDotChange;

    static const std::vector<MSHandBookData>& ChainsOf(MSHandBookEnum category);
    static void InitDataForServer(const GameProto::Davidiv_sign_data& signs);
    static std::vector<int> GetNpcList();  ///< the types of the islanders who have moved in
    /// Returns whether the chain's islander has moved in, and the islander's entry in the chain.
    static std::pair<bool, const MSHandBookSubData*> GetNpcLockState(const MSHandBookData& chain);
    static bool AllPlayerHas();
    // These functions return seeds or fruits of plants that the player has discovered. If there are none, they use the
    // first plant.
    static std::vector<int> GetCanOutPutCrop();
    static std::vector<int> GetCanOutPutCropFruit();
    static std::vector<int> RandOneCrop(int count);
    static std::vector<int> RandOneCropFruit(int count);

    // --- entries; pointers to them are valid until the next load or sign-out
    static MSHandBookSubData* Find(int id);
    static bool ExitHandBook(int id) { return Find(id) != nullptr; }
    static bool GetHandBookUnLockState(int id);  ///< true if the entry is locked or does not exist
    /// Returns the object's category, and the index of its chain in that category.
    static std::pair<MSHandBookEnum, int> GetTagertPostion(int id);
    /// Returns two lists for the object's chain and all later chains in its category: the id of each chain's last
    /// object, and the type (id / 100) of the object before it.
    static std::pair<std::vector<int>, std::vector<int>> GetEndListID(int id);

    // --- rewards
    static void ReceiveHandBookReward(MSHandBookSubData& entry);
    static void AchieveSignReward_Server(int id, int addCount);
    /// Returns the number of unclaimed rewards, and for each category the index of the first chain with an unclaimed
    /// reward (-1 if none).
    static std::pair<int, OrderedMap<MSHandBookEnum, int>> GetAllRedDotCount();
    static int GetTagertPostion(MSHandBookEnum category);  ///< index of the first chain with an unclaimed reward, or 0
};
