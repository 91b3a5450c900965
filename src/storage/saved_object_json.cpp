#include "storage/saved_object_json.h"

#include <algorithm>
#include <boost/json.hpp>

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "storage/map_object_game_data.h"

namespace json = boost::json;

namespace {

/// The keys that each file has, in their order there. Only the first versions' files lack "signState".
// clang-format off
constexpr std::string_view kKeysOfAllFiles[] = {
    "id", "x", "y", "status", "signState", "hp", "only_id", "name", "actionPoints", "remain_amount",
    "left_tap_count", "tap_max_mount", "tap_recharge_time", "left_spawn_count", "spawn_max_mount",
    "spawn_recharge_time", "dead_time", "delete_time", "left_collect_count", "current_max_collect_mount",
    "collect_recharge_time", "shop_id", "foundation_progress", "sleep_TimeStamp", "sleeper_List", "level_id",
};
// clang-format on

bool IsInAllFiles(std::string_view key) {
    return std::ranges::find(kKeysOfAllFiles, key) != std::end(kKeysOfAllFiles);
}

/// Calls `visit` with the key of each member and the pointer to it.
template <class Visitor>
void VisitMembers(Visitor visit) {
    using Members = boost::describe::describe_members<MapObjectGameData, boost::describe::mod_public>;
    boost::mp11::mp_for_each<Members>([&](auto member) {
        const std::string_view name = member.name;
        if (name == "object_list") return;  // `ToSavedContents` saves a ball's contents
        visit(name == "current_HP" ? "hp" : name, member.pointer);
    });
}

template <class T>
constexpr bool isPlain = std::is_arithmetic_v<T> || std::is_same_v<T, std::string>;

/// Converts a list to a JSON text, and a number without a fraction to a whole one, as earlier versions did.
template <class T>
json::value ToValue(const T& value) {
    if constexpr (std::is_floating_point_v<T>) {
        const int whole = static_cast<int>(value);
        if (static_cast<T>(whole) == value) return whole;
    }
    if constexpr (isPlain<T>) {
        return json::value_from(value);
    } else {
        return json::value_from(ToJson(value));
    }
}

template <class T>
void FromValue(const json::value& saved, T& value) {
    if constexpr (isPlain<T>) {
        value = json::value_to<T>(saved);
    } else {
        value = FromJson<T>(saved.as_string());
    }
}

}  // namespace

json::object ToSavedObject(const MapObjectGameData& data) {
    static const MapObjectGameData fresh;
    json::object saved;
    for (const std::string_view key : kKeysOfAllFiles) saved[key] = nullptr;  // so that the order stays the same
    VisitMembers([&](std::string_view key, auto member) {
        json::value value = ToValue(data.*member);
        if (IsInAllFiles(key) || value != ToValue(fresh.*member)) saved[key] = std::move(value);
    });
    return saved;
}

json::array ToSavedContents(const MapObjectGameData& ball) {
    json::array contents;
    for (const auto& object : ball.object_list) contents.emplace_back(json::serialize(ToSavedObject(*object)));
    return contents;
}

std::shared_ptr<MapObjectGameData> FromSavedObject(const json::value& saved) {
    const json::object& members = saved.as_object();
    auto data = std::make_shared<MapObjectGameData>();
    VisitMembers([&](std::string_view key, auto member) {
        const bool mayBeMissing = key == "signState" || !IsInAllFiles(key);
        if (!mayBeMissing || members.contains(key)) FromValue(members.at(key), (*data).*member);
    });
    return data;
}
