#include "storage/saved_object_json.h"

#include <boost/json.hpp>

#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "storage/map_object_game_data.h"

namespace json = boost::json;

namespace {

using Number = std::pair<std::string_view, int MapObjectGameData::*>;
constexpr Number kBeforeName[] = {
    {"id", &MapObjectGameData::id},
    {"x", &MapObjectGameData::x},
    {"y", &MapObjectGameData::y},
    {"status", &MapObjectGameData::status},
    {"signState", &MapObjectGameData::signState},
    {"hp", &MapObjectGameData::current_HP},
    {"only_id", &MapObjectGameData::only_id},
};
constexpr Number kAfterName[] = {
    {"actionPoints", &MapObjectGameData::actionPoints},
    {"remain_amount", &MapObjectGameData::remain_amount},
    {"left_tap_count", &MapObjectGameData::left_tap_count},
    {"tap_max_mount", &MapObjectGameData::tap_max_mount},
    {"tap_recharge_time", &MapObjectGameData::tap_recharge_time},
    {"left_spawn_count", &MapObjectGameData::left_spawn_count},
    {"spawn_max_mount", &MapObjectGameData::spawn_max_mount},
    {"spawn_recharge_time", &MapObjectGameData::spawn_recharge_time},
    {"dead_time", &MapObjectGameData::dead_time},
    {"delete_time", &MapObjectGameData::delete_time},
    {"left_collect_count", &MapObjectGameData::left_collect_count},
    {"current_max_collect_mount", &MapObjectGameData::current_max_collect_mount},
    {"collect_recharge_time", &MapObjectGameData::collect_recharge_time},
    {"shop_id", &MapObjectGameData::shop_id},
};

/// Writes whole numbers without a fraction, as earlier versions did.
json::value Progress(float share) {
    const int whole = static_cast<int>(share);
    if (static_cast<float>(whole) == share) return whole;
    return share;
}

}  // namespace

json::object ToSavedObject(const MapObjectGameData& data) {
    json::object saved;
    for (const auto& [name, member] : kBeforeName) saved[name] = data.*member;
    saved["name"] = data.name;
    for (const auto& [name, member] : kAfterName) saved[name] = data.*member;
    saved["foundation_progress"] = Progress(data.foundation_progress);
    saved["sleep_TimeStamp"] = data.sleep_TimeStamp;
    saved["sleeper_List"] = ToJson(data.sleeper_List);
    saved["level_id"] = data.level_id;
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
    const auto read = [&](const Number& number) { (*data).*number.second = members.at(number.first).to_number<int>(); };
    for (const Number& number : kBeforeName) {
        if (number.first != "signState" || members.contains("signState")) read(number);  // old files lack `signState`
    }
    data->name = members.at("name").as_string();
    for (const Number& number : kAfterName) read(number);
    data->foundation_progress = members.at("foundation_progress").to_number<float>();
    data->sleep_TimeStamp = members.at("sleep_TimeStamp").to_number<std::int64_t>();
    data->sleeper_List = FromJson<std::vector<MonsterIDData>>(members.at("sleeper_List").as_string());
    data->level_id = members.at("level_id").to_number<int>();
    return data;
}
