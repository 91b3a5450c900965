/*
 * Converts config values between JSON and memory, with the conversion chosen by the value's
 * run-time type. FormatOfValue returns a pair of functions that cast an untyped pointer back to
 * its real type and call the matching Read or Write overload. Lists, maps and records go on to
 * convert their contents the same way. When writing, an absent text, list, map or record becomes
 * null, which keeps it distinct from an empty one.
 */
#include "config/value_format.h"

#include <charconv>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include "config/json_reader.h"
#include "config/record_format.h"
#include "config/rows/activity_rows.h"
#include "config/rows/banned_respons_table.h"
#include "config/rows/loot_rows.h"

namespace {
// Takes the types that no more specialized overload matches: numbers, bool and RowText.
void Read(JsonReader& json, auto& value) {
    json.Read(value);
}

template <class Record>
void Read(JsonReader& json, std::shared_ptr<Record>& record) {
    record = ReadRecord<Record>(json);
}

// Has to stand below the overloads for its items: the inner call finds only those declared
// earlier, and a shared_ptr would otherwise end up in the generic version.
template <class T>
void Read(JsonReader& json, RowList<T>& list) {
    list = {};
    if (json.TakeNull()) return;
    std::vector<T> items;
    json.ReadArray([&] { Read(json, items.emplace_back()); });
    list = std::move(items);
}

template <class T>
void Read(JsonReader& json, std::optional<std::map<int, T>>& map) {
    map.reset();
    if (json.TakeNull()) return;
    if (!json.Take('{')) json.Fail("an object");
    map.emplace();
    while (!json.Take('}')) {
        // A comma is required before each entry but the first; the map is still empty only at that
        // point.
        if (!map->empty() && !json.Take(',')) json.Fail("a comma or a closing brace");
        const int key = json.ReadNumericName();
        // If a key occurs twice, the second value is read into the same entry.
        Read(json, (*map)[key]);
    }
}

// Floats get the shortest text that reads back as the same value, so 0.1f gives 0.1. The buffer
// has room for the longest 64-bit integer, 20 characters.
void Write(std::string& json, auto number) {
    char digits[32];
    json.append(digits, std::to_chars(digits, digits + sizeof(digits), number).ptr);
}
// Needed because std::to_chars does not accept bool.
void Write(std::string& json, bool value) {
    json += value ? "true" : "false";
}

void Write(std::string& json, const RowText& text) {
    // The two strings run in parallel: a newline is at index 4 of the first, and index 4 of the
    // second is n, which gives \n.
    constexpr std::string_view kEscaped = "\"\\\b\f\n\r\t", kNames = "\"\\bfnrt";
    if (text.IsAbsent()) {
        json += "null";
        return;
    }
    json += '"';
    for (const char c : text) {
        const std::size_t index = kEscaped.find(c);
        if (index == kEscaped.npos) {
            json += c;
        } else {
            (json += '\\') += kNames[index];
        }
    }
    json += '"';
}

template <class Record>
void Write(std::string& json, const std::shared_ptr<Record>& record) {
    if (record) {
        FormatOf<Record>().Write(json, record.get());
    } else {
        json += "null";
    }
}

template <class T>
void Write(std::string& json, const RowList<T>& list) {
    if (list.IsAbsent()) {
        json += "null";
        return;
    }
    // The opening bracket serves as the first separator, so 1 and 2 give [1,2]. An empty list
    // never writes it and therefore needs the whole [] at the end.
    const char* separator = "[";
    for (const T& item : list) {
        json += separator;
        Write(json, item);
        separator = ",";
    }
    json += list.empty() ? "[]" : "]";
}

template <class T>
void Write(std::string& json, const std::optional<std::map<int, T>>& map) {
    if (!map) {
        json += "null";
        return;
    }
    // The separators also carry the quotes around the keys, since JSON names must be strings: keys
    // 3 and 5 give {"3":...,"5":...}.
    const char* separator = "{\"";
    for (const auto& [key, item] : *map) {
        json += separator + std::to_string(key) + "\":";
        Write(json, item);
        separator = ",\"";
    }
    json += map->empty() ? "{}" : "}";
}

template <class... T>
std::unordered_map<std::type_index, ValueFormat> Formats() {
    // The cast is valid only if the pointer leads to exactly the type under which the format was
    // looked up.
    return {{typeid(T),
             ValueFormat{[](JsonReader& json, void* value) { Read(json, *static_cast<T*>(value)); },
                         [](std::string& json, const void* value) { Write(json, *static_cast<const T*>(value)); }}}...};
}
}  // namespace

const ValueFormat& FormatOfValue(const std::type_info& type) {
    // Built on the first call and never changed, so the returned references stay valid. A config
    // field of a new type needs an entry here, otherwise the lookup throws.
    static const auto formats =
        Formats<int, std::int64_t, float, bool, RowText, RowList<int>, RowList<float>, RowList<RowText>,
                std::shared_ptr<ObjectInfo>, std::shared_ptr<OutputData>, std::shared_ptr<OutPutQQData>,
                std::shared_ptr<LotteryOutputData>, RowList<std::shared_ptr<ObjectInfo>>,
                RowList<std::shared_ptr<RateItem>>, RowList<std::shared_ptr<LotteryItemData>>,
                RowList<std::shared_ptr<LotteryDrawData>>, RowList<std::shared_ptr<LotteryGroupData>>,
                RowList<std::shared_ptr<BannedRespons>>,
                std::optional<std::map<int, std::shared_ptr<BannedRespons>>>>();
    const auto found = formats.find(type);
    if (found == formats.end()) throw std::logic_error(std::string("no config value can be a ") + type.name());
    return found->second;
}
