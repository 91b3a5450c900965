#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/describe.h"
#include "engine/base/format.h"
#include "engine/base/json_if_good.h"
#include "storage/player_profile.h"

// Functions with which `PlayerProfile` and the features store whole records. "{0}" in a name stands for the player's
// id.

inline std::string RecordName(std::string_view pattern) {
    return Format(pattern, PlayerModel::Data().UserID());
}

/// Reads a record from its JSON text. Returns null if the text is empty or damaged.
template <class Record>
std::shared_ptr<Record> ReadRecord(std::string_view text, std::string_view name) {
    auto record = FromJsonIfGood<Record>(text, name);
    return record ? std::make_shared<Record>(std::move(*record)) : nullptr;
}

template <class Record>
std::shared_ptr<Record> LoadRecord(std::string_view pattern) {
    return ReadRecord<Record>(PlayerProfile::LoadStringValue(RecordName(pattern)), pattern);
}
template <class Record>
std::shared_ptr<Record> LoadOrMake(std::string_view pattern) {
    auto record = LoadRecord<Record>(pattern);
    return record ? record : std::make_shared<Record>();
}
template <class Record>
void SaveRecord(std::string_view pattern, const Record& record) {
    PlayerProfile::SaveStringValue(RecordName(pattern), ToJson(record));
}
