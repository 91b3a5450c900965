/*
 * Reads JSON files on demand and hands out Rows, which only point into the parsed values. File
 * parses each path once and keeps the result in files; Load builds a table's list of rows and its
 * index by id on top of that. Both maps leave their entries in place as they grow, so Rows stay
 * valid as long as the Tables object. A Row without a value answers 0 or empty, so lookups can be
 * chained without checks.
 */
#include "server/frame/tables.h"

#include "engine/base/files.h"
#include "engine/base/json.h"

namespace Server {

Row Row::Child(std::string_view column) const {
    return Row(json && json->is_object() ? json->as_object().if_contains(column) : nullptr);
}

double Row::Real(std::string_view column) const {
    const auto* value = Child(column).json;
    if (value && value->is_bool()) return value->as_bool() ? 1 : 0;
    return value && value->is_number() ? value->to_number<double>() : 0;
}

int Row::Number(std::string_view column) const {
    return static_cast<int>(Real(column));
}

std::string Row::Text(std::string_view column) const {
    const auto* value = Child(column).json;
    return value && value->is_string() ? std::string(value->as_string()) : "";
}

std::vector<Row> Row::Children(std::string_view column) const {
    const auto* value = Child(column).json;
    if (!value) return {};
    if (!value->is_array()) return {Row(value)};
    std::vector<Row> children;
    for (const auto& child : value->as_array()) children.emplace_back(&child);
    return children;
}

std::vector<int> Row::Numbers(std::string_view column) const {
    std::vector<int> numbers;
    for (const Row& child : Children(column)) {
        if (child.json->is_number()) numbers.push_back(static_cast<int>(child.json->to_number<double>()));
    }
    return numbers;
}

Items Row::Goods(std::string_view column) const {
    Items goods;
    const std::vector<int> numbers = Numbers(column);
    // A flat [7, 50, 8, 2] gives 50 of 7 and 2 of 8; a last number without a partner is dropped.
    // Numbers skips objects here, and the id check below skips plain numbers, so a column can use
    // either form.
    for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) {
        goods.push_back({static_cast<unsigned>(numbers[i]), numbers[i + 1]});
    }
    for (const Row& child : Children(column)) {
        if (child.Id() != 0) goods.push_back({child.Id(), child.Number("count")});
    }
    return goods;
}

Row Tables::File(const std::string& path) {
    auto file = files.find(path);
    if (file == files.end()) file = files.emplace(path, ParseJson(ReadFile(content + "/" + path))).first;
    return Row(&file->second);
}

const Tables::Table& Tables::Load(std::string_view name) {
    if (const auto known = tables.find(name); known != tables.end()) return known->second;
    const std::string path = "tables/" + std::string(name) + ".json";
    File(path);
    Table table;
    for (const auto& json : files.at(path).as_array()) {
        const Row row = table.rows.emplace_back(&json);
        // If an id occurs twice, emplace keeps the first row.
        table.byId.emplace(row.Id(), row);
    }
    return tables.emplace(name, std::move(table)).first->second;
}

std::string Tables::Say(const std::string& chinese) {
    constexpr const char* kWords = "texts/word_for_word.json";
    if (!isEnglish) return chinese;
    File(kWords);
    for (const auto& json : files.at(kWords).as_array()) {
        // Only a match of the whole text counts, so parts of a sentence are not translated.
        if (const Row row(&json); row.Text("CN") == chinese) return row.Text("EN");
    }
    return chinese;
}

const std::vector<Row>& Tables::Rows(std::string_view table) {
    return Load(table).rows;
}

Row Tables::Find(std::string_view table, std::int64_t id) {
    const auto& rows = Load(table).byId;
    const auto found = rows.find(id);
    return found == rows.end() ? Row() : found->second;
}

}  // namespace Server
