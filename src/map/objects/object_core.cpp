/*
 * Connects a board object to its table row and brings it into play, either from a saved record or
 * as a new object. RefreshTableData copies the row's often-used values, InitializeTableData
 * prepares the picture and status, and CreatInitializeTableData adds what a freshly made object
 * needs. After that, InitializeGameData restores the saved state, or InitializeExtraGameData
 * starts a new one. The order matters because later stages read `kind`, `floating` and
 * `objectType` from the first. Self(this) gives access to the whole MapObject, whose other parts
 * carry out many of the steps.
 */
#include "protocol/messages.h"
// `messages.h` must be the first include, because it is precompiled.
#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/draw/sprite.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/objects/map_object.h"
#include "map/saves/save_in_time.h"
#include "storage/local_cache.h"
#include "storage/map_object_game_data.h"

Event<bool(MapObject&)> ObjectCore::Event_MonsterInitializeGameDataFinish;
Event<void(MapObject&)> ObjectCore::Event_AddMonsterWhenGameProgress, ObjectCore::Event_RemoveMonsterWhenGameProgress;

namespace {

// Records store positions as whole thousandths, so a saved x of 2500 becomes 2.5.
constexpr float kSavedPositionsPerUnit = 1000;

/// Returns the `MapObjectSignStateEnum` flags of all abilities that the tables give the object. Used for old records,
/// which contain no flags.
int SignStateOf(const MapObjectData& row) {
    using enum MapObjectSignStateEnum;
    const auto bit = [](MapObjectSignStateEnum way, bool has) { return has ? static_cast<int>(way) : 0; };
    // The harvest table is consulted only if the row allows harvesting. A harvest marked
    // `foundationCanHarvest` does not count as Collect.
    const auto harvest = row.canHarvest ? TableDataMgr::GetSingleHarvestEventData(row.id) : nullptr;
    // Survival needs exactly two entries in `liveTime`; a list of another length does not set the
    // flag.
    return bit(None, true) | bit(Survival, row.liveTime.size() == 2) |
           bit(Collect, harvest && !harvest->foundationCanHarvest) |
           bit(Click, TableDataMgr::GetSingleTapEventData(row.id) != nullptr) |
           bit(Derivative, TableDataMgr::GetSingleSpawnEventData(row.id) != nullptr);
}

}  // namespace

// --- table row

int ObjectCore::Level() const {
    return basicData ? basicData->level : 0;
}
int ObjectCore::Describe() const {
    return basicData ? basicData->describe : 0;
}
Point ObjectCore::Area() const {
    // Without a row the area is one cell, so `CenterPos` then returns the anchor itself.
    return basicData ? MapMgr::AreaOf(*basicData) : Point::one;
}

Vec2 ObjectCore::CenterPos() const {
    // The static position is the anchor cell, and the centre lies half of the additional cells
    // beyond it. A 2 by 2 object at (4, 6) has its centre at (4.5, 6.5).
    const auto anchor = Vec2(Self(this).StaticPos());
    const Point area = Area();
    return area.x == 1 ? anchor : anchor + Vec2(area - Point::one) / 2;
}

bool ObjectCore::SaveData() const {
    return basicData && (basicData->save & SAVE_FLAG_DATA) != 0;
}
bool ObjectCore::SavePosition() const {
    return basicData && (basicData->save & SAVE_FLAG_POSITION) != 0;
}
bool ObjectCore::SaveAll() const {
    // This compares the whole value instead of testing bits, so both flags must be set and nothing
    // else.
    return basicData && basicData->save == SAVE_FLAG_ALL;
}

bool ObjectCore::CanDoubleClick() const {
    // Among floating objects only zombies accept a double click, and neither their row nor the
    // purified state is checked.
    if (floating) return IsZombies();
    const MapObject& self = Self(this);
    if (!basicData || !self.IsPurified()) return false;
    // Foundations and objects destroyed by allies qualify without a harvest. Others must be
    // harvestable and have `Normal` as the result of the collect check.
    return objectType == Foundation_ObjectType || destructType == DestructType::DestroyedByAlly ||
           (basicData->canHarvest && self.CanCollected() == CanNoBeCollectedReasonEnum::Normal);
}

void ObjectCore::SetMapObjectStatus(GameProto::MAP_OBJECT_STATUS status) {
    // Store the status first, because the save calls below receive the object itself and would
    // otherwise see the old value.
    state.mapObjectStatus = status;
    // Save only objects on cells: for a floating object, this would overwrite the record of the object below it.
    if (floating) return;
    MapObject& self = Self(this);
    SaveInTime::UpdateMapObjectTable(self.StaticPos(), &self);
    // The local cache is marked in the main scene only, while the table above is updated in other
    // game states too.
    if (IsIn(GameState::MainSceneMode)) LocalCache::RecordDirtyMapObject(self.StaticPos(), &self);
}

// --- set-up from the tables

void ObjectCore::RefreshTableData(int rowId) {
    // A missing row resets all the copies below to zero or false, so a reused object keeps nothing
    // from its former row.
    basicData = TableDataMgr::GetSingleMapObjectData(rowId);
    id = basicData ? basicData->id : 0;
    objectType = basicData ? basicData->objectType : 0;
    // `Of` returns a reference even for id 0, so `kind` is never null and callers need no check.
    kind = &ObjectKind::Of(id);
    floating = basicData && basicData->detachGrid;
    rarity = static_cast<::Rarity>(basicData ? basicData->rarity : 0);
    handbook = static_cast<Handbook>(basicData ? basicData->illustration : 0);
    destructType = static_cast<::DestructType>(basicData ? basicData->destructType : 0);
}

void ObjectCore::InitializeTableData(int rowId) {
    MapObject& self = Self(this);
    RefreshTableData(rowId);
    // The copies are already zeroed here, but the picture and status have not been touched. The
    // log gets the requested id, because `id` is now 0.
    if (!basicData) return Debug::LogError(rowId);

    // A sprite found earlier is kept. If the child named after the id has no sprite,
    // `entitySprite` stays null and the display falls back to a skeleton.
    if (!self.entitySprite) {
        if (const SceneObject* picture = self.Object().Child(TextOf(id))) self.entitySprite = picture->Get<Sprite>();
    }
    if (!self.CurrentStatus()) self.InitializeStatus();
    self.EntityIdleAnimationEnd();
    self.JoinSteps();
}

void ObjectCore::CreatInitializeTableData(int rowId, bool LoadBoss) {
    MapObject& self = Self(this);
    // `kind` must already match the row, which `RefreshTableData` takes care of.
    kind->Created(self);
    self.FindNodes();
    self.ResetEntityIdleAnimationInterval();
    self.ResetMergeVariable();
    if (destructType != DestructType::CannotBeDestroy) self.InitializeBreakEventData();
    if (IsMonster()) {
        // A boss takes its attributes from the row that the parameter selects, an ordinary
        // creature from the row of its own id. Build data is set for the latter only. If the row
        // is missing, the attributes are skipped but the name is still reset.
        if (LoadBoss) {
            if (const auto row = TableDataMgr::GetSingleBossAttributesData(rowId)) self.InitializeBossAttackData(*row);
        } else if (const auto row = TableDataMgr::GetSingleMonsterAttributesData(id)) {
            self.InitializeAttackData(*row);
            self.InitializeBuildData(*row);
        }
        self.SetMonsterName({});
    }
    if (IsZombies()) self.InitializeEnemyData();

    const bool isCloud = id == OBJECT_ID_RAIN_CLOUD || id == OBJECT_ID_CLOUD_1 || id == OBJECT_ID_CLOUD_2;
    self.Object().SetLayer(isCloud ? "Cloud" : "DragObject");
    if (!IsMonster()) return;
    if (!LoadBoss) return InitMonsterSkin();
    self.InitBossMonsterSkin();
    // The skin number is the type times ten, so type 45 gives skin 450. `InitMonsterSkin` uses the
    // same rule when no choice is stored.
    self.SwitchMonsterSkin(objectType * 10, false);
}

void ObjectCore::InitMonsterSkin() {
    MapObject& self = Self(this);
    // List the skins only once: `ListSkins` stores the current position of each skin's figure, which would be wrong
    // after the floating animation has moved the figure.
    if (!self.HasSkins()) self.ListSkins();
    // Choices are stored by object type, so creatures of the same type share one. Skin attack data
    // is set up only if there is an entry.
    const auto chosen = MonsterSkinModel::dataDic().find(objectType);
    const bool hasChoice = chosen != MonsterSkinModel::dataDic().end();
    self.SwitchMonsterSkin(hasChoice ? chosen->second.choiceSkin : objectType * 10, true);
    if (hasChoice) self.InitSkinAttackData();
}

// --- set-up of saved and new objects

void ObjectCore::AnnounceCreature() {
    MapObject& self = Self(this);
    auto& active = MapMgr::activeMonsterList();
    // The event is raised first, whether or not the creature is listed already. Without an answer
    // from a handler it counts as refused, and the search prevents a second entry when a creature
    // is announced again.
    if (Event_MonsterInitializeGameDataFinish(self).value_or(false) && std::ranges::find(active, &self) == active.end())
        active.push_back(&self);
    if (MapMgr::IsInPlay()) Event_AddMonsterWhenGameProgress(self);
}

void ObjectCore::RestoreCreature(const MapObjectGameData& data) {
    MapObject& self = Self(this);
    self.SetMonsterName(data.name);
    self.SetCurrentAP(data.actionPoints);
    self.SetAnniversaryAP(data.anniversaryAP);
    state.placement = data.placement;

    // An empty list and a null first entry both give 0, which means that nothing is carried.
    const int carriedAtHome = !data.object_list.empty() && data.object_list.front() ? data.object_list.front()->id : 0;
    const int carried = IsIn(GameState::AnniversaryScene) ? data.anniversaryMountId : carriedAtHome;
    // An id of 0 or less, or one without a row, gives null, and nothing is mounted.
    if (const auto article = carried > 0 ? TableDataMgr::GetSingleMapObjectData(carried) : nullptr)
        self.CollectMountingObject(article);
    self.PlayIdleAnimation();
    // Announce last, so that handlers find the name, action points, placement and load already
    // restored.
    AnnounceCreature();
}

void ObjectCore::RestoreProducers(const MapObjectGameData& data, bool sendServer) {
    MapObject& self = Self(this);
    const auto seconds = [](int whole) { return static_cast<float>(whole); };
    self.ClickOutPutInit(data.left_tap_count, data.tap_max_mount, seconds(data.tap_recharge_time), sendServer);
    // The special ball saves the moment when it ends, the others the time they have left. With
    // `delete_time` 5000 and a clock at 4700, 300 seconds remain; the result is negative once the
    // moment has passed.
    const int life = id == OBJECT_ID_SPECIAL_BALL ? data.delete_time - TimerMgr::GetSeconds() : data.dead_time;
    self.SurvivalTimeInit(seconds(life), sendServer);
    self.CollectInit(data.left_collect_count, 0, seconds(data.collect_recharge_time), sendServer);
    self.DerivativeInit(data.left_spawn_count, 0, seconds(data.spawn_recharge_time), sendServer);
}

void ObjectCore::InitializeGameData(const MapObjectGameData& data, bool sendServer) {
    MapObject& self = Self(this);
    if (!basicData) return;
    state.isCanBeSelected = true;
    // If the map's kind does its own set-up, the general steps below are skipped. The record's
    // address tells it that this object is restored; new objects pass null.
    if (MapKind::Current().SetsUp(self, &data)) {
        kind->Restore(self, data);
        return self.ShowMapObjectTip(SenceTipEnum::TextAndIcon);
    }

    state.mapObjectSignState = data.signState != 0 ? data.signState : SignStateOf(*basicData);
    // The saved status is read only for rows that start locked; other objects keep the status they
    // have.
    if (basicData->initLock) {
        state.mapObjectStatus = static_cast<GameProto::MAP_OBJECT_STATUS>(data.status);
        if (state.mapObjectStatus == GameProto::MAP_OBJECT_STATUS_NORMAl) self.ShowUnlocked();
    }
    // Set these values first, because the functions below register creatures by `onlyId` and may report
    // `remain_amount`.
    state.remain_amount = data.remain_amount;
    if (floating && SavePosition()) {
        state.onlyId = data.only_id;
        self.Object().SetPosition(Vec2(Point(data.x, data.y)) / kSavedPositionsPerUnit);
    }
    if (IsMonster()) RestoreCreature(data);
    kind->Restore(self, data);
    RestoreProducers(data, sendServer);
    self.SpecialInit(data.shop_id);
    self.ShowMapObjectTip(SenceTipEnum::TextAndIcon);
}

void ObjectCore::LockAsNew() {
    using enum GameState;
    // In game states not listed here, the status stays unchanged.
    if (IsIn(MainSceneMode, EventTemplate, AnniversaryScene)) {
        state.mapObjectStatus = GameProto::MAP_OBJECT_STATUS_LOCK;
    } else if (IsIn(LevelModel)) {
        state.mapObjectStatus = GameProto::MAP_OBJECT_STATUS_NORMAl;
    }
}

void ObjectCore::InitializeExtraGameData() {
    MapObject& self = Self(this);
    if (!basicData) return;
    state.isCanBeSelected = true;
    if (!MapKind::Current().SetsUp(self, nullptr)) {
        // Restoring a saved object makes no such report, so loading a board does not repeat it.
        if (IsIn(GameState::MainSceneMode)) TDGAModel::OutPutPayTreasureChest(objectType, id);
        if (basicData->initLock) LockAsNew();
        self.DerivativeInit();
        self.SurvivalTimeInit();
        self.ClickOutPutInit();
        self.CollectInit();
        if (IsZombies()) SoundMgr::PlayEnemyAppear();
        if (IsMonster()) AnnounceCreature();
    }
    // Unlike the general steps above, these last three also run when the map's kind did its own
    // set-up.
    kind->SetUp(self);
    self.EntityAnimationInit();
    self.ShowMapObjectTip(SenceTipEnum::TextAndIcon);
}
