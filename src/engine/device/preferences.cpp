#include "engine/device/preferences.h"

#include <boost/json.hpp>
#include <map>
#include <set>
#include <variant>

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/kept_file.h"
#include "engine/base/log.h"
#include "engine/device/preference_changes.h"

namespace json = boost::json;

namespace {

using Value = std::variant<std::string, int, float>;
using Values = std::map<std::string, Value, std::less<>>;

/// The preferences file. It is a `KeptFile`, which also saves a copy, because a guest's password is stored nowhere
/// else.
KeptFile TheFile() {
    return KeptFile(Folders::persistent + "/preferences.json");
}

/// Reads one value of a file such as {"key": "text", "other": 5, "third": {"float": 0.5}}. Floats are marked, so that
/// 1.0 does not come back as a whole number.
Value ReadValue(const json::value& value) {
    if (const auto* text = value.if_string()) return std::string(*text);
    if (const auto* members = value.if_object()) return members->at("float").to_number<float>();
    return value.to_number<int>();
}

json::value WriteValue(const Value& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return json::value(*text);
    if (const auto* number = std::get_if<int>(&value)) return *number;
    return {{"float", std::get<float>(value)}};
}

/// Copies the entries into `values`. A null entry deletes the value with its key.
void Take(const json::object& entries, Values& values) {
    for (const auto& [key, value] : entries) {
        try {
            if (value.is_null()) {
                values.erase(std::string(key));
            } else {
                values.insert_or_assign(std::string(key), ReadValue(value));
            }
        } catch (const std::exception& error) {  // one bad value must not lose all others
            LogError("preferences.json: " + std::string(key) + ": " + error.what());
        }
    }
}

Values Load() {
    Values values;
    if (Folders::persistent.empty()) return values;
    TheFile().Read([&](const std::string& text) {
        const json::value document = ParseJson(text);
        Take(document.as_object(), values);
        for (const json::object& changes : PreferenceChanges::Read(text)) Take(changes, values);
    });
    return values;
}

struct Store {
    Values values = Load();
    std::set<std::string, std::less<>> changed;  ///< keys of the values that are not saved yet
    PreferenceChanges saved;
};
Store& TheStore() {
    static auto* store = new Store;
    return *store;
}

template <class T>
T Get(std::string_view key, T otherwise) {
    const Values& values = TheStore().values;
    const auto found = values.find(key);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
}

void Set(std::string_view key, Value value) {
    Store& store = TheStore();
    const auto [entry, isNew] = store.values.try_emplace(std::string(key));
    if (!isNew && entry->second == value) return;
    entry->second = std::move(value);
    store.changed.insert(entry->first);
}

}  // namespace

bool Preferences::Has(std::string_view key) {
    return TheStore().values.contains(key);
}
std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
    return Get(key, std::string(otherwise));
}
int Preferences::GetInt(std::string_view key, int otherwise) {
    return Get(key, otherwise);
}
float Preferences::GetFloat(std::string_view key, float otherwise) {
    return Get(key, otherwise);
}
void Preferences::SetText(std::string_view key, std::string_view value) {
    Set(key, std::string(value));
}
void Preferences::SetInt(std::string_view key, int value) {
    Set(key, value);
}
void Preferences::SetFloat(std::string_view key, float value) {
    Set(key, value);
}

void Preferences::Delete(std::string_view key) {
    Store& store = TheStore();
    const auto found = store.values.find(key);
    if (found == store.values.end()) return;
    store.changed.insert(found->first);
    store.values.erase(found);
}

void Preferences::DeleteAll() {
    Store& store = TheStore();
    for (const auto& [key, value] : store.values) store.changed.insert(key);
    store.values.clear();
}

bool Preferences::Save() {
    Store& store = TheStore();
    if ((store.changed.empty() && !store.saved.HasAny()) || Folders::persistent.empty()) return true;
    json::object document;
    for (const auto& [key, value] : store.values) document[key] = WriteValue(value);
    try {
        const std::string text = json::serialize(document);
        TheFile().Write(text);
        store.saved.Follow(text);
        store.changed.clear();
        return true;
    } catch (const std::exception& error) {
        LogError("The preferences are not saved: " + std::string(error.what()));
        // The preferences file may have been replaced before the error. So the next save must write the whole file, not
        // only the changes.
        store.saved.Forget();
        return false;
    }
}

bool Preferences::SaveChanges() {
    Store& store = TheStore();
    if (store.changed.empty() || Folders::persistent.empty()) return true;
    json::object changes;
    for (const std::string& key : store.changed) {
        const auto found = store.values.find(key);
        changes[key] = found == store.values.end() ? json::value() : WriteValue(found->second);
    }
    if (!store.saved.Add(changes)) return Save();
    store.changed.clear();
    return true;
}
