#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/time_form_data.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/pooled_ref.h"
#include "features/island/ms_shop_data.h"

class MapObject;
class UIBase;

namespace GameProto {
class Davidiv_shop_data;
}

/// The tabs of the island's shop. `MSShopUIModel` has no entries for `Pay`, where goods are sold for money.
enum class MountainsShopTag : int { Strength = 1, Lingshi, Materials, BuildingMaterials, Other, Pay };

/// The island's shop, which is restocked at regular intervals. Purchases take effect at once, and are then reported to
/// the server.
class MSShopUIModel {
public:
    using Entry = std::shared_ptr<MSShopData>;
    using Entries = std::vector<Entry>;

    /// Call this once, when the application starts.
    static void Initialize();
    static void LoadDataFromServer(const GameProto::Davidiv_shop_data& data);

    // --- the lists
    /// the entries of each tab; a tab without goods may be missing
    static OrderedMap<MountainsShopTag, Entries>& addDataDic();
    static const Entries& EntriesOf(MountainsShopTag tab);
    static Entry Find(int rowId);  ///< null if the shop has no entry for this row
    static void BuildData();
    static bool CheckShopCanUse(const GreenHillShopData& row);
    /// Replaces or removes the goods of this tab that the player no longer needs.
    static void FollowSchedule(MountainsShopTag tab);
    static void CheckAndChangeBuildShopData();
    static bool CheckBuildShopDataFullStar();  ///< true if the player has all miracles with all their stars
    static void TimeOverCallBack();

    // --- free goods
    static int GetTypeRedDotIndex(MountainsShopTag tab);  ///< index of the first free entry, or 0
    /// Returns the number of free entries in the whole shop, and for each tab the number of its free entries minus 1,
    /// so -1 means none.
    static std::pair<int, OrderedMap<MountainsShopTag, int>> GetAllRedDotCount();

    // --- buying
    /// Buys the entry, or tells the player which currency is missing. Does nothing if the entry is locked or sold out.
    static void BuyMSShopData(const Entry& entry);
    /// Buys the entry, and pays with gems for missing spirit stones. If there are not enough gems either, returns false
    /// and changes nothing.
    static bool MS_Buy_Shop_Item_Server(const MSShopData& entry);
    static void Event_OnCostGemReplaceLingShiHandlerType1();
    static void Event_OnCostGemReplaceLingShiHandlerType2_3();

    static inline TimeFormData timeFormData;  ///< runs until the shop is restocked
    /// the entry to buy when the player agrees to pay with gems
    static inline auto& isBuyingData = PlayerState<Entry>();
    static constinit inline Event<void()> Event_ShopBuyOver, Event_ShopTimeOver;

private:
    static void Event_UIHideHandler(UIBase& hidden);

    /// The objects bought since the shop's window was opened. When it closes, an effect highlights them on the board.
    static inline auto& showVfxMapObjectList = PlayerState<std::vector<PooledRef<MapObject>>>();
};
