#pragma once

#include <map>
#include <set>
#include <string_view>
#include <utility>

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/log.h"
#include "net/unanswered/unanswered.h"

/// Lists of records that survive a restart, separate for each player. A list holds one record for each `Record::Key()`.
/// `Record::number` is the record's row in `UnansweredRecords`.
template <class Record>
class KeptLists {
public:
    using List = std::map<decltype(std::declval<Record>().Key()), Record>;

    /// Registers a list, so that `DropAll` includes it.
    void Add(std::string_view name) { names.insert(name); }

    List& Of(std::string_view name) {
        const int user = PlayerModel::Data().UserID();
        if (std::exchange(player, user) != user) lists.clear();
        const auto [found, isNew] = lists.try_emplace(name);
        List& list = found->second;
        if (!isNew) return list;
        for (const auto& [number, text] : UnansweredRecords::Unsettled(name)) {
            Guarded([&] {
                auto record = FromJson<Record>(text);
                record.number = number;
                list.insert_or_assign(record.Key(), record);
            });
        }
        return list;
    }

    void DropAll() {
        for (const std::string_view name : names) {
            for (const auto& [key, record] : std::exchange(Of(name), {})) UnansweredRecords::Delete(record.number);
        }
    }

private:
    int player = 0;
    std::set<std::string_view> names;
    std::map<std::string_view, List> lists;
};
