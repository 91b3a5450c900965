// Moves of the simulated player (see `Gardener`) that merge objects. They use the game's own `MergeSearch` to find out
// what a drop would merge.

#include <map>
#include <optional>

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "game/game.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/board_field.h"
#include "map/objects/map_object.h"
#include "pace/garden.h"
#include "pace/moves.h"

using garden::Objects;

namespace {

constexpr std::size_t kThree = 3, kFive = 5, kMostMoversTried = 5;
constexpr int kRoomForFives = 8;  // free cells

struct Step {
    MapObject* mover = nullptr;
    Point to;
    int worth = 0;
};

/// The objects with the same id that can take part in a merge.
struct Equals {
    Objects movable, onDeadLand;
};

/// Returns the groups that may be large enough to merge, those with the highest level first.
std::vector<Equals> AllEquals() {
    std::map<std::pair<int, int>, Equals> byId;
    for (const auto& [id, objects] : MapMgr::entityMapObjectDic()) {
        if (objects.size() < kThree || !TableDataMgr::GetSingleMergeEventData(id)) continue;
        for (MapObject* object : objects) {
            if (object->IsFloatingObject() || object->CurrentMergeState() != MergeState::CanMerge) continue;
            if (object->StaticMapGridList().front()->Status() == MapGridState::Locked) continue;
            Equals& equals = byId[{-object->Level(), id}];
            (object->IsPurified() ? equals.movable : equals.onDeadLand).push_back(object);
        }
    }
    std::vector<Equals> all;
    for (const auto& [order, equals] : byId) {
        if (!equals.movable.empty()) all.push_back(equals);
    }
    return all;
}

/// True if an object of size `area` can be dropped at `anchor`: the cells are cured, and any objects on them would give
/// way.
bool CanTake(Point anchor, Point area) {
    MapGridList cells;
    return MapMgr::IsLegalMovement(anchor, area, cells) && std::ranges::all_of(cells, [](const auto& cell) {
               return cell->IsCured() && cell->Vegetation() && (!cell->Entity() || cell->Entity()->GivesWay());
           });
}

std::vector<Point> PlacesBeside(const MapObject& object) {
    const Point at = object.StaticPos(), area = object.Area();
    std::vector<Point> places{at + Point(area.x, 0), at + Point(0, area.y), at - Point(area.x, 0),
                              at - Point(0, area.y)};
    std::erase_if(places, [&](Point place) { return !CanTake(place, area); });
    return places;
}

MapObject* StandingAt(Point cell) {
    return MapMgr::GetMapGridData(cell)->Entity();
}

bool IsForFive(const Equals& equals) {
    const MapObject& one = *equals.movable.front();
    if (one.Area() != Point::one || garden::FreeCells() < kRoomForFives) return false;
    // A merge of five is worth the extra moves only for eggs, and for other objects above level 2.
    const bool pays = equals.movable.size() >= kFive && (one.Level() > 2 || one.HandBook() == Handbook::Monster);
    return pays || garden::IsAskedFor(TaskType::FiveMerge, one);
}

/// True if an open task requires the player to have such objects, so that they must not be merged.
bool IsKept(const Equals& equals) {
    return garden::IsAskedFor(TaskType::Have, *equals.movable.front());
}

std::optional<Step> BestMerge(const Equals& equals) {
    std::vector<Point> places;
    for (const Objects* objects : {&equals.onDeadLand, &equals.movable}) {
        for (const MapObject* object : *objects) {
            places.push_back(object->StaticPos());
            std::ranges::copy(PlacesBeside(*object), std::back_inserter(places));
        }
    }
    const bool isForFive = IsForFive(equals);
    const BoardField board;
    MergeSearch search;
    std::optional<Step> best;
    for (MapObject* mover : equals.movable | std::views::reverse | std::views::take(kMostMoversTried)) {
        for (const Point place : places) {
            if (place == mover->StaticPos() || !CanTake(place, mover->Area())) continue;
            if (!search.Drop(board, BoardField::PieceOf(*mover), place)) continue;
            const auto cured = std::ranges::count_if(
                search.group, [](const MergePiece& piece) { return !piece.object->IsPurified(); });
            if (isForFive && cured == 0 && search.group.size() < kFive) continue;
            const int worth = static_cast<int>(10 * cured + std::ssize(search.group) - std::ssize(search.pushed));
            if (!best || worth > best->worth) best = Step{mover, place, worth};
        }
    }
    return best;
}

/// Returns a move that puts an object next to an equal one, so that a third can be merged with both. Prefers partners
/// on dead land, because the merge cures it.
std::optional<Step> StepToPair(const Equals& equals) {
    for (const Objects* partners : {&equals.onDeadLand, &equals.movable}) {
        if (equals.movable.size() < (partners == &equals.movable ? kThree : kThree - 1)) continue;
        for (const MapObject* partner : *partners) {
            std::vector<Point> places = PlacesBeside(*partner);
            if (places.empty()) continue;
            std::ranges::stable_partition(places, [](Point place) { return !StandingAt(place); });
            MapObject* mover = equals.movable.back() == partner ? equals.movable.front() : equals.movable.back();
            if (mover->StaticPos() != places.front()) return Step{mover, places.front()};
        }
    }
    return {};
}

/// Returns the next move towards a row of five equal objects. The middle cell is filled last, because three objects
/// side by side would merge at once.
std::optional<Step> StepToFive(const Equals& equals) {
    if (equals.movable.size() < kFive) return {};
    const int id = equals.movable.front()->Id();
    std::optional<Step> best;
    for (const MapObject* first : equals.movable) {
        for (const Point way : {Point::east, Point::north, Point::west, Point::south}) {
            std::vector<Point> row{first->StaticPos()};
            while (row.size() < kFive && CanTake(row.back() + way, Point::one)) row.push_back(row.back() + way);
            if (row.size() < kFive) continue;
            // moves the middle cell to the end, so that it is filled last
            std::rotate(row.begin() + 2, row.begin() + 3, row.end());

            const auto isFilled = [id](Point cell) { return StandingAt(cell) && StandingAt(cell)->Id() == id; };
            const auto mover = std::ranges::find_if(
                equals.movable, [&](const MapObject* each) { return std::ranges::count(row, each->StaticPos()) == 0; });
            if (isFilled(row.back()) || mover == equals.movable.end()) continue;
            const auto worth = 10 * std::ranges::count_if(row, isFilled) - std::ranges::count_if(row, StandingAt);
            if (best && worth <= best->worth) continue;
            best = Step{*mover, *std::ranges::find_if_not(row, isFilled), static_cast<int>(worth)};
        }
    }
    return best;
}

bool Take(const std::optional<Step>& step) {
    if (!step) return false;
    const UseRef use(&step->mover->Object());
    if (!Game::Drag(*step->mover, step->to)) return false;
    return !use || step->mover->CurrentMergeState() != MergeState::CanMerge || step->mover->StaticPos() == step->to;
}

}  // namespace

bool moves::Merge() {
    return std::ranges::any_of(AllEquals(),
                               [](const Equals& equals) { return !IsKept(equals) && Take(BestMerge(equals)); });
}

bool moves::Gather() {
    return std::ranges::any_of(AllEquals(), [](const Equals& equals) {
        if (IsKept(equals) || BestMerge(equals)) return false;
        return Take(IsForFive(equals) ? StepToFive(equals) : StepToPair(equals));
    });
}
