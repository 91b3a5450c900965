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

/// The islanders and their orders. Every change happens here first and is then reported; the data lives from the
/// island's load until it is left.
class MSNpcModel {
public:
    using Npc = std::shared_ptr<MSNpcData>;
    using Slot = std::shared_ptr<NPCOrderData>;
    struct DrawnOrder {
        RowPtr<OrderData> row;  ///< none if the table has no order for the islander
        std::vector<Article> needList;
    };

    static void Initialize();
    static void BuildMSNpc(const std::vector<int>& types, const GameProto::Role_data* roles);
    static void ClearNpcOrder();
    /// After the merge that made him has been reported.
    static void AddNewNpc(MapObject& object);
    static void RefreshNpcIcon();

    static Npc GetPlayerData(int type);
    static Npc GetPlayerData(const NPCOrderData& slot);
    static std::vector<Npc> GetPlayerList();
    static std::vector<Slot> GetOrderList();
    static bool EXIT_501_Order();  ///< the guide's second order is open
    static bool OrderCanFinish(const NPCOrderData& slot);
    static int FindLeast(const std::vector<int>& ids);  ///< the position of the scarcest material
    static int GetCostGemCount(const std::vector<Article>& missing);

    static DrawnOrder RandCreateOrder(const MSNpcData& npc);
    /// From the backpack; if that falls short, the player is offered to pay for the rest.
    static void CompleteOrder(NPCOrderData& slot, MSOrderItem& row);
    /// The caller has made sure of the gems.
    static void CostGemCompleteOrder(NPCOrderData& slot);
    static void SkipOrderTime(NPCOrderData& slot);

    static constinit inline Npc showRewardNpcData;  ///< whose order was completed last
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
