#pragma once

#include "core/basics/point.h"
#include "engine/base/ordered_map.h"

class CommonShopGameData;
class MapObject;
struct LimitShopData;

namespace GameProto {
class Shop_item_data;
enum Shop_operate : int;
}  // namespace GameProto

/// Converts shop entries to and from the server's form, and reports changes of the limited-time shop.
class ShopReports {
public:
    static GameProto::Shop_item_data CovertCommonShopData(const CommonShopGameData& shopData);
    /// Throws if a count or a time is negative.
    static GameProto::Shop_item_data CovertLimitShopData(const LimitShopData& shopData);
    static LimitShopData CovertLimitShopServerData(const GameProto::Shop_item_data& data, int pos);

    /// Reports a purchase, and the object that it has put on the board.
    static void RequesetChangeLimitshopData(GameProto::Shop_operate operate, const LimitShopData& shopData,
                                            Point itemPoint, const MapObject* mapObject, bool isFloating);
    /// Reports that an offer has changed its state.
    static void RequesetChangeLimitshopData(GameProto::Shop_operate operate, const LimitShopData& shopData);
    /// Reports new offers. The keys of `limitDataDic` are the offers' slots.
    static void CreateLmitShopSendData(const OrderedMap<int, std::shared_ptr<LimitShopData>>& limitDataDic);
};
