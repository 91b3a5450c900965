/*
 * Moves an islander's order slots between holding an order and waiting for the next one, and turns
 * experience into levels. An `id` of 0 marks a waiting slot; otherwise the type in `data`
 * separates timed orders from normal ones. When a slot's timer ends, its callback reaches
 * `TimerOver`, which either empties the slot for a cooldown or refills it. New and expired orders
 * are reported once the slot has its new content, and then the islander's bubble is refreshed.
 */
#include "features/island/orders/ms_npc_data.h"

#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/island/island_tools.h"
#include "features/island/ms_npc_model.h"
#include "features/island/orders/order_reports.h"
#include "features/island/pieces/island_piece.h"
#include "map/board/map_mgr.h"
#include "protocol/messages.h"

namespace {
constexpr int kTimedOrder = 2;

// Capped before the cast, since a value beyond the range of `int` would not survive it:
// 3,000,000,000 is returned as 100,000.
int AsCount(std::uint32_t fromServer) {
    constexpr std::uint32_t kMostBelieved = 100'000;
    return static_cast<int>(std::min(fromServer, kMostBelieved));
}

// Widened before the multiplication: as an `int`, 2,592,000 seconds (30 days) times 1000 would
// overflow.
std::int64_t SecondsFromNow(int seconds) {
    return TimerMgr::MServerTimestampLong() + std::int64_t{seconds} * 1000;
}

// `id` and `data` must be set before `OpenTimer`, which reads them through `State`. The form is
// cleared first, because `OpenTimer` returns early for a normal order and leaves the form
// untouched.
void Fill(NPCOrderData& slot, MSNpcModel::DrawnOrder order) {
    slot.orderForm.Clear();
    slot.id = order.row->id;
    slot.data = std::move(order.row);
    slot.needList = std::move(order.needList);
    slot.OpenTimer(SecondsFromNow(slot.data->timeLimit));
}
}  // namespace

// --- a slot

OrderState NPCOrderData::State() const {
    if (id == 0) return OrderState::RefreshOrder;
    return data->type == kTimedOrder ? OrderState::LimitOrder : OrderState::NormolOrder;
}

void NPCOrderData::OpenTimer(std::int64_t endTime) {
    if (State() == OrderState::NormolOrder) return;
    orderForm.overTimeStamp = endTime;
    // A weak pointer, because `orderList` can drop the slot while the timer runs; `lock` then
    // fails and nothing is called.
    orderForm.StartTiming([waiting = weak_from_this()] {
        if (const auto slot = waiting.lock(); slot && slot->callBack) slot->callBack(*slot);
    });
}

void NPCOrderData::CompleteOrder(std::int64_t end, int cooldownSeconds) {
    // Zeroed before `OpenTimer`, which would start no cooldown if it still saw a normal order.
    id = 0;
    data = nullptr;
    needList.clear();
    OpenTimer(end + std::int64_t{cooldownSeconds} * 1000);
}

// --- an islander

MapObject* MSNpcData::npcMapObject() const {
    return island::IsPlayed() ? MapMgr::GetMapObjectEntityByType(npcType) : nullptr;
}

void MSNpcData::RefreshBubble() const {
    if (MapObject* object = npcMapObject()) IslandPiece::Of(*object).InitMSPlayer(true);
}

// Pairs compare left to right, so a normal order that can be finished beats a timed one that
// can't. The strict comparison keeps the earliest slot on a tie.
std::shared_ptr<NPCOrderData> MSNpcData::GetShowOrder() const {
    const auto urgency = [](const NPCOrderData& slot) {
        return std::pair(MSNpcModel::OrderCanFinish(slot), slot.State() == OrderState::LimitOrder);
    };
    std::shared_ptr<NPCOrderData> shown;
    for (const auto& slot : orderList) {
        if (slot->State() == OrderState::RefreshOrder) continue;
        if (!shown || urgency(*slot) > urgency(*shown)) shown = slot;
    }
    return shown;
}

// Replaces all slots. With an unknown id, the level and `date` stay as they were. Unlike `SetExp`,
// this raises no level event.
void MSNpcData::SetNpcDataFromServer(const GameProto::Role_item& role) {
    if (!TableDataMgr::GetSingleCharacterDate(static_cast<int>(role.id()))) {
        Debug::LogErrorFormat("The islander {0} has no such level", role.id());
    } else {
        SetNpcLevel(static_cast<int>(role.id() % 100));
    }
    exp = AsCount(role.exp());
    orderList.clear();
    for (const GameProto::Order_item& order : role.list()) {
        NPCOrderData& slot = AddSlot();
        if (order.id() != 0) slot.data = TableDataMgr::GetSingleOrderData(static_cast<int>(order.id()));
        // A slot without a valid order gets a new order at `refresh_time`.
        slot.orderForm.overTimeStamp = slot.data ? order.expire_time() : order.refresh_time();
        if (!slot.data) continue;
        slot.id = slot.data->id;
        for (const auto& [id, count] : order.need_item()) {
            if (TableDataMgr::GetSingleGreenHillData(static_cast<int>(id)))
                slot.needList.push_back({static_cast<int>(id), AsCount(count)});
        }
        std::ranges::sort(slot.needList, {}, &Article::id);
    }
}

void MSNpcData::SetNpcLevel(int newLevel) {
    level = newLevel;
    npcId = npcType * 100 + level;
    date = TableDataMgr::GetSingleCharacterDate(npcId);
}

// Each pass uses the `needExp` of the level just reached. With 130 experience and needs of 50 and
// 60, the islander rises two levels and keeps 20. At the last level the surplus stays in `exp`.
void MSNpcData::SetExp(int count) {
    exp = count;
    while (exp >= date->needExp && TableDataMgr::GetSingleCharacterDate(npcId + 1)) {
        exp -= date->needExp;
        SetNpcLevel(level + 1);
        Event_NpcLevelChange(*this);
    }
}

float MSNpcData::ExpShare() const {
    return date->needExp > 0 ? static_cast<float>(exp) / static_cast<float>(date->needExp) : 1;
}

/// Adds a slot. Clear its `callBack` before deleting the islander, because the callback refers to the islander.
NPCOrderData& MSNpcData::AddSlot() {
    NPCOrderData& slot = *orderList.emplace_back(std::make_shared<NPCOrderData>());
    slot.index = static_cast<int>(orderList.size()) - 1;
    slot.callBack = std::bind_front(&MSNpcData::TimerOver, this);
    return slot;
}

bool MSNpcData::CreateNewOrder() {
    MSNpcModel::DrawnOrder order = MSNpcModel::RandCreateOrder(*this);
    if (!order.row) return false;
    NPCOrderData& slot = AddSlot();
    Fill(slot, std::move(order));
    order_reports::MS_CreateOrder_Server(*this, slot);
    RefreshBubble();
    return true;
}

void MSNpcData::Refill(NPCOrderData& slot, int gems) {
    MSNpcModel::DrawnOrder order = MSNpcModel::RandCreateOrder(*this);
    // The slot stays waiting, which is how `SkipOrderTime` learns that nothing is to be paid.
    if (!order.row) return;
    Fill(slot, std::move(order));
    order_reports::MS_RefreshOrder_Server(*this, slot, gems);
    RefreshBubble();
    MSNpcModel::Event_RefreshTimeOver();
}

// A timed order that expires at 12:00 with a cooldown of 1800 seconds makes the next one due at
// 12:30, even if this runs at 14:00.
void MSNpcData::TimerOver(NPCOrderData& slot) {
    if (slot.State() == OrderState::NormolOrder) return slot.orderForm.StopTiming();
    if (slot.State() == OrderState::RefreshOrder) return Refill(slot, 0);
    // The order may have expired long ago, while the player was away.
    slot.CompleteOrder(slot.orderForm.overTimeStamp, date->orderCooldown);
    order_reports::MS_PublishOrder_Server(*this, slot);
    RefreshBubble();
    MSNpcModel::Event_NPCOrderExpiredComplete();
}
