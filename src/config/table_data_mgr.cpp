#include "config/table_data_mgr.h"

#include <array>
#include <stdexcept>

#include "config/json_reader.h"
#include "config/record_format.h"
#include "config/rows/shop_rows.h"
#include "config/table_rows.h"
#include "engine/base/debug.h"
#include "engine/base/text.h"

using TableId = TableDataMgr::TableId;

namespace {
/// A table's row type and the format of its rows.
struct Kind {
    std::string_view row;
    const RecordFormat& (*format)();
    bool isFestivalCopy = false;

    std::string Name() const { return (isFestivalCopy ? "EventTemplate" : "") + std::string(row); }
};

#define COUNT(Row) +1
constexpr int kOrdinaryTables = 0 CONFIG_TABLES(COUNT);
constexpr int kTables = kOrdinaryTables FESTIVAL_TABLES(COUNT);

#define KIND(Row) Kind{#Row, &FormatOf<Row>},
#define FESTIVAL_KIND(Row) Kind{#Row, &FormatOf<Row>, true},
constexpr std::array<Kind, kTables> kKinds{CONFIG_TABLES(KIND) FESTIVAL_TABLES(FESTIVAL_KIND)};

/// For each table, the one to use on festival maps: its festival copy if there is one, otherwise the table itself.
constexpr std::array<TableId, kTables> kOnFestivalMap = [] {
    std::array<TableId, kTables> ids{};
    for (int table = 0; table < kTables; ++table) {
        ids[table] = TableId{table};
        for (int copy = kOrdinaryTables; copy < kTables; ++copy) {
            if (kKinds[copy].row == kKinds[table].row) ids[table] = TableId{copy};
        }
    }
    return ids;
}();

constinit std::array<TablePtr, kTables> tables;  // filled on first use

std::vector<AnyRow> ParseTable(const std::string& text, const RecordFormat& format) {
    JsonReader json(text);
    std::vector<AnyRow> rows;
    if (json.TakeNull()) return rows;
    json.ReadArray([&] {
        if (AnyRecord row = format.Read(json)) rows.push_back(std::move(row));
    });
    return rows;
}

/// Reads a table. If that fails, logs the error and returns an empty table.
TablePtr ReadTable(const std::string& assetName, const RecordFormat& format) {
    auto table = MakeTable();
    try {
        table->Set(ParseTable(*TableDataMgr::Event_LoadTable(assetName), format), format);
    } catch (const std::exception& error) {
        Debug::LogError(assetName + ": " + error.what());
    }
    if (table->IsEmpty()) Debug::LogError("Json反序列化" + assetName + ".txt文件失败");
    return table;
}

TablePtr& Place(TableId id) {
    return tables[static_cast<int>(id)];
}

/// Returns the table, which is loaded on first use. Returns null if no loader is bound.
const TablePtr& Load(TableId id) {
    TablePtr& table = Place(id);
    if (table) return table;
    const Kind& kind = kKinds[static_cast<int>(id)];
    std::string name = kind.Name();
    if (TableDataMgr::Event_LoadTable.HasHandlers()) {
        table = ReadTable(name + "Table", kind.format());
    } else {
        Debug::LogError(LowerCase(name.substr(0, 1)) + name.substr(1) + "加载失败");
    }
    return table;
}

/// Like `Load`, but throws if no loader is bound. Inlining it would slow down the frequent lookups.
[[gnu::noinline]] const TablePtr& LoadOrThrow(TableId id) {
    const TablePtr& table = Load(id);
    if (!table) throw std::logic_error("no loader is bound for the config tables");
    return table;
}

/// Returns the table, or its festival copy if the player is on a festival map.
const TablePtr& Current(TableId id) {
    if (TableDataMgr::isOnFestivalMap) id = kOnFestivalMap[static_cast<int>(id)];
    const TablePtr& table = Place(id);
    return table ? table : LoadOrThrow(id);
}
}  // namespace

constinit bool TableDataMgr::isOnFestivalMap = false;
constinit Event<std::string(const std::string&)> TableDataMgr::Event_LoadTable;
constinit Event<void(const std::string&)> TableDataMgr::Event_UnloadTable;

TableDataMgr::Found TableDataMgr::Find(TableId id, int row) {
    const TablePtr& table = Current(id);
    return {table->Find(row), table};
}

#define LOOKUPS(Row)                                             \
    Rows<Row> TableDataMgr::GetAll##Row##s(bool) {               \
        return Rows<Row>(Current(TableId::Row));                 \
    }                                                            \
    DataTable<Row> TableDataMgr::Row##Table() {                  \
        return DataTable<Row>(Load(TableId::Row));               \
    }                                                            \
    void TableDataMgr::Row##Table(const DataTable<Row>& table) { \
        Place(TableId::Row) = table.AnyRows();                   \
    }
CONFIG_TABLES(LOOKUPS)

#define FESTIVAL_TABLE(Row)                                                     \
    DataTable<Row> TableDataMgr::EventTemplate##Row##Table() {                  \
        return DataTable<Row>(Load(TableId::Festival##Row));                    \
    }                                                                           \
    void TableDataMgr::EventTemplate##Row##Table(const DataTable<Row>& table) { \
        Place(TableId::Festival##Row) = table.AnyRows();                        \
    }
FESTIVAL_TABLES(FESTIVAL_TABLE)

RowPtr<ProductIdData> TableDataMgr::GetPriceText(std::string_view productId) {
    for (const auto& row : GetAllProductIdDatas()) {
        if (row->productId == productId) return row;
    }
    return nullptr;
}

void TableDataMgr::LoadAllData() {
    for (int id = 0; id < kOrdinaryTables; ++id) {
        if (const auto& table = Load(TableId{id})) table->All();
    }
}

void TableDataMgr::UnloadAllData() {
    for (int id = 0; id < kOrdinaryTables; ++id) {
        tables[id] = nullptr;
        Event_UnloadTable(LowerCase(kKinds[id].Name() + "Table"));
    }
    for (int id = kOrdinaryTables; id < kTables; ++id) {
        // unload empty tables, so that they are read again: the update may have repaired them
        if (tables[id] && tables[id]->IsEmpty()) tables[id] = nullptr;
    }
}
