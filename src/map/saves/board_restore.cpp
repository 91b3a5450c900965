/*
 * Reads a logged text of added objects back into a protobuf event, then clears the player's
 * movable objects off the board and queues that event for the server. `Split` cuts the log into
 * one piece per object, `ValueOf` picks a field out of a piece, and `Parse` turns it into a number
 * or throws. The readers share one string in turn: `GetCoord` cuts the coordinate away, then
 * `GetMapObjectDataItem` strips and reads the rest, and hands nested building data to
 * `GetResting_BuildingData`.
 */
#include "map/saves/board_restore.h"

#include <algorithm>
#include <span>

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"

namespace {
using Pieces = std::vector<std::string>;

/// Splits a text at any of the markers and leaves out empty pieces.
Pieces Split(std::string_view text, std::initializer_list<std::string_view> markers) {
    // There is one piece from the start, so `back()` is valid before the first marker. With the
    // marker "add_object", the text " add_objectAadd_objectB" gives " ", "A" and "B".
    Pieces pieces(1);
    while (!text.empty()) {
        const auto* marker = std::ranges::find_if(markers, [&](std::string_view m) { return text.starts_with(m); });
        if (marker == markers.end()) {
            pieces.back() += text.front();
        } else {
            pieces.emplace_back();
        }
        // Drops one plain character or the whole marker. Markers must not be empty: an empty one
        // would match without shortening `text`, and the loop would not end.
        text.remove_prefix(marker == markers.end() ? 1 : marker->size());
    }
    std::erase(pieces, "");
    return pieces;
}

std::string Without(std::string_view text, std::string_view characters) {
    std::string rest(text);
    std::erase_if(rest, [&](char c) { return characters.find(c) != characters.npos; });
    return rest;
}
constexpr std::string_view kBlanks = " \t\r\n";

template <class Number>
Number Parse(std::string_view text) {
    if (const auto number = ReadNumber<Number>(text)) return *number;
    // Nothing here catches this exception, so one malformed number ends the whole restore.
    throw std::invalid_argument("Not a number: " + std::string(text));
}

/// Returns the text between a field's name and the next name of `allFields`, or nullopt if the field is missing.
std::optional<std::string_view> ValueOf(std::string_view text, std::string_view field,
                                        std::span<const std::string_view> allFields) {
    const auto at = text.find(field);
    if (at == text.npos) return std::nullopt;
    text.remove_prefix(at + field.size());
    // Cuts at every known name in turn, so the order of the fields in the text doesn't matter. For
    // "x:3y:12" and the field "x:", the rest "3y:12" is cut at "y:" and leaves "3". A name that
    // doesn't occur cuts nothing, because `find` then returns `npos`.
    for (const std::string_view other : allFields) text = text.substr(0, text.find(other));
    return text;
}
}  // namespace

// For "{coord{x:3 y:12}object{id:7" the part before "object" becomes "coordx:3y:12", which gives x
// = 3 and y = 12, and `text` is left as "{id:7". Without a "coord" the result is empty and `text`
// stays as it is.
GameProto::Coord BoardRestore::GetCoord(std::string& text) {
    constexpr std::string_view kCoord = "coord", kObject = "object", kAxes[] = {"x:", "y:"};
    GameProto::Coord coord;
    const auto begin = text.find(kCoord);
    if (begin == text.npos) return coord;
    // If "object" is missing, `find` returns `npos` and the end of the text is used; `erase` below
    // then empties `text`.
    const auto end = std::min(text.find(kObject, begin), text.size());
    const std::string numbers = Without(Without(text.substr(begin, end - begin), kBlanks), "{}");
    if (const auto x = ValueOf(numbers, kAxes[0], kAxes)) coord.set_x(Parse<std::uint32_t>(*x));
    if (const auto y = ValueOf(numbers, kAxes[1], kAxes)) coord.set_y(Parse<std::uint32_t>(*y));
    text.erase(0, end + kObject.size());
    return coord;
}

GameProto::Map_object_data BoardRestore::GetMapObjectDataItem(std::string& text) {
    // Every name here also ends the value before it, so names that are not read, such as
    // "include_objects:", must stay in the list. The brace in "{id:" keeps it from matching the
    // end of "shop_id:".
    static constexpr std::string_view kFields[] = {"{id:",
                                                   "name:",
                                                   "hp:",
                                                   "left_tap_count:",
                                                   "tap_max_mount:",
                                                   "left_collect_count:",
                                                   "collect_max_count:",
                                                   "left_spawn_count:",
                                                   "spawn_max_count:",
                                                   "remain_amount:",
                                                   "shop_id:",
                                                   "include_objects:",
                                                   "building_data",
                                                   "status:",
                                                   "delete_time:",
                                                   "dead_time:"};
    // Opening braces must survive this step, because "{id:" is searched with its brace. The views
    // that `value` returns point into `text`, so it must not change again below.
    text = Without(Without(text, kBlanks), "}");
    const auto value = [&](std::string_view field) { return ValueOf(text, field, kFields); };
    GameProto::Map_object_data data;
    if (const auto v = value("{id:")) data.set_id(Parse<std::uint32_t>(*v));
    if (const auto v = value("name:")) data.set_name(Without(*v, "\""));
    if (const auto v = value("hp:")) data.set_hp(Parse<std::uint32_t>(*v));
    if (const auto v = value("left_tap_count:")) data.set_left_tap_count(Parse<int>(*v));
    if (const auto v = value("tap_max_mount:")) data.set_tap_max_mount(Parse<int>(*v));
    if (const auto v = value("left_collect_count:")) data.set_left_collect_count(Parse<int>(*v));
    if (const auto v = value("collect_max_count:")) data.set_collect_max_count(Parse<int>(*v));
    if (const auto v = value("left_spawn_count:")) data.set_left_spawn_count(Parse<int>(*v));
    if (const auto v = value("spawn_max_count:")) data.set_spawn_max_count(Parse<int>(*v));
    if (const auto v = value("remain_amount:")) data.set_remain_amount(Parse<std::uint32_t>(*v));
    if (const auto v = value("shop_id:")) data.set_shop_id(Parse<std::uint32_t>(*v));
    // The nested data has lost its closing braces by now, and ends at the next name in `kFields`
    // or at the end of the text.
    if (const auto v = value("building_data")) *data.mutable_building_data() = GetResting_BuildingData(*v);
    if (const auto v = value("delete_time:")) data.set_delete_time(Parse<std::uint64_t>(*v));
    if (const auto v = value("dead_time:")) data.set_dead_time(Parse<std::uint32_t>(*v));
    const auto status = value("status:");
    // The names must match exactly, including the lower-case l at the end of "NORMAl". A missing
    // or different status leaves the field unset.
    if (status == "MAP_OBJECT_STATUS_NULL") data.set_status(GameProto::MAP_OBJECT_STATUS_NULL);
    if (status == "MAP_OBJECT_STATUS_NORMAl") data.set_status(GameProto::MAP_OBJECT_STATUS_NORMAl);
    if (status == "MAP_OBJECT_STATUS_LOCK") data.set_status(GameProto::MAP_OBJECT_STATUS_LOCK);
    return data;
}

GameProto::Resting_building_data BoardRestore::GetResting_BuildingData(std::string_view text) {
    constexpr std::string_view kFields[] = {"timestamp:", "only_id:", "monster_id:"};
    GameProto::Resting_building_data data;
    // "{timestamp:5 monster_list{only_id:7 monster_id:9" becomes the pieces "timestamp:5" and
    // "only_id:7monster_id:9": the first sets the time, the second adds one list entry with the
    // ids 7 and 9.
    for (const std::string& piece : Split(Without(Without(text, kBlanks), "{}"), {"monster_list"})) {
        if (const auto time = ValueOf(piece, kFields[0], kFields)) {
            data.set_timestamp(Parse<std::int64_t>(*time));
            continue;
        }
        auto& sleeper = *data.add_monster_list();
        // A missing id counts as 0, but an id that is present and malformed still throws.
        sleeper.set_only_id(Parse<std::uint32_t>(ValueOf(piece, kFields[1], kFields).value_or("0")));
        sleeper.set_monster_id(Parse<std::uint32_t>(ValueOf(piece, kFields[2], kFields).value_or("0")));
    }
    return data;
}

void BoardRestore::RestorePlayerDataByServerUpdataMapobjectLog() {
    // Parse the log first. If parsing fails, the player must not lose any objects.
    const std::string& log = GlobalVariable::ServerUpdateMapObjectLogData;
    Debug::Log(log);
    GameProto::Update_object_event event;
    // The added space keeps the text before the first marker from being empty, so `Split` can't
    // drop it. The first piece is therefore never an object, and `subspan(1)` is valid even for an
    // empty log.
    Pieces pieces = Split(" " + log, {"add_object"});
    for (std::string& piece : std::span(pieces).subspan(1)) {
        auto& added = *event.add_add_object();
        *added.mutable_coord() = GetCoord(piece);
        *added.mutable_object() = GetMapObjectDataItem(piece);
    }

    DataConvert::ClearAllList();
    for (const auto& cell : MapMgr::MapGrids()) {
        MapObject* entity = cell->entity;
        // Cells that are not cured, and objects without basic data or that can't be dragged, keep
        // what they have.
        if (!cell->IsCured() || !entity || !entity->BasicData() || !entity->BasicData()->canDrag) continue;
        // The id and position are noted while the object is still on the board.
        DataConvert::removeList().push_back(DataConvert::GetCoordData(entity->Id(), entity->StaticPos()));
        MapMgr::TakeOutMapObjectEntity(*entity);
    }
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_DELETE);
    NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
}
