// Tidies up the garden before it is saved for `./play --veteran`.

#include <map>
#include <optional>
#include <tuple>

#include "config/rows/map_rows.h"
#include "core/player/com_util.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/handbook_nodes.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "pace/garden.h"
#include "pace/moves.h"

using garden::Objects;

namespace {

/// True if the object can lie at this place. Objects of different merge chains need a free cell between them. Equal
/// objects must not lie side by side, because a third one would merge them.
bool CanLie(const MapObject& object, Point place) {
    const Point area = object.Area();
    // Covers the object's cells and a ring of one cell around them: for an area of 2 x 1, that is
    // 4 x 3 cells.
    for (int x = -1; x <= area.x; ++x) {
        for (int y = -1; y <= area.y; ++y) {
            const bool isInside = x >= 0 && y >= 0 && x < area.x && y < area.y;
            const bool isCorner = (x < 0 || x == area.x) && (y < 0 || y == area.y);
            const MapGrid* cell = MapMgr::GetMapGridData(place + Point(x, y));
            const MapObject* other = cell ? cell->Entity() : nullptr;
            // This precedes the exception for the object itself, so a new place may not overlap
            // the old one. In the ring, the object is no obstacle to itself.
            if (isInside && (!cell || !cell->IsCured() || !cell->Vegetation() || other)) return false;
            if (!other || other == &object) continue;
            // A different type is refused even at a corner. The same type with another id may
            // touch, and equal objects may touch only at corners.
            if (other->ObjectType() != object.ObjectType() || (other->Id() == object.Id() && !isCorner)) return false;
        }
    }
    return true;
}

std::optional<Point> NearestPlace(const MapObject& object, Point middle) {
    std::optional<Point> nearest;
    const auto distance = [middle](Point place) {
        const Point way = place - middle;
        return way.x * way.x + way.y * way.y;
    };
    for (const auto& cell : MapMgr::MapGrids()) {
        // Only strictly nearer places are examined, so the first of several equally near ones
        // wins. The result is empty if the object fits nowhere.
        if (nearest && distance(cell->point) >= distance(*nearest)) continue;
        if (CanLie(object, cell->point)) nearest = cell->point;
    }
    return nearest;
}

}  // namespace

void moves::LayBeds() {
    const Point firstSight = MapMgr::GetPointByWorldPos(Vec3(ComUtil::BaseCampCameraInitPos));
    Objects things = garden::Usable(
        [](const MapObject& each) { return each.IsGroundObject() && !each.IsMonster() && each.BasicData()->canDrag; });
    std::ranges::sort(things, {}, [](const MapObject* each) {
        // Large objects go first, while there is still connected space: 2 x 2 sorts as -4, before
        // 1 x 1 as -1. Within a size, objects are grouped by type, the highest level first.
        return std::tuple(-each->Area().x * each->Area().y, each->ObjectType(), -each->Level());
    });
    std::map<int, Point> beds;
    for (const MapObject* thing : things) {
        const auto bed = beds.find(thing->ObjectType());
        const auto place = NearestPlace(*thing, bed != beds.end() ? bed->second : firstSight);
        // An object without a place, or whose drag fails, stays where it is and does not start a
        // bed.
        if (!place || !Game::Drag(*thing, *place)) continue;
        // `emplace` keeps an existing entry, so the first object laid of each type remains the
        // centre of its bed.
        beds.emplace(thing->ObjectType(), *place);
        Game::Wait(0.5, Game::kIdleFrameSeconds);
    }
}

void moves::ReadHandbook() {
    // Ends only because handling an entry stops it from being returned as the first one again.
    while (const auto entry = HandbookModel::GetFirstUnlockHandbook()) {
        HandbookModel::ClickHandBook_IdData(*entry);
        HandbookModel::ReportView(*entry);
    }
    Game::Wait(1, Game::kIdleFrameSeconds);
}
