/*
 * Sends the changes and purchases of a garden map to the server, using the command numbers and the
 * mode that the subclass supplied. Both payments go through `PayFor`, which deducts the gems and
 * builds the message in one step, so its result must be sent exactly once.
 */
#include "map/board/garden_map.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"

using namespace GameProto;

/// Deducts the price in gems and returns the message that reports the purchase.
static Unlock_object_event PayFor(const MapObject& object, int price, AFFECT_MATERIAL_TYPE reason) {
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -price);
    Unlock_object_event event;
    *event.mutable_coord() = DataConvert::GetCoord(object.StaticPos());
    // Signed like the change to the player's gems: a price of 30 is reported as -30.
    event.mutable_material()->set_count(-price);
    event.mutable_material()->set_data_type(MATERIAL_DIAMOND);
    event.mutable_material()->set_act_type(reason);
    return event;
}

void GardenMap::Report(const Update_object_event& change) const {
    NetMgr::CacheSend(commands.update, change, commands.mode);
}

void GardenMap::BuyOffer(MapObject& bubble) const {
    // Takes no gems itself; the payment is made by `PayForOffer`.
    bubble.UnlockCallback();
}

void GardenMap::PayForOffer(const MapObject& bubble, int price, const MapObjectData& offered) const {
    const Unlock_object_event event = PayFor(bubble, price, ECMT_SYNTHESIS_THINGS);
    // Records the type of the offered object, not that of the bubble around it.
    TDGAModel::UserDefineEvent(SelfEvent::SPECIAL_OFFER_BUY, std::to_string(offered.objectType));
    NetMgr::CacheSend(commands.unlock, event, commands.mode);
}

void GardenMap::PayForChest(const MapObject& chest, int price) const {
    TDGAModel::BuyPayTreasureChest(chest.ObjectType(), chest.Id());
    // `PayFor` runs as an argument, so the gems are deducted before the message is passed on.
    NetMgr::CacheSend(commands.unlock, PayFor(chest, price, ECMT_BUY_DRAGON_BOX), commands.mode);
}
