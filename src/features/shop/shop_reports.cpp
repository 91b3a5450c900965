/*
 * Turns shop entries into protocol messages and back, and passes changes of the timed shop to
 * NetMgr. On the way out, a converter copies the entry into a Shop_item_data, a Shop_event wraps
 * it, and SendToShop stamps the operation and shop type last. On the way in,
 * CovertLimitShopServerData rebuilds an offer from the server's data. A surplus or repeated offer
 * is noted in the analytics and the report still goes out, whereas a negative number throws before
 * anything is sent.
 */
#include "map/reports/shop_reports.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/shop_rows.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"

namespace {

// Without this check, the cast would turn an int of -1 into 4294967295.
template <class Signed>
auto NotNegative(Signed value) {
    if (value < 0) throw std::overflow_error("a count or time of the timed shop is below 0");
    return static_cast<std::make_unsigned_t<Signed>>(value);
}

bool IsState(int state) {
    return state >= 0 && state <= static_cast<int>(ShopItemState::SoldOut);
}

void NoteFault(std::string_view text) {
    TDGAModel::UserErrorEvent(SelfEvent::GAME_CLICENT_RUN_EX, Format("{0} {1}", "客户端查错", text));
}

bool HasTooManyOffers() {
    // Four is the number of slots, FIRST_POSITION 1 to LAST_POSITION 4. The model is counted, not
    // the event.
    return ShopUIModel::limitDataDic().size() > 4;
}

void SendToShop(GameProto::Shop_operate operate, GameProto::Shop_event& event) {
    event.set_operate(operate);
    event.set_type(GameProto::TIMED_SHOP);
    NetMgr::CacheSend(CmdProto::ActShop, event, MapMode::Normol);
}

}  // namespace

GameProto::Shop_item_data ShopReports::CovertCommonShopData(const CommonShopGameData& shopData) {
    const auto& building = shopData.BuildTableData();
    GameProto::Shop_item_data item;
    // Without a building row, OtherShopData must not be null, because both ids are then read from
    // it.
    item.set_id(NotNegative(building ? building->id : shopData.OtherShopData()->id));
    item.set_buy_count(NotNegative(shopData.buyCount));
    item.set_state(GameProto::ITEM_STATE_DISPLAY);
    item.set_object_id(NotNegative(building ? building->buildTerrainID : shopData.OtherShopData()->index));
    return item;
}

GameProto::Shop_item_data ShopReports::CovertLimitShopData(const LimitShopData& shopData) {
    GameProto::Shop_item_data item;
    item.set_id(NotNegative(shopData.id));
    item.set_buy_count(NotNegative(shopData.buyCount));
    // A state outside 0 to SoldOut is not copied, so the field keeps its default.
    if (IsState(static_cast<int>(shopData.state)))
        item.set_state(static_cast<GameProto::Shop_item_state>(shopData.state));
    item.set_limit_count(NotNegative(shopData.totalCount));
    item.set_limit_time(NotNegative(shopData.dateTime));
    item.set_object_id(NotNegative(shopData.buildingID));
    return item;
}

// The slot is not read from the message, so the caller must number the offers.
LimitShopData ShopReports::CovertLimitShopServerData(const GameProto::Shop_item_data& data, int pos) {
    LimitShopData offer;
    offer.id = static_cast<int>(data.id());
    offer.buildingID = static_cast<int>(data.object_id());
    offer.pos = pos;
    offer.buyCount = static_cast<int>(data.buy_count());
    offer.dateTime = static_cast<std::int64_t>(data.limit_time());
    offer.totalCount = static_cast<int>(data.limit_count());
    if (IsState(data.state())) offer.state = static_cast<ShopItemState>(data.state());
    // Must follow the copied state, because the counts overrule it: 3 bought of 3 gives SoldOut
    // whatever the server sent.
    if (offer.totalCount == offer.buyCount) offer.state = ShopItemState::SoldOut;
    return offer;
}

void ShopReports::RequesetChangeLimitshopData(GameProto::Shop_operate operate, const LimitShopData& shopData,
                                              Point itemPoint, const MapObject* mapObject, bool isFloating) {
    GameProto::Shop_event event;
    // A creature is reported by its monster data alone; the floating flag and the cell are set for
    // other objects only.
    if (mapObject && mapObject->IsMonster()) {
        *event.add_object_list()->mutable_monster() = DataConvert::GetServerMonsterData(*mapObject);
    } else if (mapObject) {
        GameProto::Shop_act_data& bought = *event.add_object_list();
        *bought.mutable_entity() = DataConvert::GetMapObjectData(*mapObject);
        bought.set_floating_flag(isFloating);
        if (!isFloating) *bought.mutable_coord() = DataConvert::GetCoord(itemPoint);
    }
    *event.mutable_data() = CovertLimitShopData(shopData);
    if (HasTooManyOffers()) NoteFault("DataConvert  105行异常: 更新限时商店时出现第五个订单");
    SendToShop(operate, event);
}

// Reports an offer without a placed object. The offer travels in the object list here, not in the
// event's data field.
void ShopReports::RequesetChangeLimitshopData(GameProto::Shop_operate operate, const LimitShopData& shopData) {
    GameProto::Shop_event event;
    *event.add_object_list()->mutable_item_data() = CovertLimitShopData(shopData);
    if (HasTooManyOffers()) NoteFault("DataConvert  1235行异常: 更新限时商店时出现第五个订单");
    SendToShop(operate, event);
}

void ShopReports::CreateLmitShopSendData(const OrderedMap<int, std::shared_ptr<LimitShopData>>& limitDataDic) {
    GameProto::Shop_event event;
    std::vector<int> listed;
    for (const auto& [slot, offer] : limitDataDic) {
        // Sends each id once: the ids 7, 9, 7 give two items and one noted fault.
        if (std::ranges::count(listed, offer->id) > 0) {
            NoteFault("DataConvert  144行异常: 创建限时商店时出现第五个订单");
            continue;
        }
        listed.push_back(offer->id);
        *event.add_object_list()->mutable_item_data() = CovertLimitShopData(*offer);
    }
    SendToShop(GameProto::SHOP_CREATE_LIMIT, event);
}
