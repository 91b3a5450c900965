/*
 * Converts config records to and from JSON with a table of keys built once per record type. Each
 * key stores the offset of its member and the functions that read and write it, so the code needs
 * no knowledge of the type itself. `Read` and `IdOf` look keys up by name; `Write` walks them in
 * order.
 */
#include "config/record_format.h"

#include "config/json_reader.h"
#include "config/value_format.h"
#include "engine/base/fields.h"

RecordFormat::RecordFormat(const ClassInfo& info, AnyRecord (*create)())
    : type(*info.type), name(info.name), create(create) {
    for (const Field& field : info.fields) {
        const ValueFormat& format = FormatOfValue(*field.type->type);
        // For members `id` and `level` the prefixes are `{"id":` and `,"level":`, so `Write` needs
        // no case for the first key.
        keys.push_back({(keys.empty() ? "{\"" : ",\"") + std::string(field.name) + "\":",
                        static_cast<std::size_t>(field.offset), format.read, format.write});
    }
}

/// Finds a key by its name. Starts the search at `next`, because keys are usually read in order.
const RecordFormat::Key* RecordFormat::Find(std::string_view name, std::size_t& next) const {
    for (std::size_t tried = 0; tried < keys.size(); ++tried) {
        // Wraps around, so a name out of order is still found. An unknown name costs one full pass
        // and leaves `next` at an equivalent position.
        if (next == keys.size()) next = 0;
        const Key& key = keys[next++];
        if (key.Name() == name) return &key;
    }
    return nullptr;
}

AnyRecord RecordFormat::Read(JsonReader& json) const {
    if (json.TakeNull()) return {nullptr, nullptr};
    if (!json.Take('{')) json.Fail("an opening brace");
    // The record is owned from here on, so an error thrown halfway frees it. Members without a key
    // in the text keep what `create` gave them.
    AnyRecord record = create();
    std::size_t next = 0;
    for (bool first = true; !json.Take('}'); first = false) {
        if (!first && !json.Take(',')) json.Fail("a comma or a closing brace");
        if (const Key* key = Find(json.ReadName(), next)) {
            key->read(json, static_cast<char*>(record.get()) + key->offset);
        } else {
            json.SkipValue();
        }
    }
    return record;
}

void RecordFormat::Write(std::string& json, const void* record) const {
    for (const Key& key : keys) {
        json += key.prefix;
        key.write(json, static_cast<const char*>(record) + key.offset);
    }
    // The opening brace comes from the first key's prefix, so a type needs at least one key.
    json += '}';
}

const int* RecordFormat::IdOf(const void* record) const {
    // Tries the last key first and then wraps to the front. Without keys the subtraction wraps,
    // but `Find` then never uses the index.
    std::size_t last = keys.size() - 1;
    const Key* id = Find("id", last);
    // The cast requires that a member named `id` is an `int`.
    return id ? reinterpret_cast<const int*>(static_cast<const char*>(record) + id->offset) : nullptr;
}
