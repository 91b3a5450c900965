#pragma once

#include <map>
#include <string>

#include "config/table_data_mgr.h"

/// The JSON text of each config table that a test uses, by the table's name. All other tables are empty.
inline std::map<std::string, std::string> tableTexts;

inline void UseTableTexts(std::map<std::string, std::string> texts) {
    tableTexts = std::move(texts);
    TableDataMgr::Event_LoadTable.Set([](const std::string& name) {
        const auto found = tableTexts.find(name);
        return found == tableTexts.end() ? std::string("[]") : found->second;
    });
}
