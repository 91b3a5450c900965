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

/// The shops' entries as the server knows them, and the reports of the shop whose offers expire.
class ShopReports {
public:
    static GameProto::Shop_item_data CovertCommonShopData(const CommonShopGameData& shopData);
    /// Throws for a count or a time below 0.
    static GameProto::Shop_item_data CovertLimitShopData(const LimitShopData& shopData);
    static LimitShopData CovertLimitShopServerData(const GameProto::Shop_item_data& data, int pos);

    /// A purchase, with what it has put on the board.
    static void RequesetChangeLimitshopData(GameProto::Shop_operate operate, const LimitShopData& shopData,
                                            Point itemPoint, const MapObject* mapObject, bool isFloating);
    /// An offer has another state.
    static void RequesetChangeLimitshopData(GameProto::Shop_operate operate, const LimitShopData& shopData);
    /// New offers, by their slots.
    static void CreateLmitShopSendData(const OrderedMap<int, std::shared_ptr<LimitShopData>>& limitDataDic);
};
