#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "features/league/league_shop_item_data.h"

struct LeagueShopData;

namespace GameProto {
class Alliance_shop_data;
}

/// The alliance's shop. Once a week, the client picks a new random list of items and sends it to the server.
class LeagueShopModel {
public:
    static constexpr int REFRESH_COUNT = 15, REFRESH_TIME = 604'800;
    using Entry = std::shared_ptr<LeagueShopItemData>;

    /// Loads the list of items. Pass null if the server has no list for the player; the client then picks a new one.
    static void InitServerData(const GameProto::Alliance_shop_data* data);

    static void Init();  ///< fills the shop with a new random list of items
    static void UpdateServerData(int costPaid);
    static void RefreshShopData(int costPaid);
    static void RefreshTime(std::int64_t secondsLeft);
    /// Delivers the item and reports the purchase. The caller must deduct the price.
    static void BuyLeagueShopObject(const LeagueShopData& row, int position);

    static int CurrentTime();  ///< seconds until the next weekly list
    static int CostCount();    ///< price of a new list before the week is over, in alliance coins

    static inline auto& refreshList = PlayerState<std::vector<Entry>>();
    /// Raised when the list was loaded from the server, and when a new week begins.
    static constinit inline Event<void()> Event_ListChanged;

private:
    static void freeTimeCallBack();

    static inline auto& leagueShopRefreshTimer = PlayerState<OwnedTimer>();
};
