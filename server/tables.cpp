/*
 * Reads config tables, one JSON file each, and picks numbers from their rows.
 */
#include "server/tables.h"

#include "engine/base/files.h"
#include "engine/base/json.h"

boost::json::array ReadTable(const std::string& content, std::string_view name) {
    return ParseJson(ReadFile(content + "/tables/" + std::string(name) + ".json")).as_array();
}

unsigned NumberIn(const boost::json::value& row, std::string_view key) {
    const auto* value = row.as_object().if_contains(key);
    // to_number throws if the value does not fit an unsigned.
    return value ? value->to_number<unsigned>() : 0;
}
