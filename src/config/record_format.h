#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

class JsonReader;
struct ClassInfo;

/// A config record whose type only its format knows.
using AnyRecord = std::unique_ptr<void, void (*)(void* record)>;

/// Reads and writes the records of one type as JSON objects. Every config row goes through this class; what differs
/// between the types is only the list of keys, which stands in the source beside the struct.
class RecordFormat {
public:
    RecordFormat(const ClassInfo& info, AnyRecord (*create)());

    /// The next value of the text as a new record; null for none. Throws a JsonError where the text is wrong.
    AnyRecord Read(JsonReader& json) const;
    /// Adds the record to the text, all keys in order and without blanks.
    void Write(std::string& json, const void* record) const;

    /// The id of a row; null when its type has none.
    const int* IdOf(const void* record) const;

    const std::type_index type;
    const std::string name;

private:
    struct Key {
        std::string prefix;  // stands before the value: brace or comma, quoted name, colon
        std::size_t offset;
        void (*read)(JsonReader& json, void* value);
        void (*write)(std::string& json, const void* value);

        std::string_view Name() const { return std::string_view(prefix).substr(2, prefix.size() - 4); }
    };
    const Key* Find(std::string_view name, std::size_t& next) const;

    AnyRecord (*create)();
    std::vector<Key> keys;
};

/// The format of a record type, made on first use.
template <class Record>
const RecordFormat& FormatOf();

template <class Record>
std::shared_ptr<Record> ReadRecord(JsonReader& json) {
    return std::shared_ptr<Record>(static_cast<Record*>(FormatOf<Record>().Read(json).release()));
}
