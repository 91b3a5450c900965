// Loads and clears the board when the window of a map opens or closes.

#include "core/app/login_state.h"
#include "core/app/map_scene_mgr.h"
#include "engine/base/log.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/saves/unfinished.h"
#include "map/touch/click_object_mgr.h"
#include "net/requests/reload_after_reconnect.h"
#include "ui/windows/ui_base.h"

namespace {

const MapKind* shownMap = nullptr;

void Leave(const MapKind& map) {
    Unfinished::Finish();  // must come first, because `map` saves the board
    map.Leave();
}

const MapKind* MapOf(const UIBase& window) {
    return MapMgr::Instance() ? MapKind::Behind(window.Name()) : nullptr;
}

}  // namespace

void BoardHost::EventUIShow(UIBase& window) {
    const MapKind* map = MapOf(window);
    if (!map || !map->IsLoadedByWindow()) return;
    // If the window of the previous map is still open, that map is still on the board. Save and clear it first.
    if (!MapMgr::MapGrids().IsEmpty() && shownMap) Leave(*shownMap);
    if (!MapMgr::MapGrids().IsEmpty()) ClearAllMapData();
    shownMap = map;
    LoginState::TryChangeStatus(DisconnectStatus::LoadingMap);
    for (const auto step : {&MapSceneMgr::Init, &ClickObjectMgr::LoadSuperDeadLandTip}) Guarded(step);
    const LoadQuestions questions;
    map->Enter();
}

void BoardHost::EventUIHide(UIBase& window) {
    const MapKind* map = MapOf(window);
    // Do not save or clear the board if it already shows another map.
    if (!map || (map->IsLoadedByWindow() && map != shownMap)) return;
    if (map->IsLoadedByWindow()) shownMap = nullptr;
    Leave(*map);
}
