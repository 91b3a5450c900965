/*
 * Launches purification powers, keeps track of the flying ones and tells the server which cells
 * have changed. Cure counts of ordinary powers gather in a shared list, which goes out as one
 * event when SetPurificationCount receives 0. Single changes and purifiers report at once through
 * the same SendGridStatusChange, which first drops the waiting counts of the cells concerned.
 * Experience waits in purifyingExp or ReleasedPowers::expOfLand until the matching report.
 */
#include "map/land/board_purification.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/experience.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/land/released_powers.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/windows/sorting_layer_def.h"

constinit int BoardPurification::purificationIndex = 0, BoardPurification::purificationCount = 0,
              BoardPurification::purifyingExp = 0;

namespace {

void GrantExp(GameProto::AFFECT_MATERIAL_TYPE reason, int exp) {
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_EXP, reason, exp);
}

// Picks one event from a consecutive run by the number of open outposts: with 2 open, it is the
// second value after Anniversary_Unlock_Terrain. The values that follow it in SelfEvent must
// therefore keep their order. A missing list counts as 0 open, and above 5 nothing is sent.
void ReportOpenOutposts() {
    const auto* outposts = MapMgr::GetMapObjectEntityListByID(MapObject::OBJECT_ID_OUTPOST);
    const auto open = outposts ? std::ranges::count_if(*outposts, &MapObject::IsUnLocked) : 0;
    if (open > 5) return;
    const int first = static_cast<int>(SelfEvent::Anniversary_Unlock_Terrain);
    TDGAModel::UserDefineEvent(SelfEvent{first + static_cast<int>(open)}, "");
}

}  // namespace

TerrainChanges& BoardPurification::purification_GridCureValueChangeList() {
    static auto* changes = new TerrainChanges;
    return *changes;
}

std::vector<MapObject*>& BoardPurification::purificationList() {
    static auto* powers = new std::vector<MapObject*>;
    return *powers;
}

OrderedMap<int, MapObject*>& BoardPurification::purification_Automatic_GridCureValueChangeList() {
    static auto* powers = new OrderedMap<int, MapObject*>;
    return *powers;
}

int BoardPurification::EffectiveBlocksCount() {
    return MapMgr::effectiveBlocksCount;
}

// --- powers

void BoardPurification::CreatPurificationPowerLogic(Point point, Vec3 position, int id,
                                                    GameProto::MATERIAL_TYPE material_type,
                                                    GameProto::AFFECT_MATERIAL_TYPE affectMaterialType,
                                                    PurificationPowerSourceType type, int powerValue, int* takenFrom) {
    // Must run exactly once on each path that uses up the value. As an argument it is evaluated
    // before the called method starts, so the earlier power is already reduced when the new one
    // sets out.
    const auto take = [&] {
        if (takenFrom) *takenFrom -= powerValue;
        return powerValue;
    };
    MapObject* enemy = GlobalVariable::FindMonsterAttack();
    // If there is an enemy, draws up to 30 choose it without looking for land. Otherwise a dead
    // cell is sought, and the enemy is still the target if none is found.
    const bool prefersEnemy = RandomInt(0, 100) <= 30 && enemy;
    const auto cell = prefersEnemy ? nullptr : GlobalVariable::FindDeadLandGrid(point);
    if (cell || enemy) {
        MapObject& power = MapMgr::CreateMapObject(id, -1);
        power.Object().SetPosition(position);
        if (!cell) return power.PurificationPowerAttackMonster(*enemy, take(), type);
        power.PurificationPowerMoveTo(*cell, take(), type);
        VFXMgr::PlayTrailVFX(*power.entityNode, SortingLayerDef::MAP_EFFECT);
        return;
    }
    // There is no target, so the value becomes experience. If the id has no row, nothing is taken
    // from the earlier power.
    const auto row = TableDataMgr::GetSingleLifePowerData(id);
    if (!row) return Debug::LogError(Format("Object {0} carries no purification power", id));
    // `powerValue` can be greater than the row's value, because large powers are not always split
    const int exp = std::max(row->value, take());
    const Vec3 above = position + Vec3(0, 1.5f);
    if (IsExperienceEarned()) {
        PlayerModel::ChangePlayerDataSendServer(material_type, affectMaterialType, exp);
        AnimMgr::PlayExpFirstLevelTip(exp, above);
    }
    VFXMgr::PlayPurificationPowerToScoreVFX(above);
}

void BoardPurification::SetPurificationCount(int count) {
    purificationCount = count;
    if (count != 0) return;
    // The list is emptied before the call, because SendGridStatusChange erases from that same list
    // while it goes through infos.
    SendGridStatusChange(UpdateTerrainEventType::CureCountChange,
                         std::exchange(purification_GridCureValueChangeList(), {}));
    // Reset on any map, but granted only on the home map.
    if (const int exp = std::exchange(purifyingExp, 0); exp > 0 && IsIn(GameState::MainSceneMode)) {
        GrantExp(GameProto::ECMT_CLICK_THE_BALL_OF_LIFE, exp);
    }
}

void BoardPurification::AddPurifyingExp(int exp) {
    if (IsIn(GameState::MainSceneMode)) {
        purifyingExp += exp;
    } else {
        BoardEvents::scored(exp);
    }
}

void BoardPurification::AddPurification(MapObject& obj) {
    if (std::ranges::count(purificationList(), &obj) == 0) return purificationList().push_back(&obj);
    Debug::LogError("严重错误：---->>>>>  精华粒子已经在列表了 不能进行二次添加！！！");
}

void BoardPurification::RemovePurification(MapObject& obj) {
    if (std::erase(purificationList(), &obj) > 0) return;
    Debug::LogError("严重错误：---->>>>>  精华粒子不存在于列表中 不能进行删除！！！");
}

void BoardPurification::ClearPurificationList() {
    // Goes through a copy, so that a power which takes itself off the list when killed does not
    // disturb the loop.
    for (MapObject* power : std::vector(purificationList())) power->PurificationMoveKill();
}

void BoardPurification::SetPurificationPowerAutomaticCureGird(int index, MapObject& obj) {
    if (purification_Automatic_GridCureValueChangeList().emplace(index, &obj).second) return;
    Debug::LogError("错误：同一物体进行了多次添加");
}

void BoardPurification::RemovePurificationPowerAutomaticCureGird(int index) {
    if (purification_Automatic_GridCureValueChangeList().erase(index) > 0) return;
    Debug::LogError("错误：同一物体进行了多次添加");
}

void BoardPurification::ClearAutomaticPurification() {
    auto& powers = purification_Automatic_GridCureValueChangeList();
    for (const auto& [index, power] : OrderedMap<int, MapObject*>(powers)) power->PurificationMoveKill();
    // Drops whatever entries the kills have left behind.
    powers.clear();
}

// --- reports

void BoardPurification::SetPurificationPowerGridCureValueChangeList(const UpdateTerrainInfo& info) {
    // A later change of the same cell replaces the earlier one, so only the newest count is sent.
    purification_GridCureValueChangeList()[info.point] = info;
}

void BoardPurification::SetPurificationPowerGridAllChangeList(const UpdateTerrainInfo& info) {
    SendGridStatusChange(UpdateTerrainEventType::AllChange, {{info.point, info}});
}

void BoardPurification::SendGridStatusChange(UpdateTerrainEventType type, const TerrainChanges& infos) {
    // Drop the unsent cure counts of these cells. If they were sent later, they would undo this change on the server.
    for (const auto& [point, info] : infos) purification_GridCureValueChangeList().erase(point);
    const bool isHome = IsIn(GameState::MainSceneMode);
    // Comes after the loop, so the waiting counts are dropped on maps without a garden too.
    if (infos.empty() || !MapKind::Current().IsGarden()) return;
    // Tests one flag of type. For DeadLevelAndCureCountChange, 6 and 1 share no bit, so the state
    // is left out; 6 and 4 do, so the cure count is sent.
    const auto sends = [type](UpdateTerrainEventType field) {
        return static_cast<int>(type) & static_cast<int>(field);
    };
    GameProto::Update_terrain_event event;
    for (const auto& [point, info] : infos) {
        GameProto::Update_terrain_info& entry = *event.add_list();
        entry.set_type(static_cast<unsigned>(type));
        *entry.mutable_coord() = DataConvert::GetCoord(info.point);
        if (sends(UpdateTerrainEventType::StatusChange)) entry.set_state(info.state);
        if (sends(UpdateTerrainEventType::DeadLevelChange))
            entry.set_dead_level(static_cast<unsigned>(info.dead_level));
        if (sends(UpdateTerrainEventType::CureCountChange))
            entry.set_cure_count(static_cast<unsigned>(info.cure_count));
        // Only collected here. The sum is granted once below, together with what expOfLand held
        // before.
        if (isHome && info.exp > 0) ReleasedPowers::expOfLand += info.exp;
    }
    if (isHome) {
        NetMgr::CacheSend(CmdProto::UpdateTerrainState, event, MapMode::Normol);
    } else {
        NetMgr::CacheSend(CmdProto::AnniversaryCmdUpdateTerrain, event, MapMode::Anniversary);
    }
    const int exp = std::exchange(ReleasedPowers::expOfLand, 0);
    if (exp > 0) GrantExp(GameProto::ECMT_PURIFY_THE_DEAD_GROUND, exp);
}

// The cell must have a deadLandData row. In a level its experience is scored here, and the
// returned exp adds nothing later, because SendGridStatusChange pays it only on the home map.
UpdateTerrainInfo BoardPurification::CureGrid(MapGrid& grid, bool isSeen) {
    const RowPtr<DeadLandData> land = grid.deadLandData;
    if (IsIn(GameState::LevelModel)) BoardEvents::scored(land->exp);
    if (isSeen) {
        grid.SetCurPurificationValue(land->pureNeed1);
    } else {
        // Writes the field directly instead of calling the setter, and so has to set the status
        // itself.
        grid.curPurificationValue = land->pureNeed1;
        grid.SetStatus(MapGridState::UnlockAndCured);
    }
    if (grid.Entity() && grid.Entity()->Id() == MapObject::OBJECT_ID_OUTPOST) ReportOpenOutposts();
    return {.point = grid.point, .state = GameProto::GRID_STATE_UNLOCK_AND_CURED, .exp = land->exp};
}

// Cures only the dead cells around the purifier and reports them in one event. If there are none,
// cured stays empty and nothing is sent.
void BoardPurification::EventStartPurifier(MapObject& obj) {
    TerrainChanges cured;
    for (const Point point : obj.StaticPos().Surrounded()) {
        MapGrid* cell = MapMgr::GetMapGridData(point);
        if (!cell || cell->Status() != MapGridState::UnlockButDead) continue;
        if (cell->deadLandData && !IsIn(GameState::EventTemplate)) {
            // Paid here for each cell, so the change below must leave exp at 0. Otherwise the home
            // map would pay it again when the change is sent.
            GrantExp(GameProto::ECMT_PURIFY_THE_DEAD_GROUND, cell->deadLandData->exp);
        }
        cell->SetStatus(MapGridState::UnlockAndCured);
        VFXMgr::PlayDeadLandCuredVFX(*cell);
        cured[point] = {.point = point, .state = GameProto::GRID_STATE_UNLOCK_AND_CURED};
    }
    SendGridStatusChange(UpdateTerrainEventType::AllChange, cured);
}
