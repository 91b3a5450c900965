// Checks that players can use whatever they get, on the map where they get it.

#include <gmock/gmock.h>

#include "config/shipped_tables.h"

namespace {

namespace json = boost::json;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int kGold = 1, kStone = 2, kDiamonds = 3, kSoldForGold = 1, kOnlyRemoved = 2, kBrokenBySpirits = 2;
// its price in diamonds is in the `MergeEventData` of the merge that creates it, not in `TapEventData`
constexpr int kGemBubble = 73101;

/// A map, or all maps of one kind such as the chapters, and what players can do there. The island is not included.
struct Place {
    std::set<std::string> layouts;  ///< besides those that the tables of `givers` name
    /// table columns that list the objects given on this map; if empty, `GiftsForHome` lists the objects
    ShippedTables::Columns givers;
    std::string copy;  ///< prefix of the names of this map's tables
    Ids credits;       ///< currencies that players can earn on this map by tapping things
    bool removesAll;   ///< true if players can also remove things that cannot be sold
};
const Place kHome{{"Map_BaseCamp"}, {}, "", {kGold, kStone, kDiamonds}, true};
const Place kChapters{{"900"}, {{"LevelData", {"windItems", "levelSpawn"}}}, "", {kGold, kStone, kDiamonds}, false};
const Place kFestival{{}, {{"EventLevelData", {"windItems"}}}, "EventTemplate", {kGold, kStone}, false};
const Place kAnniversary{
    {"Map_ExpansionData"}, {{"ExpansionShopData", {"index"}}}, "", {kGold, kStone, kDiamonds}, true};

class Uses : public ShippedTables {
public:
    Ids GiftsThatAreLocked() {
        return Collect([&](const Place& place, Ids& locked) {
            for (const int id : GivenOn(place)) {
                if (Has("MapObjectData", id, "initLock")) locked.insert(id);
            }
        });
    }

    /// Returns the island's objects that are given on other maps, where they are useless.
    Ids GiftsThatBelongOnTheIsland() {
        return Collect([&](const Place& place, Ids& strangers) {
            for (const int id : GivenOn(place)) {
                if (id >= kFirstIslandObject) strangers.insert(id);
            }
        });
    }

    Ids LocksWithoutKey() {
        Ids locks;
        for (const auto& [id, row] : (*this)["MapObjectData"]) {
            if (id < kFirstIslandObject && id != kGemBubble && row.contains("initLock") &&
                !Has("TapEventData", id, "needDiamond"))
                locks.insert(id);
        }
        return locks;
    }

    Ids ThingsThatStayForEver() {
        return Collect([&](const Place& place, Ids& things) {
            for (const int id : AllOn(place)) {
                if (!IsOfUse(id, place)) things.insert(id);
            }
        });
    }

    Ids ThingsThatPayNothing() {
        return Collect([&](const Place& place, Ids& things) {
            for (const int id : AllOn(place)) {
                const int currency = Value(place.copy + "TapEventData", id, "itemType");
                if (currency >= kGold && currency <= kDiamonds && !place.credits.contains(currency)) things.insert(id);
            }
        });
    }

    Ids ChainsThatBreakOff() {
        std::set<std::pair<int, int>> steps;
        const auto step = [](const auto& row) { return std::pair(Number(row, "objectType"), Number(row, "level")); };
        for (const auto& [id, row] : (*this)["MapObjectData"]) steps.insert(step(row));
        Ids ends;
        for (const auto& [id, row] : (*this)["MapObjectData"]) {
            auto next = step(row);
            ++next.second;
            if (row.contains("canMerge") && steps.contains(next) && !(*this)["MergeEventData"].contains(id))
                ends.insert(id);
        }
        return ends;
    }

    /// Returns the wares that chapters and festival maps both sell. Buying such a ware would raise its price on all
    /// these maps.
    Ids WaresOfTwoShops() {
        Ids inChapters = WaresOf("LevelData"), shared;
        for (const int ware : WaresOf("EventLevelData")) {
            if (inChapters.contains(ware)) shared.insert(ware);
        }
        return shared;
    }

    /// Returns the chests with the same content as an earlier chest.
    Ids ChestsThatDifferInPriceOnly() {
        Ids contents, chests;
        for (const auto& [id, chest] : (*this)["TimedChestData"]) {
            if (!contents.insert(Number(chest, "outputIndex")).second) chests.insert(id);
        }
        return chests;
    }

    /// Returns the chests that do not always contain the reward that their unlock window names.
    Ids ChestsWithoutWhatTheyPromise() {
        std::map<int, int> promised;
        const auto nameOf = [&](int chest) { return Value("MapObjectData", chest, "name"); };
        for (const auto& [id, tap] : (*this)["TapEventData"]) {
            if (tap.contains("showReward")) promised[nameOf(id)] = Number(tap, "showReward");
        }
        Ids chests;
        for (const auto& [id, tap] : (*this)["TapEventData"]) {
            const auto promise = promised.find(nameOf(id));
            if (promise != promised.end() && SureOutput(tap) != promise->second) chests.insert(id);
        }
        return chests;
    }

    /// Returns the skins whose grade differs from that of the full-grown creature, or from that of the prize list which
    /// contains the skin.
    Ids SkinsOfAnotherGrade() {
        constexpr int kGrown = 10, kS = 5, kSS = 6;
        Ids skins;
        for (const auto& [id, skin] : (*this)["MonsterSkinData"]) {
            const int grown = Number(skin, "monsterType") * 100 + kGrown;
            if (Number(skin, "lotteryShow") != Value("MapObjectData", grown, "rarity")) skins.insert(id);
        }
        for (const auto& [prizes, grade] : {std::pair("skinOutputS", kS), {"skinOutputSS", kSS}}) {
            for (const json::value& id : (*this)["LotterySkinData"].at(1).at(prizes).as_array()) {
                const int skin = id.to_number<int>();
                if (Value("MonsterSkinData", skin, "lotteryShow") != grade) skins.insert(skin);
            }
        }
        return skins;
    }

    /// Returns the rewards of paid offers that contain coins or stone. Players would lose these if their storage were
    /// full.
    static std::vector<std::string> OffersForMoneyThatMayBeLost(const json::value& calendar) {
        std::vector<std::string> lost;
        if (const json::array* list = calendar.if_array()) {
            for (const json::value& each : *list)
                std::ranges::copy(OffersForMoneyThatMayBeLost(each), std::back_inserter(lost));
        }
        const json::object* record = calendar.if_object();
        if (!record) return lost;
        for (const auto& field : *record)
            std::ranges::copy(OffersForMoneyThatMayBeLost(field.value()), std::back_inserter(lost));
        if (!record->contains("product") || !record->contains("reward")) return lost;
        const json::array& reward = record->at("reward").as_array();
        for (std::size_t i = 0; i < reward.size(); i += 2) {
            if (reward[i] == kGold || reward[i] == kStone) lost.push_back(json::serialize(reward));
        }
        return lost;
    }

private:
    /// Returns the bonus object that every tap yields; 0 if there is none.
    static int SureOutput(const json::object& tap) {
        constexpr int kHighestDraw = 10'000;
        if (!tap.contains("extraOutputList") || Number(tap, "extraOutputRate") <= kHighestDraw) return 0;
        const json::object& bonus = tap.at("extraOutputList").as_object();
        return bonus.contains("rateLootList") ? 0 : Number(bonus.at("defaultLoot").as_object(), "itemIndex");
    }

    template <class Look>
    Ids Collect(Look look) {
        Ids ids;
        for (const Place* place : {&kHome, &kChapters, &kFestival, &kAnniversary}) look(*place, ids);
        return ids;
    }

    bool Has(const std::string& table, int id, const char* key) {
        const auto row = (*this)[table].find(id);
        return row != (*this)[table].end() && row->second.contains(key);
    }
    int Value(const std::string& table, int id, const char* key) {
        return Has(table, id, key) ? Number((*this)[table].at(id), key) : 0;
    }

    Ids WaresOf(const char* chapters) {
        Ids wares;
        for (const auto& [id, chapter] : (*this)[chapters]) {
            if (!chapter.contains("productList")) continue;
            for (const auto& ware : chapter.at("productList").as_array()) wares.insert(ware.to_number<int>());
        }
        return wares;
    }

    Ids LaidOn(const Place& place) {
        std::set<std::string> layouts = place.layouts;
        for (const auto& [table, keys] : place.givers) {
            for (const auto& [id, row] : (*this)[table]) {
                if (row.contains("fileName")) layouts.emplace(row.at("fileName").as_string());
            }
        }
        Ids things;
        for (const std::string& layout : layouts) AddNamed(Read("maps/" + layout + ".json"), things);
        return things;
    }

    /// Returns everything that players can get on the map, except things that merely lie there from the beginning.
    Ids GivenOn(const Place& place) {
        Ids things = place.givers.empty() ? GiftsForHome() : Ids();
        for (const auto& [table, keys] : place.givers) {
            AddFrom(table, keys, things);
            for (const int ware : WaresOf(table)) things.insert(Value("ShopData", ware, "index"));
        }
        Ids sources = LaidOn(place);
        sources.insert(things.begin(), things.end());
        things.merge(YieldsOf(sources, place.copy));
        return things;
    }

    Ids AllOn(const Place& place) {
        Ids things = GivenOn(place);
        things.merge(LaidOn(place));
        return things;
    }

    /// True if players can use the thing on this map, or get rid of it.
    bool IsOfUse(int id, const Place& place) {
        if (kThingsWithACodeOfTheirOwn.contains(id) || kHouses.contains(Value("MapObjectData", id, "objectType")))
            return true;
        const std::string tap = place.copy + "TapEventData";
        const int canSell = Value("MapObjectData", id, "canSell");
        return (*this)["MonsterAttributesData"].contains(id) ||
               (Has("MapObjectData", id, "canMerge") && (*this)["MergeEventData"].contains(id)) ||
               canSell == kSoldForGold || (canSell == kOnlyRemoved && place.removesAll) ||
               Has("MapObjectData", id, "liveTime") || Value("MapObjectData", id, "destructType") == kBrokenBySpirits ||
               Value("SpawnEventData", id, "cooldown") < 0 || Has("HarvestEventData", id, "cooldown") ||
               (IsOpen(id) && (Has(tap, id, "isDestroy") || Has(tap, id, "cooldown")));
    }
    bool IsOpen(int id) { return !Has("MapObjectData", id, "initLock") || Has("TapEventData", id, "needDiamond"); }

    // kinds of buildings in which creatures sleep, or which raise the limit of stone or coins
    inline static const Ids kHouses{301, 302, 303};
    /// Objects whose use is defined in the code, not in the tables, such as the outpost and the butler.
    inline static const Ids kThingsWithACodeOfTheirOwn{70042, 70049, 70050, 70051, 70056, 70101,
                                                       70102, 70103, 70104, 73201, 80401};
};

TEST(Uses, GiftsAreNeverLocked) {
    Uses tables;
    EXPECT_THAT(tables.GiftsThatAreLocked(), IsEmpty());
    tables["MapObjectData"][40401]["initLock"] = true;
    EXPECT_THAT(tables.GiftsThatAreLocked(), ElementsAre(40401));
}

TEST(Uses, ObjectsOfTheIslandAreGivenOnlyThere) {
    Uses tables;
    EXPECT_THAT(tables.GiftsThatBelongOnTheIsland(), IsEmpty());
    tables["ShopData"][3007]["index"] = 92101;
    EXPECT_THAT(tables.GiftsThatBelongOnTheIsland(), ElementsAre(92101, 92701));
}

TEST(Uses, EveryLockedObjectCanBeUnlocked) {
    Uses tables;
    EXPECT_THAT(tables.LocksWithoutKey(), IsEmpty());
    tables["MapObjectData"][40101]["initLock"] = true;
    EXPECT_THAT(tables.LocksWithoutKey(), ElementsAre(40101));
}

TEST(Uses, EveryObjectCanBeUsedOrRemoved) {
    Uses tables;
    EXPECT_THAT(tables.ThingsThatStayForEver(), IsEmpty());
    tables["MapObjectData"][40101]["initLock"] = true;
    tables["MapObjectData"][70002].erase("canSell");
    tables["MapObjectData"][92701].erase("canSell");
    tables["ShopData"][3007]["index"] = 92101;
    EXPECT_THAT(tables.ThingsThatStayForEver(), ElementsAre(40101, 70002, 92701));
}

TEST(Uses, TapsPayOnlyCurrenciesOfTheirMap) {
    Uses tables;
    EXPECT_THAT(tables.ThingsThatPayNothing(), IsEmpty());
    tables["EventTemplateTapEventData"][20204] = tables["TapEventData"][20204];
    EXPECT_THAT(tables.ThingsThatPayNothing(), Contains(10501));
}

TEST(Uses, EveryMergeHasANextStep) {
    Uses tables;
    EXPECT_THAT(tables.ChainsThatBreakOff(), IsEmpty());
    tables["MergeEventData"].erase(10502);
    EXPECT_THAT(tables.ChainsThatBreakOff(), ElementsAre(10502));
}

TEST(Uses, ShopsShareNoWaresAndChestsDifferInContent) {
    Uses tables;
    EXPECT_THAT(tables.WaresOfTwoShops(), IsEmpty());
    tables["EventLevelData"].begin()->second["productList"] = boost::json::array{1002};
    EXPECT_THAT(tables.WaresOfTwoShops(), ElementsAre(1002));

    EXPECT_THAT(tables.ChestsThatDifferInPriceOnly(), IsEmpty());
    tables["TimedChestData"][2]["outputIndex"] = tables["TimedChestData"][1]["outputIndex"];
    EXPECT_THAT(tables.ChestsThatDifferInPriceOnly(), ElementsAre(2));
}

TEST(Uses, PaidGoodsAreNotLostWhenStoresAreFull) {
    for (const char* file :
         {"offers_of_the_week", "offers_of_three_days", "island_offers", "chain_gift", "sign_in_calendar"})
        EXPECT_THAT(Uses::OffersForMoneyThatMayBeLost(Uses::Read(std::string("calendar/") + file + ".json")),
                    IsEmpty());
    const json::value coins = json::parse(R"([{"offers": [{"product": 1, "reward": [3, 60, 1, 300]}]}])");
    EXPECT_THAT(Uses::OffersForMoneyThatMayBeLost(coins), ElementsAre("[3,60,1,300]"));
}

TEST(Uses, AChestAlwaysContainsThePromisedObject) {
    Uses tables;
    EXPECT_THAT(tables.ChestsWithoutWhatTheyPromise(), IsEmpty());
    tables["TapEventData"][40201].erase("extraOutputList");
    tables["TapEventData"][40703]["extraOutputRate"] = 10'000;
    EXPECT_THAT(tables.ChestsWithoutWhatTheyPromise(), ElementsAre(40201, 40703));
}

TEST(Uses, ASkinHasTheGradeOfItsGrownCreature) {
    Uses tables;
    EXPECT_THAT(tables.SkinsOfAnotherGrade(), IsEmpty());
    tables["MonsterSkinData"][5191]["lotteryShow"] = 5;
    tables["LotterySkinData"][1]["skinOutputSS"] = json::array{5011};
    EXPECT_THAT(tables.SkinsOfAnotherGrade(), ElementsAre(5011, 5191));
}

}  // namespace
