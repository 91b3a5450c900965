/*
 * Checks how config tables are read on first use, looked up, replaced and unloaded. The fixture
 * registers a loader that serves JSON from a map in memory and notes each requested name, while a
 * log callback collects the messages. Loader, texts and tables outlive a single test, so the exact
 * lists and counts rely on a start with nothing loaded.
 */
#include "config/table_data_mgr.h"

#include <gmock/gmock.h>

#include <map>

#include "config/rows/activity_rows.h"
#include "config/rows/island_rows.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/log.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {
std::map<std::string, std::string> texts;
std::vector<std::string> loaded;

std::string LoadText(const std::string& name) {
    // Noted before the check, so that a request for a missing table counts as well.
    loaded.push_back(name);
    if (!texts.contains(name)) throw std::runtime_error("no such table");
    return texts[name];
}

class Tables : public testing::Test {
protected:
    Tables() {
        SetLogCallback([this](std::string_view text, const CallStack&, LogKind) { log.emplace_back(text); });
        TableDataMgr::Event_LoadTable.Add(&LoadText);
    }
    ~Tables() override {
        // The callback holds `this`, so it has to go before `log` is destroyed.
        SetLogCallback(nullptr);
        TakeLoggedFailures();
    }

    std::vector<std::string> log;
};
}  // namespace

TEST_F(Tables, LoadOnFirstUseAndKeepTheirRows) {
    // The null entry is skipped. Both rows with id 7 stay in the list, but a lookup finds only the
    // first, which differs from the second by having no `outputItems`.
    texts["LootDataTable"] = R"([{"id":7},null,{"id":8},{"id":7,"outputItems":{}}])";
    const auto row = TableDataMgr::GetSingleLootData(7);
    EXPECT_EQ(row->outputItems, nullptr) << "the first row keeps the id";
    EXPECT_EQ(TableDataMgr::GetSingleLootData(9), nullptr);
    EXPECT_THAT(log, ElementsAre(HasSubstr("表T中存在重复的id:7")));

    std::vector<int> ids;
    for (const auto& each : TableDataMgr::GetAllLootDatas(false)) ids.push_back(each->id);
    EXPECT_THAT(ids, ElementsAre(7, 8, 7));
    EXPECT_THAT(loaded, ElementsAre("LootDataTable"));

    std::vector<std::string> packs;
    // Only one table has been read, yet the event comes for the unread ones too, with the names in
    // lower case.
    TableDataMgr::Event_UnloadTable.Add([&](const std::string& pack) { packs.push_back(pack); });
    TableDataMgr::UnloadAllData();
    // `TableId` lists the festivals' tables last, so the value of the first one is the number of all other tables.
    const auto festivalCopies = TableDataMgr::TableId::FestivalDestructEventData;
    EXPECT_EQ(packs.size(), static_cast<std::size_t>(festivalCopies));
    EXPECT_THAT(packs, Contains("lootdatatable"));
    EXPECT_EQ(row->id, 7) << "a row stays valid while it is held";
    // After the unload, the next lookup reads the text again and finds the new row.
    texts["LootDataTable"] = R"([{"id":9}])";
    EXPECT_NE(TableDataMgr::GetSingleLootData(9), nullptr);
}

TEST_F(Tables, FestivalMapsHaveTheirOwnObjects) {
    texts["MapObjectDataTable"] = R"([{"id":1,"level":1}])";
    texts["EventTemplateMapObjectDataTable"] = R"([{"id":1,"level":2}])";
    EXPECT_EQ(TableDataMgr::GetSingleMapObjectData(1)->level, 1);
    // From here on, the same getters answer from the table with the `EventTemplate` prefix.
    GlobalVariable::SetGameState(GameState::EventTemplate);
    const auto festival = TableDataMgr::GetSingleMapObjectData(1);
    EXPECT_EQ(festival->level, 2);
    EXPECT_EQ(TableDataMgr::GetAllMapObjectDatas(true)[0]->level, 2);
    TableDataMgr::UnloadAllData();
    EXPECT_EQ(TableDataMgr::GetSingleMapObjectData(1), festival) << "an update leaves the festival copies alone";
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    EXPECT_EQ(TableDataMgr::GetSingleMapObjectData(1)->level, 1);
}

TEST_F(Tables, UnreadableTextsLeaveAnEmptyTableAndLogTheReason) {
    // Here `id` has to be an integer, so the parser stops at the point in 2.5. This one bad row
    // leaves the whole table empty, and the good row 1 is lost too.
    texts["ShopDataTable"] = "[{\"id\":1},\n{\"id\":2.5}]";
    // This is valid JSON, but a list without rows is reported as a failure as well.
    texts["TerrainDataTable"] = "[]";
    EXPECT_EQ(TableDataMgr::GetSingleShopData(1), nullptr);
    EXPECT_THAT(log, ElementsAre(HasSubstr("ShopDataTable: line 2: expected a comma or a closing brace"),
                                 HasSubstr("Json反序列化ShopDataTable.txt文件失败")));
    log.clear();
    EXPECT_THAT(TableDataMgr::GetAllTerrainDatas(), IsEmpty());
    EXPECT_THAT(log, ElementsAre(HasSubstr("Json反序列化TerrainDataTable.txt文件失败"), HasSubstr("T未导入asset")));
    EXPECT_EQ(TableDataMgr::GetSingleCropData(1), nullptr) << "a missing text is no crash either";
    // One request each for shops, terrains and crops; the failed ones are not repeated.
    EXPECT_EQ(loaded.size(), 3u);
    TableDataMgr::GetAllTerrainDatas();
    EXPECT_EQ(loaded.size(), 3u) << "nothing is read twice";
}

TEST_F(Tables, RowsWithoutAnIdAreListedButNotFoundById) {
    // The lookup fails even for the row whose text has an `id`, while the list contains both.
    texts["TerrainDataTable"] = R"([{"id":1,"index":5},{"index":6}])";
    EXPECT_EQ(TableDataMgr::GetSingleTerrainData(1), nullptr);
    EXPECT_EQ(TableDataMgr::GetAllTerrainDatas().size(), 2u);
}

TEST_F(Tables, CanBeReplacedWhileTheirRowsAreHeld) {
    const auto make = [](int id) {
        auto row = boost::make_local_shared<CropData>();
        row->id = id;
        return std::vector<RowPtr<CropData>>{row};
    };
    DataTable<CropData> table(make(1));
    TableDataMgr::CropDataTable(table);
    const auto rows = TableDataMgr::GetAllCropDatas();
    const auto held = TableDataMgr::GetSingleCropData(1);
    // The manager shares its data with `table`, so this reaches it without another call. The list
    // in `rows` follows the change, whereas `held` keeps the old row alive.
    table.SetData(make(2));
    EXPECT_EQ(rows[0]->id, 2);
    EXPECT_EQ(held->id, 1);
    EXPECT_EQ(TableDataMgr::GetSingleCropData(1), nullptr);
}

TEST_F(Tables, ProductsAreFoundByTheirStoreName) {
    texts["ProductIdDataTable"] = R"([{"id":1,"productId":"a"},{"id":2,"productId":"b"},{"id":3,"productId":"b"}])";
    EXPECT_EQ(TableDataMgr::GetPriceText("b")->id, 2);
    EXPECT_EQ(TableDataMgr::GetPriceText("c"), nullptr);
}

// Uses no fixture, because a loader registered by `Tables` would stay in place. A getter for a
// table then returns an empty handle, and a lookup by id throws.
TEST(TablesWithoutLoader, LogThatTheyCannotLoad) {
    std::vector<std::string> log;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) { log.emplace_back(text); });
    EXPECT_FALSE(TableDataMgr::VIPDataTable());
    EXPECT_THROW(TableDataMgr::GetSingleMapObjectData(1), std::logic_error);
    EXPECT_THAT(log, ElementsAre(HasSubstr("vIPData加载失败"), HasSubstr("mapObjectData加载失败")));
    SetLogCallback(nullptr);
    TakeLoggedFailures();

    // A table without rows that is set by hand still counts as loaded, so the lookup returns null
    // instead of throwing.
    TableDataMgr::VIPDataTable(DataTable<VIPData>(std::vector<RowPtr<VIPData>>{}));
    EXPECT_EQ(TableDataMgr::GetSingleVIPData(0), nullptr);
}
