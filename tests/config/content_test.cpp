/*
 * Reads the shipped JSON tables directly and compares them with each other, with the text files,
 * with a C++ header and with numbers written down here. Two large lists hold the rules: kLinks
 * says which column must contain ids of which table, and kLists says how long a list has to be.
 * Targets collects the known ids, CheckLinks and CheckLists walk through the rows, and both are
 * applied again to the festival copy of a table where there is one. Only the first test goes
 * through the game's own loader, and it demands that nothing is logged.
 */
#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <filesystem>
#include <set>
#include <sstream>

#include "config/dm_data_id.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/resources/res_mgr.h"
#include "core/resources/table_data_event_mgr.h"
#include "engine/base/files.h"
#include "engine/base/log.h"

// Checks that all shipped tables load, and that their rows refer only to things that exist.

namespace {
// Ends with a slash, because folder names are appended directly.
const std::string kContent = SOURCE_DIR "/content/";

// Comments are allowed in the files. The top level must be an array; anything else throws, and the
// running test fails.
boost::json::array RowsOf(const std::string& path) {
    return boost::json::parse(ReadFile(path), {}, {.allow_comments = true}).as_array();
}
// The name is given without its ending, so "LootData" reads tables/LootDataTable.json. The file is
// parsed again on each call, so keep the result if it is needed more than once.
boost::json::array Table(const std::string& name) {
    return RowsOf(kContent + "tables/" + name + "Table.json");
}

using Ids = std::set<int>;
/// Returns the ids of all rows that have this key.
Ids IdsOf(const std::string& table, const char* key = "id") {
    Ids ids;
    for (const auto& row : Table(table)) {
        // The key only selects rows, while the number always comes from "id".
        // IdsOf("MapObjectData", "detachGrid") thus gives the ids of the objects that have a
        // detachGrid, whatever its value. Since the result is a set, a repeated id goes unnoticed.
        if (row.as_object().contains(key)) ids.insert(static_cast<int>(row.at("id").as_int64()));
    }
    return ids;
}
// `a` is taken by value, so the caller's set stays as it was.
Ids Together(Ids a, const Ids& b) {
    a.insert(b.begin(), b.end());
    return a;
}
// Joins the ids of all JSON files in the folder. An id counts as known if at least one file has
// it, even if others lack it.
Ids TextIds() {
    Ids ids;
    for (const auto& file : std::filesystem::directory_iterator(kContent + "texts")) {
        if (file.path().extension() != ".json") continue;
        for (const auto& row : RowsOf(file.path())) {
            ids.insert(static_cast<int>(row.at("id").as_int64()));
        }
    }
    return ids;
}

/// The form in which a value contains ids. `Each` is a list of ids, `Pairs` a list of ids with their counts.
enum class Form { One, Each, Pairs, SecondOfTriples, Loot };

// One rule: in each of these columns, every id must be found in `target`. The target is the name
// of a table or one of the mixed sets that Targets builds, such as "item".
struct Link {
    const char* table;
    std::vector<const char*> keys;
    Form form;
    const char* target;
};

// A table appears several times when its columns differ in form or target. For example, the first
// MergeEventData entry demands that both "id" and "targetID" are ids in MapObjectData. A key that
// a row doesn't have is skipped, so a misspelt key here would check nothing. Add an entry when a
// new column refers to other rows.
const std::vector<Link> kLinks{
    {"MapObjectData", {"name", "describe"}, Form::One, "text"},
    {"MapObjectData", {"deadOutput"}, Form::Loot, "object"},
    {"MergeEventData", {"id", "targetID"}, Form::One, "object"},
    {"MergeEventData",
     {"props", "extraItems1", "extraItems2", "extraItems3", "extraItems4", "extraItems5"},
     Form::Loot,
     "object"},
    {"TapEventData", {"id", "showReward"}, Form::One, "object"},
    {"TapEventData", {"itemType"}, Form::One, "VariableData"},
    {"TapEventData", {"mainOutputList", "otherOutputList", "extraOutputList"}, Form::Loot, "object"},
    {"SpawnEventData", {"id"}, Form::One, "object"},
    {"SpawnEventData", {"outputItems"}, Form::Loot, "object"},
    {"HarvestEventData", {"id"}, Form::One, "object"},
    {"HarvestEventData", {"outputItems"}, Form::Loot, "object"},
    {"DestructEventData", {"id"}, Form::One, "object"},
    {"DestructEventData", {"outputItems", "extraOutputItems"}, Form::Loot, "object"},
    {"LootData", {"outputItems"}, Form::Loot, "object"},
    {"EggsEventData", {"id"}, Form::One, "object"},
    {"EggsEventData", {"copyList"}, Form::Each, "text"},
    {"NonObjectData", {"id"}, Form::One, "VariableData"},
    {"LifePowerData", {"id"}, Form::One, "object"},
    {"BuildingAttributesData", {"id"}, Form::One, "object"},
    {"MapUnlockData", {"purchaseID"}, Form::One, "PurchaseData"},
    {"MapUnlockData", {"commentReward"}, Form::Pairs, "item"},
    {"ExpansionMapUnlockData", {"needItems"}, Form::One, "object"},
    {"WeatherData", {"windItems"}, Form::Loot, "floating object"},
    {"MonsterAttributesData", {"id"}, Form::One, "object"},
    {"MonsterAttributesData", {"bulletId"}, Form::One, "BulletInfoData"},
    {"MonsterAttributesData", {"yokeTag"}, Form::Each, "YokeBonusData"},
    {"MonsterEvolveData", {"target"}, Form::One, "MonsterAttributesData"},
    {"MonsterEvolveData", {"material", "evolveMaterial"}, Form::Pairs, "item"},
    {"MonsterPortalData", {"id"}, Form::One, "SpawnEventData"},
    {"MonsterSkinData", {"name", "describe", "story"}, Form::One, "text"},
    {"MonsterSkinPieceData", {"name", "describe"}, Form::One, "text"},
    {"YokeBonusData", {"yokeName", "describeText", "yokeDetail"}, Form::One, "text"},
    {"EnemyData", {"id"}, Form::One, "object"},
    {"EnemyData", {"deadLandID"}, Form::One, "DeadLandData"},
    {"EnemyData", {"bulletId"}, Form::One, "BulletInfoData"},
    {"BossAttributesData", {"bossId"}, Form::One, "MonsterAttributesData"},
    {"BossAttributesData", {"bulletId"}, Form::One, "BulletInfoData"},
    {"BossLevelData", {"id", "bossId"}, Form::One, "BossAttributesData"},
    {"BossLevelData", {"output1", "output2"}, Form::Loot, "object"},
    {"BossLevelData", {"output3", "output4"}, Form::Pairs, "item"},
    {"ChainGroupData", {"name"}, Form::One, "text"},
    {"ChainGroupData", {"items"}, Form::Each, "ChainTypeData"},
    {"ChainTypeData", {"name"}, Form::One, "text"},
    {"ChainTypeData", {"ilustrationID"}, Form::One, "ChainGroupData"},
    {"ChainTypeData", {"illustrationList"}, Form::Each, "object"},
    {"ChainRewardData", {"nextId"}, Form::One, "ChainRewardData"},
    {"ChainRewardData", {"condition"}, Form::One, "object"},
    {"ChainRewardData", {"reward"}, Form::Pairs, "item"},
    {"TaskData", {"nextTask"}, Form::One, "TaskData"},
    {"TaskData", {"tragetIndex"}, Form::One, "object"},
    {"TaskData", {"describe", "helpText", "tagText"}, Form::One, "text"},
    {"TaskData", {"reward"}, Form::Loot, "object"},
    {"LevelData", {"name"}, Form::One, "text"},
    {"LevelData", {"finishCondition", "stageReward"}, Form::One, "object"},
    {"LevelData", {"unlockLevelList"}, Form::Each, "LevelData"},
    {"LevelData", {"productList"}, Form::Each, "ShopData"},
    {"LevelData", {"taskList"}, Form::Each, "TaskData"},
    {"LevelData", {"chestList"}, Form::Each, "TimedChestData"},
    {"LevelData", {"rewardShow"}, Form::Each, "item"},
    {"LevelData", {"windItems"}, Form::Loot, "floating object"},
    {"LevelData", {"levelSpawn", "freeReward1"}, Form::Loot, "object"},
    {"EventLevelData", {"name"}, Form::One, "text"},
    {"EventLevelData", {"productList"}, Form::Each, "ShopData"},
    {"EventLevelData", {"taskList"}, Form::Each, "TaskData"},
    {"EventLevelData", {"windItems"}, Form::Loot, "floating festival object"},
    {"TimedChestData", {"outputIndex"}, Form::One, "object"},
    {"TipsData", {"title"}, Form::One, "text"},
    {"TipsData", {"desList"}, Form::Each, "text"},
    {"TutorialTableData", {"skipIndex"}, Form::One, "TutorialTableData"},
    {"TutorialTableData", {"speakIndex", "title"}, Form::One, "text"},
    {"PassportData", {"ordinaryReward", "superReward"}, Form::Pairs, "festival item"},
    {"PassportActivationData", {"productId"}, Form::One, "ProductIdData"},
    {"ExchangeActivityTaskData", {"needItem"}, Form::Pairs, "item"},
    {"HappinessReward", {"unlockIds", "previousIds"}, Form::Each, "HappinessReward"},
    {"HappinessReward", {"reward"}, Form::Pairs, "item"},
    {"HappinessShop", {"index"}, Form::One, "object"},
    {"HappinessShop", {"price"}, Form::Pairs, "item"},
    {"HappinessLottery", {"showOutput"}, Form::Each, "item"},
    {"LotteryData", {"grandPrize"}, Form::Each, "festival object"},
    {"LotteryData", {"stageOutput"}, Form::SecondOfTriples, "festival item"},
    {"GreenHillData", {"id", "destroyOutput"}, Form::One, "object"},
    {"GreenHillData", {"createReward"}, Form::Pairs, "VariableData"},
    {"GreenHillChainTypeData", {"name"}, Form::One, "text"},
    {"GreenHillChainTypeData", {"illustrationList"}, Form::Each, "GreenHillData or object"},
    {"GreenHillMapUnlockData", {"needRole"}, Form::One, "CharacterDate"},
    {"GreenHillMapUnlockData", {"purchaseID"}, Form::One, "PurchaseData"},
    {"BuildingData", {"buildingId", "targetItem"}, Form::One, "object"},
    {"BuildingData", {"output", "extraOutput", "consumable"}, Form::Pairs, "object"},
    {"BuildingData", {"factoryOutput"}, Form::Loot, "object"},
    {"BaseData", {"id", "needItem", "targetItem"}, Form::One, "object"},
    {"CropData", {"id"}, Form::One, "GreenHillData"},
    {"CropData", {"output"}, Form::Loot, "object"},
    {"ChestData", {"id"}, Form::One, "object"},
    {"ChestData", {"otherOutput"}, Form::Loot, "object"},
    {"ObstacleData", {"obstacleOutput", "otherOutput"}, Form::Loot, "object"},
    {"CharacterDate", {"id"}, Form::One, "GreenHillData"},
    {"CharacterDate", {"reward"}, Form::Pairs, "item"},
    {"OrderData", {"reward"}, Form::Pairs, "object"},
    {"RenownData", {"freeReward", "rechargeReward"}, Form::Pairs, "item"},
    {"ShopData", {"index", "unlockNeedItemID"}, Form::One, "object"},
    {"BuildShopData", {"buildingID", "buildTerrainID"}, Form::One, "object"},
    {"ExpansionShopData", {"index"}, Form::One, "object"},
    {"RandomShopData", {"index", "needItemID"}, Form::One, "object"},
    {"TimedShopData", {"items"}, Form::Loot, "object"},
    {"PurchaseData", {"productId"}, Form::One, "ProductIdData"},
    {"PurchaseData", {"unlock"}, Form::One, "MapUnlockData"},
    {"PurchaseData", {"productName", "tagName", "priceText"}, Form::One, "text"},
    {"ProductIdData", {"priceText"}, Form::One, "text"},
    {"LeagueShopData", {"index"}, Form::One, "object"},
    {"LeagueTaskData", {"tragetIndex"}, Form::One, "object"},
    {"LeagueTaskData", {"name", "describe"}, Form::One, "text"},
    {"LeagueGroupRewardData", {"ItemList"}, Form::Pairs, "item"},
    {"LeagueIndividualRewardData", {"ItemList"}, Form::Pairs, "item"},
    {"LeagueLeaderboardRewardData", {"ItemList"}, Form::Pairs, "item"},
    {"LeagueBossRankData", {"reward1"}, Form::Pairs, "item"},
    {"LeagueRankData", {"reward1"}, Form::Pairs, "item"},
    {"VIPData", {"eggsReward", "reward"}, Form::Pairs, "object"},
    {"RankData", {"rankChest"}, Form::One, "object"},
    {"RankData", {"reward"}, Form::Loot, "object"},
    {"RankData", {"name"}, Form::One, "text"},
    {"RankRewardData", {"rangeText"}, Form::One, "text"},
    {"PlunderRewardData", {"ItemList"}, Form::Loot, "object"},
    {"HeadIconData", {"describe"}, Form::One, "text"},
    {"HeadBoxData", {"describe"}, Form::One, "text"},
    {"VariableData", {"name", "describe"}, Form::One, "text"},
};

// Zero can't be mistaken for a real length, because CheckLists skips empty lists before it looks
// at the length.
constexpr std::size_t kRange = 0;  // special `length`: the list contains a minimum and a maximum

/// Lists whose elements the game reads by their index.
struct Lists {
    // As in Link, the name is that of the ordinary table; the festival copy is checked with the
    // same entry.
    const char* table;
    std::vector<const char*> keys;
    // The exact number of elements, or kRange.
    std::size_t length;
};

// Lengths count elements, not pairs. The "material" of MonsterEvolveData has length 6 here and the
// form Pairs in kLinks, which makes three ids, each with its count.
const std::vector<Lists> kLists{
    {"MapObjectData", {"liveTime"}, kRange},
    {"MapObjectData", {"area"}, 2},
    {"MergeEventData",
     {"extraItemCount1", "extraItemCount2", "extraItemCount3", "extraItemCount4", "extraItemCount5"},
     kRange},
    {"TapEventData", {"outputCount", "mainOutputCount", "otherOutputCount", "clickTimes"}, kRange},
    {"SpawnEventData", {"count", "interval"}, kRange},
    {"DestructEventData", {"outputCount", "extraOutputCount"}, kRange},
    {"NonObjectData", {"num"}, kRange},
    {"WeatherData", {"windOutputSpeed", "windOutputInterval", "windOutputCount", "windInterval"}, kRange},
    {"LevelData", {"windOutputSpeed", "windOutputInterval", "windOutputCount", "windInterval"}, kRange},
    {"LevelData", {"cameraPos"}, 2},
    {"LevelData", {"rewardShow"}, 3},
    {"LevelData", {"challengeReward"}, 6},
    {"EventLevelData", {"windOutputSpeed", "windOutputInterval", "windOutputCount", "windInterval"}, kRange},
    {"EventLevelData", {"cameraPos"}, 2},
    {"MonsterAttributesData", {"attackDistance"}, kRange},
    {"MonsterAttributesData", {"targetPos"}, 2},
    {"MonsterAttributesData", {"diagram"}, 5},
    {"MonsterEvolveData", {"material"}, 6},
    {"MonsterEvolveData", {"evolveMaterial"}, 2},
    {"EnemyData", {"attackDistance"}, kRange},
    {"BossAttributesData", {"attackDistance"}, kRange},
    {"BossLevelData", {"count1", "count2"}, kRange},
    {"BossLevelData", {"output3", "output4"}, 2},
    {"AllianceScienceData", {"singleCost"}, 2},
    {"LeagueBossRankData", {"range"}, kRange},
    {"LeagueRankData", {"range"}, kRange},
    {"RankData", {"count"}, kRange},
    {"RankRewardData", {"range"}, kRange},
    {"VIPData", {"eggsReward", "reward"}, 2},
    {"TimedShopData", {"buyCount"}, kRange},
    {"ExchangeActivityTaskData", {"needItem"}, 2},
    {"HappinessReward", {"reward"}, 2},
    {"HappinessShop", {"price"}, 4},
    {"LotteryData", {"grandPrize"}, 3},
    {"BuildingData", {"factoryOutputCount"}, kRange},
    {"CropData", {"materialCount"}, kRange},
    {"ChestData", {"cropCount", "materialCount", "characterCount", "otherOutputCount"}, kRange},
    {"ObstacleData", {"cropCount", "characterCount", "obstacleCount", "otherOutputCount"}, kRange},
    {"OrderData", {"characterLevel"}, kRange},
};

// The festival has copies of some tables only. For "MapObjectData" this looks for
// EventTemplateMapObjectDataTable.json.
bool HasFestivalCopy(const std::string& table) {
    return std::filesystem::exists(kContent + "tables/EventTemplate" + table + "Table.json");
}

// The table is passed separately from the rule, because the festival copy has another name but the
// same rule.
void CheckLists(const std::string& table, const Lists& lists) {
    for (const auto& row : Table(table)) {
        for (const char* key : lists.keys) {
            const auto* value = row.as_object().if_contains(key);
            // A missing key and an empty list are both fine; the length matters only once there
            // are elements.
            if (!value || value->as_array().empty()) continue;
            const auto& list = value->as_array();
            const std::string place = table + ": " + key + " in row " + boost::json::serialize(row);
            // A range needs exactly two elements. The whole row goes into the message, since some
            // tables are hard to search by id alone.
            EXPECT_EQ(list.size(), lists.length == kRange ? 2 : lists.length) << place;
            if (lists.length != kRange) continue;
            // Minimum and maximum may be equal. Both are read as double, so whole numbers and
            // decimals can be mixed. This line also runs after a wrong length: a list with the
            // single value 5 is reported above and then compared with itself.
            EXPECT_LE(list.front().to_number<double>(), list.back().to_number<double>()) << place;
        }
    }
}

// Maps each target name used in kLinks to the ids it accepts. The mixed sets have to be entered
// before the loop at the end, because the loop takes every name that is still unknown for a table
// and would look for a file of that name.
std::map<std::string, Ids> Targets() {
    std::map<std::string, Ids> targets{{"text", TextIds()}, {"object", IdsOf("MapObjectData")}};
    // An item is either an object or a row of VariableData. This builds on the "object" set and so
    // must come after it; "festival item" depends on "festival object" in the same way.
    targets["item"] = Together(targets["object"], IdsOf("VariableData"));
    targets["festival object"] = IdsOf("EventTemplateMapObjectData");
    // Floating objects are those that have the key detachGrid.
    targets["floating object"] = IdsOf("MapObjectData", "detachGrid");
    targets["floating festival object"] = IdsOf("EventTemplateMapObjectData", "detachGrid");
    targets["festival item"] = Together(targets["festival object"], IdsOf("VariableData"));
    targets["GreenHillData or object"] = Together(IdsOf("GreenHillData"), targets["object"]);
    for (const Link& link : kLinks) {
        // The check for a known name also means that a table with many links to it is read only
        // once here.
        if (!targets.contains(link.target)) targets[link.target] = IdsOf(link.target);
    }
    return targets;
}

/// Calls `call` for each id in the value. `isLootTable` is true if this is the id of a loot table.
void ForEachId(const boost::json::value& value, Form form, const std::function<void(int id, bool isLootTable)>& call) {
    // Throws if the value is not a whole number, so a decimal or a string in an id column fails
    // the test as well.
    const auto number = [](const boost::json::value& v) { return static_cast<int>(v.as_int64()); };
    if (form == Form::One) {
        // In a single value, zero or less means that there is no reference. The other forms have
        // no such exception: a 0 in a list or a loot entry must exist as an id.
        if (number(value) > 0) call(number(value), false);
    } else if (form == Form::Loot) {
        const auto entry = [&](const boost::json::value& v) {
            // in an entry of this type, `itemIndex` is a `GreenHillData::tag` instead of an id
            constexpr int kLevelOfAChain = 4;
            if (number(v.at("itemType")) == kLevelOfAChain) return;
            // Type 2 refers to another loot table. It isn't followed from here; the rows of
            // LootData have their own entry in kLinks, so their contents are checked there.
            call(number(v.at("itemIndex")), number(v.at("itemType")) == 2);
        };
        // Both parts are optional. A loot value with neither of them contains no ids and passes.
        if (const auto* last = value.as_object().if_contains("defaultLoot")) entry(*last);
        if (const auto* list = value.as_object().if_contains("rateLootList")) {
            for (const auto& each : list->as_array()) entry(each);
        }
    } else {
        const auto& list = value.as_array();
        // The step is the number of elements that belong to one id: 1 for Each, 2 for Pairs and 3
        // for SecondOfTriples.
        const std::size_t step = form == Form::Each ? 1 : form == Form::Pairs ? 2 : 3;
        // An incomplete group is reported, but the loop still runs. Five elements as Pairs leave a
        // remainder of 1, and the ids at 0, 2 and 4 are checked nevertheless.
        EXPECT_EQ(list.size() % step, 0u) << boost::json::serialize(value);
        // Triples start at index 1, so a list of six elements gives the ids at 1 and 4. Pairs
        // start at 0 and give those at 0, 2 and 4.
        for (std::size_t i = step == 3 ? 1 : 0; i < list.size(); i += step) call(number(list[i]), false);
    }
}

/// Checks that all ids in the link's columns exist. `prefix` is "EventTemplate" for the festival's tables, else empty.
void CheckLinks(const std::string& table, const Link& link, const std::map<std::string, Ids>& targets,
                const std::string& prefix) {
    // In a festival table, "object" means the festival's own objects. All other targets stay the
    // same, so texts, for example, are looked up in the shared set.
    const std::string target = prefix.empty() || std::string(link.target) != "object" ? link.target : "festival object";
    for (const auto& row : Table(table)) {
        for (const char* key : link.keys) {
            const auto* value = row.as_object().if_contains(key);
            if (!value) continue;
            ForEachId(*value, link.form, [&](int id, bool isLootTable) {
                // An id of a loot table is looked up in LootData, whatever the link's target is.
                // The caller has to put that set into `targets`, because `at` throws for a missing
                // name.
                const Ids& known = isLootTable ? targets.at("LootData") : targets.at(target);
                EXPECT_TRUE(known.contains(id))
                    << table << ": " << key << " " << id << " is no " << (isLootTable ? "LootData" : target)
                    << " in row " << boost::json::serialize(row);
            });
        }
    }
}
}  // namespace

TEST(Content, EveryTableLoadsWithoutComplaint) {
    std::vector<std::string> log;
    // The folder must be known before ResMgr::Init runs.
    Folders::content = SOURCE_DIR "/content";
    ResMgr::Init();
    // From here on, each message of any kind is collected. The text is copied, because the view
    // need not be valid after the call.
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) { log.emplace_back(text); });
    // Binding the events more than once must not cause a message either.
    for (int i = 0; i < 3; ++i) TableDataEventMgr::BindAllEvent();
    TableDataMgr::LoadAllData();
// Expands to one check for each festival table: it calls the table's getter and expects at least
// one row. The log is examined afterwards, so complaints from these getters count too.
#define LOAD_FESTIVAL(Row) EXPECT_FALSE(TableDataMgr::EventTemplate##Row##Table().GetAllData().empty());
    FESTIVAL_TABLES(LOAD_FESTIVAL)
    EXPECT_THAT(log, testing::IsEmpty());
    // The callback refers to the local `log` and has to be removed before that is destroyed. The
    // checks above are EXPECTs, which don't leave the test early, so this line is reached when
    // they fail.
    SetLogCallback(nullptr);
}

TEST(Content, EverythingThatRowsReferToExists) {
    auto targets = Targets();
    // No link names LootData as its target, so Targets doesn't include it, but loot entries of
    // type 2 need it.
    targets["LootData"] = IdsOf("LootData");
    // The last step of a guide refers to a next step that has no row. Accept these references.
    for (const auto& row : Table("TutorialTableData")) {
        // A row with id 10 and nextStepCount 1 makes 11 an accepted id. For steps in the middle of
        // a guide this adds nothing new, because the next row exists anyway.
        const auto next = row.at("id").as_int64() + row.at("nextStepCount").as_int64();
        targets["TutorialTableData"].insert(static_cast<int>(next));
    }
    for (const Link& link : kLinks) {
        CheckLinks(link.table, link, targets, "");
        if (HasFestivalCopy(link.table)) {
            // The prefix makes CheckLinks look up festival objects in place of ordinary ones.
            CheckLinks(std::string("EventTemplate") + link.table, link, targets, "EventTemplate");
        }
    }
}

TEST(Content, ListsHaveTheLengthThatTheGameReads) {
    // Ordinary tables are always checked, and their festival copies only where the file exists.
    for (const Lists& lists : kLists) {
        CheckLists(lists.table, lists);
        if (HasFestivalCopy(lists.table)) CheckLists(std::string("EventTemplate") + lists.table, lists);
    }
}

TEST(Content, IslandObjectsHaveTheirGroupInBothTables) {
    std::map<std::int64_t, std::int64_t> groups;
    // A row without the key counts as group 0, the same as a row that says 0.
    const auto groupOf = [](const boost::json::value& row, const char* key) {
        const auto* group = row.as_object().if_contains(key);
        return group ? group->as_int64() : 0;
    };
    // These groups are read first, so that each object below can be compared with them.
    for (const auto& row : Table("GreenHillData")) groups[row.at("id").as_int64()] = groupOf(row, "group");
    for (const auto& row : Table("MapObjectData")) {
        const auto id = row.at("id").as_int64();
        // For an id that has no row in GreenHillData, the map gives 0, so such an object must have
        // no group or group 0. The opposite case, an island row without an object, is caught by
        // the GreenHillData entry in kLinks.
        EXPECT_EQ(groupOf(row, "greenHillGroup"), groups[id]) << id;
    }
}

TEST(Content, ObjectsHaveTheEventsThatTheyPromise) {
    // The first round checks the ordinary tables, the second those of the festival. Objects are
    // compared with the event tables of their own round.
    for (const std::string prefix : {"", "EventTemplate"}) {
        // Pairs the key of an object with the ids that have a row in the matching event table.
        const struct {
            const char* flag;
            Ids ids;
        } events[] = {{"canClick", IdsOf(prefix + "TapEventData")},
                      {"canSpawn", IdsOf(prefix + "SpawnEventData")},
                      {"canHarvest", IdsOf(prefix + "HarvestEventData")},
                      {"destructType", IdsOf(prefix + "DestructEventData")}};
        // There is no prefix here: both rounds use the same creature table.
        const Ids creatures = IdsOf("MonsterAttributesData");
        for (const auto& row : Table(prefix + "MapObjectData")) {
            const auto& object = row.as_object();
            const int id = static_cast<int>(object.at("id").as_int64());
            for (const auto& [flag, ids] : events) {
                // The comparison works in both directions: a flag without an event row fails, and
                // so does an event row whose object lacks the flag. Only the presence of the key
                // counts, so a flag with the value 0 is a promise too.
                EXPECT_EQ(object.contains(flag), ids.contains(id)) << prefix << " " << id << " " << flag;
            }
            const auto* group = object.if_contains("illustration");
            // An object is a creature if its illustration is 5 and it has a detachGrid. One of the
            // two is not enough, and then it must not have a row among the creatures.
            const bool isCreature = group && group->as_int64() == 5 && object.contains("detachGrid");
            EXPECT_EQ(isCreature, creatures.contains(id)) << id << " has no creature row, or is none";
        }
    }
}

TEST(Content, EveryConstantHasANameAndARow) {
    // The header is read as text, since the numbers of its constants can't be listed at run time.
    std::istringstream names(ReadFile(SOURCE_DIR "/src/config/rows/const_values.h"));
    Ids named;
    for (std::string line; std::getline(names, line);) {
        // Takes the number after the first " = " of a line. The 3 skips these three characters,
        // and stoi stops at the first character that is no digit, so "A = 12," gives 12. Lines
        // without " = " are ignored, but a line that has it and no number behind it makes stoi
        // throw.
        if (const auto equals = line.find(" = "); equals != line.npos) named.insert(std::stoi(line.substr(equals + 3)));
    }
    // The sets must be equal, so a constant without a row fails just like a row without a
    // constant.
    EXPECT_EQ(IdsOf("ConstValue"), named);
}

TEST(Content, ASpiritOfEachKindIsNotTooManyForTheGarden) {
    constexpr int kLimitRow = 301;
    for (const auto& row : Table("ClientValueData")) {
        // The value is stored as a string and must be greater than the number of creature ids; an
        // equal number fails. If the row were missing, nothing would be compared here, but the
        // next test demands that 301 exists.
        if (row.at("id") == kLimitRow)
            EXPECT_GT(std::stoul(row.at("value").as_string().c_str()), IdsOf("MonsterAttributesData").size());
    }
}

TEST(Content, RowsThatTheGameLooksUpByNumberAreThere) {
    // Reads the table once per call and names each missing id, so one run shows all the gaps.
    const auto expect = [](const std::string& table, std::initializer_list<int> ids) {
        const Ids known = IdsOf(table);
        for (const int id : ids) EXPECT_TRUE(known.contains(id)) << table << " lacks " << id;
    };
    expect("ClientValueData", {101, 102, 103, 301, 601});
    // The numbers up to End have gaps, and IsDMDataID leaves those out. Every id that remains
    // needs its row in VariableData.
    for (int id = 1; id < static_cast<int>(DMDataID::End); ++id) {
        if (IsDMDataID(id)) expect("VariableData", {id});
    }
    expect("MapObjectData",
           {10101, 10108, 10210, 10903, 20101, 20102, 20104, 20611, 50102, 50201, 50301, 50302, 50610,
            50802, 51902, 55001, 55002, 60601, 70004, 70013, 70014, 70015, 70017, 70022, 70023, 70024,
            70027, 70030, 70031, 70032, 70033, 70034, 70042, 70049, 70050, 70051, 70052, 70056, 71311,
            72522, 72601, 72901, 72902, 72903, 72904, 72905, 72906, 73101, 73201, 73606, 80401, 90301,
            92101, 92701, 93307, 94513, 94514, 95301, 95304, 96101, 97004, 97401, 97402, 97901, 97902});
    expect("PurchaseData", {201, 202, 501, 503});
    expect("BuildShopData", {102, 103});
    expect("OrderData", {500, 501});
    expect("LotteryPriceData", {1, 2, 3});
    expect("PlunderRewardData", {1, 2, 3});
    expect("HeadIconData", {100, 9903});
    expect("HappinessBehaviorScore", {100, 101});

    // Twelve months with 76 levels each make 912 rows. A missing or an additional row fails.
    EXPECT_EQ(Table("PassportData").size(), 12u * 76) << "twelve months with the levels 0 to 75";
    EXPECT_GE(Table("RankData").size(), 31u);
    // The ids in these tables must follow one another without a gap, in the order of the file,
    // beginning with the number given here. In RankData, for example, the third row must have the
    // id 3.
    for (const auto& [table, first] : {std::pair("VIPData", 0),
                                       {"LevelData", 0},
                                       {"ExchangeActivityRewardData", 0},
                                       {"RoleExpData", 1},
                                       {"RankData", 1},
                                       {"RenownData", 1},
                                       {"LeagueLevelData", 1},
                                       {"LeagueGroupRewardData", 1},
                                       {"LeagueIndividualRewardData", 1},
                                       {"LeagueLeaderboardRewardData", 101}}) {
        int expected = first;
        // `expected` goes up with each row, whether it matched or not. After one missing row, all
        // later rows of the table are reported as well, so look at the first failure.
        for (const auto& row : Table(table)) EXPECT_EQ(row.at("id").as_int64(), expected++) << table;
    }
}
