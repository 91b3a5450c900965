/*
 * Supplies the table manager with JSON text from files. Bind it before the first row lookup, which
 * throws if its table is not loaded and no loader is bound.
 */
#include "config/table_data_event_mgr.h"

#include <fstream>
#include <iterator>
#include <stdexcept>

#include "config/table_data_mgr.h"

namespace {
std::string ReadContent(const std::string& assetName) {
    // "LootDataTable" becomes content/tables/LootDataTable.json.
    const std::string path = "content/tables/" + assetName + ".json";
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("cannot open " + path);
    return {std::istreambuf_iterator<char>(file), {}};
}

constinit bool initialized = false;
}  // namespace

std::string (*TableDataEventMgr::LoadText)(const std::string&) = &ReadContent;

void TableDataEventMgr::BindAllEvent() {
    // Keeps a repeated call from adding a second handler.
    if (initialized) return;
    TableDataMgr::Event_LoadTable.Add([](const std::string& assetName) { return LoadText(assetName); });
    initialized = true;
}
