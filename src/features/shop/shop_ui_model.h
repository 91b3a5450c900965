#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"

class AnniversaryShopGameData;
class CommonShopGameData;
class Label;
class MapObject;
enum class ShopItemState : int;
struct CommonRewardData;
struct LimitShopData;
struct PaidGoodsItemData;

namespace GameProto {
class Shop_data;
enum Shop_operate : int;
enum Shop_type : int;
}  // namespace GameProto

enum class ButItemStorageType : int { InGrid, Floating, TrophyBall };

/// The place where a bought item was put.
struct ShopPlacement {
    ButItemStorageType kind = ButItemStorageType::InGrid;
    Point point;                  ///< (0, 0) if the item is not on a cell
    MapObject* object = nullptr;  ///< the item, or the trophy ball that contains it; null if neither is on this map
};

/// The goods of all shops, and how often each was bought. Purchases for in-game currency take effect at once and are
/// reported to the server afterwards. Only those in festival chapters wait for the server's answer.
class ShopUIModel {
public:
    using Entry = std::shared_ptr<CommonShopGameData>;
    using Entries = std::vector<Entry>;

    static constexpr int Shop_Type_Level = 1, Shop_Type_Chest = 2, Shop_Type_Egg = 3;
    static constexpr int FIRST_POSITION = 1, LAST_POSITION = 4;
    static constexpr int ShopItemType_MonthCard = 2, ShopItemType_UnlockTerrain = 4, ShopItemType_MSUnlockTerrain = 5;
    static constexpr int ShopDataID_JuniorMonthCard = 201, ShopDataID_SeniorMonthCard = 202;

    static constinit inline Event<void(const PaidGoodsItemData&)> Event_BuyPaidGoodsSucceed;
    static constinit inline Event<void()> Event_BuyCatButlerSucceed;
    static constinit inline Event<void()> Event_BuyFestivalGoodsSucceed;
    static constinit inline Event<void()> Event_RefreshRedPoint;
    static constinit inline Event<void(int)> Event_PlaySoldoutAnim;  ///< passes the slot of the sold-out offer
    static constinit inline Event<void()> Event_LimitShopRenewed;
    /// Asks for the player's level on the island, which some eggs need. The answer is 0 if the island is not loaded.
    static constinit inline Event<std::int64_t()> Event_IslandLevel;
    /// Raised when the player presses a tab or a button of the shop, or scrolls its list. Guides then stop pointing at
    /// the goods.
    static constinit inline Event<void()> Event_Used;

    // --- the goods of all shops (maps from the id of the table row), and the lists for the tabs
    static OrderedMap<int, std::shared_ptr<LimitShopData>>& limitDataDic();  ///< the timed offers, sorted by slot
    static std::map<int, Entry>& BuildingShopDic();
    static std::map<int, Entry>& CommonShopDic();
    static std::map<int, std::shared_ptr<PaidGoodsItemData>>& PaidGoodsDic();
    static std::map<int, std::shared_ptr<AnniversaryShopGameData>>& AnniversaryShopDict();
    static std::vector<std::shared_ptr<PaidGoodsItemData>>& PaidGoodsList();
    static Entries& BuildingShopList();  ///< buildings and chests
    static Entries& EggShopList();
    static std::vector<std::shared_ptr<AnniversaryShopGameData>>& AnniversaryShopList();

    static void BindEvent();  ///< call this once, when the application starts
    static void LoadGameDataFromServer(const GameProto::Shop_data& data);
    static void LoadGameDataFromCache();
    static void InitializeTableData();
    static void CheckShopItemState();

    static Entries GetCurrentLevelShop();
    /// Returns the entries of these rows, and creates them if necessary. `recorded` tells how often each was bought.
    static Entries EntriesOf(const RowList<int>& products, const std::map<int, CommonRewardData>& recorded);
    static Entries GetCurrntFestivalLevelShop();  ///< defined in festival_map.cpp
    static void ClearMajorFestivalsShop(int levelId);

    static int GetBuildingShopCanClickCount() { return 0; }
    static int GetEggShopCanClickCount() { return 0; }
    static int GetFirstBuildingShopUnlockIndex();
    static int GetFirstEggSopUnlockIndex();

    // --- buying (shop_purchases.cpp); callers must first check that the player can pay
    /// Buys the goods and calls `bought`. On a festival's map, the goods are delivered and `bought` is called only
    /// after the server has accepted the purchase.
    static void BuyGoods(CommonShopGameData& goods, const std::function<void()>& bought = nullptr);
    static void BuyGoods(LimitShopData& goods);
    static void BuyGoods(AnniversaryShopGameData& goods);
    /// Delivers the goods of the row in PurchaseData with this id. Call this after the player has paid.
    static void BuyPaidGoods(int productId);
    /// Puts an item near the middle of the screen, or into a trophy ball if no cell is free.
    static ShopPlacement IncreaseReward(int shopId, int itemId);
    static void UpdateBuildingBuyCount(CommonShopGameData& goods, const ShopPlacement& placement);
    static void UpdateCommonBuyCount(CommonShopGameData& goods, const ShopPlacement& placement, bool report);
    static void UpdateLimitBuyCount(LimitShopData& goods, const ShopPlacement& placement);
    static void UpdateAnniversaryBuyCount(AnniversaryShopGameData& goods, const ShopPlacement& placement);
    static void RequestChangeShopData(GameProto::Shop_operate operate, GameProto::Shop_type type,
                                      const CommonShopGameData& goods, const ShopPlacement& placement, bool isFloating);
    /// Marks a newly unlocked entry as seen, and reports this to the server.
    static void RequestServerChangeShopItemState(CommonShopGameData& goods);

    // --- the timed shop, whose offers the client draws at random (timed_shop.cpp)
    static bool IsOpeningEnsureUI();  ///< true while the purchase window is open
    /// Chooses new random offers for all slots. `limitDataDic` must be empty.
    static void GenerateNewLimitShopData();
    static LimitShopData ReturnLimitShopData(int pos);
    static void InitializeLimitShopFromCache();
    static bool IsNewDay();  ///< true if the saved offers have expired, or if none are saved
    /// Returns the time until the offers change, as text. If the time is up, chooses new offers.
    static std::string GetLimitShopTime();
    static void ChangeLimitItemState(int id, ShopItemState state);
    static bool CheckFreeItemUnlock();
    static int GetSoldOutCount();
    /// If the object is a creature, shows its powers in the labels and returns true.
    static bool IsMonster(int id, Label& dragonPower, Label& combatPower);

private:
    static void Response_OnTaskStartCountChanged(int increase);
    static void Response_UnlockOneHandbook();
    static void SetPurchases(int productId, int count);
    /// Adds an offer to the timed shop. If the shop already has an offer with this id, reports `fault` to the analytics
    /// and returns false.
    static bool AddOffer(const LimitShopData& offer, std::string_view fault);
};
