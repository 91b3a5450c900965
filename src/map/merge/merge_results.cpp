// The part of `MergePass` that puts the results on the board.

#include <algorithm>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/experience.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/merge/board_field.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/merge_pass.h"
#include "map/merge/merge_roll.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/map_object_game_data.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

using namespace GameProto;

namespace {
constexpr Vec3 kExpTipOffset{0.5f, 0.5f, 0};
constexpr int kCountedStonePots = 10;

void CountMiracle(int id) {
    if (GlobalVariable::IsMiracleItem(id)) TDGAModel::UserRightEvent(SelfEvent::MIRACLE_ITEM, "奇迹物品统计", id);
}

// Relies on the events for 1 to 10 pots having consecutive values in `SelfEvent`: three pots give
// the value of `Anniversary_90301_Count_1` plus 2. Counts outside this range send nothing.
void CountStonePots() {
    const int pots = MapMgr::GetMapObjectEntityCountByID(MapObject::OBJECT_ID_STONE_POT);
    if (pots < 1 || pots > kCountedStonePots) return;
    const int event = static_cast<int>(SelfEvent::Anniversary_90301_Count_1) + pots - 1;
    TDGAModel::UserDefineEvent(static_cast<SelfEvent>(event), "");
}
}  // namespace

// Rolls once for each output and collects everything in `rolled` before anything is placed, so
// that the placing order can still be changed. The score is added even if no experience is earned;
// that condition affects the tip alone.
void MergePass::GenerateNextLevelObject() {
    const int exp = counts.outputs * row->exp;
    MergeMgr::AddScore(exp);
    if (IsExperienceEarned()) AnimMgr::PlayExpFirstLevelTip(exp, merging.position + kExpTipOffset);

    MergeDice dice;
    rolled.clear();
    for (int slot = 0; slot < counts.outputs; ++slot) {
        VFXMgr::PlaySynthesisVFX(target);
        GetMergeData(*row, MergeMgr::SceneName(), !MergeMgr::GenerateSpecialDisabled, dice, rolled);
    }
    // Without balls, place the ordinary results first, because extra items are lost if there is no room.
    if (!map->MakesBalls()) {
        // The partition keeps the rolled order within both halves. For example, extra A, extra B,
        // target becomes target, extra A, extra B.
        std::ranges::stable_partition(rolled, [&](const auto& data) { return data.originData->id == row->targetID; });
    }
    for (const MergeData& data : rolled) GenerateMapObject(data);
    GenerateExtraResult();
}

// Leftovers are new objects with the id of the merge row, not the old members put back. By
// `CountMerge`, four members give one output and one leftover.
void MergePass::GenerateCurrentLevelObject() {
    const MergeData leftover(row->id, RANDOM_ACTION_MERGE_NORMAL, 0);
    for (int i = 0; i < counts.leftovers; ++i) GenerateMapObject(leftover);
}

// An empty answer and the id 0 both mean that there is no extra result. Its turn comes after the
// rolled objects, so it gets a cell only if they have left one free.
void MergePass::GenerateExtraResult() {
    const int id = BoardEvents::extraResult(*row).value_or(0);
    if (id != 0) GenerateMapObject(MergeData(id, RANDOM_ACTION_MERGE_OTHER_ITEM1, 0));
}

// Sends a result to the air, to the map's own offer handling or to cells, in this order. The id
// must have a table row, because `originData` is read unchecked: `Roll::Add` drops rolled ids
// without a row, but leftovers and the extra result do not pass through it. `mergeMakes` is raised
// before placing, so it also reports a result that finds no room.
void MergePass::GenerateMapObject(const MergeData& data) {
    const MapObjectData& made = *data.originData;
    BoardEvents::mergeMakes(made.id);
    if (made.detachGrid) return GenerateFloating(made);
    if (data.IsSpecialItem()) {
        TDGAModel::UserDefineEvent(SelfEvent::SPECIAL_OFFER_PRODUCE, std::to_string(made.objectType));
        if (!map->MakesBalls()) return map->Offer(made.id, MapMgr::GetWorldPosByPoint(target));
    }
    // A result without room is dropped here if the map makes no balls. Otherwise an offer gets its
    // own ball at once, and ordinary objects wait in `unplaced` for `PackUnplaced`.
    if (GenerateOnCells(data) || !map->MakesBalls()) return;
    if (data.IsSpecialItem()) {
        PackOffer(data);
    } else {
        unplaced.push_back(made.id);
    }
}

// Creates a result that needs no cell. Purification power goes to its own logic, with the value 0
// if it has no table row, and is not added to `change` here. Other objects that are not monsters
// appear at the target, also without an entry in `change`.
void MergePass::GenerateFloating(const MapObjectData& made) {
    if (made.objectType == MapObject::OBJECT_TYPE_PURIFY_POWER) {
        const auto power = TableDataMgr::GetSingleLifePowerData(made.id);
        return MapMgr::CreatPurificationPowerLogic(target, merging.position, made.id, MATERIAL_EXP,
                                                   ECMT_SYNTHESIS_THINGS, PurificationPowerSourceType::None,
                                                   power ? power->value : 0);
    }
    MapObject& object = MapMgr::CreateMapObject(made.id);
    object.Object().SetPosition(MapMgr::GetWorldPosByPoint(target));
    if (!object.IsMonster()) return;
    // Names are handed out from the front, one for each new monster, and a monster keeps its own
    // name when they run out. The line-up record is updated after the object, because it copies
    // the object's name.
    if (!inheritedNames.empty()) {
        object.SetMonsterName(inheritedNames.front());
        inheritedNames.pop_front();
        auto* record = MonsterMgr::GetMonsterLineUp(object.MonsterOnlyId());
        if (record) record->monsterName = GlobalVariable::GetMonsterName(object);
    }
    if (MergeMgr::IsFirstClassDragonEgg(made.id))
        object.SetCurrentAP(object.CurrentAP() + ConstValueMgr::MergeExtraAp());
    // Ids that end in 0 are counted: 120 is, 121 is not. The server data below is built last, from
    // the object with its final name and AP.
    if (made.id % 10 == 0) TDGAModel::UserDefineEvent(SelfEvent::MIRACLE_MONSTER, std::to_string(made.id));
    *change->add_add_monster() = DataConvert::GetServerMonsterData(object);
}

// Returns false if no cells are found or the object cannot be created, and the caller then decides
// what happens to the result. An offer appears on the board as a special ball that
// `SpecialBallInit` fills with the real item.
bool MergePass::GenerateOnCells(const MergeData& data) {
    const int id = data.originData->id;
    found.clear();
    if (!MapMgr::GetPlacableGrids(target, *data.originData, nullptr, found)) return false;
    const Point cell = found.front()->point;
    MapObject* object = MapMgr::AddMapObjectOnGrid(cell, data.IsSpecialItem() ? MapObject::OBJECT_ID_SPECIAL_BALL : id);
    if (!object) return false;
    if (data.IsSpecialItem()) {
        object->SpecialBallInit(data);
        if (IsIn(GameState::AnniversaryScene)) {
            TDGAModel::UserRightEvent(SelfEvent::Anniversary_Get_SpecialItem, "get_special_item", id);
        }
    } else {
        CountMiracle(id);
        if (id == MapObject::OBJECT_ID_STONE_POT) CountStonePots();
    }
    // The object already belongs to its cell; the animation merely shows it flying there from the
    // target.
    AnimMgr::PlayMoveAnimation(*object, MapMgr::GetWorldPosByPoint(target), MapMgr::GetWorldPosByPoint(cell),
                               MergeMgr::GENERATE_MOVE_TIME);
    // Keeps the first cell alone, because `Mergeable::Merge` looks there for the object that may
    // continue a chain.
    if (!firstResultCell) firstResultCell = cell;
    // Records the whole area, not just the first cell, so that `MergeSearch::Continue` does not
    // mistake a new object for an old one.
    for (const auto& covered : found) lastMoveGridList.push_back(covered->point);
    // An object with the id of the merged one is a leftover. It stays out of this list so that it
    // cannot start a chain.
    if (object->Id() != merging.id) lastMergeGeneratedObjects.push_back(BoardField::PieceOf(*object));
    *change->add_add_object() = DataConvert::GetAddObjData(*object);
    made.push_back(object);
    return true;
}

/// Puts an offer that found no free cell into a trophy ball in the middle of the player's view.
void MergePass::PackOffer(const MergeData& data) {
    const auto bubbleRow = TableDataMgr::GetSingleMapObjectData(MapObject::OBJECT_ID_SPECIAL_BALL);
    if (!bubbleRow) return;
    // Draws a new number at each call, so the two times below are independent. The result is 0 if
    // the row has fewer than two bounds.
    const auto life = [&] {
        return bubbleRow->liveTime.size() < 2 ? 0 : RandomInt(bubbleRow->liveTime[0], bubbleRow->liveTime[1]);
    };
    const auto bubble = std::make_shared<MapObjectGameData>(bubbleRow->id);
    // The bubble keeps the real item in `shop_id`, while its own id is that of the special ball.
    // The trophy ball then carries the bubble in `object_list`.
    bubble->shop_id = data.originData->id;
    bubble->status = MAP_OBJECT_STATUS_LOCK;
    bubble->dead_time = life();
    bubble->delete_time = life() + TimerMgr::GetSeconds();

    const CameraGestureMgr* camera = CameraGestureMgr::Instance();
    // Without a camera, the ball appears where the merge happened. The record's cell is derived
    // from the same place, so both agree.
    const Vec3 place((camera ? camera->CameraPosition() : merging.position).XY());
    const Point cell = MapMgr::GetPointByWorldPos(place);
    const auto record = std::make_shared<MapObjectGameData>(TrophyBallMgr::GetTrophyBallID(bubble->id));
    record->x = cell.x;
    record->y = cell.y;
    record->object_list = {bubble};
    if (const MapObject* ball = TrophyBallMgr::AddTrophyBallEntity(place, record)) {
        *change->add_add_floating() = DataConvert::GetMapObjectData(*ball);
    }
}

// Makes one ball for each waiting id and reports those that could be created. `unplaced` stays
// filled, so a second call for the same merge would make the balls again.
void MergePass::PackUnplaced() {
    for (const int id : unplaced) {
        const MapObject* ball = TrophyBallMgr::AddTrophyBall(target, id);
        if (ball) *change->add_add_floating() = DataConvert::GetMapObjectData(*ball);
        CountMiracle(id);
    }
}
