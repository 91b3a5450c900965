// Checks the shipped tables as a whole: every object except the island's can be obtained, and a player who pays no
// money can do every task except those of chapters, and open every area that is not sold for money.

#include <gmock/gmock.h>

#include <limits>

#include "config/rows/row_values.h"
#include "config/shipped_tables.h"

namespace {

namespace json = boost::json;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int kGold = 1, kStone = 2, kDiamond = 3, kLootTable = 2, kSoldForGold = 1, kGemBubble = 73101;
constexpr int kInChapters = 1;  ///< `type` of the shops' goods that only chapters sell
/// How long a player has the game open in two weeks. Timers on the board run only during this time.
constexpr int kSecondsOfPlay = 5 * 3600;

/// Searches the shipped tables and the home map for faults, and returns the ids of the faulty rows.
class Economy : public ShippedTables {
public:
    Ids ObjectsThatNothingYields() {
        Ids known = kMadeByTheGame;
        AddFromFiles("maps", known);
        known.merge(GiftsForHome());
        AddFrom("ShopData", {"index"}, known);
        AddFrom("ExpansionShopData", {"index"}, known);
        for (const char* chapters : {"LevelData", "EventLevelData"}) AddFrom(chapters, {"windItems"}, known);
        known.merge(YieldsOf(known));
        Ids missing;
        for (const auto& [id, row] : (*this)["MapObjectData"]) {
            if (id < kFirstIslandObject && !known.contains(id)) missing.insert(id);
        }
        return missing;
    }

    Ids WaresWithoutPrice() {
        Ids wares;
        for (const auto& [id, row] : (*this)["MapObjectData"]) {
            const bool isLockedChest = (*this)["TapEventData"].contains(id) && Number(Tap(id), "needDiamond") > 0;
            const bool isSold = Number(row, "canSell") == kSoldForGold || isLockedChest || id == kGemBubble;
            if (isSold && Number(row, "price") <= 0) wares.insert(id);
        }
        return wares;
    }

    /// Returns the valuable things that players can sell or destroy without being asked to confirm.
    Ids GoneWithoutQuestion() {
        constexpr int kMadeOfNine = 3;  // an object of level 3 is made of nine objects of level 1
        Ids things;
        for (const auto& [id, row] : (*this)["MapObjectData"]) {
            const int canSell = Number(row, "canSell");
            if (canSell == 0 || Number(row, "level") < kMadeOfNine) continue;
            // creatures can be sold, but not destroyed
            const bool isCreature = (*this)["MonsterAttributesData"].contains(id);
            if ((canSell == kSoldForGold && !row.contains("ensureSale")) ||
                (!isCreature && !row.contains("ensureDelete")))
                things.insert(id);
        }
        return things;
    }

    /// Returns the wares that players could merge and sell for at least the price that they paid.
    Ids WaresThatPayForThemselves() {
        Ids things;
        for (const auto& [id, ware] : (*this)["ShopData"]) {
            const int thing = Number(ware, "index");
            if (Number(ware, "currency") == kGold && MostCoinsFor(thing) >= Number(ware, "price")) things.insert(thing);
        }
        ForEachSingleGoodOfTheWeek([&](int thing, int count, int currency, int price) {
            if (currency == kGold && count * MostCoinsFor(thing) >= price) things.insert(thing);
        });
        return things;
    }

    /// Returns the most coins that a player can get for a thing, directly or after merging. Five things merge into two.
    double MostCoinsFor(int thing) {
        const json::object& row = (*this)["MapObjectData"].at(thing);
        double coins = Number(row, "canSell") == kSoldForGold ? Number(row, "price") : 0;
        if (const auto tap = (*this)["TapEventData"].find(thing);
            tap != (*this)["TapEventData"].end() && Number(tap->second, "itemType") == kGold)
            coins = std::max(coins, tap->second.at("outputCount").at(1).to_number<double>());
        const auto merge = (*this)["MergeEventData"].find(thing);
        if (merge == (*this)["MergeEventData"].end()) return coins;
        return std::max(coins, MostCoinsFor(Number(merge->second, "targetID")) * 2 / 5);
    }

    /// Returns the things whose special offers are not cheaper than the normal price in the shops. Locked chests are
    /// such offers, too.
    Ids BargainsThatAreNone() {
        Ids things;
        const auto nameOf = [this](int thing) {
            const auto row = (*this)["MapObjectData"].find(thing);
            return row == (*this)["MapObjectData"].end() ? thing : Number(row->second, "name");
        };
        const auto compare = [&](int thing, int count, int currency, int price) {
            for (const auto& [id, ware] : (*this)["ShopData"]) {
                // a locked chest has the name of the chest in the shop, but another id
                const bool isSame =
                    nameOf(Number(ware, "index")) == nameOf(thing) && Number(ware, "currency") == currency;
                if (isSame && price >= count * Number(ware, "price")) things.insert(thing);
            }
        };
        for (const auto& [id, offer] : (*this)["RandomShopData"])
            compare(Number(offer, "index"), Number(offer, "number"), Number(offer, "currency"),
                    Number(offer, "basePrice"));
        for (const auto& [id, tap] : (*this)["TapEventData"]) {
            if (tap.contains("needDiamond")) compare(id, 1, kDiamond, Number(tap, "needDiamond"));
        }
        ForEachDailyDeal(compare);
        ForEachSingleGoodOfTheWeek([&](int thing, int count, int currency, int price) {
            compare(thing, count, currency, price);
            ForEachDailyDeal([&](int deal, int, int dealCurrency, int dealPrice) {
                if (deal == thing && dealCurrency == currency && price > count * dealPrice) things.insert(thing);
            });
        });
        return things;
    }

    /// Returns the things that some shop sells for more than the parts cost that merge into them, in the same currency.
    Ids WaresDearerThanTheirParts() {
        const std::vector<Ware> wares = Wares();
        Ids things;
        for (const Ware& ware : wares) {
            constexpr double kRounding = 0.001;
            if (ware.price > PriceOfParts(ware.thing, ware.currency, wares) + kRounding) things.insert(ware.thing);
        }
        return things;
    }

    /// Returns the rows whose price or time rises with each use, and has risen by more than a hundred times its first
    /// value after a thousand uses.
    Ids RowsThatRiseWithoutEnd() {
        constexpr int kUses = 1000, kMostRise = 100;
        Ids rows;
        for (const auto& [table, first, increase] : {std::tuple("ShopData", "price", "costIncrease"),
                                                     {"BuildShopData", "basePrice", "costIncrease"},
                                                     {"BuildingData", "time", "timeIncrement"}}) {
            for (const auto& [id, row] : (*this)[table]) {
                // The count of uses starts again in each chapter, and at each star of a building on the island.
                const bool startsAgain = Number(row, "type") == kInChapters || Number(row, "targetProgress") > 0;
                const bool hasLimit = Number(row, "priceLimit") > 0;
                if (!startsAgain && !hasLimit && kUses * Number(row, increase) > kMostRise * Number(row, first))
                    rows.insert(id);
            }
        }
        return rows;
    }

    /// Returns how many coins a player gets for one coin by buying stone with it, and coins with the stone.
    double CoinsForOneCoinByWayOfStone() { return MostPerPrice(kGold, kStone) * MostPerPrice(kStone, kGold); }

    /// Returns the areas that need more creature power than players can get from the eggs of the earlier areas.
    Ids AreasOutOfReach() {
        Ids open{0}, closed;
        for (const auto& [id, row] : (*this)["MapUnlockData"]) {
            if (CostsMoney(id)) continue;
            (Number(row, "count") <= PowerOf(EggsIn(open)) ? open : closed).insert(id);
        }
        return closed;
    }

    /// Returns the chapters whose goal creatures can harvest. Such a chapter is won without the player's doing.
    Ids ChaptersThatWinThemselves() {
        Ids chapters;
        for (const auto& [id, chapter] : (*this)["LevelData"]) {
            const int goal = Number(chapter, "finishCondition");
            if (goal == 0) continue;  // the home map
            Ids things, harvested;
            AddNamed(Read("maps/" + std::to_string(id) + ".json"), things);
            AddFrom(chapter, {"windItems"}, things);
            things.merge(YieldsOf(things));
            for (const auto& [plant, harvest] : (*this)["HarvestEventData"]) {
                if (things.contains(plant)) AddFrom(harvest, {"outputItems"}, harvested);
            }
            if (harvested.contains(goal)) chapters.insert(id);
        }
        return chapters;
    }

    /// Returns the chapters whose paid cards have other chances than the player is shown.
    Ids ChaptersWithOtherCards() {
        constexpr int kShown[][4] = {{60, 25, 10, 5}, {10, 60, 20, 10}, {0, 20, 60, 20}, {0, 0, 50, 50}};
        Ids chapters;
        for (const auto& [id, chapter] : (*this)["LevelData"]) {
            if (!chapter.contains("payReward1")) continue;  // the home map
            for (int pick = 1; const auto& shown : kShown) {
                std::map<int, double> things, chances;
                AddShares(chapter.at("payReward" + std::to_string(pick++)).as_object(), 100, things);
                for (const auto& [thing, chance] : things)
                    chances[Number((*this)["MapObjectData"].at(thing), "rarity")] += chance;
                for (int rarity = 1; const int chance : shown) {
                    if (std::lround(chances[rarity++]) != chance) chapters.insert(id);
                }
            }
        }
        return chapters;
    }

    Ids TasksThatCannotBeDone() {
        const Ids endless = EndlessAtHome();
        Ids impossible;
        int curedForTasks = 0;
        for (const auto& [id, task] : (*this)["TaskData"]) {
            // skips the tasks of chapters, which are tested by playing recorded solutions
            if (Number(task, "level") != 0) continue;
            const auto type = static_cast<TaskType>(Number(task, "targetType"));
            const int count = Number(task, "count");
            const auto serves = [&](int object) { return IsTarget(task, object) && Allows(type, object); };
            bool isPossible = std::ranges::any_of(endless, serves);
            if (type == TaskType::HavePurifiedTerrain) isPossible = count <= FreeLand(false);
            if (type == TaskType::PurifyTerrain) isPossible = (curedForTasks += count) <= FreeLand(true);
            if (!isPossible) impossible.insert(id);
        }
        return impossible;
    }

    /// Returns the alliance tasks that players cannot do every day. Alliance tasks are set again each day, so the
    /// objects that they need must never run out.
    Ids AllianceTasksThatCannotBeDone() {
        using enum TaskType;
        constexpr std::array kOpenToAll{GetScore,
                                        AnyChapterPass,
                                        EggShopBuy,
                                        VIPShopBuy,
                                        LuckyDraw,
                                        AnyCollect,
                                        AnyMerge,
                                        PlunderWinCount,
                                        PlunderCumulativeDamage,
                                        BossSingleDamage,
                                        BossCumulativeDamage,
                                        BossAttackCount};
        Ids impossible;
        for (const Ids& stock : MarketStocks()) {
            const Ids endless = EndlessAtHome(stock);
            for (const auto& [id, task] : (*this)["LeagueTaskData"]) {
                const auto type = static_cast<TaskType>(Number(task, "targetType"));
                const auto serves = [&](int object) { return IsTarget(task, object) && Allows(type, object); };
                if (std::ranges::count(kOpenToAll, type) == 0 && !std::ranges::any_of(endless, serves))
                    impossible.insert(id);
            }
        }
        return impossible;
    }

private:
    /// Objects that the code itself puts on the board, such as bubbles and building sites.
    inline static const Ids kMadeByTheGame{10210, 70017, 70023, 70024, 70027, 70030, 70031, 70052, 71101, 72901, 72902,
                                           72903, 72904, 72905, 72906, 73001, 73002, 73003, 73004, 73101, 73801, 73802};

    const json::object& Tap(int id) { return (*this)["TapEventData"].at(id); }

    // --- prices

    struct Ware {
        int thing, currency;
        double price;  // of one piece
    };

    /// Returns the goods of all shops outside chapters.
    std::vector<Ware> Wares() {
        std::vector<Ware> wares;
        const auto add = [&](int thing, int count, int currency, int price) {
            wares.push_back({thing, currency, static_cast<double>(price) / count});
        };
        for (const auto& [table, price] : {std::pair("ShopData", "price"),
                                           {"ExpansionShopData", "price"},
                                           {"RandomShopData", "basePrice"},
                                           {"LeagueShopData", "basePrice"}}) {
            for (const auto& [id, row] : (*this)[table]) {
                if (Number(row, "type") == kInChapters) continue;
                add(Number(row, "index"), std::max(1, Number(row, "number")), Number(row, "currency"),
                    Number(row, price));
            }
        }
        ForEachDailyDeal(add);
        ForEachSingleGoodOfTheWeek(add);
        return wares;
    }

    /// Calls `visit(thing, count, currency, price)` for each thing that the daily deals can offer, with the price of
    /// the first purchase.
    template <class Visitor>
    void ForEachDailyDeal(Visitor visit) {
        for (const auto& [id, deal] : (*this)["TimedShopData"]) {
            Ids things;
            AddFrom(deal, {"items"}, things);
            for (const int thing : things) visit(thing, 1, Number(deal, "currency"), Number(deal, "basePrice"));
        }
    }

    /// Returns the most of one currency that the goods sold for another currency yield when tapped, for a price of 1.
    double MostPerPrice(int paid, int gained) {
        double most = 0;
        for (const Ware& ware : Wares()) {
            const auto tap = (*this)["TapEventData"].find(ware.thing);
            if (ware.currency != paid || tap == (*this)["TapEventData"].end()) continue;
            if (Number(tap->second, "itemType") != gained) continue;
            most = std::max(most, tap->second.at("outputCount").at(0).to_number<double>() / ware.price);
        }
        return most;
    }

    /// Returns the lowest price of three parts that merge into the thing. Each part can be bought, or merged as well.
    double PriceOfParts(int thing, int currency, const std::vector<Ware>& wares) {
        double lowest = std::numeric_limits<double>::infinity();
        for (const auto& [part, merge] : (*this)["MergeEventData"]) {
            if (Number(merge, "targetID") != thing) continue;
            lowest = std::min(lowest, 3 * PriceOfParts(part, currency, wares));
            for (const Ware& ware : wares) {
                if (ware.thing == part && ware.currency == currency) lowest = std::min(lowest, 3 * ware.price);
            }
        }
        return lowest;
    }

    // --- land and power

    bool CostsMoney(int area) {
        return area != 0 &&
               Number((*this)["MapUnlockData"].at(area), "type") == static_cast<int>(MapUnlockDataType::RechargeUnlock);
    }

    int FreeLand(bool onlyDead) {
        return static_cast<int>(std::ranges::count_if(cells, [&](const json::value& each) {
            const json::object& cell = each.as_object();
            return Number(cell, "hasVegetation") != 0 && !CostsMoney(Number(cell, "sealLockId")) &&
                   (!onlyDead || Number(cell, "purificationLevel") != 0);
        }));
    }

    /// Adds the average yield of `count` draws from the loot rule.
    void AddShares(const json::object& rule, double count, std::map<int, double>& things) {
        const auto add = [&](const json::object& entry, double share) {
            const int index = Number(entry, "itemIndex");
            if (Number(entry, "itemType") != kLootTable) {
                things[index] += share;
                return;
            }
            AddShares((*this)["LootData"].at(index).at("outputItems").as_object(), share, things);
        };
        for (const json::value& entry :
             rule.contains("rateLootList") ? rule.at("rateLootList").as_array() : json::array()) {
            const double share = count * Number(entry.as_object(), "rate") / 10'000;
            add(entry.as_object(), share);
            count -= share;
        }
        if (rule.contains("defaultLoot")) add(rule.at("defaultLoot").as_object(), count);
    }

    std::map<int, double> EggsIn(const Ids& areas) {
        std::map<int, double> things;
        for (const json::value& cell : cells) {
            if (!areas.contains(Number(cell.as_object(), "sealLockId"))) continue;
            const int id = Number(cell.as_object(), "entityId");
            ++things[id];
            if (!(*this)["SpawnEventData"].contains(id)) continue;
            const json::object& spawn = (*this)["SpawnEventData"].at(id);
            const int times = Number(spawn, "cooldown") >= 0
                                  ? Number(spawn, "cooldown")
                                  : kSecondsOfPlay / spawn.at("interval").at(1).to_number<int>();
            AddShares(spawn.at("outputItems").as_object(), times, things);
        }
        return things;
    }

    /// Returns the total power of the creatures that players have after merging everything as far as possible.
    int PowerOf(std::map<int, double> things) {
        int power = 0;
        for (const auto& [id, share] : things) {
            int count = static_cast<int>(share);
            if (const auto merge = (*this)["MergeEventData"].find(id); merge != (*this)["MergeEventData"].end()) {
                const int merged = count / 5 * 2 + count % 5 / 3;
                things[Number(merge->second, "targetID")] += merged;
                count = count % 5 % 3;
            }
            const auto creature = (*this)["MonsterAttributesData"].find(id);
            if (creature != (*this)["MonsterAttributesData"].end())
                power += count * Number(creature->second, "dragonPower");
        }
        return power;
    }

    // --- tasks

    /// Adds the objects that players can get at home any number of times, from shops and producers.
    Ids EndlessAtHome(Ids ids = {}) {
        for (const auto& [table, key] : {std::pair("ShopData", "index"), {"BuildShopData", "buildingID"}}) {
            for (const auto& [id, row] : (*this)[table]) {
                const int currency = Number(row, "currency");
                if (Number(row, "type") != kInChapters && (currency == kGold || currency == kStone))
                    ids.insert(Number(row, key));
            }
        }
        for (const json::value& cell : cells) {
            if (CostsMoney(Number(cell.as_object(), "sealLockId"))) continue;
            const int id = Number(cell.as_object(), "entityId");
            for (const auto& [table, key] : {std::pair("HarvestEventData", "outputItems"),
                                             {"TapEventData", "mainOutputList"},
                                             {"SpawnEventData", "outputItems"}}) {
                const auto row = (*this)[table].find(id);
                if (row == (*this)[table].end()) continue;
                const int cooldown = Number(row->second, "cooldown");
                if (table == std::string_view("SpawnEventData") ? cooldown < 0 : cooldown > 0)
                    AddFrom(row->second, {key}, ids);
            }
        }
        ids.merge(YieldsOf(ids));
        return ids;
    }

    /// Returns the goods that the market sells for coins or stone, separately for each of its stocks. It has one of
    /// them each day.
    std::vector<Ids> MarketStocks() {
        const json::value market = Read("calendar/market.json");
        std::vector<Ids> stocks;
        for (const json::value& stock : market.at_pointer("/offers/0/stocks").as_array()) {
            Ids& ids = stocks.emplace_back();
            for (const json::value& good : stock.at("goods").as_array()) {
                const int currency = good.at("price").at(0).to_number<int>();
                if (currency == kGold || currency == kStone) AddNamed(good.at("reward"), ids);
            }
        }
        return stocks;
    }

    /// Calls `visit(thing, count, currency, price)` for each good of the market and of the offers of the week that
    /// consists of one kind of thing.
    template <class Visitor>
    static void ForEachSingleGoodOfTheWeek(Visitor visit) {
        json::array sellers = Read("calendar/market.json").at_pointer("/offers/0/stocks").as_array();
        std::ranges::copy(Read("calendar/offers_of_the_week.json").at("offers").as_array(),
                          std::back_inserter(sellers));
        for (const json::value& seller : sellers) {
            const json::value* goods = seller.as_object().if_contains("goods");
            for (const json::value& good : goods ? goods->as_array() : json::array()) {
                const auto number = [&](const char* key, int place) { return good.at(key).at(place).to_number<int>(); };
                if (good.at("reward").as_array().size() == 2)
                    visit(number("reward", 0), number("reward", 1), number("price", 0), number("price", 1));
            }
        }
    }

    bool IsTarget(const json::object& task, int object) {
        const json::value* tags = (*this)["MapObjectData"].at(object).if_contains("targetTag");
        return object == Number(task, "tragetIndex") ||
               (tags && std::ranges::count(tags->as_array(), json::value(Number(task, "targetTag"))) > 0);
    }

    bool Allows(TaskType type, int object) {
        using enum TaskType;
        if (type == Merge || type == FiveMerge || type == MergeOnDeathTrap)
            return (*this)["MergeEventData"].contains(object);
        if (type == Collect || type == PlaceMonster) return (*this)["HarvestEventData"].contains(object);
        if (type == Click) return (*this)["TapEventData"].contains(object);
        return type == Get || type == Have || type == WeatherChanged;
    }

    const json::array cells = Read("maps/Map_BaseCamp.json").at("playerDataList").as_array();
};

TEST(Economy, EveryObjectCanBeObtained) {
    Economy economy;
    EXPECT_THAT(economy.ObjectsThatNothingYields(), IsEmpty());
    economy["MergeEventData"].erase(10405);
    EXPECT_THAT(economy.ObjectsThatNothingYields(), ElementsAre(10406));
}

TEST(Economy, EverythingForSaleHasAPrice) {
    Economy economy;
    EXPECT_THAT(economy.WaresWithoutPrice(), IsEmpty());
    economy["MapObjectData"][kGemBubble].erase("price");
    EXPECT_THAT(economy.WaresWithoutPrice(), ElementsAre(kGemBubble));
}

TEST(Economy, ValuableThingsDisappearOnlyAfterAQuestion) {
    Economy economy;
    EXPECT_THAT(economy.GoneWithoutQuestion(), IsEmpty());
    economy["MapObjectData"][20203].erase("ensureSale");
    economy["MapObjectData"][60603].erase("ensureDelete");
    EXPECT_THAT(economy.GoneWithoutQuestion(), ElementsAre(20203, 60603));
}

TEST(Economy, ABargainCostsLessThanTheSameThingInTheShop) {
    Economy economy;
    EXPECT_THAT(economy.BargainsThatAreNone(), IsEmpty());
    economy["RandomShopData"][5]["basePrice"] = 90;
    economy["ShopData"][3003]["price"] = 15;
    economy["TapEventData"][40702]["needDiamond"] = 50;
    economy["TimedShopData"][9]["basePrice"] = 250;
    economy["TimedShopData"][10]["basePrice"] = 15;  // less than the market asks for the same egg
    EXPECT_THAT(economy.BargainsThatAreNone(), ElementsAre(40702, 50101, 50301, 50401, 50501));
}

TEST(Economy, NoWareCostsMoreThanItsParts) {
    Economy economy;
    EXPECT_THAT(economy.WaresDearerThanTheirParts(), IsEmpty());
    economy["RandomShopData"][1]["basePrice"] = 300;
    economy["ExpansionShopData"][7]["price"] = 200;  // dearer than nine flowers
    economy["TimedShopData"][8]["basePrice"] = 14;
    EXPECT_THAT(economy.WaresDearerThanTheirParts(), ElementsAre(10102, 10203, 10403, 20105));
}

TEST(Economy, BuyingMergingAndSellingNeverMakesAProfit) {
    Economy economy;
    EXPECT_THAT(economy.WaresThatPayForThemselves(), IsEmpty());
    economy["ShopData"][3001]["price"] = 25;
    economy["ShopData"][3002]["index"] = 10204;
    EXPECT_THAT(economy.WaresThatPayForThemselves(), ElementsAre(10204, 50101));
}

TEST(Economy, PricesAndTimesStayWithinReach) {
    Economy economy;
    EXPECT_THAT(economy.RowsThatRiseWithoutEnd(), IsEmpty());
    economy["ShopData"][3001].erase("priceLimit");
    economy["BuildShopData"][101]["costIncrease"] = 100;
    economy["BuildingData"][9440103]["timeIncrement"] = 30;
    EXPECT_THAT(economy.RowsThatRiseWithoutEnd(), ElementsAre(101, 3001, 9440103));
}

TEST(Economy, ChangingCoinsIntoStoneAndBackMakesNoProfit) {
    Economy economy;
    EXPECT_LE(economy.CoinsForOneCoinByWayOfStone(), 1);
    economy["RandomShopData"][17]["basePrice"] = 300;
    EXPECT_GT(economy.CoinsForOneCoinByWayOfStone(), 1);
}

TEST(Economy, TheEggsOnOpenLandSufficeToOpenTheNextArea) {
    Economy economy;
    EXPECT_THAT(economy.AreasOutOfReach(), IsEmpty());
    economy["SpawnEventData"][70001]["cooldown"] = 3;
    EXPECT_THAT(economy.AreasOutOfReach(), testing::Contains(108));
}

TEST(Economy, NoChapterIsWonByAHarvest) {
    Economy economy;
    EXPECT_THAT(economy.ChaptersThatWinThemselves(), IsEmpty());
    economy["LevelData"][3]["finishCondition"] = 10102;
    EXPECT_THAT(economy.ChaptersThatWinThemselves(), ElementsAre(3));
}

TEST(Economy, PaidCardsHaveTheChancesThatAreShown) {
    Economy economy;
    EXPECT_THAT(economy.ChaptersWithOtherCards(), IsEmpty());
    economy["LevelData"][3]["payReward1"] = economy["LevelData"][3]["payReward2"];
    EXPECT_THAT(economy.ChaptersWithOtherCards(), ElementsAre(3));
}

TEST(Economy, EveryTaskAtHomeCanBeDone) {
    Economy economy;
    EXPECT_THAT(economy.TasksThatCannotBeDone(), IsEmpty());
    economy["TaskData"][1501]["tragetIndex"] = 60603;  // an object that exists only in chapters
    economy["TaskData"][2507]["count"] = 5000;
    EXPECT_THAT(economy.TasksThatCannotBeDone(), ElementsAre(1501, 2507));
}

TEST(Economy, EveryMemberCanDoTheTasksOfTheAlliance) {
    Economy economy;
    EXPECT_THAT(economy.AllianceTasksThatCannotBeDone(), IsEmpty());
    // cannot be done every day, because players run out of land to purify
    economy["LeagueTaskData"][4]["targetType"] = static_cast<int>(TaskType::PurifyTerrain);
    economy["LeagueTaskData"][7]["tragetIndex"] = 60603;  // an object that exists only in chapters
    EXPECT_THAT(economy.AllianceTasksThatCannotBeDone(), ElementsAre(4, 7));
}

/// Evolution uses up several creatures, so the new creature must be stronger than any of them. With a permanent recipe,
/// it must be at least 1.6 times as strong, which is also the gain of most merges.
TEST(Economy, EvolutionMakesStrongerFighters) {
    Economy economy;
    const auto strength = [&](int id) { return Number(economy["MonsterAttributesData"].at(id), "fightingValue"); };
    const auto gain = [&](const json::object& recipe) {
        int strongest = 1;
        const json::array& creatures = recipe.at("material").as_array();
        for (std::size_t i = 0; i < creatures.size(); i += 2)
            strongest = std::max(strongest, strength(creatures[i].to_number<int>()));
        return strength(Number(recipe, "target")) / static_cast<double>(strongest);
    };
    for (const auto& [id, recipe] : economy["MonsterEvolveData"]) EXPECT_GE(gain(recipe), 1.6) << id;
    const json::value calendar = ShippedTables::Read("calendar/evolution.json");
    for (const json::value& recipe : calendar.at("recipes").as_array())
        EXPECT_GT(gain(recipe.as_object()), 1) << recipe;
}

TEST(Economy, MergingCreaturesRaisesTheirPower) {
    Economy economy;
    const Rows& creatures = economy["MonsterAttributesData"];
    for (const auto& [id, merge] : economy["MergeEventData"]) {
        if (!creatures.contains(id)) continue;
        EXPECT_GT(Number(creatures.at(Number(merge, "targetID")), "dragonPower"),
                  3 * Number(creatures.at(id), "dragonPower"))
            << id;
    }
}

}  // namespace
