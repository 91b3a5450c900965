/*
 * Lets an object bring forth other objects at intervals. `DerivativeInit` reads the spawn row,
 * sets the number of rounds and opens the timer. When the timer ends, `DerivativeChargeFinish`
 * places the output, either floating or on nearby cells, and opens the next timer while rounds are
 * left. Objects placed on cells are gathered in the lists of `DataConvert`, which are sent or
 * cleared at the end of each round.
 */
#include "map/objects/producers/spawn_producer.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/derivative_progressbar.h"
#include "map/objects/producers/producer_rules.h"
#include "map/reports/data_convert.h"
#include "map/saves/base_camp_model.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

namespace {

constexpr auto kDerivative = MapObjectSignStateEnum::Derivative;
constexpr int kMostZombiesForCaves = 10;

RowPtr<SpawnEventData> SpawnRow(const MapObject& object) {
    return TableDataMgr::GetSingleSpawnEventData(object.Id());
}

float DrawInterval(const SpawnEventData& row) {
    return static_cast<float>(DrawInclusive(row.interval));
}

}  // namespace

// Resets the old state and fills in the number of rounds. Null means that there is nothing to
// start, because time stands still on this map or the object has no spawn row; in the latter case
// its sign is removed too.
RowPtr<SpawnEventData> SpawnProducer::PrepareSpawns() {
    MapObject& self = Self(this);
    DerivativeClear(false);
    if (!MapKind::Current().TimePasses()) return nullptr;
    const auto row = SpawnRow(self);
    if (!row) {
        self.SetSignStateToNo(kDerivative, self.Id());
        return nullptr;
    }
    // `Pause`, `Resume` and `DerivativeClear` do nothing until this is set.
    spawnTimer.isSetUp = true;
    spawns.left = spawns.full = CountOrInfinite(row->cooldown);
    return row;
}

void SpawnProducer::DerivativeInit() {
    const auto row = PrepareSpawns();
    if (!row) return;
    spawns.interval = DrawInterval(*row);
    StartDerivativeTurnOnTheTimer(*row, spawns.interval);
    Self(this).SetSign(kDerivative);
}

void SpawnProducer::DerivativeInit(int currentMount, int, float time, bool sendToServer) {
    const auto row = PrepareSpawns();
    if (!row) return;
    if (Self(this).HasSign(kDerivative)) {
        // An endless producer keeps the count from `PrepareSpawns`, and `currentMount` is ignored.
        if (row->cooldown != -1) spawns.left = currentMount;
        // A positive `time` finishes the interrupted interval: 12 gives a first timer of 12
        // seconds. With 0 or less a new interval is drawn.
        return StartDerivativeTurnOnTheTimer(*row, time > 0 ? time : DrawInterval(*row));
    }
    spawns.interval = DrawInterval(*row);
    StartDerivativeTurnOnTheTimer(*row, spawns.interval);
    Self(this).ReportNewSign(kDerivative, sendToServer);
}

void SpawnProducer::DerivativeClear(bool doDetach) {
    if (!spawnTimer.isSetUp) return;
    spawns.left = 0;
    spawnTimer.pausedSeconds = 0;
    if (doDetach) Self(this).CloseProducerTimer(kDerivative);
    SetShowProgressbar(false);
}

void SpawnProducer::PutAway() {
    // This must come before the resets, because it returns early once `isSetUp` is false, and the
    // bar would then stay visible.
    DerivativeClear(true);
    spawns = {};
    spawnTimer = {};
}

void SpawnProducer::StartDerivativeTurnOnTheTimer(const SpawnEventData& data, float coolDownTime) {
    MapObject& self = Self(this);
    spawnTimer.savedSeconds = 0;
    self.CloseProducerTimer(kDerivative);
    // The old timer is closed before this test, so an object with no rounds left, or on land that
    // is not cured, ends up with no timer.
    if (spawns.left == 0 || !self.CanCountDown()) return;
    self.OpenProducerTimer(kDerivative, coolDownTime);
    if (!data.showProgressBar) return;
    SetShowProgressbar(true);
    // `SetShowProgressbar` fetches the bar from the pool, so it has to run first. The bar is still
    // null if the object has no place to mount one.
    if (derivativeProgressbarInstance) derivativeProgressbarInstance->Init(spawnTimer.timer, coolDownTime, self);
}

// Keeps the number of rounds left, unlike `DerivativeClear`, which sets it to 0.
void SpawnProducer::StopDerivativeTimer() {
    const auto row = SpawnRow(Self(this));
    if (!row) return;
    Self(this).CloseProducerTimer(kDerivative);
    if (row->showProgressBar) SetShowProgressbar(false);
}

void SpawnProducer::DerivativeChargeFinish() {
    if (spawns.left > 0) DerivativeOutPutData();
    if (spawns.left <= 0 && spawns.showsBar) SetShowProgressbar(false);
}

void SpawnProducer::DerivativeOutPutData() {
    MapObject& self = Self(this);
    const auto row = SpawnRow(self);
    if (!row) return;
    spawns.interval = DrawInterval(*row);
    const int creature = BaseCampModel::GetRandomMonster(self.Id());
    // A creature from `BaseCampModel` takes the place of the drawn loot, and just one is made.
    const int count = creature != 0 ? 1 : DrawInclusive(row->count);

    DataConvert::StartAddObjectUpdate(self, true);
    bool placed = false;
    for (int i = 0; i < count; ++i) {
        const auto output = creature != 0 ? TableDataMgr::GetSingleMapObjectData(creature) : DrawLoot(row->outputItems);
        if (output) placed |= output->detachGrid ? SpawnFloating(*output) : SpawnOnCells(*output, row->radius);
    }
    if (placed) {
        SoundMgr::PlayProduceItem();
        if (self.entityNode) AnimMgr::PlayNewbornAnimation(*self.entityNode);
        // A round costs 1 however many objects it places, and costs nothing if none could be
        // placed.
        if (row->cooldown != -1 && spawns.left > 0) {
            --spawns.left;
            self.MarkDirtyAtHome();
        }
    }
    // The next timer opens even after a round that placed nothing, so a producer without room
    // tries again after the new interval.
    if (spawns.left > 0) {
        self.OpenProducerTimer(kDerivative, spawns.interval);
        if (spawns.showsBar && derivativeProgressbarInstance) {
            derivativeProgressbarInstance->Init(spawnTimer.timer, spawns.interval, self);
        }
    }
    if (placed) {
        DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_DERIVATIVE);
    } else {
        // Empties the lists, so that nothing from this round gets into a later report.
        DataConvert::ClearAllList();
    }
}

bool SpawnProducer::SpawnFloating(const MapObjectData& output) {
    const MapObject& self = Self(this);
    // The limit holds only for caves: with 9 such monsters on the map a cave may add another, with
    // 10 it may not.
    if (self.ObjectType() == MapObject::OBJECT_TYPE_MAGIC_CAVE &&
        MapMgr::GetSaveEntityMapObjectCount(MapObject::OBJECT_TYPE_EVIL_MONSTER) >= kMostZombiesForCaves) {
        Debug::Log("场景中的魔物已达上限");
        return false;
    }
    Vec3 position = self.TipMountPosition();
    if (self.ObjectType() == MapObject::OBJECT_TYPE_PURIFIER) position.y -= 0.5f;
    MapMgr::OutPutOneMapObject(position, output, 0, PurificationPowerSourceType::Automatic);
    return true;
}

bool SpawnProducer::SpawnOnCells(const MapObjectData& output, int radius) {
    const MapObject& self = Self(this);
    const Point home = CellOf(self);
    MapGridList cells;
    if (!MapMgr::GetDerivativedArea(home, self.Area(), MapMgr::AreaOf(output), radius, cells)) return false;
    const Point cell = cells.front()->point;
    MapObject* spawned = MapMgr::AddMapObjectOnGrid(cell, output.id);
    if (!spawned) return false;
    Debug::LogFormat("衍生物产出{0} 坐标{1}", output.id, cell.ToString());
    // Puts the object into the report that `DerivativeOutPutData` sends at the end of the round.
    DataConvert::addList().push_back(spawned);
    VFXMgr::PlaySynthesisVFX(cell);
    AnimMgr::PlayMoveAnimation(*spawned, MapMgr::GetWorldPosByPoint(home), spawned->Object().Position(), 0.3f);
    return true;
}

void SpawnProducer::SetShowProgressbar(bool show) {
    spawns.showsBar = show && derivativeProgressbar;
    if (spawns.showsBar && !derivativeProgressbarInstance) {
        // The bar is taken from the pool once and then kept; hiding it only makes it inactive.
        derivativeProgressbarInstance = MapMgr::derivativeProgressbarPool().GetInstance();
    }
    if (!derivativeProgressbarInstance) return;
    SceneObject& bar = derivativeProgressbarInstance->Object();
    if (spawns.showsBar) {
        bar.SetParent(CommonObjectMgr::DerivativeProgressbar(), Keep::Local);
        bar.SetPosition(derivativeProgressbar->Position());
    }
    bar.SetActive(spawns.showsBar);
}
