#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "features/island/orders/ms_npc_data.h"

class MSOrderItem;

namespace GameProto {
class Role_data;
}

/// The islanders and their orders. Changes take effect at once, and are then reported to the server. The data exists
/// from the load of the island until the player leaves it.
class MSNpcModel {
public:
    using Npc = std::shared_ptr<MSNpcData>;
    using Slot = std::shared_ptr<NPCOrderData>;
    struct DrawnOrder {
        RowPtr<OrderData> row;  ///< null if the table has no order for the islander
        std::vector<Article> needList;
    };

    static void Initialize();
    static void BuildMSNpc(const std::vector<int>& types, const GameProto::Role_data* roles);
    static void ClearNpcOrder();
    /// Registers the islander that a merge has created, with a first order. Call this after reporting the merge.
    static void AddNewNpc(MapObject& object);
    static void RefreshNpcIcon();

    static Npc GetPlayerData(int type);
    static Npc GetPlayerData(const NPCOrderData& slot);
    static std::vector<Npc> GetPlayerList();
    static std::vector<Slot> GetOrderList();
    static bool EXIT_501_Order();  ///< true if an islander has the tutorial's second order
    static bool OrderCanFinish(const NPCOrderData& slot);
    static int FindLeast(const std::vector<int>& ids);  ///< index in `ids` of the material that the player has least of
    static int GetCostGemCount(const std::vector<Article>& missing);

    static DrawnOrder RandCreateOrder(const MSNpcData& npc);
    /// Completes the order with materials from the backpack. If some are missing, offers to pay gems for them.
    static void CompleteOrder(NPCOrderData& slot, MSOrderItem& row);
    /// Completes the order, and pays gems for missing materials. The caller must first check that the player has enough
    /// gems.
    static void CostGemCompleteOrder(NPCOrderData& slot);
    static void SkipOrderTime(NPCOrderData& slot);

    static constinit inline Npc showRewardNpcData;  ///< the islander whose order was completed last
    static constinit inline Event<void()> Event_NPCOrderExpiredComplete, Event_RefreshTimeOver, Event_NPCOrderComplete,
        Event_NPCOrderSkip;
    static constinit inline Event<void(const MSNpcData&)> Event_NPCLevelUp, Event_NewNPCAppearUp;

private:
    static constexpr int kGuideNpc = 927, kFirstGuideOrder = 500, kSecondGuideOrder = 501;

    static OrderedMap<int, Npc>& mSNpcDataDic();
    static Npc Register(int type);
    static void CheckOrderCount(MSNpcData& npc);
    static void CompleteOrderHandle(const Npc& npc, NPCOrderData& slot, const std::vector<Article>& consumed, int gems);
    static void TellGuidesOfLevel();
    static void OnOrderShowOver();
    static void MarkPriorityNpc();
    static void Event_MapInitialzeLoadFinishHandler();
    static void Event_UnLockHighAreaOverHandler(int nextArea);
    static void NpcLevelUpCallBackHandler(const MSNpcData& npc) { Event_NPCLevelUp(npc); }
};
