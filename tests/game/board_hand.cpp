/*
 * Plays on the map with simulated touches whose targets are drawn from the seeded `dice`. A move
 * picks an object through `AnyThat`, touches it through `Game` and returns false when it finds
 * nothing to do. `HoldToEquals` and `HoldAnywhere` leave the finger down, and `Gather`, `Dither`,
 * `DropAnywhere` and `UseTwoFingers` build on them and lift it again. `HoldToEquals` also notes
 * the id it chose in `gatheredId`, so that the later drops of `Gather` stay with the same id.
 */
#include "game/board_hand.h"

#include <sstream>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/input/picking.h"
#include "engine/input/simulate.h"
#include "engine/ui/hit.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"

namespace {

/// Returns the unlocked cells that share an edge with the object's cells.
std::vector<MapGrid*> CellsAround(const MapObject& object) {
    std::vector<MapGrid*> around;
    for (const auto& covered : object.StaticMapGridList()) {
        for (const Point side : {Point::west, Point::north, Point::east, Point::south}) {
            MapGrid* cell = MapMgr::GetMapGridData(covered->point + side);
            // The last test drops the object's own cells, which are neighbours of each other if it
            // covers more than one.
            if (cell && cell->Status() != MapGridState::Locked && cell->Entity() != &object) around.push_back(cell);
        }
    }
    return around;
}

/// Returns the group of adjacent objects with the same id that contains `first`.
std::vector<MapObject*> GroupOf(MapObject& first) {
    std::vector<MapObject*> group{&first};
    // The group grows during the loop, so each new member has its own neighbours searched too. An
    // index is needed because `push_back` may invalidate iterators.
    for (std::size_t i = 0; i < group.size(); ++i) {
        for (const MapGrid* cell : CellsAround(*group[i])) {
            MapObject* next = cell->Entity();
            if (next && next->Id() == first.Id() && std::ranges::count(group, next) == 0) group.push_back(next);
        }
    }
    return group;
}

}  // namespace

bool BoardHand::IsMovable(const MapObject& object) {
    return object.IsGroundObject() && object.IsPurified() && object.BasicData()->canDrag;
}
bool BoardHand::IsUnsealed(const MapObject& object) {
    const MapGridList& cells = object.StaticMapGridList();
    return !cells.empty() && cells.front()->Status() != MapGridState::Locked;
}

Vec3 BoardHand::AnywhereNear(const MapObject& object) {
    const Point cell = MapMgr::GetPointByWorldPos(object.Object().Position());
    // Each offset is from -5 to 5, so the target can also be the object's own cell or a point off
    // the map.
    return Game::MiddleOf(cell + Point{Below(11) - 5, Below(11) - 5});
}
Vec2 BoardHand::AnywhereOnScreen() {
    return {GameWindow::Size().x * Below(100) / 100, GameWindow::Size().y * Below(100) / 100};
}

bool BoardHand::TapVisiblePart(const MapObject& object) {
    if (Game::Tap(object)) return true;
    for (const float height : {1.6f, 2.0f, 2.6f, 3.2f}) {
        for (const float side : {0.0f, -1.0f, 1.0f}) {
            const Vec2 point = Game::OnScreen(object.Object().Position() + Vec3{side, height, 0});
            // Probes twelve points above and beside the object's position. A point counts only if
            // the camera picks this very object there and no window would take the touch.
            const bool isHit = PickAt(*CameraGestureMgr::Instance()->gameCamera, point) == &object.Object();
            if (isHit && !FirstWindowHit(point).object) return Game::Tap(point), true;
        }
    }
    return false;
}

bool BoardHand::HoldToEquals(int onlyId) {
    MapObject* mover = AnyThat([=](const MapObject& object) {
        // An `onlyId` of 0 admits every id. The three unsealed objects may include the mover, so
        // at least two others remain and `best` below is not empty.
        return IsMovable(object) && (onlyId == 0 || object.Id() == onlyId) &&
               TableDataMgr::GetSingleMergeEventData(object.Id()) &&
               std::ranges::count_if(*MapMgr::GetMapObjectEntityListByID(object.Id()),
                                     [](const MapObject* equal) { return IsUnsealed(*equal); }) >= 3;
    });
    if (!mover) return false;
    gatheredId = mover->Id();
    Objects best;
    for (MapObject* equal : *MapMgr::GetMapObjectEntityListByID(mover->Id())) {
        if (equal == mover || !IsUnsealed(*equal)) continue;
        Objects group = GroupOf(*equal);
        // The mover leaves its place when it is lifted, so it must not count towards the group it
        // is brought to.
        std::erase(group, mover);
        // The larger group wins. Between groups of equal size, one reached from a purified object
        // replaces the earlier one.
        if (group.size() > best.size() || (group.size() == best.size() && equal->IsPurified())) best = group;
    }
    const MapObject& partner = *AnyOf(best);
    std::vector<MapGrid*> beside = CellsAround(partner);
    std::erase_if(beside, [](const MapGrid* cell) { return !cell->IsCured(); });
    // Dropping on top needs two partners, which make three with the mover. A single partner can
    // only be approached from a cured cell beside it.
    const bool goesOnTop = best.size() >= 2 && (beside.empty() || OneIn(2));
    if (!goesOnTop && beside.empty()) return false;
    return Game::Hold(*mover, Game::MiddleOf(goesOnTop ? partner.StaticPos() : AnyOf(beside)->point));
}

bool BoardHand::Gather() {
    int drops = 0;
    while (drops < 3 && HoldToEquals(drops == 0 ? 0 : gatheredId)) {
        Game::Release();
        ++drops;
        // Stops once something merges, since another drop would start on a changed board.
        if (AnyThat([](const MapObject& each) { return each.CurrentMergeState() == MergeState::MergeAnimation; }))
            break;
    }
    return drops > 0;
}

// --- moves at random

bool BoardHand::HoldAnywhere() {
    const MapObject* object = AnyThat([](const MapObject& each) { return each.IsUnLocked(); });
    return object && Game::Hold(*object, AnywhereNear(*object));
}

bool BoardHand::DropAnywhere() {
    return HoldAnywhere() && (Game::Release(), true);
}

bool BoardHand::MoveByTwoTaps() {
    const MapObject* object = AnyThat(IsMovable);
    if (!object || !Game::Tap(*object)) return false;
    Game::Tap(Game::OnScreen(AnywhereNear(*object)));
    return true;
}

bool BoardHand::TapAnything() {
    if (OneIn(3)) return Game::Tap(AnywhereOnScreen()), true;
    return Game::Tap(*AnyThat([](const MapObject& each) { return each.IsFloatingObject() || IsUnsealed(each); }));
}

bool BoardHand::Dither() {
    if (!HoldToEquals()) return false;
    Game::WaitUnheard(1 + Below(12), Game::kIdleFrameSeconds);
    // Makes zero to two moves, so the object may be dropped far from its equals.
    for (int turns = Below(3); turns > 0; --turns) Simulated::Move(AnywhereOnScreen()), Game::Frame();
    Game::Release();
    return true;
}

bool BoardHand::LookAround() {
    const Vec2 point = AnywhereOnScreen();
    OneIn(2) ? Game::Pan(point, AnywhereOnScreen()) : Game::Pinch(point, 200, OneIn(2) ? 60 : 400);
    return true;
}

bool BoardHand::UseTwoFingers() {
    if (!(OneIn(2) ? HoldToEquals() : HoldAnywhere())) return false;
    const MapObject* other = AnyThat(IsMovable);
    Simulated::Press(other && OneIn(2) ? Game::OnScreen(Game::MiddleOf(other->StaticPos())) : AnywhereOnScreen(), 1);
    Game::Frame();
    const int first = Below(2);
    // Lifts the fingers in either order: a `first` of 1 gives 1, then 0. Each may move once more
    // before it is lifted.
    for (const int finger : {first, 1 - first}) {
        if (OneIn(2)) Simulated::Move(AnywhereOnScreen(), finger), Game::Frame();
        Simulated::Release(finger);
        Game::Frame();
    }
    return true;
}

std::vector<unsigned> PlaySeeds(const char* usual) {
    const char* chosen = std::getenv("PLAY_SEEDS");
    // Reading stops at the first word that is not a number: "3 17 x 5" gives 3 and 17.
    std::istringstream words(chosen ? chosen : usual);
    return {std::istream_iterator<unsigned>(words), {}};
}
