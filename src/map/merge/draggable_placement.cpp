// The part of `Draggable` that puts a dropped object on its cells and moves the objects that stand there.

#include <algorithm>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/focus_collect.h"
#include "map/land/next_seal.h"
#include "map/merge/draggable.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"

namespace {
constexpr float kSettleSeconds = 0.3f;
constexpr int kBallLimitRow = 103;
constexpr int kNoRoom = 22900011, kTooManyBalls = 22900028, kNoFreeCell = 33300013;

/// True if a move may create a trophy ball.
bool MayMakeBall() {
    return MapKind::Current().MakesBalls() && !TrophyBallMgr::AreMoreBallsThan(kBallLimitRow);
}

/// Collects the objects on these cells, without `self` and without duplicates.
void FindOthers(const MapObject& self, const MapGridList& cells, std::vector<MapObject*>& others) {
    others.clear();
    for (const auto& cell : cells) {
        MapObject* there = cell->Entity();
        if (there && there != &self && std::ranges::count(others, there) == 0) others.push_back(there);
    }
}

void SortLargestFirst(std::vector<MapObject*>& objects) {
    std::ranges::stable_sort(objects, std::greater(), [](const MapObject* o) { return o->Area().x + o->Area().y; });
}

/// Fills `others` with the objects in the way. Returns true if all of them would find other cells after `self` has
/// moved to `anchor`.
bool AllFindRoom(const MapObject& self, Point anchor, std::vector<MapObject*>& others) {
    MapGridList taken = MapMgr::GetContainMapGridDatas(anchor, self.Area());
    FindOthers(self, taken, others);
    SortLargestFirst(others);
    MapGridList vacated = self.StaticMapGridList();
    for (const MapObject* other : others) std::ranges::copy(other->StaticMapGridList(), std::back_inserter(vacated));

    MapGridList place;
    for (const MapObject* other : others) {
        std::erase_if(vacated, [&](const auto& cell) { return std::ranges::count(taken, cell) > 0; });
        // Without balls, start at the same cell as `EnterCells`, so that both find the same room.
        const Point start = MapKind::Current().MakesBalls() ? other->StaticPos() : anchor;
        if (!MapMgr::GetPlacableGrids(start, *other->BasicData(), &taken, place, false, false, &vacated)) return false;
        std::ranges::copy(place, std::back_inserter(taken));
    }
    return true;
}

/// Returns true if `self` may be put on `anchor`. On the anniversary map, one place is reserved for the item that opens
/// the next area. If `self` is this item and `anchor` this place, also opens the area. No other object may cover the
/// place.
bool PassesSeal(const MapObject& self, Point anchor) {
    const auto place = NextSeal::CurrentKeyPlace();
    if (!place.Takes(self.Id(), anchor)) return !place.Overlaps(anchor, self.Area());
    MapMgr::UnlockTerrain(TableDataMgr::GetSingleExpansionMapUnlockData(NextSeal::SeallockId));
    return true;
}

// --- carrying out and reporting a move

void ListAsLeaving(const MapObject& object) {
    DataConvert::removeList().push_back(DataConvert::GetCoordData(object.Id(), object.StaticPos()));
}

/// Puts the object on its new cells and animates the movement. Adds the object to `moved` if the cells are others.
void Settle(MapObject& object, Point anchor, std::vector<MovedObject>& moved) {
    if (anchor != object.StaticPos()) moved.push_back({&object, object.StaticPos()});
    const Vec3 start = object.Object().Position();
    MapMgr::SetMapObjectEntity(anchor, object);
    AnimMgr::PlayMoveAnimation(object, start, object.Object().Position(), kSettleSeconds);
}

void PutIntoBall(MapObject& object) {
    DataConvert::ListBall(TrophyBallMgr::AddTrophyBall(object.Object().Position(), object));
    ShowToast(kNoRoom);
}

void Recycle(MapObject& object) {
    if (FocusCollect::showCollectingSpriteDict().contains(&object)) {
        FocusCollect::Event_RemoveOneCollectingSprite(object);
    }
    object.StaticMapGridList().clear();
    MapMgr::RecycleEntityMapObject(object);
}
}  // namespace

bool Draggable::CanPushTrophyBall(MapGrid& lastEffectiveArea) {
    MapObject& self = Self(this);
    std::vector<MapObject*> others;
    if (MayMakeBall() || AllFindRoom(self, lastEffectiveArea.point, others)) return true;

    ShowToast(MapKind::Current().MakesBalls() ? kTooManyBalls : kNoFreeCell);
    others.push_back(&self);
    for (MapObject* object : others) {
        CompleteTweens(object->Object());
        MapMgr::SetMapObjectToNormolPostion(*object, object->StaticPos());
    }
    CancelMoveAnimation();
    return false;
}

void Draggable::SetMapObjectEntityEnterGrid(MapGrid& lastEffectiveArea, bool canPutInto) {
    if (canPutInto && PassesSeal(Self(this), lastEffectiveArea.point)) {
        EnterCells(lastEffectiveArea);
    } else {
        EnterNearestCells();
    }
}

void Draggable::EnterCells(MapGrid& anchor) {
    MapObject& self = Self(this);
    std::vector<MapObject*> others;  // they must move, because this object was dropped on their cells
    FindOthers(self, MapMgr::GetContainMapGridDatas(anchor.point, self.Area()), others);
    // Stop all objects before clearing the lists. Stopping them can send other reports, which would disturb the report
    // of this move.
    Halt();
    for (MapObject* other : others) {
        other->Halt();
        other->BeingSqueezeAwayClearAssociation();
    }

    DataConvert::ClearAllList();
    std::vector<MovedObject> moved;
    MapMgr::TakeOutMapObjectEntity(self);
    for (MapObject* other : others) {
        ListAsLeaving(*other);
        MapMgr::TakeOutMapObjectEntity(*other);
    }
    if (anchor.point == self.StaticPos()) {
        if (others.empty()) {
            MapMgr::SetMapObjectEntity(anchor.point, self);
            return;
        }
        Debug::LogError("向原位一动时，原位置存在物体");
    }
    ListAsLeaving(self);
    Settle(self, anchor.point, moved);

    SortLargestFirst(others);
    MapGridList place;
    for (MapObject* other : others) {
        if (MapMgr::GetPlacableGrids(anchor.point, *other->BasicData(), nullptr, place)) {
            Settle(*other, place.front()->point, moved);
            DataConvert::addList().push_back(other);
        } else {
            PutIntoBall(*other);
            Recycle(*other);
        }
    }
    DataConvert::addList().push_back(&self);
    MapKind::Current().ReportMove(self, moved);
}

void Draggable::EnterNearestCells() {
    MapObject& self = Self(this);
    Halt();
    DataConvert::ClearAllList();
    std::vector<MovedObject> moved;
    MapMgr::TakeOutMapObjectEntity(self);
    // The object's position is the corner of a cell. Look slightly above it, or rounding could yield a neighbouring
    // cell.
    const Point here = MapMgr::GetPointByWorldPos(self.Object().Position() + Vec3{0, 0.01f, 0});
    MapGridList place;
    const bool hasRoom = MapMgr::GetPlacableGrids(here, *self.BasicData(), nullptr, place);
    if (hasRoom ? place.front()->point == self.StaticPos() : !MapKind::Current().MakesBalls())
        return Settle(self, self.StaticPos(), moved);

    ListAsLeaving(self);
    if (hasRoom) {
        Settle(self, place.front()->point, moved);
        DataConvert::addList().push_back(&self);
        return MapKind::Current().ReportMove(self, moved);
    }
    PutIntoBall(self);
    MapKind::Current().ReportMove(self, moved);
    Recycle(self);
}
