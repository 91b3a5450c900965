#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

class JsonReader;
struct ClassInfo;

/// Owns a config record of any type.
using AnyRecord = std::unique_ptr<void, void (*)(void* record)>;

/// Reads and writes the config records of one type as JSON. `CONFIG_RECORD` lists the keys of each type.
class RecordFormat {
public:
    RecordFormat(const ClassInfo& info, AnyRecord (*create)());

    /// Reads the next value as a new record. Returns null if the value is null; throws a JsonError if it is invalid.
    AnyRecord Read(JsonReader& json) const;
    /// Appends the record to the text, with all keys in order and without blanks.
    void Write(std::string& json, const void* record) const;

    /// Returns a pointer to the row's id, or null if the row's type has no ids.
    const int* IdOf(const void* record) const;

    const std::type_index type;
    const std::string name;

private:
    struct Key {
        std::string prefix;  // text before the value: brace or comma, quoted name, colon
        std::size_t offset;
        void (*read)(JsonReader& json, void* value);
        void (*write)(std::string& json, const void* value);

        std::string_view Name() const { return std::string_view(prefix).substr(2, prefix.size() - 4); }
    };
    const Key* Find(std::string_view name, std::size_t& next) const;

    AnyRecord (*create)();
    std::vector<Key> keys;
};

/// Returns the format for a type of record. The format is created on first use.
template <class Record>
const RecordFormat& FormatOf();

template <class Record>
std::shared_ptr<Record> ReadRecord(JsonReader& json) {
    return std::shared_ptr<Record>(static_cast<Record*>(FormatOf<Record>().Read(json).release()));
}
