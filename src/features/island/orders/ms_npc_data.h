#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "config/row.h"
#include "config/rows/loot_rows.h"
#include "core/time/time_form_data.h"
#include "engine/base/event.h"

class MapObject;
struct CharacterDate;
struct OrderData;

namespace GameProto {
class Role_item;
}

enum class OrderState : int { NormolOrder, LimitOrder, RefreshOrder };

/// One of an islander's slots: it holds an order, or waits for the next.
struct NPCOrderData : std::enable_shared_from_this<NPCOrderData> {
    int index = 0;  ///< among its owner's slots; the server names it by this
    int id = 0;     ///< 0 while it waits
    RowPtr<OrderData> data;
    std::vector<Article> needList;
    TimeFormData orderForm;  ///< the end of a timed order, or of the wait
    std::function<void(NPCOrderData&)> callBack;

    OrderState State() const;
    /// An order without an end gets no timer.
    void OpenTimer(std::int64_t endTime);
    /// Empties the slot, which then waits so long.
    void CompleteOrder(int cooldownSeconds);
};

/// An islander.
struct MSNpcData {
    int npcType = 0, level = 0;
    int npcId = 0;  ///< of his present level
    int exp = 0;    ///< inside that level
    RowPtr<CharacterDate> date;
    std::vector<std::shared_ptr<NPCOrderData>> orderList;
    bool priorityShow = false;  ///< the next sealed area asks for him
    Event<void(const MSNpcData&)> Event_NpcLevelChange;

    /// Looked up each time, because the board's objects are pooled. Null if he stands nowhere.
    MapObject* npcMapObject() const;
    void RefreshBubble() const;
    /// The order that floats over him; null while all slots wait.
    std::shared_ptr<NPCOrderData> GetShowOrder() const;

    void SetNpcDataFromServer(const GameProto::Role_item& role);
    void SetNpcLevel(int newLevel);
    void SetExp(int count);  ///< what is too much for the level raises it
    float ExpShare() const;  ///< 1 at the last level

    /// Appends a slot with a new order and reports it. False if no order fits him.
    bool CreateNewOrder();
    /// Ends a slot's wait with a new order, and reports that with the gems that were paid for it.
    void Refill(NPCOrderData& slot, int gems);
    void TimerOver(NPCOrderData& slot);

private:
    NPCOrderData& AddSlot();
};
