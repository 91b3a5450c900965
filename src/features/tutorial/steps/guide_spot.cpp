/*
 * Works out where the target of a guide step is, whether it is given as cells, a map object, a
 * possible merge, an unlock button or a named element. `Follow` is the entry point: it gives up on
 * the wrong map, runs `Search` now and then to choose the cells or the element, and calls
 * `Measure` for a fresh position. `Search` also decides whether the target is covered and whether
 * to point at `via` instead, and `EndingElement` relies on both results. Positions on the board
 * and in other canvases are converted to the canvas of the step's window.
 */
#include "features/tutorial/steps/guide_spot.h"

#include <algorithm>
#include <span>

#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/ui/canvas.h"
#include "engine/ui/hit.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/steps/guide_places.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/merge_hint.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

namespace {

// How far the lit area extends beyond the middles of its cells, in world units: to the left and down, then to the right
// and up.
constexpr Vec2 kBelowCell{1.2f, 0.9f}, kAboveCell{1.2f, 1.5f};
// Added to the whole size while the middle stays, so the lit area grows by 10 units on each side.
constexpr Vec2 kAroundElement{20, 20};
constexpr float kSecondsBetweenSearches = 0.25f;

// The names that `GuideTarget::map` may use, with the game state in which the step can be shown.
constexpr std::pair<std::string_view, GameState> kMaps[] = {{"home", GameState::MainSceneMode},
                                                            {"island", GameState::MountainsSeas},
                                                            {"anniversary", GameState::AnniversaryScene},
                                                            {"raid", GameState::PlunderMode}};

Vec2 OnCanvas(Vec2 inWorld, const Rectangle& canvas) {
    return UIUtil::WorldToCanvasPosition(canvas, *CameraGestureMgr::Instance()->gameCamera, Vec3(inWorld));
}

/// Returns the spot around the cells from `low` to `high`, with a finger that moves from `from` to `to`. These four are
/// world positions.
GuideSpot OfBoard(Vec2 low, Vec2 high, Vec2 from, Vec2 to, const Rectangle& canvas) {
    // The margins differ, so the middle moves up. For cells with middles at (0, 0) and (2, 0), the
    // area runs from (-1.2, -0.9) to (3.2, 1.5) and its middle is (1, 0.3). The finger's points
    // stay on the cells.
    low = low - kBelowCell;
    high = high + kAboveCell;
    return {.middle = OnCanvas((low + high) / 2, canvas),
            .size = OnCanvas(high, canvas) - OnCanvas(low, canvas),
            .from = OnCanvas(from, canvas),
            .to = OnCanvas(to, canvas),
            .onBoard = Vec3((low + high) / 2)};
}

// `cells` must not be empty. The finger drags from the first cell to the second, even if there are
// more. With a single cell, both ends are the same, so there is no drag.
GuideSpot OfCells(std::span<const Point> cells, const Rectangle& canvas) {
    const auto inWorld = [](Point cell) { return MapMgr::GetWorldPosByPointCenter(cell).XY(); };
    Vec2 low = inWorld(cells.front()), high = low;
    for (const Point cell : cells) {
        const Vec2 place = inWorld(cell);
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    return OfBoard(low, high, inWorld(cells.front()), inWorld(cells[cells.size() > 1 ? 1 : 0]), canvas);
}

std::optional<GuideSpot> OfElement(SceneObject* element, const Rectangle& canvas) {
    if (!element || !element->IsActiveInTree()) return std::nullopt;
    const Rectangle* area = element->GetRectangle();
    // Without a rectangle, the element is part of the scene itself. A map object is lit by the
    // cell it stands on, and anything else by its own position.
    if (!area) {
        if (const auto* object = element->Get<MapObject>()) return OfCells(std::array{object->StaticPos()}, canvas);
        const Vec2 place = element->Position().XY();
        return OfBoard(place, place, place, place, canvas);
    }
    const Camera* camera = area->GetCanvas() ? area->GetCanvas()->GetCamera() : nullptr;
    if (!camera) return std::nullopt;
    // Opposite corners are enough: 0 serves as the low corner and 2 as the high one.
    const auto corners = area->WorldCorners();
    const Vec2 low = UIUtil::WorldToCanvasPosition(canvas, *camera, corners[0]);
    const Vec2 high = UIUtil::WorldToCanvasPosition(canvas, *camera, corners[2]);
    const Vec2 middle = (low + high) / 2;
    GuideSpot spot{middle, high - low + kAroundElement, middle, middle, element, std::nullopt};
    // A canvas in the world moves with the map, so its elements need a world position too. For
    // elements in windows, `onBoard` stays empty.
    if (area->GetCanvas()->Kind() == CanvasKind::World) spot.onBoard = element->Position();
    return spot;
}

bool AllHold(std::span<const Point> cells, int objectId) {
    return std::ranges::all_of(cells, [objectId](Point point) {
        const MapGrid* cell = MapMgr::GetMapGridData(point);
        return cell && cell->Entity() && cell->Entity()->Id() == objectId;
    });
}

std::vector<Point> MovableCellsOf(int objectId) {
    std::vector<Point> cells;
    const auto* objects = MapMgr::GetMapObjectEntityListByID(objectId);
    for (const MapObject* object : objects ? *objects : MapMgr::Objects()) {
        if (object->IsUnLocked() && object->IsPurified() && object->IsGroundObject() && !object->AwaitsAnswer())
            cells.push_back(object->StaticPos());
    }
    return cells;
}

/// Returns the cells of the first kind of object that can be merged, or none.
std::vector<Point> FindMerge(std::span<const int> objectIds) {
    // The order of the ids is their priority, and a merge needs at least three cells. If the first
    // id has two cells and the second has four, the second is used.
    for (const int id : objectIds) {
        const std::vector<Point> cells = MovableCellsOf(id);
        if (cells.size() >= 3) return CellsToMerge(cells);
    }
    return {};
}

/// True for the mask that blocks input before a lesson. This mask does not count as covering the target. Otherwise, the
/// step would appear only after the mask is gone, and the player could do something else first.
bool LiftsByItself(const Canvas& canvas) {
    const auto* guides = TutorialMgr::Instance();
    return guides && guides->guildMask == &canvas.Object();
}

}  // namespace

bool GuideSpot::IsOnScreen(const Rectangle& canvas) const {
    // Both ends of the drag must be visible. The rest of the lit area may reach beyond the canvas.
    return canvas.Local().Contains(from) && canvas.Local().Contains(to);
}

bool GuideSpot::IsCovered(const Rectangle& canvas) const {
    // Canvas positions count from the middle of the screen, and the heights give the scale. With a
    // window of 1920 x 1080 and a canvas 720 high, the scale is 1.5, so (100, -40) becomes (960 +
    // 150, 540 - 60) = (1110, 480).
    const Vec2 pixels = GameWindow::Size() / 2 + from * (GameWindow::Size().y / canvas.Height());
    // The first hit that does not belong to a guide decides. A hit on the target itself, on its
    // parts or on something that contains it does not cover it, and neither does a hit on a canvas
    // in the world.
    for (const WindowHit& hit : WindowHitsAt(pixels)) {
        if (hit.object->GetAbove<TutorialUIDataEditor>() || LiftsByItself(*hit.canvas)) continue;
        if (element && (hit.object->IsBelow(*element) || element->IsBelow(*hit.object))) return false;
        return hit.canvas->Kind() != CanvasKind::World;
    }
    return false;
}

GuideAim::GuideAim(GuideTarget newTarget, bool withFrame) : target(std::move(newTarget)), hasFrame(withFrame) {
    // Reads `target`, because `newTarget` has been moved from. If the name is empty or unknown,
    // `map` stays unset and `Follow` accepts any map.
    for (const auto& [name, state] : kMaps) {
        if (name == target.map) map = state;
    }
    if (!map && !target.map.empty()) Debug::LogError("A guide's step names the unknown map " + target.map);
    for (const std::string& cell : target.cells) cells.push_back(Point::Floor(ConversionType::StrToVector2(cell)));
}

std::optional<GuideSpot> GuideAim::Follow(const Rectangle& canvas, float seconds) {
    if (map && !IsIn(*map)) return std::nullopt;
    // The counter starts at 0, so the first call searches at once. Between searches, the position
    // is still measured in each call, but `isCovered` keeps its last value.
    secondsToSearch -= seconds;
    if (secondsToSearch <= 0 || topWindow != UIMgr::CurrentUI()) Search(canvas);
    return Measure(canvas);
}

void GuideAim::Search(const Rectangle& canvas) {
    secondsToSearch = kSecondsBetweenSearches;
    topWindow = UIMgr::CurrentUI();
    // Besides answering, this stores the result in `isCovered`, so it must run again whenever
    // `element` changes. A step with neither a frame nor a target has nothing to cover and skips
    // the test.
    const auto isAtHand = [&] {
        const auto spot = Measure(canvas);
        isCovered = spot && (hasFrame || spot->size != Vec2()) && spot->IsCovered(canvas);
        return spot && !isCovered;
    };
    if (!target.merges.empty()) cells = FindMerge(target.merges);
    if (target.areaId != 0) element = FindUnlockButton(target.areaId);
    // Runs after the search by area, so a named element wins if the target has both.
    if (!target.element.empty()) element = FindGuidePlace(target.element);
    // While the target is missing or covered, the guide leads to `via`, if there is one. The next
    // search tries the real target again, so the guide switches over by itself.
    isOnTheWay = !isAtHand() && !target.via.empty();
    if (!isOnTheWay) return;
    element = FindGuidePlace(target.via);
    // Called only to update `isCovered` for the new element.
    isAtHand();
}

std::optional<GuideSpot> GuideAim::Measure(const Rectangle& canvas) const {
    // The checks go from the most specific kind of target to none. An area or a named element
    // depends on `element` alone, so the step stays hidden while that is null, even if cells are
    // given.
    if (target.areaId != 0 || !target.element.empty()) return OfElement(element.Get(), canvas);
    if (!cells.empty()) {
        // With both cells and an object id, the target exists only while each of the cells holds
        // that object.
        if (target.objectId != 0 && !AllHold(cells, target.objectId)) return std::nullopt;
        return OfCells(cells, canvas);
    }
    // No cells were found for a merge, so there is nothing to show yet. Without this check, the
    // step would look like one that has no target.
    if (!target.merges.empty()) return std::nullopt;
    if (target.objectId == 0) return GuideSpot();
    const MapObject* object = MapMgr::GetMapObjectEntityByIDForUnlock(target.objectId);
    if (!object) return std::nullopt;
    return OfCells(std::array{object->StaticPos()}, canvas);
}

SceneObject* GuideAim::EndingElement() const {
    return target.endsOnTap && !isOnTheWay && !isCovered ? element.Get() : nullptr;
}
