#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"

/// Stores one `Record`, a struct that is described for JSON, in the device's preferences, separately for each player:
/// the key consists of the record's name and the player's id.
template <class Record>
class PlayerRecord {
public:
    constexpr explicit PlayerRecord(std::string_view recordName) : name(recordName) {}

    /// Returns nullopt if there is none. A damaged record is deleted.
    std::optional<Record> Load() const {
        std::optional<Record> record;
        const std::string text = Preferences::GetText(Key());
        if (text.empty()) return record;
        Guarded([&] { record = FromJson<Record>(text); });
        if (!record) Delete();
        return record;
    }
    /// Changes the record only in memory. A crash undoes the change, unless the preferences have been saved since.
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
