/*
 * Keeps the islanders who have moved in, keyed by type, together with their order slots. A load
 * goes through `BuildMSNpc`, which starts from an empty map and fills in the server's data; once
 * the map's objects exist, the load handler tops up missing orders and restarts the timers. An
 * islander created later by a merge enters through `AddNewNpc`. Both ways use `Register`, so that
 * level changes are passed on, and `ClearNpcOrder` undoes those links before the data is dropped.
 */
#include "features/island/ms_npc_model.h"

#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "features/island/guide/island_arrows.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/orders/ms_order_item.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"

OrderedMap<int, MSNpcModel::Npc>& MSNpcModel::mSNpcDataDic() {
    static auto* islanders = new OrderedMap<int, Npc>;
    return *islanders;
}

void MSNpcModel::Initialize() {
    // Removing first keeps a repeated call from adding the handlers twice.
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&Event_MapInitialzeLoadFinishHandler);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&Event_MapInitialzeLoadFinishHandler);
    MapMgr::Event_UnLockHighAreaOver.Remove(&Event_UnLockHighAreaOverHandler);
    MapMgr::Event_UnLockHighAreaOver.Add(&Event_UnLockHighAreaOverHandler);
}

// --- the islanders who have moved in

/// Adds an islander at level 1, without order slots. Returns null if the tables have no levels for this type.
MSNpcModel::Npc MSNpcModel::Register(int type) {
    const auto npc = std::make_shared<MSNpcData>();
    npc->npcType = type;
    npc->SetNpcLevel(1);
    // Leaving here keeps an islander without `date` out of the map, because `CheckOrderCount`
    // reads `date` unchecked.
    if (!npc->date) {
        Debug::LogErrorFormat("The islander {0} has no levels", type);
        return nullptr;
    }
    // Added after the level is set to 1, so that this first setting does not raise
    // `Event_NPCLevelUp`.
    npc->Event_NpcLevelChange.Add(&NpcLevelUpCallBackHandler);
    mSNpcDataDic()[type] = npc;
    return npc;
}

void MSNpcModel::BuildMSNpc(const std::vector<int>& types, const GameProto::Role_data* roles) {
    ClearNpcOrder();
    for (const int type : types) {
        const Npc npc = Register(type);
        if (!npc || !roles) continue;
        for (const GameProto::Role_item& role : roles->list()) {
            // A role id holds the type above its last two digits: 92703 / 100 = 927 belongs to
            // type 927.
            if (std::cmp_equal(role.id() / 100, type)) npc->SetNpcDataFromServer(role);
        }
    }
}

// Slots are shared and can outlive the map, for example in an open window. Their timers and
// callbacks are therefore cut before the map is emptied.
void MSNpcModel::ClearNpcOrder() {
    for (const Npc& npc : GetPlayerList()) {
        npc->Event_NpcLevelChange.Remove(&NpcLevelUpCallBackHandler);
        for (const Slot& slot : npc->orderList) {
            slot->orderForm.StopTiming();
            slot->callBack = nullptr;
        }
    }
    mSNpcDataDic().clear();
    showRewardNpcData = nullptr;
    AnimMgr::animationItem = nullptr;
}

void MSNpcModel::AddNewNpc(MapObject& object) {
    if (GetPlayerData(object.ObjectType())) return Debug::Log("已经存在改Npc");
    const Npc npc = Register(object.ObjectType());
    if (!npc) return;
    // The first order and the priority mark are set before the event, so that its handlers see a
    // finished islander.
    npc->CreateNewOrder();
    MarkPriorityNpc();
    Event_NewNPCAppearUp(*npc);
}

void MSNpcModel::Event_MapInitialzeLoadFinishHandler() {
    if (!island::IsPlayed()) return;
    MarkPriorityNpc();
    for (const Npc& npc : GetPlayerList()) {
        if (!npc->npcMapObject()) Debug::LogErrorFormat("图鉴里Npc已经解锁，但围在场上发现改Npc:{0}", npc->npcType);
        // Runs before the loop, so that newly created slots also get their timer.
        CheckOrderCount(*npc);
        for (const Slot& slot : npc->orderList) {
            // The wait for a new order may have ended before this load. Such a slot is refilled
            // now; the others resume with their stored end time.
            if (slot->State() == OrderState::RefreshOrder && slot->orderForm.TimeArrive()) {
                npc->Refill(*slot, 0);
            } else {
                slot->OpenTimer(slot->orderForm.overTimeStamp);
            }
        }
    }
}

void MSNpcModel::Event_UnLockHighAreaOverHandler(int) {
    if (island::IsPlayed()) MarkPriorityNpc();
}

void MSNpcModel::MarkPriorityNpc() {
    const auto area = TableDataMgr::GetSingleGreenHillMapUnlockData(IslandArrows::GetMSMapUnlockSliderMinIndex());
    // `needRole` is an object id, so 92701 / 100 = 927 marks type 927. Without an area row, nobody
    // is marked.
    for (const Npc& npc : GetPlayerList()) npc->priorityShow = area && npc->npcType == area->needRole / 100;
}

void MSNpcModel::CheckOrderCount(MSNpcData& npc) {
    while (std::ssize(npc.orderList) < npc.date->orderNumber) {
        // Stops at the first failure, because the list would not grow and the loop would never
        // end.
        if (!npc.CreateNewOrder()) return;
    }
}

void MSNpcModel::RefreshNpcIcon() {
    for (const Npc& npc : GetPlayerList()) npc->RefreshBubble();
}

// --- lookups

MSNpcModel::Npc MSNpcModel::GetPlayerData(int type) {
    const auto found = mSNpcDataDic().find(type);
    return found == mSNpcDataDic().end() ? nullptr : found->second;
}

MSNpcModel::Npc MSNpcModel::GetPlayerData(const NPCOrderData& slot) {
    for (const auto& [type, npc] : mSNpcDataDic()) {
        // Compares addresses, not order ids, so a slot that no longer belongs to an islander gives
        // null.
        if (std::ranges::any_of(npc->orderList, [&](const Slot& own) { return own.get() == &slot; })) return npc;
    }
    return nullptr;
}

std::vector<MSNpcModel::Npc> MSNpcModel::GetPlayerList() {
    std::vector<Npc> islanders;
    for (const auto& [type, npc] : mSNpcDataDic()) islanders.push_back(npc);
    return islanders;
}

std::vector<MSNpcModel::Slot> MSNpcModel::GetOrderList() {
    std::vector<Slot> slots;
    for (const auto& [type, npc] : mSNpcDataDic()) std::ranges::copy(npc->orderList, std::back_inserter(slots));
    return slots;
}

bool MSNpcModel::EXIT_501_Order() {
    return std::ranges::any_of(GetOrderList(), [](const Slot& slot) { return slot->id == kSecondGuideOrder; });
}

bool MSNpcModel::OrderCanFinish(const NPCOrderData& slot) {
    return MSModel::CheckBackPackData(slot.needList).enough;
}

int MSNpcModel::FindLeast(const std::vector<int>& ids) {
    // If several counts are equal, the first index wins. An empty list gives 0, which is not a
    // valid index.
    return static_cast<int>(std::ranges::min_element(ids, {}, &MSModel::GetBackPackMaterialsCount) - ids.begin());
}

int MSNpcModel::GetCostGemCount(const std::vector<Article>& missing) {
    int gems = 0;
    for (const auto& [id, count] : missing) {
        // Two pieces of value 5 and three of value 10 cost 2 * 5 + 3 * 10 = 40 gems. Materials
        // without a row add nothing.
        if (const auto row = TableDataMgr::GetSingleGreenHillData(id)) gems += row->value * count;
    }
    return gems;
}
