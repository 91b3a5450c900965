/*
 * Previews and carries out the drop of a dragged map object. While the object is over a cell,
 * `DragStartChangePosition` shows a merge preview, nudges the objects in the way aside, or both;
 * `DragEndChangePosition` takes this back with the help of the list of nudged objects. A drop on
 * cells ends in a merge, in a question to the player for a synthetic stone, or in a placement. A
 * drop in the air can merge floating objects or send a creature to work on the object below it.
 * The current map kind can take over either drop before that.
 */
#include "map/merge/draggable.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "core/app/game_config.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_mgr.h"
#include "map/objects/producers/producer_rules.h"
#include "map/reports/data_convert.h"
#include "map/touch/object_outlines.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"

namespace {
constexpr float kNudgeSeconds = 0.2f, kReturnSeconds = 0.3f;
constexpr int kTired = 22900012;

bool MayMerge(const MapObject& object) {
    return object.BasicData()->canMerge || object.IsSyntheticStone();
}
/// True if creatures merge when they are dropped on each other. On the home map, they merge in the handbook instead.
bool MergesInTheAir() {
    return !IsIn(GameState::MainSceneMode) || GameConfig::VideoDev();
}
// Based on the object's cell, not on its node, so the result stays the same while the object is
// dragged or nudged.
Vec3 HomeOf(const MapObject& object) {
    return MapMgr::GetWorldPosByPoint(object.StaticPos().x, object.StaticPos().y);
}

/// Calls `action` for each cell of the area, and skips points outside the map.
template <class Action>
void ForEachCell(Point anchor, Point area, Action action) {
    // The anchor is the corner with the lowest coordinates: an area of 2 x 1 at (3, 4) visits (3,
    // 4) and (4, 4).
    for (int x = 0; x < area.x; ++x) {
        for (int y = 0; y < area.y; ++y) {
            if (MapGrid* cell = MapMgr::GetMapGridData(anchor + Point(x, y))) action(*cell);
        }
    }
}

void Say(const MapObject& creature, int textId) {
    AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(textId), creature.TipMountPosition());
}

void SetToWork(MapObject& creature, MapObject& target) {
    creature.ObeyPlayer(target, false);
}

void SetToHarvest(MapObject& creature, MapObject& target) {
    using Answer = CanNoBeCollectedReasonEnum;
    if (target.FoundationCanHarvest()) return;
    const Answer answer = target.CanCollected();
    if (answer == Answer::MountNotEnough) return SayNothingToHarvest(creature);
    if (answer != Answer::Normal && answer != Answer::MonsterFull) return;
    if (!CheckRoomForYield()) return;
    if (answer == Answer::MonsterFull) CollectMgr::CollectOverOneMonsterIsCollecting(target);
    // Asks again, because the call above may have changed the answer. The creature starts only if
    // the answer is now `Normal`.
    if (target.CanCollected() == Answer::Normal) SetToWork(creature, target);
}

void DropCreatureOn(MapObject& creature, MapObject& target) {
    using enum BehaviourOfObjects;
    const BehaviourOfObjects work = MapMgr::CalculateBehaviour(creature, target);
    // Checked before tiredness, so a tired creature complains only about a target that it could
    // have worked on.
    if (work != NormalAttack && work != Collect && work != Build) return;
    if (creature.IsTired()) return Say(creature, kTired);
    if (work == Collect) {
        SetToHarvest(creature, target);
    } else {
        SetToWork(creature, target);
    }
}

void ReportPlaceInTheSky(const MapObject& object) {
    GameProto::Update_object_event event;
    // The move goes out as one event that removes the object's entry by its id and adds the object
    // again with its current data.
    event.add_remove_sky(static_cast<std::uint32_t>(object.SkyOnlyId()));
    *event.add_add_sky() = DataConvert::ToSkyData(object);
    NetMgr::CacheSend(CmdProto::UpdateObject, event, MapMode::Normol);
}
}  // namespace

bool Draggable::JugeObjectMapGridStateCanOperate() const {
    return Self(this).IsTrophyBallPurified();
}

bool Draggable::IsUnderAttack() const {
    const ItemStatus status = Self(this).CurrentItemStatus();
    return status == ItemStatus::BeAttacking || status == ItemStatus::AttackTarget;
}

bool Draggable::GivesWay() const {
    const MapObject& self = Self(this);
    return self.IsPurified() && self.BasicData() && self.BasicData()->canDrag && !IsUnderAttack() &&
           !self.AwaitsAnswer() && self.CurrentMergeState() != MergeState::MergeAnimation;
}

bool Draggable::MayTake(const MapGrid& cell) const {
    const MapObject* there = cell.Entity();
    // An uncured cell is refused even if it is empty, and a cured cell without an object is
    // accepted at once. The checks below can therefore rely on `there`.
    if (!cell.IsCured() || !there) return cell.IsCured();
    // In this state, only objects of a single cell can be pushed aside. The dragged object's own
    // cells are exempt, so a large object can be moved by less than its size.
    if (IsIn(GameState::MountainsSeas) && there != &Self(this) && there->Area() != Point::one) return false;
    return there->GivesWay();
}

void Draggable::Halt() {
    SceneObject& node = Self(this).Object();
    // Completing a tween can move the node to the tween's end point. Restoring the position
    // afterwards lets the next movement start where the player sees the object.
    const Vec3 seen = node.Position();
    CompleteTweens(node);
    node.SetPosition(seen);
}

// --- dragged over a cell

void Draggable::DragStartChangePosition(MapGrid& grid) {
    MapObject& self = Self(this);
    if (self.IsMonster() && !MergesInTheAir()) return;
    if (!MayMerge(self)) {
        // `CheckCanMerge` clears an earlier preview itself, but it is not called for an object
        // that may not merge.
        CancelMoveAnimation();
    } else if (self.CheckCanMerge(grid)) {
        self.PrepareMergeAnimation(grid);
        // For a stone, or if the object on the cell has the same id, the merge preview is enough.
        // Otherwise the object on the cell is still in the way and is nudged as well.
        if (self.IsSyntheticStone() || (grid.Entity() && grid.Entity()->Id() == self.Id())) return;
    }
    if (self.IsGroundObject()) DragTagertLeftOffset(grid);
}

void Draggable::DragEndChangePosition(MapGrid*) {
    CancelMoveAnimation();
    DragTagertLeftOffsetToNormol();
}

void Draggable::DragTagertLeftOffset(MapGrid& grid) {
    MapObject& self = Self(this);
    DragOffsetList.clear();
    bool fits = true;
    // All or nothing: if a single covered cell cannot be taken, no object is nudged.
    ForEachCell(grid.point, self.Area(), [&](const MapGrid& cell) { fits = fits && MayTake(cell); });
    if (!fits) return;

    // A third of the step to the cell on the left: a step of (-0.9, 0.3) gives a nudge of (-0.3,
    // 0.1).
    const Vec2 aside =
        (MapMgr::GetWorldPosByPoint(grid.point.Left()) - MapMgr::GetWorldPosByPoint(grid.point)).XY() / 3;
    ForEachCell(grid.point, self.Area(), [&](const MapGrid& cell) {
        MapObject* there = cell.Entity();
        // An object that covers several of these cells is met once for each of them, but must be
        // listed and nudged only once.
        if (!there || there == &self || std::ranges::count(DragOffsetList, there) > 0) return;
        // already moved by the merge preview
        if (there->CurrentStatusName() == StatusName::MergeAnimationStatus) return;
        DragOffsetList.push_back(there);
        there->Halt();
        TweenPosition(there->Object(), HomeOf(*there) + Vec3(aside), kNudgeSeconds);
    });
}

void Draggable::DragTagertLeftOffsetToNormol() {
    for (MapObject* nudged : DragOffsetList) {
        // `Halt` would complete the tweens of a running merge animation at once, so merging
        // objects are left alone.
        if (nudged->CurrentMergeState() == MergeState::MergeAnimation) continue;
        nudged->Halt();
        TweenPosition(nudged->Object(), HomeOf(*nudged), kNudgeSeconds);
    }
    DragOffsetList.clear();
}

void Draggable::CancelMoveAnimation() {
    Self(this).CancelMergePreview();
}

// --- dropped

void Draggable::DragEnd(MapGrid& targetGrid, MapGrid& lastEffectiveArea, bool canPutInto) {
    MapObject& self = Self(this);
    DragTagertLeftOffsetToNormol();
    // On false, `CanPushTrophyBall` has already moved the objects back and told the player.
    // `Event_MoveEnd` is not raised then, because nothing has moved.
    if (canPutInto && !CanPushTrophyBall(lastEffectiveArea)) return;
    if (MapKind::Current().TakesDrop(self, &targetGrid)) return;

    // `CheckCanMerge` does more than answer: it also fills the group that `SyntheticStoneMerge`
    // reads, so it must run before the merge.
    if (!MayMerge(self) || !self.CheckCanMerge(targetGrid)) {
        SetMapObjectEntityEnterGrid(lastEffectiveArea, canPutInto);
    } else if (self.IsSyntheticStone()) {
        self.SyntheticStoneMerge(targetGrid);
        ObjectOutlines::RecycleInstanceAllOutLine();
        ObjectOutlines::RecycleInstanceAllMapGridOutLine();
        ObjectOutlines::RecycleAllsyntheticStoneOutLine();
        DragEndChangePosition(&targetGrid);
        // The stone merge waits for the player's answer, so the stone returns to its own cell
        // meanwhile. Read its position before the next line resets it, or the animation would have
        // no distance to cover.
        const Vec3 held = self.Object().Position();
        MapMgr::SetMapObjectToNormolPostion(self, self.StaticPos());
        AnimMgr::PlayMoveAnimation(self, held, HomeOf(self), kReturnSeconds);
    } else {
        self.Merge(targetGrid);
    }
    Event_MoveEnd(self);
}

void Draggable::MoveEnd(MapGrid& grid) {
    MapObject& self = Self(this);
    if (!CanPushTrophyBall(grid)) return;
    // Tests `canMerge` alone, unlike `DragEnd`, so a synthetic stone whose row does not allow
    // merging is simply placed.
    if (self.BasicData()->canMerge && self.CheckCanMerge(grid)) {
        self.Merge(grid);
    } else {
        SetMapObjectEntityEnterGrid(grid, true);
    }
    Event_MoveEnd(self);
}

// Unlike `MoveEnd`, this does not raise `Event_MoveEnd` after the placement.
void Draggable::MoveEnd_NoMergeForGuid(MapGrid& grid) {
    if (CanPushTrophyBall(grid)) SetMapObjectEntityEnterGrid(grid, true);
}

void Draggable::DragEnd(Vec3 worldPosition) {
    MapObject& self = Self(this);
    // Until this tutorial section is complete, dropping a floating object only takes back the
    // preview: it neither merges nor starts work.
    if (!GuideProgress::IsTutorialComplete(TutorialSection::NewMandatory_DoubleCollect)) return DragEndChangePosition();
    if (MapKind::Current().TakesDrop(self, nullptr)) return;
    if (MergesInTheAir() && self.CheckFloatingObjCanMerge()) return self.Merge();
    DragEndChangePosition();

    const MapGrid* cell = MapMgr::GetMapGridData(worldPosition);
    MapObject* target = cell ? cell->Entity() : nullptr;
    if (self.IsMonster() && target && target->BasicData() && target->IsUnLocked()) DropCreatureOn(self, *target);
    // Do not report creatures here: the server keeps them in a list of their own, so they would appear twice after the
    // next load.
    if (self.SavePosition() && !self.IsMonster() && IsIn(GameState::MainSceneMode)) ReportPlaceInTheSky(self);
}
