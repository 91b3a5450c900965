#pragma once

#include <memory>
#include <utility>
#include <vector>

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

/// The tabs of the island's shop. The last holds the goods for money and has no rows here.
enum class MountainsShopTag : int { Strength = 1, Lingshi, Materials, BuildingMaterials, Other, Pay };

/// The island's shop. Its stock is full again after each period; a purchase happens here and is then reported.
class MSShopUIModel {
public:
    using Entry = std::shared_ptr<MSShopData>;
    using Entries = std::vector<Entry>;

    /// Once, when the application starts.
    static void Initialize();
    static void LoadDataFromServer(const GameProto::Davidiv_shop_data& data);
    static void Forget();

    // --- the lists
    static OrderedMap<MountainsShopTag, Entries>& addDataDic();  ///< only tabs with goods
    static const Entries& EntriesOf(MountainsShopTag tab);
    static Entry Find(int rowId);  ///< null unless it is listed
    static void BuildData();
    static bool CheckShopCanUse(const GreenHillShopData& row);
    /// Brings the goods of a tab up to the chains that the player works on now.
    static void FollowSchedule(MountainsShopTag tab);
    static void CheckAndChangeBuildShopData();
    static bool CheckBuildShopDataFullStar();  ///< all miracles are complete
    static void TimeOverCallBack();

    // --- free goods
    static int GetTypeRedDotIndex(MountainsShopTag tab);  ///< the place of the first, or 0
    /// The number of all red dots, and for each tab its number less one.
    static std::pair<int, OrderedMap<MountainsShopTag, int>> GetAllRedDotCount();

    // --- buying
    /// Tells the player what he lacks if he cannot pay.
    static void BuyMSShopData(const Entry& entry);
    /// Gems make up for missing spirit stones. False, and nothing happens, if they do not suffice either.
    static bool MS_Buy_Shop_Item_Server(const MSShopData& entry);
    static void Event_OnCostGemReplaceLingShiHandlerType1();
    static void Event_OnCostGemReplaceLingShiHandlerType2_3();

    static inline TimeFormData timeFormData;     ///< until its offers change
    static constinit inline Entry isBuyingData;  ///< waits for the consent to pay gems
    static constinit inline Event<void()> Event_ShopBuyOver, Event_ShopTimeOver;

private:
    static void Event_UIHideHandler(UIBase& hidden);

    static constinit std::vector<PooledRef<MapObject>> showVfxMapObjectList;  ///< bought since the window was opened
};
