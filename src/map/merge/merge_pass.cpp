/*
 * Carries a merge through, on cells or for floating objects. `Begin` resets the shared state and
 * copies what later steps need from the first object; the steps then communicate through members
 * such as `consumed`, `squeezed` and `change`. The order is fixed: the group is removed, pushed
 * objects and leftovers move off the merge area, and only then are results created and the whole
 * reported. `HasRoom` can be asked beforehand and plays through the search for cells without
 * touching the board.
 */
#include "map/merge/merge_pass.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/creature_support.h"
#include "map/creatures/monster_mgr.h"
#include "map/merge/merge_gathering.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "ui/effects/vfx_mgr.h"

namespace {
using Objects = MergePass::Objects;

/// Returns the merge row of the group. The universal stone has none, so a group that begins with it uses the row of its
/// second object.
RowPtr<MergeEventData> RowOf(Objects group) {
    return TableDataMgr::GetSingleMergeEventData(group[group[0]->IsSyntheticStone() ? 1 : 0]->Id());
}

/// Moves the leftovers of a merge from `consumed` to `survivors`.
void MoveSurvivors(std::vector<MapObject*>& consumed, int leftovers, std::vector<MapObject*>& survivors) {
    const bool leavesStone = MergePass::LeavesStone(consumed, leftovers);
    for (int i = 0; i < leftovers; ++i) {
        // Leftovers come from the end, so the object that started the merge is consumed. With A B
        // C D E and two leftovers, E and then D survive. A single leftover with a stone at the
        // front is the exception: the stone survives, and the second object becomes the first.
        const auto survivor = leavesStone ? consumed.begin() : consumed.end() - 1;
        survivors.push_back(*survivor);
        consumed.erase(survivor);
    }
}

void Append(const MapGridList& more, MapGridList& cells) {
    cells.insert(cells.end(), more.begin(), more.end());
}
}  // namespace

MergePass::MergePass() : change(std::make_unique<GameProto::Update_object_event>()) {}

MergePass& MergePass::Last() {
    // One pass is reused for each merge, so `Begin` must clear whatever an earlier merge left
    // behind.
    static auto* pass = new MergePass;
    return *pass;
}

MergeCounts MergePass::CountsOf(Objects group) {
    const auto row = RowOf(group);
    const bool givesOnlyOne = row && !group[0]->IsFloatingObject() && MapKind::Current().GivesOnlyOne(row->id);
    return CountMerge(static_cast<int>(group.size()), givesOnlyOne);
}

bool MergePass::LeavesStone(Objects group, int leftovers) {
    return leftovers == 1 && group[0]->IsSyntheticStone();
}

bool MergePass::HasRoom(Objects group, Objects pushed, Point target) {
    if (MapKind::Current().MakesBalls() || group[0]->IsFloatingObject()) return true;
    const auto row = RowOf(group);
    if (!row) return false;
    const MergeCounts counts = CountsOf(group);
    std::vector<MapObject*> consumed(group.begin(), group.end()), moved(pushed.begin(), pushed.end());
    MoveSurvivors(consumed, counts.leftovers, moved);

    // Search for free cells in the same order as the merge will, but without changing the board. Cells in `vacated`
    // count as free, cells in `taken` as occupied.
    MapGridList vacated, taken, place;
    const auto take = [&](Point from, const MapObjectData& what) {
        place.clear();
        if (!MapMgr::GetPlacableGrids(from, what, &taken, place, false, false, &vacated)) return false;
        Append(place, taken);
        return true;
    };
    for (const MapObject* object : consumed) Append(object->StaticMapGridList(), vacated);
    // Moved objects must not land in the merge area, so it counts as occupied during the next
    // loop.
    taken = MapMgr::GetContainMapGridDatas(target, group[0]->Area());
    const auto mergeCells = std::ssize(taken);
    for (const MapObject* object : moved) {
        if (!take(object->StaticPos(), *object->BasicData())) return false;
        // Freed only after the object has found its place, so its old cells serve the objects
        // after it, not itself.
        Append(object->StaticMapGridList(), vacated);
    }
    // The merge area stands first in the list. Removing just that part opens it for the results,
    // while the new places of the moved objects stay occupied. With four merge cells and two cells
    // taken later, the last two remain.
    taken.erase(taken.begin(), taken.begin() + mergeCells);
    const auto result = TableDataMgr::GetSingleMapObjectData(row->targetID);
    // A result without a row or with `detachGrid` set needs no cells, so the loop does not run.
    for (int i = 0; result && !result->detachGrid && i < counts.outputs; ++i) {
        if (!take(target, *result)) return false;
    }
    return true;
}

bool MergePass::Begin(Objects group, Point cell) {
    // Cleared before the check below, so a refused group leaves no results of the previous merge
    // for a chain to continue from.
    lastMergeGeneratedObjects.clear();
    lastMoveGridList.clear();
    firstResultCell.reset();
    row = std::ssize(group) >= MergeMgr::MERGE_NEED_COUNT ? RowOf(group) : nullptr;
    if (!row) {
        Debug::LogError("A group that cannot merge was gathered");
        for (MapObject* member : group) MergeGathering::Release(*member);
        return false;
    }
    const MapObject& first = *group[0];
    merging = {first.Id(), first.StaticPos(), first.Area(), first.Object().Position()};
    counts = CountsOf(group);
    target = cell;
    map = &MapKind::Current();
    consumed.assign(group.begin(), group.end());
    inheritedNames.clear();
    unplaced.clear();
    moved.clear();
    made.clear();
    change->Clear();
    return true;
}

void MergePass::MergeOnCells(Objects group, Objects pushed, Point cell, bool isAutomatic) {
    if (!Begin(group, cell)) return;
    squeezed.assign(pushed.begin(), pushed.end());
    // Record the cells now: this includes the cells of leftovers, which `KeepSurvivors` takes out
    // of `consumed` later.
    for (const MapObject* member : consumed) {
        for (const auto& covered : member->StaticMapGridList()) lastMoveGridList.push_back(covered->point);
    }
    MapObject& first = *consumed[0];
    // Count before `DeleteObject`, which cures the dead cells.
    const int deadCells = isAutomatic ? 0 : CountDeadCells();
    if (deadCells > 0) {
        first.Event_MergeInDeadland(merging.id);
        first.Event_PureTerrainByMerge(deadCells);
    }
    if (first.ObjectType() == MapObject::OBJECT_TYPE_TOTEM) {
        SoundMgr::PlayMergeTotem();
    } else {
        SoundMgr::PlayMerge();
    }
    // On maps that make balls the leftovers stay in `consumed` and are removed with the group.
    if (!map->MakesBalls()) KeepSurvivors(isAutomatic);
    // `consumed[0]` may differ from `first` here: if a stone was left over, it is the second
    // object of the group.
    map->MergeBegins(*consumed[0], row->targetID, counts.outputs);

    // Removal frees the cells of the group for the pushed objects, and these clear the merge area
    // before results are placed.
    DeleteObject();
    MoveSqueezedObject();
    GenerateNextLevelObject();
    if (map->MakesBalls() && !isAutomatic) GenerateCurrentLevelObject();
    PackUnplaced();

    Report();
    Tell(deadCells);
    Trace();
}

void MergePass::MergeFloating(Objects group, Vec3 place) {
    if (!Begin(group, MapMgr::GetPointByWorldPos(place))) {
        MapMgr::isMergeDrage = false;
        return;
    }
    // Put spare creatures first, so that the others become the leftovers. The first creature stays first, because the
    // player holds it.
    PutSpareFirst(std::span(consumed).subspan(1));
    for (int i = 0; i < counts.leftovers; ++i) {
        MergeGathering::Release(*consumed.back());
        consumed.pop_back();
    }
    GameProto::Update_monster_event report;
    if (consumed[0]->IsMonster()) {
        report.set_type(GameProto::MONSTER_ACT_TYPE_MERGE);
        // Read names and identities here, because `DeleteObject` hands the objects back for reuse.
        for (const MapObject* member : consumed) {
            if (!member->MonsterName().empty()) inheritedNames.push_back(member->MonsterName());
            const auto identity = DataConvert::GetMonsterIdentityData(*member);
            if (identity) *report.add_remove()->mutable_identity() = *identity;
        }
    }
    DeleteObject();
    GenerateNextLevelObject();
    PackUnplaced();

    *report.mutable_add_monster() = change->add_monster();
    *report.mutable_add_object() = change->add_object();
    *report.mutable_add_floating() = change->add_floating();
    map->ReportCreatureMerge(report, place);
    Tell(0);
    MapMgr::isMergeDrage = false;
}

// --- removing the group

int MergePass::CountDeadCells() const {
    return static_cast<int>(std::ranges::count_if(lastMoveGridList, [](Point point) {
        return MapMgr::GetMapGridData(point)->Status() == MapGridState::UnlockButDead;
    }));
}

void MergePass::KeepSurvivors(bool isAutomatic) {
    // Survivors are appended behind the pushed objects. With two pushed and one leftover, the loop
    // below starts at index 2 and resets only the leftover.
    const std::size_t others = squeezed.size();
    MoveSurvivors(consumed, counts.leftovers, squeezed);
    for (MapObject* survivor : std::span(squeezed).subspan(others)) {
        KillTweens(survivor->Object());
        survivor->Object().SetLocalScale({1, 1, 1});
        if (survivor->entityNode) survivor->entityNode->SetLocalScale({1, 1, 1});
        if (isAutomatic) {
            MergeGathering::Release(*survivor);
        } else {
            survivor->EntityIdleAnimationEnd();
        }
    }
    // In an automatic merge the leftovers stay on their own cells; an empty list gives
    // `MoveSqueezedObject` nothing to move or report.
    if (isAutomatic) squeezed.clear();
}

void MergePass::DeleteObject() {
    TerrainChanges cured;
    for (MapObject* object : consumed) {
        for (const auto& cell : object->StaticMapGridList()) {
            if (cell->Status() != MapGridState::UnlockButDead) continue;
            VFXMgr::PlayDeadLandCuredVFX(*cell);
            cell->SetStatus(MapGridState::UnlockAndCured);
            cured[cell->point] = {.point = cell->point, .state = GameProto::GRID_STATE_UNLOCK_AND_CURED};
        }
        if (object->IsFloatingObject()) {
            if (object->IsMonster()) MonsterMgr::RemoveMonsterLineUpdateData(*object);
            MapMgr::RecycleEntityMapObject(*object);
            continue;
        }
        *change->add_remove_coord() = DataConvert::GetCoordData(object->Id(), object->StaticPos());
        MapMgr::RemoveMapObjectEntity(*object);
    }
    // One message carries all cured cells; without any, none is sent.
    if (!cured.empty()) MapMgr::SendGridStatusChange(UpdateTerrainEventType::AllChange, cured);
}

void MergePass::MoveSqueezedObject() {
    // Use the copied area: the object that started the merge may have been removed already.
    mergeArea = MapMgr::GetContainMapGridDatas(target, merging.area);
    for (MapObject* object : squeezed) {
        if (object->StaticMapGridList().empty()) {
            Debug::LogErrorFormat("严重错误，保留现场数据{0}", object->Id());
            continue;
        }
        const Point from = object->StaticPos();
        *change->add_remove_coord() = DataConvert::GetCoordData(object->Id(), from);
        found.clear();
        if (MapMgr::GetPlacableGrids(from, *object->BasicData(), &mergeArea, found)) {
            KillTweens(object->Object());
            // Leftovers still carry the merge state from the gathering, which marks them as busy
            // for the merge rules.
            object->SetCurrentMergeState(MergeState::CanMerge);
            if (object->CurrentStatusName() == StatusName::MergeAnimationStatus) object->SwitchStatus(StatusName::Idle);
            MapMgr::MoveMapObject(found.front()->point, *object);
            *change->add_add_object() = DataConvert::GetAddObjData(*object);
            moved.push_back({object, from});
            continue;
        }
        // Without free cells the object turns into a trophy ball. Its position, offer and data
        // must be read before the removal below.
        if (MapObject* ball = TrophyBallMgr::AddTrophyBall(object->Object().Position(), *object)) {
            if (object->IsSpecialBall()) ball->SetOfferedData(object->OfferedData());
            *change->add_add_floating() = DataConvert::GetMapObjectData(*ball);
        }
        MapMgr::RemoveMapObjectEntity(*object);
    }
}
