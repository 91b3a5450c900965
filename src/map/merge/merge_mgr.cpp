/*
 * Holds the merge options and gives the merge rules their view of the live board. The setters
 * store the raw choice, while the getters combine it with the current map, so callers get the
 * value that applies now. `BoardField` turns map objects and cells into `MergePiece` values, and
 * the same conversion serves the check of two single objects.
 */
#include "map/merge/merge_mgr.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/board_field.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/batterball_mgr.h"
#include "protocol/messages.h"

constinit bool MergeMgr::GenerateSpecialDisabled = false;

namespace {
constinit bool isOverlappingMerge = false, isContinuousMerge = true;
}  // namespace

GameState MergeMgr::SceneName() {
    return GlobalVariable::GetGameState();
}

bool MergeMgr::IsOverlappingMerge() {
    return isOverlappingMerge && (MapKind::Current().IsGarden() || IsIn(GameState::MountainsSeas));
}
void MergeMgr::SetIsOverlappingMerge(bool on) {
    isOverlappingMerge = on;
}
bool MergeMgr::IsContinuousMerge() {
    // On a map that is not a garden the stored choice is ignored: with the option off, this is
    // still true there.
    return isContinuousMerge || !MapKind::Current().IsGarden();
}
void MergeMgr::SetIsContinuousMerge(bool on) {
    isContinuousMerge = on;
}

bool MergeMgr::CanMerge(int entityID, int checkID) {
    return CountsAsKind(TableDataMgr::GetSingleMergeEventData(entityID).get(), entityID, checkID);
}
bool MergeMgr::CanMerge(const MapObject& ori, const MapObject& tar) {
    return LocksAllowMerge(BoardField::PieceOf(ori), BoardField::PieceOf(tar), SceneName());
}
bool MergeMgr::IsLevelMax(int id) {
    // Any id without a merge row counts as the highest level, since the table names nothing to
    // make from it.
    return !TableDataMgr::GetSingleMergeEventData(id);
}

void MergeMgr::AddScore(int value) {
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_EXP, GameProto::ECMT_SYNTHESIS_THINGS, value);
}

void MergeMgr::ShowContinuousMergeCount(int count, Point point) {
    // A chain of one merge is only logged; balls start at two.
    if (count > 1) BatterballMgr::AddBatterBall(count, point);
    Debug::LogFormat("ContinuousMergCount{0}", count);
}

// --- the board, as the rules see it

BoardField::BoardField() {
    mode = MergeMgr::SceneName();
    // While a tutorial shows a drag, objects also merge when dropped on a free cell. The drag may end on one, and the
    // player could not go on without the merge.
    needsOverlap = MergeMgr::IsOverlappingMerge() && !BoardEvents::showsDrag().value_or(false);
}

MergeSearch& BoardField::Search() {
    // One search object is created on first use and shared by all fields, so its contents do not
    // belong to a single `BoardField`.
    static auto* search = new MergeSearch;
    return *search;
}

MergePiece BoardField::PieceOf(const MapObject& object) {
    const ItemStatus role = object.CurrentItemStatus();
    return {.object = const_cast<MapObject*>(&object),
            .row = object.BasicData().get(),
            .anchor = object.StaticPos(),
            .isLocked = object.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_LOCK,
            .isOpen = object.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_NORMAl,
            .isSyntheticStone = object.IsSyntheticStone(),
            .isMerging = object.CurrentMergeState() == MergeState::MergeAnimation || object.AwaitsAnswer(),
            .isAttacked = role == ItemStatus::AttackTarget || role == ItemStatus::BeAttacking};
}

Point BoardField::Size() const {
    return {MapMgr::MapGrids().Width(), MapMgr::MapGrids().Height()};
}

MapGridState BoardField::StateAt(Point point) const {
    const MapGrid* cell = MapMgr::GetMapGridData(point);
    // A point without a cell reads as locked, so callers need no null check.
    return cell ? cell->Status() : MapGridState::Locked;
}

MergePiece BoardField::PieceAt(Point point) const {
    const MapGrid* cell = MapMgr::GetMapGridData(point);
    const MapObject* object = cell ? cell->Entity() : nullptr;
    if (!object) return {};
    MergePiece piece = PieceOf(*object);
    // With `sparesTheHand` set, the object being dragged counts as merging too. `|=` keeps a state
    // that was already true.
    piece.isMerging |= sparesTheHand && object->IsDraged();
    return piece;
}

const MergeEventData* BoardField::MergeRow(int id) const {
    // A plain pointer is safe here: the table keeps the row until the check is over.
    return TableDataMgr::GetSingleMergeEventData(id).get();
}
