#pragma once

#include <string>
#include <string_view>

#include "config/data_table.h"
#include "config/table_list.h"
#include "engine/base/event.h"

#define FORWARD_ROW(Row) struct Row;
CONFIG_TABLES(FORWARD_ROW)
#undef FORWARD_ROW

/// The config tables. Each is loaded on first use; its rows are shared and read-only.
///
/// Every row type has these functions, here for LootData:
///     GetSingleLootData(id)   returns the row with this id, or null
///     GetAllLootDatas()       returns all rows in file order; `getReadonly` has no effect
///     LootDataTable()         returns the table itself; with an argument, replaces it
/// On festival maps, the first two read the table's festival copy, if there is one.
class TableDataMgr {
public:
    /// True while the player is on a festival map. `GlobalVariable::SetGameState` keeps it up to date.
    static constinit bool isOnFestivalMap;
    /// Raised to get the JSON text of the table with this name ("LootDataTable").
    static Event<std::string(const std::string&)> Event_LoadTable;
    /// Raised to unload the asset pack with this name ("lootdatatable"), which contains a table.
    static Event<void(const std::string&)> Event_UnloadTable;

#define TABLE_ID(Row) Row,
#define FESTIVAL_ID(Row) Festival##Row,
    enum class TableId : int { CONFIG_TABLES(TABLE_ID) FESTIVAL_TABLES(FESTIVAL_ID) };
#undef TABLE_ID
#undef FESTIVAL_ID

// The lookups by id are templates to save compile time: only those in use are compiled.
#define LOOKUPS(Row)                                                         \
    template <class Own = Row>                                               \
    static RowPtr<Own> GetSingle##Row(int id) {                              \
        const Found found = Find(TableId::Row, id);                          \
        return RowPtr<Own>(found.table, static_cast<const Own*>(found.row)); \
    }                                                                        \
    static Rows<Row> GetAll##Row##s(bool getReadonly = false);               \
    static DataTable<Row> Row##Table();                                      \
    static void Row##Table(const DataTable<Row>& table);
    CONFIG_TABLES(LOOKUPS)
#undef LOOKUPS

#define FESTIVAL_TABLE(Row)                            \
    static DataTable<Row> EventTemplate##Row##Table(); \
    static void EventTemplate##Row##Table(const DataTable<Row>& table);
    FESTIVAL_TABLES(FESTIVAL_TABLE)
#undef FESTIVAL_TABLE

    /// Returns the product that has this id in the app store, or null.
    static RowPtr<ProductIdData> GetPriceText(std::string_view productId);

    static void LoadAllData();
    /// Call after an update: unloads the tables, so that they are read again. Tables for festival maps stay loaded,
    /// unless they are empty.
    static void UnloadAllData();

private:
    /// A row and the table that keeps it alive. `row` may be null.
    struct Found {
        const void* row;
        const TablePtr& table;
    };
    static Found Find(TableId table, int id);
};
