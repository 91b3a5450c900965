#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"

/// A described record that the device keeps for each of its players, in the preferences. The player's id follows its
/// name in the key.
template <class Record>
class PlayerRecord {
public:
    constexpr explicit PlayerRecord(std::string_view recordName) : name(recordName) {}

    /// None also if it is damaged; then it is deleted.
    std::optional<Record> Load() const {
        std::optional<Record> record;
        const std::string text = Preferences::GetText(Key());
        if (text.empty()) return record;
        Guarded([&] { record = FromJson<Record>(text); });
        if (!record) Delete();
        return record;
    }
    /// Until the preferences are saved, a crash takes it back.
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
