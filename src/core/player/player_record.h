#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"

/// Stores one `Record` for each player in the device's preferences. `Record` must be a type that `ToJson` can write.
template <class Record>
class PlayerRecord {
public:
    constexpr explicit PlayerRecord(std::string_view recordName) : name(recordName) {}

    /// Returns nullopt if no record is stored, or if it is damaged. A damaged record is also deleted.
    std::optional<Record> Load() const {
        std::optional<Record> record;
        const std::string text = Preferences::GetText(Key());
        if (text.empty()) return record;
        Guarded([&] { record = FromJson<Record>(text); });
        if (!record) Delete();
        return record;
    }
    /// Changes the record only in memory. `Save` also writes it to the disk.
    void Set(const Record& record) const { Preferences::SetText(Key(), ToJson(record)); }
    void Save(const Record& record) const {
        Set(record);
        Preferences::SaveChanges();
    }
    void Delete() const {
        Preferences::Delete(Key());
        Preferences::SaveChanges();
    }

private:
    std::string Key() const { return std::string(name) + std::to_string(PlayerModel::Data().UserID()); }

    std::string_view name;
};
