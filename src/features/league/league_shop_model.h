#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/league/league_shop_item_data.h"

struct LeagueShopData;

namespace GameProto {
class Alliance_shop_data;
}

/// The shop of the alliance. The client draws its list once a week and reports it; the server keeps what is sold.
class LeagueShopModel {
public:
    static constexpr int REFRESH_COUNT = 15, REFRESH_TIME = 604'800;
    using Entry = std::shared_ptr<LeagueShopItemData>;

    /// Null when the server has no list for the player.
    static void InitServerData(const GameProto::Alliance_shop_data* data);
    static void Forget();

    static void Init();  ///< draws a new list
    static void UpdateServerData(int costPaid);
    static void RefreshShopData(int costPaid);
    static void RefreshTime(std::int64_t secondsLeft);
    /// Delivers and reports; the caller takes the price.
    static void BuyLeagueShopObject(const LeagueShopData& row, int position);

    static int CurrentTime();  ///< seconds until the next list
    static int CostCount();    ///< alliance coins for a new list at once

    static constinit inline std::vector<Entry> refreshList;
    static constinit inline Event<void()> Event_ListChanged;  ///< by a load or by the end of the week

private:
    static void freeTimeCallBack();

    static constinit inline int leagueShopRefreshTimer = 0;
};
