/*
 * Collects from the shipped content which objects a player can be given and which objects these
 * can turn into. Tables are read from JSON when first asked for and then kept by row id. Lists of
 * columns say where each table names objects, and a recursive search gathers the ids from the
 * values there, following references to loot tables. The gifts found this way can serve as the
 * sources from which the yields are worked out.
 */
#include "config/shipped_tables.h"

#include <filesystem>

#include "engine/base/files.h"

namespace json = boost::json;

namespace {

constexpr int kLootTable = 2, kChapterShop = 1, kHomeMap = 0;

// Tables without the ending "Table", each with the columns that hand out objects. A column that a
// row lacks is skipped, so a misspelt name here goes unnoticed.
const ShippedTables::Columns kGivers{
    {"BuildShopData", {"buildingID", "buildTerrainID"}},
    {"RandomShopData", {"index"}},
    {"TimedShopData", {"items"}},
    {"LeagueShopData", {"index"}},
    {"PurchaseData", {"reward"}},
    {"TaskData", {"reward"}},
    {"ChainRewardData", {"reward"}},
    {"LevelData",
     {"freeReward1", "freeReward2", "payReward1", "payReward2", "payReward3", "payReward4", "payReward5",
      "challengeReward", "stageReward"}},
    {"WeatherData", {"windItems"}},
    {"TimedChestData", {"outputIndex"}},
    {"DailyChestsData", {"index"}},
    {"VIPData", {"eggsReward", "reward"}},
    {"RankData", {"rankChest", "reward"}},
    {"RankRewardData", {"reward1", "reward2", "reward3"}},
    {"PlunderRewardData", {"ItemList"}},
    {"MonsterEvolveData", {"target"}},
    {"LeagueGroupRewardData", {"ItemList"}},
    {"LeagueIndividualRewardData", {"ItemList"}},
    {"LeagueLeaderboardRewardData", {"ItemList"}},
    {"LeagueBossRankData", {"reward1", "reward2", "reward3"}},
    {"BossLevelData", {"output1", "output2", "output3", "output4"}},
    {"PassportData", {"ordinaryReward", "superReward"}},
    {"LotteryData", {"showOutput", "grandPrize", "stageOutput"}},
    {"HappinessLotteryGroup", {"output"}},
    {"HappinessReward", {"reward"}},
    {"HappinessShop", {"index"}},
    {"RenownData", {"freeReward", "rechargeReward"}},
};
// The rows of these tables carry the id of the object they describe, which is how YieldsOf matches
// them to its sources.
const ShippedTables::Columns kYields{
    {"MergeEventData", {"targetID", "extraItems1", "extraItems2", "extraItems3", "extraItems4", "extraItems5"}},
    {"TapEventData", {"mainOutputList", "otherOutputList", "extraOutputList"}},
    {"HarvestEventData", {"outputItems"}},
    {"SpawnEventData", {"outputItems"}},
    {"DestructEventData", {"outputItems", "extraOutputItems"}},
    {"MapObjectData", {"deadOutput", "isLevelComplete"}},
};
/// Keys whose numbers are not ids of objects.
const std::set<std::string_view> kNamesNothing{"target", "rate", "text", "islander"};

}  // namespace

// A missing key counts as 0, but a value that is no number throws.
int Number(const json::object& row, const char* key) {
    const json::value* value = row.if_contains(key);
    return value ? value->to_number<int>() : 0;
}

Rows& ShippedTables::operator[](const std::string& table) {
    const auto [found, isNew] = tables.try_emplace(table);
    if (!isNew) return found->second;
    const json::value rows = Read("tables/" + table + "Table.json");
    // Of several rows with the same id the last one stays, and rows without an id end up under 0.
    for (const json::value& row : rows.as_array()) found->second[Number(row.as_object(), "id")] = row.as_object();
    return found->second;
}

json::value ShippedTables::Read(const std::string& path) {
    return json::parse(ReadFile(SOURCE_DIR "/content/" + path), {}, {.allow_comments = true});
}

void ShippedTables::AddNamed(const json::value& value, Ids& ids) {
    // Smaller numbers are taken for counts, types or the like, not for objects.
    if (value.is_int64() && value.as_int64() >= kFirstObject) ids.insert(value.to_number<int>());
    if (const json::array* list = value.if_array()) {
        for (const json::value& each : *list) AddNamed(each, ids);
    }
    const json::object* record = value.if_object();
    if (!record) return;
    // A reference such as itemType 2 with itemIndex 8 stands for whatever row 8 of LootData gives,
    // so its own fields are not searched. The row must exist, and loot tables must not refer to
    // each other in a circle.
    if (Number(*record, "itemType") == kLootTable) {
        return AddNamed((*this)["LootData"].at(Number(*record, "itemIndex")).at("outputItems"), ids);
    }
    for (const auto& field : *record) {
        // This skips the whole value under such a key. It does not affect columns named in the
        // lists above, so "target" of MonsterEvolveData is still searched.
        if (!kNamesNothing.contains(field.key())) AddNamed(field.value(), ids);
    }
}

void ShippedTables::AddFrom(const json::object& row, const Keys& keys, Ids& ids) {
    for (const char* key : keys) {
        if (row.contains(key)) AddNamed(row.at(key), ids);
    }
}

void ShippedTables::AddFrom(const char* table, const Keys& keys, Ids& ids) {
    for (const auto& [id, row] : (*this)[table]) AddFrom(row, keys, ids);
}

void ShippedTables::AddFromFiles(const std::string& folder, Ids& ids) {
    // Each entry of the folder is parsed as JSON, so nothing else may lie there.
    for (const auto& file : std::filesystem::directory_iterator(SOURCE_DIR "/content/" + folder)) {
        AddNamed(Read(folder + "/" + file.path().filename().string()), ids);
    }
}

Ids ShippedTables::GiftsForHome() {
    Ids gifts;
    for (const char* folder : {"calendar", "activities"}) AddFromFiles(folder, gifts);
    for (const auto& [table, keys] : kGivers) AddFrom(table, keys, gifts);
    AddFrom((*this)["LevelData"].at(kHomeMap), {"windItems"}, gifts);
    for (const auto& [id, ware] : (*this)["ShopData"]) {
        // Wares without a type count as 0 and are therefore included.
        if (Number(ware, "type") != kChapterShop) AddFrom(ware, {"index"}, gifts);
    }
    return gifts;
}

// Repeats until a round adds no source. If 1 yields 2 and 2 yields 3, the first round finds 2, the
// second 3, and the third changes nothing. The result holds a given source only if something
// yields it. `copy` is put before the table names to select another set of tables.
Ids ShippedTables::YieldsOf(Ids sources, const std::string& copy) {
    Ids yields;
    // Starting one above the size makes the first round run.
    for (std::size_t before = sources.size() + 1; before != sources.size();) {
        before = sources.size();
        for (const auto& [table, keys] : kYields) {
            // AddFrom may load LootData during this loop, so adding a table must not invalidate
            // the rows of another.
            for (const auto& [id, row] : (*this)[copy + table]) {
                if (sources.contains(id)) AddFrom(row, keys, yields);
            }
        }
        sources.insert(yields.begin(), yields.end());
    }
    return yields;
}
