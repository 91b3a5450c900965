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

/// An order slot of an islander. It holds an order, or waits for the next one.
struct NPCOrderData : std::enable_shared_from_this<NPCOrderData> {
    int index = 0;  ///< position among the islander's slots, which identifies the slot in reports
    int id = 0;     ///< id of the order; 0 while the slot waits for the next one
    RowPtr<OrderData> data;
    std::vector<Article> needList;
    TimeFormData orderForm;  ///< runs until a timed order expires, or until the next order comes
    std::function<void(NPCOrderData&)> callBack;

    OrderState State() const;
    /// Starts the timer. Does nothing for an order without a time limit.
    void OpenTimer(std::int64_t endTime);
    /// Empties the slot. The next order comes `cooldownSeconds` after `end`, the time at which the order was completed
    /// or has expired, in milliseconds.
    void CompleteOrder(std::int64_t end, int cooldownSeconds);
};

/// An islander.
struct MSNpcData {
    int npcType = 0, level = 0;
    int npcId = 0;  ///< id of the islander's object at the current level
    int exp = 0;    ///< the experience gained in the current level
    RowPtr<CharacterDate> date;
    std::vector<std::shared_ptr<NPCOrderData>> orderList;
    bool priorityShow = false;  ///< true if the player needs this islander to open the next sealed area
    Event<void(const MSNpcData&)> Event_NpcLevelChange;

    /// Finds the islander's object on the board, or returns null. Do not store the result, because board objects are
    /// pooled.
    MapObject* npcMapObject() const;
    void RefreshBubble() const;
    /// Returns the order to show over the islander, or null if no slot has an order.
    std::shared_ptr<NPCOrderData> GetShowOrder() const;

    void SetNpcDataFromServer(const GameProto::Role_item& role);
    void SetNpcLevel(int newLevel);
    void SetExp(int count);  ///< raises the level if there is enough experience
    float ExpShare() const;  ///< `exp` as a fraction of what the next level needs; 1 at the last level

    /// Adds a slot with a new order, and reports it. Returns false if no order fits the islander.
    bool CreateNewOrder();
    /// Puts a new order into a waiting slot, and reports it. `gems` is the price paid for skipping the wait.
    void Refill(NPCOrderData& slot, int gems);
    void TimerOver(NPCOrderData& slot);

private:
    NPCOrderData& AddSlot();
};
