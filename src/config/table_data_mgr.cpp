#include "config/table_data_mgr.h"

#include <array>
#include <stdexcept>

#include "config/json_reader.h"
#include "config/record_format.h"
#include "config/shop_rows.h"
#include "core/debug.h"
#include "core/global_variable.h"

namespace {
/// The place of one table, filled by its first use.
struct Slot {
    const RecordFormat& (*format)();
    const char* prefix = "";  // of the table's name
    int festivalCopy = -1;    // slot of the copy that replaces this table on festival maps
    std::shared_ptr<TableRows> rows{};

    std::string Name() const { return prefix + format().name; }
};

#define COUNT(Row) +1
constexpr int kOrdinaryTables = 0 CONFIG_TABLES(COUNT);
constexpr int kTables = kOrdinaryTables FESTIVAL_TABLES(COUNT);

std::array<Slot, kTables>& Slots() {
    static std::array<Slot, kTables> slots = [] {
#define SLOT(Row) Slot{&FormatOf<Row>},
#define FESTIVAL_SLOT(Row) Slot{&FormatOf<Row>, "EventTemplate"},
        std::array<Slot, kTables> list{CONFIG_TABLES(SLOT) FESTIVAL_TABLES(FESTIVAL_SLOT)};
        for (int copy = kOrdinaryTables; copy < kTables; ++copy) {
            for (Slot& slot : list) {
                if (slot.format == list[copy].format && &slot != &list[copy]) slot.festivalCopy = copy;
            }
        }
        return list;
    }();
    return slots;
}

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
std::shared_ptr<TableRows> ReadTable(const std::string& assetName, const RecordFormat& format) {
    auto table = std::make_shared<TableRows>();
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

const std::shared_ptr<TableRows>& TableDataMgr::Load(TableId id) {
    Slot& slot = Slots()[static_cast<int>(id)];
    if (slot.rows) return slot.rows;
    std::string name = slot.Name();
    if (Event_LoadTable.HasHandlers()) {
        slot.rows = ReadTable(name + "Table", slot.format());
    } else {
        name[0] = ToLower(name[0]);
        Debug::LogError(name + "加载失败");
    }
    return slot.rows;
}

const std::shared_ptr<TableRows>& TableDataMgr::Current(TableId id) {
    const int copy = Slots()[static_cast<int>(id)].festivalCopy;
    const bool festival = copy >= 0 && GlobalVariable::GetGameState() == GameState::EventTemplate;
    const auto& rows = Load(festival ? static_cast<TableId>(copy) : id);
    if (!rows) throw std::logic_error("no loader is bound for the config tables");
    return rows;
}

void TableDataMgr::Replace(TableId id, std::shared_ptr<TableRows> rows) {
    Slots()[static_cast<int>(id)].rows = std::move(rows);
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
    for (int id = 0; id < kTables; ++id) {
        Slot& slot = Slots()[id];
        if (id < kOrdinaryTables) {
            slot.rows = nullptr;
            std::string packName = slot.Name() + "Table";
            for (char& letter : packName) letter = ToLower(letter);
            Event_UnloadTable(packName);
        } else if (slot.rows && slot.rows->IsEmpty()) {
            slot.rows = nullptr;  // a festival copy that failed to load may have been repaired
        }
    }
}
