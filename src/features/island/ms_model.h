#pragma once

#include "features/activities/island_offers.h"
#include "features/island/balls/island_balls.h"
#include "features/island/board/island_reports.h"
#include "features/island/board/island_stock.h"
#include "features/island/crops/island_crops.h"
#include "features/island/entry/island_entry.h"
#include "features/island/entry/island_progress.h"
#include "features/island/foxes/island_foxes.h"
#include "features/island/island_purchases.h"
#include "features/island/miracles/island_miracles.h"
#include "features/island/ruins/island_buildings.h"
#include "features/island/ruins/island_ruins.h"
#include "features/island/skip/island_prices.h"
#include "features/island/supplies/island_backpack.h"
#include "features/island/supplies/island_stamina.h"

/// The island: a second board, with rules of its own. It is loaded from the server, and every change is reported to the
/// server. Each base class handles one part of the island.
class MSModel : public IslandEntry,
                public IslandProgress,
                public IslandReports,
                public IslandStock,
                public IslandStamina,
                public IslandBackpack,
                public IslandRuins,
                public IslandBuildings,
                public IslandCrops,
                public IslandBalls,
                public IslandFoxes,
                public IslandMiracles,
                public IslandPrices,
                public IslandPurchases,
                public IslandOffers {
public:
    /// Call this once, when the application starts.
    static void BindEvent();
};
