// The part of `ShopUIModel` that delivers, counts and reports purchases.

#include "account/analytics/tdga_model.h"
#include "config/rows/creature_row.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/scene/show_object_data.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "engine/motion/skeleton.h"
#include "features/activities/qitianle_model.h"
#include "features/shop/anniversary_shop_game_data.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/map_object_game_data.h"
#include "ui/rewards/get_object_ui_ctrl.h"

using namespace GameProto;

namespace {

// The currency's number is also its number in `PlayerDataType`, so a cast is enough to pick the
// balance. A price of 30 is booked as a change of -30.
void TakePrice(int currency, int price) {
    PlayerModel::ChangePlayerData(static_cast<PlayerDataType>(currency), -price);
}

// Accepts null, because a placement can end without an object and the callers pass the result on
// unchecked.
void ShowAsBought(MapObject* object) {
    if (!object) return;
    object->SetMapObjectSourcesType(MapObejctSourcesType::ShopBuy);
    object->InitEffect();
}

/// Returns the cells on which an object would stand behind the picture of another one.
MapGridList HiddenCells() {
    constexpr int kReach = 6;  // the tallest pictures hide this many cells behind their own
    MapGridList hidden;
    for (const auto& cell : MapMgr::MapGrids()) {
        const MapObject* object = cell->Entity();
        // An object can fill several cells. Only the cell at its static position counts, so that
        // its picture is examined once. Inactive objects hide nothing.
        if (!object || !object->Object().IsActive() || object->StaticPos() != cell->point) continue;
        const Drawable* picture = object->entitySprite.Get();
        if (!picture) picture = object->objectSkeletonAnimation.Get();
        if (!picture) continue;
        const Rect covered = picture->WorldBounds();
        // Looks at the 7 by 7 cells from the object's own cell towards greater x and y: for an
        // object at (4, 5), from (4, 5) to (10, 11). A cell is hidden if it exists, is free and
        // has its centre within the picture's bounds. A cell behind two pictures is listed twice.
        for (int x = 0; x <= kReach; ++x) {
            for (int y = 0; y <= kReach; ++y) {
                const Point behind = cell->point + Point(x, y);
                MapGrid* other = MapMgr::GetMapGridData(behind);
                if (other && !other->Entity() && covered.Contains(MapMgr::GetWorldPosByPointCenter(behind).XY()))
                    hidden.push_back(other->shared_from_this());
            }
        }
    }
    return hidden;
}

/// Finds the nearest free cells for a bought object, but prefers cells in view on which the player can see the object.
bool FindPlace(Vec3 middle, const MapObjectData& item, MapGridList& cells) {
    const Point start = MapMgr::GetPointByWorldPos(middle);
    const MapGridList hidden = HiddenCells();
    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    // The first search leaves out the hidden cells. It needs a camera, because its result counts
    // only if it is in view.
    if (camera && MapMgr::GetPlacableGrids(start, item, &hidden, cells)) {
        // Compares the offset of the first cell from the camera with half the size of the view.
        // With halves of 8 and 5, an offset of (7, 4) is in view and (7, 6) is not. The other
        // cells of a large object are not tested, so it may reach over the edge.
        const Vec3 way = MapMgr::GetWorldPosByPointCenter(cells.front()->point) - camera->CameraPosition();
        if (std::abs(way.x) < camera->CameraOrthoHalfWidth() && std::abs(way.y) < camera->CameraOrthoHalfHeight())
            return true;
    }
    // The second search also accepts hidden cells and cells out of view. If it fails too,
    // `IncreaseReward` uses a trophy ball.
    return MapMgr::GetPlacableGrids(start, item, nullptr, cells);
}

/// Puts the bought building site into a new trophy ball, and returns the ball. `shopId` is the site's row in the
/// building shop.
MapObject* PackBuildingSite(int shopId, int itemId, Vec3 place) {
    const auto ball = std::make_shared<MapObjectGameData>(TrophyBallMgr::GetTrophyBallID(itemId));
    const Point cell = MapMgr::GetPointByWorldPos(place);
    ball->x = cell.x;
    ball->y = cell.y;
    // Stores the shop row along with the item. For a site that goes straight onto the map,
    // `InitialzieFoundationData` receives the row instead.
    ball->object_list = {DataConvert::ConvetTrophyBallDataById(itemId, shopId)};
    return TrophyBallMgr::AddTrophyBallEntity(place, ball);
}

// Counts an item as an egg if it belongs to the handbook of monsters without being a creature
// itself. Other goods and unknown ids change nothing, so callers can pass whatever was bought.
void CountEgg(int itemId) {
    const auto item = TableDataMgr::GetSingleMapObjectData(itemId);
    if (item && item->illustration == static_cast<int>(Handbook::Monster) && !IsCreature(*item))
        QitianleModel::UpdateTaskProGress(Qitianle_TaskType::BuyEggs, 1, 0);
}

std::string IdOf(const ShopPlacement& placement) {
    return TextOf(placement.object ? placement.object->Id() : 0);
}

// Adds the bought object to the report, or nothing if the placement is empty. A creature is
// described by its monster data alone. Other objects also carry the floating flag, and their cell
// only if they are not floating, because `point` is set just for goods placed on the grid.
void Describe(Shop_event& event, const ShopPlacement& placement, bool isFloating) {
    if (!placement.object) return;
    Shop_act_data& bought = *event.add_object_list();
    if (placement.object->IsMonster()) {
        *bought.mutable_monster() = DataConvert::GetServerMonsterData(*placement.object);
        return;
    }
    *bought.mutable_entity() = DataConvert::GetMapObjectData(*placement.object);
    bought.set_floating_flag(isFloating);
    if (!isFloating) *bought.mutable_coord() = DataConvert::GetCoord(placement.point);
}

// Reports go out under the normal map mode even from a chapter. For the level shop, `level_index`
// names the chapter.
void Report(const Shop_event& event) {
    NetMgr::CacheSend(CmdProto::ActShop, event, MapMode::Normol);
}

}  // namespace

// Creates the bought object and returns where it went. It tries three ways in order: floating for
// items detached from the grid, free cells on the map, and at last a trophy ball. It neither takes
// the price nor counts the purchase; the callers do so and pass the placement on to the report. An
// unknown item yields a placement without an object.
ShopPlacement ShopUIModel::IncreaseReward(int shopId, int itemId) {
    ShopPlacement placement;
    const auto item = TableDataMgr::GetSingleMapObjectData(itemId);
    if (!item) {
        Debug::LogErrorFormat("Shop row {0} sells the unknown object {1}", shopId, itemId);
        return placement;
    }
    // Rows of other shops may have the same id, so compare the item too.
    const auto building = BuildingShopDic().find(shopId);
    const bool isSite =
        building != BuildingShopDic().end() && building->second->buildTableData->buildTerrainID == itemId;
    const Vec3 middle = TrophyBallMgr::MiddleOfView();
    MapGridList cells;
    // Such an item needs no cells, so it skips the search and appears in the middle of the view.
    if (item->detachGrid) {
        placement.kind = ButItemStorageType::Floating;
        placement.object = &MapMgr::CreateMapObject(itemId, -1);
        placement.object->Object().SetPosition(middle);
    } else if (FindPlace(middle, *item, cells)) {
        placement.point = cells.front()->point;
        placement.object = MapMgr::AddMapObjectOnGrid(placement.point, itemId);
        // The foundation needs the shop row, which the item's id alone does not give. Adding to
        // the grid may yield null, hence the second test.
        if (isSite && placement.object) placement.object->InitialzieFoundationData(shopId, 0);
    } else {
        const bool isInChapter = MapKind::Current().IsChapter();
        placement.kind = ButItemStorageType::TrophyBall;
        // Only outside chapters does a site take its shop row into the ball. Inside a chapter it
        // is packed like any other item.
        placement.object = isSite && !isInChapter ? PackBuildingSite(shopId, itemId, middle)
                                                  : TrophyBallMgr::AddTrophyBall(middle, itemId);
    }
    ShowAsBought(placement.object);
    return placement;
}

// --- buildings, chests, eggs and the shops of chapters

void ShopUIModel::BuyGoods(CommonShopGameData& goods, const std::function<void()>& bought) {
    // If the current kind of map takes the order, it receives the callback as well. Stop here
    // then, or the price would be taken and the goods delivered a second time.
    if (MapKind::Current().TakesOrder(goods, bought)) return;
    if (bought) bought();
    // A building row marks goods of the building shop. The other goods are described by
    // `otherTableData`, which `UpdateCommonBuyCount` reads without a null test.
    if (const auto& building = goods.buildTableData) {
        TakePrice(goods.Currency(), goods.Price());
        return UpdateBuildingBuyCount(goods, IncreaseReward(building->id, building->buildTerrainID));
    }
    CountEgg(goods.id);
    TakePrice(goods.Currency(), goods.Price());
    UpdateCommonBuyCount(goods, IncreaseReward(goods.ShopID(), goods.id), true);
}

void ShopUIModel::UpdateBuildingBuyCount(CommonShopGameData& goods, const ShopPlacement& placement) {
    const BuildShopData& row = *goods.buildTableData;
    ++goods.buyCount;
    // One purchase also counts for the related rows. Skip the row itself, which has just been
    // counted, and ids that the shop does not hold. If row 3 lists 0, 3 and 4, then rows 3 and 4
    // each go up by one.
    for (const int related : row.increaseRelated) {
        if (related > 0 && related != row.id && BuildingShopDic().contains(related))
            ++BuildingShopDic().at(related)->buyCount;
    }
    TDGAModel::UserDefineEvent(SelfEvent::BUILDING_SHOP_BUY_COUNT, "");
    TDGAModel::UserDefineEvent(SelfEvent::BUILDING_SHOP_BUY_ITEM, TextOf(row.id));
    RequestChangeShopData(SHOP_BUY, BUILDING_SHOP, goods, placement, placement.kind == ButItemStorageType::TrophyBall);
}

// Chooses the analytics events and the server's shop type by the type of the row. Without
// `report`, the local count and the analytics still change, but the server is sent nothing.
void ShopUIModel::UpdateCommonBuyCount(CommonShopGameData& goods, const ShopPlacement& placement, bool report) {
    Shop_type type = CHEST_SHOP;
    switch (goods.otherTableData->type) {
        case Shop_Type_Chest:
            TDGAModel::UserDefineEvent(SelfEvent::CHEST_SHOP_BUY_COUNT, "");
            TDGAModel::UserDefineEvent(SelfEvent::CHEST_SHOP_BUY_ITEM, IdOf(placement));
            break;
        case Shop_Type_Egg:
            TDGAModel::UserDefineEvent(SelfEvent::EGG_SHOP_BUY_COUNT, "");
            TDGAModel::UserDefineEvent(SelfEvent::EGG_SHOP_BUY_ITEM, IdOf(placement));
            type = EGGS_SHOP;
            break;
        case Shop_Type_Level:
            TDGAModel::UserDefineEvent(SelfEvent::LEVEL_SHOP_BUY_COUNT, "");
            type = LEVEL_SHOP;
            break;
        default:
            break;
    }
    // Count before reporting, because the event is filled from `goods`.
    ++goods.buyCount;
    if (report)
        RequestChangeShopData(SHOP_BUY, type, goods, placement, placement.kind == ButItemStorageType::TrophyBall);
}

void ShopUIModel::RequestChangeShopData(Shop_operate operate, Shop_type type, const CommonShopGameData& goods,
                                        const ShopPlacement& placement, bool isFloating) {
    Shop_event event;
    event.set_operate(operate);
    event.set_type(type);
    Describe(event, placement, isFloating);
    *event.mutable_data() = DataConvert::CovertCommonShopData(goods);
    // Buying an egg also advances a task, so this function must run once for each purchase.
    if (type == EGGS_SHOP) BoardEvents::taskDeed(TaskType::EggShopBuy, 0, 1);
    if (type == LEVEL_SHOP) event.set_level_index(MapIndex::CurrentChapterIndex);
    Report(event);
}

void ShopUIModel::RequestServerChangeShopItemState(CommonShopGameData& goods) {
    // Set the state before the event is built, since the event copies it from `goods`.
    goods.state = ShopItemState::Unlocked;
    Shop_event event;
    event.set_operate(SHOP_DISPLAY);
    // Test for the building row first; `otherTableData` is read only for goods without one.
    if (goods.buildTableData) {
        event.set_type(BUILDING_SHOP);
    } else if (goods.otherTableData->type == Shop_Type_Chest) {
        event.set_type(CHEST_SHOP);
    } else if (goods.otherTableData->type == Shop_Type_Egg) {
        event.set_type(EGGS_SHOP);
    }
    *event.add_object_list()->mutable_item_data() = DataConvert::CovertCommonShopData(goods);
    Report(event);
    Event_RefreshRedPoint();
}

// --- the timed shop

void ShopUIModel::BuyGoods(LimitShopData& goods) {
    // Read the price once, before the count goes up. The amount taken and the choice between the
    // bought and the free event below then rest on the same value.
    const int price = goods.Price();
    CountEgg(goods.buildingID);
    TakePrice(goods.Currency(), price);
    const ShopPlacement placement = IncreaseReward(goods.id, goods.buildingID);
    UpdateLimitBuyCount(goods, placement);
    TDGAModel::UserDefineEvent(SelfEvent::LIMIT_SHOP_BUY_COUNT, "");
    TDGAModel::UserDefineEvent(price != 0 ? SelfEvent::LIMIT_SHOP_BUY_ITEM : SelfEvent::LIMIT_SHOP_GET_FREE_ITEM,
                               IdOf(placement));
}

void ShopUIModel::UpdateLimitBuyCount(LimitShopData& goods, const ShopPlacement& placement) {
    if (goods.id <= 0 || goods.buyCount > goods.totalCount) return;
    // With a total of 3, the third purchase raises the count from 2 to 3, marks the offer as sold
    // out and plays the animation at its position. This comes before the report, so that the
    // server receives the new state.
    if (++goods.buyCount == goods.totalCount) {
        goods.state = ShopItemState::SoldOut;
        Event_PlaySoldoutAnim(goods.pos);
    }
    // Here goods count as floating if they are off the grid in either way, detached or in a trophy
    // ball.
    DataConvert::RequesetChangeLimitshopData(SHOP_BUY, goods, placement.point, placement.object,
                                             placement.kind != ButItemStorageType::InGrid);
}

// --- the anniversary

void ShopUIModel::BuyGoods(AnniversaryShopGameData& goods) {
    CountEgg(goods.ObjectID());
    ComUtil::ChangeDirectModificationData(goods.Currency(), -goods.Price());
    UpdateAnniversaryBuyCount(goods, IncreaseReward(goods.ID(), goods.ObjectID()));
}

void ShopUIModel::UpdateAnniversaryBuyCount(AnniversaryShopGameData& goods, const ShopPlacement& placement) {
    // Raise the count first, because `ToShop_item_data` takes the data for the report from
    // `goods`.
    ++goods.buyCount;
    Shop_event event;
    event.set_operate(SHOP_BUY);
    event.set_type(ANNIVERSARY_SHOP);
    *event.mutable_data() = goods.ToShop_item_data();
    const bool isFloating = placement.kind != ButItemStorageType::InGrid;
    // An object off the grid whose position is saved is sent as sky data, which takes the place of
    // the entity data. Creatures, objects on the grid and empty placements go through `Describe`.
    if (const MapObject* object = placement.object;
        object && isFloating && !object->IsMonster() && object->SavePosition()) {
        Shop_act_data& bought = *event.add_object_list();
        bought.set_floating_flag(true);
        *bought.mutable_sky() = DataConvert::ToSkyData(*object);
    } else {
        Describe(event, placement, isFloating);
    }
    Report(event);
}

// --- goods for real money

void ShopUIModel::BuyPaidGoods(int productId) {
    // An unknown id ends here, before any score, gems or objects are granted.
    if (!PaidGoodsDic().contains(productId)) return Debug::LogError("未知的内购商品ID : " + TextOf(productId));
    const auto goods = PaidGoodsDic().at(productId);
    const PurchaseData& row = *goods->tableData;
    PlayerModel::ChangePlayerData(PlayerDataType::VIPScore, row.vipExp);
    PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, row.diamondCount);

    std::vector<int> objects;
    std::vector<ShowObjectData> lines;
    for (std::size_t i = 0; i + 1 < row.reward.size(); i += 2) {
        // A negative count must become 0, because `insert` would turn it into a huge unsigned
        // number.
        objects.insert(objects.end(), std::max(row.reward[i + 1], 0), row.reward[i]);
        lines.emplace_back(row.reward[i], row.reward[i + 1]);
    }
    // The gems were credited above; this line only shows them among the rewards.
    lines.emplace_back(static_cast<int>(DMDataID::Gem), row.diamondCount);
    ShowAsBought(TrophyBallMgr::SendHome(objects, TrophyBallMgr::MiddleOfView()));
    // Raise the number of purchases before the event below, so that its listeners find the new
    // count.
    SetPurchases(productId, goods->currentPurchases + 1);
    ComUtil::ShowObtained(std::move(lines));
    Event_BuyPaidGoodsSucceed(*goods);
}
