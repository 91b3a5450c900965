#pragma once

namespace GameProto {
class Alliance_shop_data;
}

/// The shop of the alliance.
class LeagueShopModel {
public:
    static void InitServerData(const GameProto::Alliance_shop_data&) {}  // STUB
};
