/*
 * Runs the life of an object that yields something when tapped: it fills the charges, spends them
 * tap by tap and refills them by timer. `ClickOutPut` first turns away taps that would be wasted,
 * then passes piles, purifiers and charged producers on to their own paths. A charged tap goes
 * through `TapWithCharge` and `ClickOutMode`, which spend the charge with `CheckDestroy` and
 * create the products. These steps collect their changes in the lists of `DataConvert`, which are
 * sent once at the end. Since spending a charge can remove the producer, its place is stored
 * beforehand and passed along.
 */
#include "map/objects/producers/tap_producer.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/experience.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/batterball_mgr.h"
#include "map/objects/producers/producer_rules.h"
#include "map/reports/data_convert.h"
#include "map/saves/save_in_time.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/map_object_timer_control.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/motion/ui_tween.h"

namespace {

// Selects the tap sign and the tap timer among those that a map object can have.
constexpr auto kClick = MapObjectSignStateEnum::Click;
constexpr int kObjectsOnly = 1, kCurrencyOnly = 2, kObjectsAndCurrency = 3;  // `outputType`
constexpr int kBoardIsFullText = 22900011, kNoDeadLandText = 93900000;
constexpr int kFestivalScoreItem = 7;  ///< an `itemType` whose charge is spent when the server has replied
constexpr int kDriftingChest = 70030, kDriftingBottle = 70031;

/// While the home map, the anniversary map or the island is being loaded, returns how many seconds the game has run
/// since the player left that map. Otherwise returns 0.
int SecondsAway() {
    // Outside loading, a cooldown has just begun or is being restarted, so no absence may be
    // deducted from it.
    if (!MapMgr::isMapInitializeLoading) return 0;
    switch (GlobalVariable::GetGameState()) {
        case GameState::MainSceneMode:
            return MapObjectTimerControl::baseCampExitTime;
        case GameState::AnniversaryScene:
            return MapObjectTimerControl::anniversaryExitTime;
        case GameState::MountainsSeas:
            return MapObjectTimerControl::mountainsSeasExitTime;
        default:
            return 0;
    }
}

void AddTrophyBall(Point cell, std::vector<int> ids) {
    // An empty list creates no ball, so callers can pass their leftovers without checking.
    if (!ids.empty()) DataConvert::ListBall(TrophyBallMgr::AddTrophyBall(cell, ids));
}

/// True if there will still be dead land when all light in the air has landed.
bool IsLightNeeded() {
    // Compares totals only, not single cells. If two cells lack 6 and 10 and the light in the air
    // adds up to 15, 1 is still needed; with 16 in the air, further light would be wasted.
    int needed = 0;
    for (const auto& cell : MapMgr::MapGrids()) {
        // Light can't reach land that has just been opened until its seal has disappeared.
        if (cell->Status() != MapGridState::UnlockButDead || cell->sealLock || !cell->deadLandData) continue;
        needed += cell->deadLandData->pureNeed1 - cell->CurPurificationValue();
    }
    for (const MapObject* power : MapMgr::purificationList()) needed -= power->PurificationPowerValue();
    return needed > 0;
}

/// If the object's light would cure no land and give no experience, tells the player so and returns true.
bool KeepsLight(const MapObject& object) {
    const int type = object.ObjectType();
    if (type != MapObject::OBJECT_TYPE_PURIFY_BALL && type != MapObject::OBJECT_TYPE_ANNIVERSARY_PURIFY_BALL)
        return false;
    // Any one of these gives the light a use: experience to earn, a monster attack found, or land
    // that is still short of light.
    if (IsExperienceEarned() || GlobalVariable::FindMonsterAttack() || IsLightNeeded()) return false;
    AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kNoDeadLandText), object.TipMountPosition());
    if (object.entityNode) AnimMgr::PlayClickAnimation(*object.entityNode, 1);
    return true;
}

void RecordDailyChestOutput(int chestId) {
    TDGAModel::UserDefineEvent(SelfEvent::DAILY_RANK_CHEST_ITEM_CLICK_BE_BASE_CAMP_VALUE_CHEST_ID, TextOf(chestId));
    const auto record = [](int id) {
        TDGAModel::UserDefineEvent(SelfEvent::DAILY_RANK_CHEST_OUTPUT_ITME_VALUE_OUTPUT_ITEM_ID, TextOf(id));
    };
    // Reads the pending lists, so it must run after `ClickOutMode` has filled them. Products that
    // found no cell are counted through the contents of their balls.
    for (const MapObject* added : DataConvert::addList()) record(added->Id());
    for (MapObject* ball : DataConvert::addTrophyBallList()) std::ranges::for_each(ball->IncludedObjectList(), record);
}

}  // namespace

// --- charges

RowPtr<TapEventData> TapProducer::TapRow() const {
    // Null if the object's id has no tap row, which callers treat as an object without charges.
    // The row is looked up anew on each call, so it follows the object's current id.
    return TableDataMgr::GetSingleTapEventData(Self(this).Id());
}

void TapProducer::FillCharges(const TapEventData& row) {
    // Each refill draws again, so `full` can change from one refill to the next: a draw of 4 gives
    // 4 of 4, whatever the previous maximum was.
    charges.left = charges.full = DrawInclusive(row.clickTimes);
}

void TapProducer::ClickOutPutInit() {
    MapObject& self = Self(this);
    // Clears first, so that each early return below leaves the object with no charges and a closed
    // timer.
    ClearClickOutPutTime();
    if (!MapKind::Current().TimePasses()) return;
    const auto row = TapRow();
    chargeTimer.isSetUp = row != nullptr;
    if (row) {
        FillCharges(*row);
        charges.destroys = row->isDestroy;
        InitClickOutObjectDisplay();
        if (charges.left == 0) Debug::LogError("点击物体初始化失败。 当前点击次数：0");
        // Charges that have just been filled count as full, so this opens a timer only if the draw
        // gave 0. It also resets the saved seconds.
        StartClickOutPutTurnOnTheTimer(*row, static_cast<float>(row->cooldown));
        self.SetSign(kClick);
    } else {
        self.SetSignStateToNo(kClick, self.Id());
    }
    ShowClickableVFX();
}

// Restores a producer with known counts. They are used only if the object already carries the tap
// sign; otherwise it is filled like a new one and the sign is reported.
void TapProducer::ClickOutPutInit(int currentMount, int maxMount, float coolDownTime, bool sendToServer) {
    MapObject& self = Self(this);
    ClearClickOutPutTime();
    if (!MapKind::Current().TimePasses()) return;
    const auto row = TapRow();
    chargeTimer.isSetUp = row != nullptr;
    if (!row) {
        self.SetSignStateToNo(kClick, self.Id());
        return ShowClickableVFX();
    }
    const auto cooldown = static_cast<float>(row->cooldown);
    if (self.HasSign(kClick)) {
        charges.full = maxMount;
        charges.left = currentMount;
        // A remaining time of 0 or less means that none is known, so the whole cooldown starts
        // again. With 2 of 5 charges and 40 seconds given, the countdown resumes at 40.
        StartClickOutPutTurnOnTheTimer(*row, coolDownTime > 0 ? coolDownTime : cooldown);
    } else {
        FillCharges(*row);
        StartClickOutPutTurnOnTheTimer(*row, cooldown);
        self.ReportNewSign(kClick, sendToServer);
    }
    charges.destroys = row->isDestroy;
    InitClickOutObjectDisplay();
    ShowClickableVFX();
}

// Leaves `destroys` as it was; `PutAway` resets that too, but does not call `CloseProducerTimer`.
void TapProducer::ClearClickOutPutTime() {
    charges.left = charges.full = 0;
    Self(this).CloseProducerTimer(kClick);
}

void TapProducer::PutAway() {
    charges = {};
    chargeTimer = {};
}

void TapProducer::StartClickOutPutTurnOnTheTimer(const TapEventData& data, float coolDownTime) {
    chargeTimer.savedSeconds = 0;
    // Having 0 of 0 charges does not count as full, so an object whose draw gave nothing still
    // gets a countdown.
    const bool isFull = charges.left >= charges.full && charges.left > 0;
    // A cooldown of 0 in the row means that the charges are never refilled by time.
    if (!Self(this).CanCountDown() || data.cooldown == 0 || isFull) return;
    // Time spent away counts towards the cooldown: 60 seconds left and 45 away make 15. After 90
    // away the result would be -30, so the timer runs for 1 second and the refill still arrives
    // through the timer.
    const float left = coolDownTime - static_cast<float>(SecondsAway());
    Self(this).OpenProducerTimer(kClick, left > 0 ? left : 1);
}

void TapProducer::StopClickOutPutTimer() {
    // Keeps the charges, unlike `ClearClickOutPutTime`.
    if (TapRow()) Self(this).CloseProducerTimer(kClick);
}

void TapProducer::ClickOutPutTimeOver() {
    const auto row = TapRow();
    if (!row) return;
    // Replaces what is left and does not add to it: 1 remaining charge and a new draw of 4 make 4,
    // not 5.
    FillCharges(*row);
    InitClickOutObjectDisplay();
    ShowClickableVFX();
    DataConvert::ReportUpdated(Self(this), GameProto::OBJECT_ACT_TYPE_TAP);
}

// Needs an object with a tap row, because the row is read without a null check further down.
void TapProducer::CheckDestroy() {
    MapObject& self = Self(this);
    --charges.left;
    self.MarkDirtyAtHome();
    const bool isEmpty = charges.left < 1;
    // Floating objects are not reported, because they have no cell.
    if (self.IsGroundObject())
        DataConvert::removeList().push_back(DataConvert::GetCoordData(self.Id(), self.StaticPos()));

    // Returns before the save and the timer, so a destroyed object is neither stored again nor
    // given a new countdown. The batter ball is deregistered first, while its ids are still at
    // hand.
    if (isEmpty && charges.destroys) {
        if (IsBatterBall()) BatterballMgr::DeleteBatterBall(self.Id(), self.BatterBallOnlyID());
        MapMgr::RemoveMapObjectEntity(self);
        Debug::Log("点击物体产出被摧毁");
        return ShowClickableVFX();
    }
    if (self.IsGroundObject()) {
        SaveInTime::UpdateMapObjectTable(self.StaticPos(), &self);
        DataConvert::addList().push_back(&self);
    }
    const int cooldown = TapRow()->cooldown;
    // Only the first tap after a refill starts the countdown. With a cooldown of 60, a second tap
    // 20 seconds later leaves the running timer at 40 and does not set it back to 60.
    if (cooldown != 0 && charges.left < charges.full && !TimerMgr::IsTimerOpen(chargeTimer.timer)) {
        self.OpenProducerTimer(kClick, static_cast<float>(cooldown));
    }
    // An empty object changes its effects and animation but keeps its last size; the others are
    // redrawn for the new number of charges.
    if (isEmpty) {
        ShowClickableVFX();
    } else {
        InitClickOutObjectDisplay();
    }
}

// --- the tap

TapPlace TapProducer::PlaceOfTap() const {
    const MapObject& self = Self(this);
    const Vec3 position = self.Object().Position();
    return {.use = &self.Object(),
            .cell = CellOf(self),
            .position = position,
            .body = self.entityNode ? self.entityNode->Position() : position,
            .tip = self.TipMountPosition()};
}

void TapProducer::ClickOutPut() {
    MapObject& self = Self(this);
    BoardEvents::tapBegins(self);
    // If no listener answers, the tap counts as an ordinary one.
    if (BoardEvents::talks(self).value_or(false)) {
        Debug::Log("彩蛋被点击");
        Debug::Log("此次点击为对话，暂时不可产出物品！！！");
        return Event_MapObjectBeClick();
    }
    const auto row = TapRow();
    // Both refusals stand before `RecordTap`, so a tap that is turned away is not recorded. A
    // currency in a bubble is let through, because this tap does not pay it out.
    if (row && row->outputType == kCurrencyOnly && !row->outputInBubble && KeepsExperience(*row)) return;
    if (KeepsLight(self)) return;
    RecordTap();
    // Piles are handled before the charges are looked at, because they are collected by their
    // remaining amount.
    if (self.Id() == MapObject::OBJECT_ID_SPILLING_COIN || self.Id() == MapObject::OBJECT_ID_SPILLING_STONE) {
        return CollectPile();
    }
    if (self.IsPurifier()) {
        self.SurvivalTimeClear();
        self.Dead();
        return Event_ValidClick(self);
    }
    if (row && charges.left > 0) {
        // Refuses only if the tap yields nothing but objects, outside a bubble, that need cells,
        // and no plot is empty. Mixed products go ahead on a full board, and objects without a
        // cell then end up in a trophy ball. A refused tap keeps its charge.
        if (row->outputType != kObjectsOnly || row->outputInBubble || !ClickOutPutInTheGrid() ||
            MapMgr::HasEmptyPlot()) {
            return TapWithCharge(*row);
        }
        AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kBoardIsFullText), PlaceOfTap().body);
    }
    // Reached when there is no row, no charge or no room. The animation gets the current scale, so
    // a half-used nest does not jump back to full size.
    if (self.entityNode) AnimMgr::PlayClickAnimation(*self.entityNode, InitClickZoomOutNest());
}

void TapProducer::RecordTap() const {
    const int id = Self(this).Id();
    if (id == kDriftingChest || id == kDriftingBottle) TDGAModel::UserDefineEvent(SelfEvent::EasterEggs_Get_Eggs, "");
    BoardEvents::tapped(Self(this));
    // The stored value goes from 1 to 2 here, so the level is recorded for the first daily chest
    // only.
    if (id == MapObject::OBJECT_ID_DAILY_CHEST_ITEM && PlayerProfile::LoadFristReviceDailyChest() == 1) {
        TDGAModel::UserDefineEvent(SelfEvent::FRIST_OPEN_DIDAY_CHEST_LEVEL, TextOf(PlayerModel::Data().Level()));
        PlayerProfile::SaveFristReviceDailyChest(2);
    }
}

void TapProducer::TapWithCharge(const TapEventData& row) {
    MapObject& self = Self(this);
    // Taken before the charge is spent, since `ClickOutPutData` may remove the object.
    const TapPlace place = PlaceOfTap();
    if (self.entityNode) AnimMgr::PlayShakeAnimation(*self.entityNode, 0.3f, 0.1f, 20);
    Event_ValidClick(self);
    ClickOutPutData(row, place);
    if (IsChest()) VFXMgr::PlayMapChestOpenVFX(place.body + kMiddleOfObject);

    if (!MapKind::Current().IsGarden()) return;
    // Save the producer only if it is still on the board: another object may stand on its cell now.
    if (place.use && self.IsGroundObject()) LocalCache::RecordDirtyMapObject(place.cell, &self);
    // Also runs when the producer is gone, so that other cells marked as changed are still saved.
    LocalCache::SaveDirtyMapObjects();
}

bool TapProducer::ClickOutPutInTheGrid() const {
    const int id = Self(this).Id();
    switch (Self(this).ObjectType()) {
        case MapObject::OBJECT_TYPE_PURIFY_BALL:
        case MapObject::OBJECT_TYPE_ANNIVERSARY_PURIFY_BALL:
        case MapObject::OBJECT_TYPE_MAGIC_CAVE:
        case MapObject::OBJECT_TYPE_FOGGY_MOUNTAIN:
            return false;
        case MapObject::OBJECT_TYPE_PURIFY_GOD_TREE:
            // Among these trees, only the one with the highest id yields products that need cells.
            return id == MapObject::OBJECT_ID_PURIFY_GOD_TREE_MAX;
        default:
            return id != MapObject::OBJECT_ID_RAIN_CLOUD && id != MapObject::OBJECT_ID_CLOUD_2;
    }
}

bool TapProducer::IsChest() const {
    const int type = Self(this).ObjectType();
    // Relies on the order of the type constants: any type numbered between the two ends of a range
    // is treated as a chest.
    return (type >= MapObject::OBJECT_TYPE_FREE_CHEST && type <= MapObject::OBJECT_TYPE_GRIMM_CHEST) ||
           (type >= MapObject::OBJECT_TYPE_EGG_CHEST_1 && type <= MapObject::OBJECT_TYPE_DAILY_CHEST) ||
           type == MapObject::OBJECT_TYPE_MYSTERIOUS_CHEST || type == MapObject::OBJECT_TYPE_PLUNDER_CHEST;
}

bool TapProducer::IsBatterBall() const {
    return Self(this).ObjectType() == MapObject::OBJECT_TYPE_BATTER_BALL;
}

// --- what a tap gives

void TapProducer::ClickOutPutData(const TapEventData& row, const TapPlace& place) {
    MapObject& self = Self(this);
    // Has to come first: the chest record reads the lists that it fills, the report sends them,
    // and the eggs are shown according to the charges that remain.
    ClickOutMode(row, place);
    if (self.ObjectType() == MapObject::OBJECT_TYPE_DAILY_CHEST) RecordDailyChestOutput(self.Id());
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_TAP, &self);
    PlayClickOutObjectAnimation();
}

void TapProducer::ClickOutMode(const TapEventData& row, const TapPlace& place) {
    const int amount = DrawExclusive(row.outputCount);
    if (row.id == MapObject::OBJECT_ID_STONE_POT) TDGAModel::UserDefineEvent(SelfEvent::Anniversary_Tap_90301, "");
    switch (row.outputType) {
        case kObjectsOnly:
            // Spending before creating lets a producer that is used up leave its cell, so its
            // products can take the place.
            CheckDestroy();
            return OutPutDrawnObjects(row, place);
        case kCurrencyOnly:
            // The charge is left to `GiveCurrency`, because a full purse or a map without
            // experience must not cost one.
            if (!row.outputInBubble) return GiveCurrency(row, amount, place, true);
            CheckDestroy();
            return WrapInBubble(place);
        case kObjectsAndCurrency:
            if (row.itemType != kFestivalScoreItem) CheckDestroy();
            OutPutDrawnObjects(row, place);
            // A draw of 0 is valid for mixed products: the tap then gives objects only.
            if (amount == 0) return;
            return row.outputInBubble ? WrapInBubble(place) : GiveCurrency(row, amount, place, false);
        default:
            return;
    }
}

OrderedMap<int, int> TapProducer::ClickOutList(const TapEventData& row) {
    OrderedMap<int, int> counts;
    const auto add = [&](const std::shared_ptr<OutputData>& rule) {
        // A rule can yield nothing; such a draw is skipped. Three main draws of ids 5, 5 and 8
        // give the counts 5: 2 and 8: 1.
        if (const auto drawn = DrawLoot(rule)) ++counts[drawn->id];
    };
    for (int left = DrawInclusive(row.mainOutputCount); left > 0; --left) add(row.mainOutputList);
    if (DrawLoot(row.otherOutputList) && DrawExclusive(row.otherOutputCount) >= 1) {
        int passes = 0;
        do {
            add(row.otherOutputList);
        } while (++passes < DrawInclusive(row.otherOutputCount));
    }
    if (row.extraOutputRate > 0 && RandomInt(0, 10'001) < row.extraOutputRate) add(row.extraOutputList);
    return counts;
}

void TapProducer::OutPutDrawnObjects(const TapEventData& row, const TapPlace& place) {
    std::vector<int> forBall;
    for (const auto& [id, count] : ClickOutList(row)) {
        const auto output = TableDataMgr::GetSingleMapObjectData(id);
        for (int i = 0; i < count; ++i) {
            // With `outputInBubble` the board is not tried at all. Otherwise a true result means
            // that no cell was found. With 4 products and 2 free cells, 2 are placed and the other
            // 2 share one ball.
            if (row.outputInBubble ||
                MapMgr::OutPutOneMapObject(place.position, *output, 0, PurificationPowerSourceType::None)) {
                forBall.push_back(id);
            } else if (MapObject* placed = DataConvert::currentAddMapObject) {
                AnimMgr::PlayTipFlyAnimation_NewYear(*placed, place.position,
                                                     MapMgr::GetWorldPosByPoint(placed->StaticPos()));
                DataConvert::addList().push_back(placed);
            }
        }
    }
    AddTrophyBall(place.cell, std::move(forBall));
}

void TapProducer::WrapInBubble(const TapPlace& place) {
    if (place.use) {
        --charges.left;
        Self(this).MarkDirtyAtHome();
    }
    AddTrophyBall(place.cell, {Self(this).Id()});
}

// --- looks

void TapProducer::ShowClickableVFX() {
    MapObject& self = Self(this);
    const bool hasCharges = charges.left > 0;
    // A set of bits: 2 switches the glows below the object, 1 switches `clickEffect`, and 3
    // switches both.
    const int effects = self.BasicData() ? self.BasicData()->clickParticle : 0;
    if (effects & 2) {
        for (UITweenAlpha* glow : self.Object().GetAllBelow<UITweenAlpha>(true)) glow->Object().SetActive(hasCharges);
    }
    if ((effects & 1) && clickEffect) clickEffect->SetActive(hasCharges);

    Skeleton* skeleton = self.objectSkeletonAnimation.Get();
    if (!skeleton || !skeleton->Plan()) return;
    const auto play = [&](std::string_view animation) {
        // Returns false if the skeleton lacks the animation, so that the caller can try the alias.
        // If neither exists, the current animation goes on.
        if (!skeleton->Plan()->FindAnimation(animation)) return false;
        // An animation that is already playing is left alone; otherwise each tap would restart its
        // loop.
        if (skeleton->PlayingOn(0) != animation) skeleton->Play(0, animation, true);
        return true;
    };
    if (!hasCharges) {
        play(MapObject::ANI_NAME_IDLE);
    } else if (!play(MapObject::ANI_NAME_WORK)) {
        play(MapObject::ANI_NAME_WORK_ALIAS);
    }
}

void TapProducer::InitClickOutObjectDisplay() {
    if (IsDragonNest()) InitDragonNest();
    InitClickZoomOutNest();
}

float TapProducer::InitClickZoomOutNest() {
    MapObject& self = Self(this);
    const auto row = TapRow();
    // Returns 1 without touching the picture. The test of `full` also prevents a division by zero.
    if (!row || !row->scaleSmall || !self.IsPurified() || charges.full <= 0) return 1;
    // Never shrinks below half: 3 of 4 charges give 0.75, while 1 of 4 would give 0.25 and is
    // raised to 0.5.
    const float scale = std::max(static_cast<float>(charges.left) / static_cast<float>(charges.full), 0.5f);
    if (self.entityNode) self.entityNode->SetLocalScale({scale, scale, 1});
    return scale;
}

bool TapProducer::IsDragonNest() const {
    const int type = Self(this).ObjectType();
    return type == MapObject::OBJECT_TYPE_DRAG_EGG_NEST_SMALL || type == MapObject::OBJECT_TYPE_DRAG_EGG_NEST_BIG;
}

void TapProducer::InitDragonNest() {
    dragonEggList.clear();
    // The lambda receives itself as `again` so that it can recurse. Each node is stored before its
    // children, which puts the common parent at index 0, as `PlayClickOutObjectAnimation` expects.
    const auto collect = [this](SceneObject& node, const auto& again) -> void {
        dragonEggList.push_back(&node);
        for (SceneObject* child : node.Children()) again(*child, again);
    };
    const SceneObject* body = Self(this).entityNode.Get();
    if (SceneObject* group = body ? body->Child("EggGroup") : nullptr) collect(*group, collect);
    // Brings the newly collected eggs in line with the current charges.
    PlayClickOutObjectAnimation();
}

void TapProducer::PlayClickOutObjectAnimation() {
    const auto count = static_cast<int>(dragonEggList.size());
    // The parent at index 0 stays visible, since hiding it would hide all eggs. The last `left`
    // entries are shown: with a parent, 3 eggs and 2 charges, index 1 is hidden and 2 and 3 are
    // shown. The list is empty for objects that are not nests, so nothing happens for them.
    for (int i = 0; i < count; ++i) dragonEggList[i]->SetActive(i == 0 || count - i <= charges.left);
}
