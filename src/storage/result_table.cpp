/*
 * Finds values of a result held in memory by row number and column name, and converts them to the
 * type the caller asks for, with 0 or empty text where there is no value.
 */
#include "storage/result_table.h"

#include <algorithm>
#include <charconv>
#include <cstdlib>

#include "core/basics/saturated.h"
#include "engine/base/format.h"

const ResultTable::Value& ResultTable::At(std::size_t row, std::string_view column) const {
    // `At` returns a reference, so the empty value has to outlive the call.
    static const Value none;
    const auto found = std::find(columns.begin(), columns.end(), column);
    // The row is checked only if the column exists: then a row past the end throws
    // `std::out_of_range`, while an unknown column gives `none` for any row number.
    return found == columns.end() ? none : rows.at(row).at(static_cast<std::size_t>(found - columns.begin()));
}

std::int64_t ResultTable::Integer(std::size_t row, std::string_view column) const {
    const Value& value = At(row, column);
    if (const auto* integer = std::get_if<std::int64_t>(&value)) return *integer;
    if (const auto* real = std::get_if<double>(&value)) return Saturated<std::int64_t>(*real);
    // Reads the leading digits only: "12.7" gives 12, and text without a number gives 0.
    if (const auto* text = std::get_if<std::string>(&value)) return std::strtoll(text->c_str(), nullptr, 10);
    return 0;
}

double ResultTable::Real(std::size_t row, std::string_view column) const {
    if (const auto* text = std::get_if<std::string>(&At(row, column))) {
        double number = 0;
        // If the text does not start with a number, `number` keeps its 0.
        std::from_chars(text->data(), text->data() + text->size(), number);
        return number;
    }
    const auto* real = std::get_if<double>(&At(row, column));
    return real ? *real : static_cast<double>(Integer(row, column));
}

std::string ResultTable::Text(std::size_t row, std::string_view column) const {
    const Value& value = At(row, column);
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* integer = std::get_if<std::int64_t>(&value)) return TextOf(*integer);
    if (const auto* real = std::get_if<double>(&value)) return TextOf(*real);
    return {};
}

bool ResultTable::HasColumn(std::string_view column) const {
    return std::ranges::find(columns, column) != columns.end();
}
