/*
 * Finds the rules of the current map, and supplies the behavior that maps share unless they
 * override it. A constant of a derived class enters itself in `kinds` when it is constructed;
 * `Current` then finds it by `GameState`, and `Behind` by the name of its window. The defaults
 * pass their work on to the board, the player's data and the reports to the server.
 */
#include "map/board/map_kind.h"

#include <algorithm>
#include <array>

#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/log.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"
#include "storage/game_scene_data.h"

namespace {
// Filled with nulls before any constructor runs, so that maps defined in different files can enter
// themselves in any order.
constinit std::array<const MapKind*, 9> kinds{};  // by `GameState`
}  // namespace

MapKind::MapKind(GameState state, std::string_view window) : window(window) {
    kinds.at(static_cast<std::size_t>(state)) = this;
}

const MapKind& MapKind::Current() {
    // Made by the private default constructor, so it does not enter itself in `kinds`.
    static const MapKind plain{};
    const MapKind* found = kinds.at(static_cast<std::size_t>(GlobalVariable::GetGameState()));
    return found ? *found : plain;
}

const MapKind* MapKind::Behind(std::string_view window) {
    const auto* found =
        std::ranges::find_if(kinds, [window](const MapKind* kind) { return kind && kind->window == window; });
    return found == kinds.end() ? nullptr : *found;
}

void MapKind::ReportMove(const MapObject& mover, std::span<const MovedObject>) const {
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_MOVE, &mover);
}

std::optional<WindTableData> MapKind::Wind() const {
    return {};
}

void MapKind::BookDiamonds(int amount) const {
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_CLICK_DIAMOND_PROPS, amount);
}

MapObject* MapKind::FindHarvester(const MapObject& target) const {
    return MapMgr::GetOneMonsterForDoubleClick(target);
}

void MapKind::LoadSaved(const GameSceneData& scene) {
    MapIndex::CurrentChapterIndex = scene.chapterIndex;
    MapMgr::LoadMapInitialzeData(scene.entityAndMonsterData, true, scene.mapData, scene.purificationData, "");
}

void MapKind::RunAll(std::initializer_list<void (*)()> steps) {
    for (const auto step : steps) Guarded(step);
}
