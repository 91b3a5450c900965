/*
 * Connects `TableDataMgr` to `ResMgr` through two events: one returns the text of a table, the
 * other unloads a pack.
 */
#include "core/resources/table_data_event_mgr.h"

#include <stdexcept>

#include "config/table_data_mgr.h"
#include "core/resources/res_mgr.h"

namespace {
std::string LoadTable(const std::string& assetName) {
    const auto file = ResMgr::Load<TextFile>(assetName);
    if (!file) throw std::runtime_error("there is no such table");
    return file->text;
}

constinit bool initialized = false;
}  // namespace

void TableDataEventMgr::BindAllEvent() {
    // A second call would add the handlers again, so the flag stops it.
    if (initialized) return;
    TableDataMgr::Event_LoadTable.Add(&LoadTable);
    TableDataMgr::Event_UnloadTable.Add([](const std::string& packName) { ResMgr::UnloadAssetPack(packName); });
    initialized = true;
}
