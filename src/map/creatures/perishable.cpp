/*
 * Takes an object from its last hit point to its removal and its loot. `SelfDead` sends floating
 * objects through a death animation first and switches others straight to the dead status.
 * `DeadStatusEnter` then hides battlefield objects, hands fighters to their battle, and gives the
 * rest their loot before removing them. One report gathers the cleared cell, the placed loot and
 * the ball with what did not fit.
 */
#include "map/creatures/perishable.h"

#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "map/battle/battle.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"

namespace {
constexpr float kDropSeconds = 0.3f;

void LogForGuide(GuideLog_MapObjectType what, int id) {
    GuideLogUpLoad::GuideLogMapObjectEvent(what, std::to_string(id));
}

/// The loot of one dead object.
struct Drops {
    Vec3 origin;
    GameProto::Update_object_event report{};
    std::vector<int> withoutCell{};

    /// Chooses an object by `rule`, and places a random number of copies.
    void Add(const OutputData* rule, const RowList<int>& countRange) {
        // The object is drawn once for all copies, so a count of 3 gives three of the same kind. A
        // count of zero or less places nothing.
        const auto item = rule ? rule->GetOutputResult() : nullptr;
        if (!item || countRange.size() < 2) return;
        for (int left = RandomInt(countRange[0], countRange[1]); left > 0; --left) Place(*item);
    }

    void Place(const MapObjectData& item) {
        MapGridList room;
        // The search runs again for each copy, since the previous copy may have taken the nearest
        // cell. With 5 copies and room for 2, the other 3 ids go to `withoutCell`.
        const bool fits = MapMgr::GetPlacableGrids(origin, item, nullptr, room, true);
        MapObject* dropped = fits ? MapMgr::AddMapObjectOnGrid(room.front()->point, item.id) : nullptr;
        if (!dropped) return withoutCell.push_back(item.id);
        *report.add_add_object() = DataConvert::GetAddObjData(*dropped);
        LogForGuide(GuideLog_MapObjectType::Add, item.id);
        AnimMgr::PlayMoveAnimation(*dropped, origin, MapMgr::GetWorldPosByPoint(room.front()->point), kDropSeconds);
    }

    void PackRest(Point cell) {
        const MapObject* ball = withoutCell.empty() ? nullptr : TrophyBallMgr::AddTrophyBall(cell, withoutCell);
        if (!ball) return;
        *report.add_add_floating() = DataConvert::GetMapObjectData(*ball);
        LogForGuide(GuideLog_MapObjectType::Add, ball->Id());
    }
};
}  // namespace

void Perishable::SelfDead() {
    MapObject& self = Self(this);
    // The position is kept here because the loot starts from it later, after the animation.
    deadPosition = self.Object().Position();
    Event_SelfDeadBeforAnimation(self);
    Debug::LogFormat("{0} has died", self.Object().Name());
    self.SwitchStatus(self.IsFloatingObject() ? StatusName::DeadAnimationStatus : StatusName::DeadStatus);
    self.ReleaseAttackers(true);
}

float Perishable::DyingSeconds() {
    return Event_GetDyingAnimationDuration(Self(this)).value_or(MapObject::DYING_ANIMATION_DURATION_NORMAL);
}

void Perishable::DeadAnimationStatusEnter() {
    MapObject& self = Self(this);
    // The object may be put to another use before the animation ends, so the callback acts only
    // while `use` holds.
    AnimMgr::PlayMonsterDeathAnimation(self, DyingSeconds(), [use = UseRef(&self.Object()), dying = &self] {
        if (use) dying->DeathAnimationFinish();
    });
}

void Perishable::DeathAnimationFinish() {
    Self(this).SwitchStatus(StatusName::DeadStatus);
    Event_DeathAnimationFinish(Self(this));
}

void Perishable::DeadStatusEnter() {
    MapObject& self = Self(this);
    if (MapKind::Current().IsBattlefield()) return self.Object().SetActive(false);
    if (const Battle* war = Battle::WarOf(self)) return war->PutAway(self);
    // The loot must come before the removal, because it still reads the object's id, cell and loot
    // row.
    DestroyOutPut();
    if (self.IsFloatingObject()) return MapMgr::RecycleEntityMapObject(self);
    MapMgr::RemoveMapObjectEntity(self);
}

void Perishable::DestroyOutPut() {
    MapObject& self = Self(this);
    LogForGuide(GuideLog_MapObjectType::Delete, self.Id());
    // Such an object drops and reports nothing, but its deletion has already been logged.
    if (self.DestructType() == DestructType::CannotBeDestroy) return;

    Drops drops{deadPosition};
    // Do not report the cell of a floating object, or the server would clear what stands below it.
    if (self.IsGroundObject())
        *drops.report.add_remove_coord() = DataConvert::GetCoordData(self.Id(), self.StaticPos());
    if (const auto& row = self.DestructData()) {
        drops.Add(row->outputItems.get(), row->outputCount);
        drops.Add(row->extraOutputItems.get(), row->extraOutputCount);
    }
    // This runs after both loot rules, so that a single ball holds everything that found no cell.
    drops.PackRest(self.IsGroundObject() ? self.StaticPos() : self.InstantPos());

    MapKind::Current().Report(drops.report);
}
