#pragma once

#include <map>
#include <utility>

#include "core/time/time_form_data.h"
#include "engine/base/event.h"
#include "protocol/forward.h"

/// The tabs of the island's shop.
enum class MountainsShopTag : int { Strength = 1, Lingshi = 2, Pay = 6 };  // STUB: the tabs between

/// The island's shop.
class MSShopUIModel {
public:
    /// Once, when the application starts.
    static void Initialize();

    static inline TimeFormData timeFormData;  ///< until its offers change

    static void LoadDataFromServer(const GameProto::Davidiv_shop_data&) {}                     // STUB
    static std::pair<int, std::map<MountainsShopTag, int>> GetAllRedDotCount() { return {}; }  // STUB
    static constinit inline Event<void()> Event_ShopBuyOver, Event_ShopTimeOver;
};
