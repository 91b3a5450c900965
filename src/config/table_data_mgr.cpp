#include "config/table_data_mgr.h"

#include <array>
#include <stdexcept>

#include "config/json_reader.h"
#include "config/record_format.h"
#include "config/shop_rows.h"
#include "core/debug.h"
#include "core/global_variable.h"

namespace {
/// What a table is called and what stands in it.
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

/// For each table the one that replaces it on festival maps, mostly itself.
constexpr std::array<int, kTables> kOnFestivalMap = [] {
    std::array<int, kTables> numbers{};
    for (int table = 0; table < kTables; ++table) {
        numbers[table] = table;
        for (int copy = kOrdinaryTables; copy < kTables; ++copy) {
            if (kKinds[copy].row == kKinds[table].row) numbers[table] = copy;
        }
    }
    return numbers;
}();

constinit std::array<TablePtr, kTables> tables;  // filled on first use

char ToLower(char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

std::vector<TableRows::AnyRow> ParseTable(const std::string& text, const RecordFormat& format) {
    JsonReader json(text);
    std::vector<TableRows::AnyRow> rows;
    if (json.TakeNull()) return rows;
    if (!json.Take('[')) json.Fail("an array of rows");
    for (bool first = true; !json.Take(']'); first = false) {
        if (!first && !json.Take(',')) json.Fail("a comma or a closing bracket");
        if (AnyRecord row = format.Read(json)) rows.push_back(std::move(row));
    }
    return rows;
}

/// What goes wrong is logged and leaves the table empty, so that the game runs on without its rows.
TablePtr ReadTable(const std::string& assetName, const RecordFormat& format) {
    auto table = boost::make_local_shared<TableRows>();
    try {
        table->Set(ParseTable(*TableDataMgr::Event_LoadTable(assetName), format), format);
    } catch (const std::exception& error) {
        Debug::LogError(assetName + ": " + error.what());
    }
    if (table->IsEmpty()) Debug::LogError("Json反序列化" + assetName + ".txt文件失败");
    return table;
}
}  // namespace

constinit Event<std::string(const std::string&)> TableDataMgr::Event_LoadTable;
constinit Event<void(const std::string&)> TableDataMgr::Event_UnloadTable;

const TablePtr& TableDataMgr::Load(TableId id) {
    TablePtr& table = tables[static_cast<int>(id)];
    if (table) return table;
    const Kind& kind = kKinds[static_cast<int>(id)];
    std::string name = kind.Name();
    if (Event_LoadTable.HasHandlers()) {
        table = ReadTable(name + "Table", kind.format());
    } else {
        name[0] = ToLower(name[0]);
        Debug::LogError(name + "加载失败");
    }
    return table;
}

const TablePtr& TableDataMgr::Current(TableId id) {
    int number = static_cast<int>(id);
    if (GlobalVariable::GetGameState() == GameState::EventTemplate) number = kOnFestivalMap[number];
    if (tables[number]) return tables[number];
    const TablePtr& table = Load(static_cast<TableId>(number));
    if (!table) throw std::logic_error("no loader is bound for the config tables");
    return table;
}

void TableDataMgr::Replace(TableId id, TablePtr rows) {
    tables[static_cast<int>(id)] = std::move(rows);
}

RowPtr<ProductIdData> TableDataMgr::GetPriceText(std::string_view productId) {
    for (const auto& row : GetAllProductIdDatas()) {
        if (row->productId == productId) return row;
    }
    return nullptr;
}

void TableDataMgr::LoadAllData() {
    for (int id = 0; id < kOrdinaryTables; ++id) {
        if (const auto& rows = Load(static_cast<TableId>(id))) rows->All();
    }
}

void TableDataMgr::UnloadAllData() {
    for (int id = 0; id < kOrdinaryTables; ++id) {
        tables[id] = nullptr;
        std::string packName = kKinds[id].Name() + "Table";
        for (char& letter : packName) letter = ToLower(letter);
        Event_UnloadTable(packName);
    }
    for (int id = kOrdinaryTables; id < kTables; ++id) {
        if (tables[id] && tables[id]->IsEmpty()) tables[id] = nullptr;  // what failed to load may have been repaired
    }
}
