// The functions of `HarvestWorker`, which is declared in `harvest_producer.h`.

#include <algorithm>

#include "account/notices/net_error_ui_ctrl.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/skeleton.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ball.h"
#include "map/objects/producers/collect_mgr.h"
#include "map/objects/producers/harvest_producer.h"
#include "map/objects/producers/producer_rules.h"
#include "map/reports/data_convert.h"
#include "map/reports/guide_log_up_load.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr auto kHarvestGuide = TutorialSection::NewMandatory_DoubleCollect;
// Both numbers go to `AreMoreBallsThan` as row numbers, so a limit is changed in the table and not
// here.
constexpr int kManyBalls = 101, kTooManyBalls = 102;  // rows of the client value table that contain these limits
constexpr int kManyBallsText = 22900029, kTooManyBallsTitle = 22900030, kTooManyBallsText = 22900031;

// Runs both when a harvest starts and when it succeeds. The check skips a guide that is not
// unlocked yet or is already complete.
void HideHarvestGuide() {
    if (GuideProgress::IsTutorialUnlockAndNotComplete(kHarvestGuide)) GuideProgress::HideCurrentStep(kHarvestGuide);
}

// Used for yields whose row has `detachGrid`: they get a world position and take no cell.
void CreateFloating(int id, Vec3 position) {
    SceneObject& made = MapMgr::CreateMapObject(id, -1).Object();
    made.SetName(Format("object{0}", id));
    made.SetPosition(position);
}

}  // namespace

// --- states

void HarvestWorker::MoveToCollectStatusEnter() {
    // If the target is already gone, nothing is announced here, and the next update sends the
    // worker to Idle.
    if (MapObject* target = Self(this).TargetObject()) CollectMgr::MonsterMovingToCollect(*target, Self(this));
}

// At distance 3 the worker keeps moving; at distance 1 it goes on to the status check. A missing
// target counts as status `None`, so it leads to Idle as well.
void HarvestWorker::MoveToCollectStatusUpdate() {
    MapObject& self = Self(this);
    const MapObject* target = self.TargetObject();
    if (target && self.CalculateDistance() > 1) return self.Move();
    const ItemStatus role = target ? target->CurrentItemStatus() : ItemStatus::None;
    const bool isWelcome = role == ItemStatus::CollectTarget || role == ItemStatus::BeCollecting;
    self.SwitchStatus(isWelcome ? StatusName::Collecting : StatusName::Idle);
}

// Does not use `TargetObject`, because a new order may already have replaced the target.
void HarvestWorker::MoveToCollectStatusQuit() {
    if (MapObject* carrier = CollectMgr::CarrierOf(Self(this))) CollectMgr::CollectOver(carrier, &Self(this));
}

// `StartCollect` comes last because it can send the worker straight back to Idle. The animation
// and the sound have begun by then, so `CollectingStatusQuit` has something to stop however the
// state ends.
void HarvestWorker::CollectingStatusEnter() {
    Self(this).PlayCollectAnimation();
    SoundMgr::PlayCollect();
    StartCollect();
}

void HarvestWorker::CollectingStatusQuit() {
    Self(this).PlayIdleAnimation();
    EndCollect();
    SoundMgr::StopCollect();
}

void HarvestWorker::StartCollect() {
    MapObject& self = Self(this);
    HideHarvestGuide();
    MapObject* target = self.TargetObject();
    if (!target || target->IsDraged()) return self.SwitchStatus(StatusName::Idle);
    // The second test admits a target that is already assigned to this worker, even if
    // `CanCollected` gives a reason against a new harvest.
    if (target->CanCollected() == CanNoBeCollectedReasonEnum::Normal || CollectMgr::CarrierOf(self) == target) {
        CollectMgr::StartCollect(*target, self);
    } else {
        self.SwitchStatus(StatusName::Idle);
    }
}

void HarvestWorker::EndCollect() {
    MapObject& self = Self(this);
    if (MapObject* carrier = CollectMgr::CarrierOf(self)) {
        CollectMgr::CollectOver(carrier, &self);
        // Clears the target only if it is the object just released. If the worker leaves A because
        // of an order to harvest B, the carrier is A and the target is B, so B must stay.
        if (self.TargetObject() == carrier) self.SetTargetObject(nullptr);
    }
    BoardEvents::harvestStops(self);
}

void HarvestWorker::InitializeCollectData(const MonsterAttributesData& monsterData) {
    weightSpeed = monsterData.weightSpeed;
    collectRate = monsterData.collectRate;
    collectCritRate = static_cast<float>(monsterData.collectCritRate);
}

// Drops the carried article without putting it on the board, unlike `UnloadingCollectObject`. The
// field is emptied in the same step, so a second call cannot return the same ball to the pool
// twice.
void HarvestWorker::RecycleCarriedArticle() {
    if (collectArticleMapObject)
        MapMgr::CollectBallPool().RecycleInstance(std::exchange(collectArticleMapObject, nullptr));
}

Vec3 HarvestWorker::ProgressbarPosition() const {
    return progressbarMountPosition ? progressbarMountPosition->Position() : Self(this).TipMountPosition();
}

// --- the yield

void HarvestWorker::CollectSuccess(MapObject& workingTarget) {
    MapObject& self = Self(this);
    HideHarvestGuide();
    self.SpendActionPoint();
    // read this first, because the harvest may reset it
    const bool wasSentByPlayer = self.IsPlayerOperate();

    // The yield depends on the target's id and cell, so it is drawn before `CollectedSuccess` lets
    // the target react to the harvest.
    CollectOutPut(workingTarget);
    workingTarget.CollectedSuccess(self);
    if (wasSentByPlayer) Event_PlaceMonsterOnCollectableMapObject(self, workingTarget);
    self.SwitchStatus(StatusName::Idle);
    BoardEvents::workerFreed(self);
}

void HarvestWorker::CollectOutPut(MapObject& workingTarget) {
    const auto row = TableDataMgr::GetSingleHarvestEventData(workingTarget.Id());
    const MapKind& map = MapKind::Current();
    // `produced` is null if creatures do not work on this map, if the target has no harvest row,
    // or if the draw gives nothing.
    const auto produced = map.CreaturesWork() && row ? DrawLoot(row->outputItems) : nullptr;
    // When `TakesYield` returns true, the map has dealt with the yield itself, so there is no
    // event and nothing to carry.
    if (!produced || map.TakesYield(Self(this), workingTarget, produced->id)) return;

    const Vec3 position = Self(this).Object().Position();
    Event_CollectSuccess(workingTarget.Id(), produced->id, 1, CellOf(workingTarget));
    // A floating yield leaves the worker's hands as they are; only a yield that must be carried
    // replaces the previous one.
    if (produced->detachGrid) {
        CreateFloating(produced->id, position);
    } else {
        // put down the previous yield, because a creature carries one object at a time
        UnloadingCollectObject(position);
        CollectMountingObject(produced);
    }
}

// --- carrying

int HarvestWorker::CarriedArticleId() const {
    return collectArticleMapObject ? collectArticleMapObject->data->id : 0;
}

void HarvestWorker::CollectMountingObject(const RowPtr<MapObjectData>& data) {
    if (!data) return;
    MapObject& self = Self(this);
    // A ball that is still in hand is used again, so the worker never holds two from the pool.
    if (!collectArticleMapObject) collectArticleMapObject = MapMgr::CollectBallPool().GetInstance().Get();
    SceneObject& ball = collectArticleMapObject->Object();
    ball.SetName(Format("CollectBall{0}", data->id));
    ball.SetParent(articleMountPosition ? articleMountPosition.Get() : &self.Object(), Keep::Local);
    // A pooled ball can still have the scale and offset of its last use, so both are reset under
    // the new parent.
    ball.SetLocalScale({1, 1, 1});
    ball.SetLocalPosition({});
    collectArticleMapObject->Init(data, self);
    GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType::Collect, TextOf(data->id));
}

// Empties the worker's hands at `position`. The article floats there if its row has `detachGrid`,
// goes to the first cell that can take it, or ends up in a trophy ball if no cell can.
void HarvestWorker::UnloadingCollectObject(Vec3 position) {
    MapObject& self = Self(this);
    if (!self.IsMonster() || !collectArticleMapObject) return;
    CollectBall* ball = std::exchange(collectArticleMapObject, nullptr);
    // The row and the position of the hands are copied before the ball goes back to the pool,
    // because another user may change it from then on.
    const RowPtr<MapObjectData> article = ball->data;
    const Vec3 hands = ball->Object().Position();
    MapMgr::CollectBallPool().RecycleInstance(ball);
    if (article->detachGrid) return CreateFloating(article->id, position);
    SoundMgr::PlayDrop();
    MapGridList cells;
    if (!MapMgr::GetPlacableGrids(position, *article, nullptr, cells))
        return LayDownInTrophyBall(article->id, position);
    MapObject* placed = MapMgr::AddMapObjectOnGrid(cells.front()->point, article->id);
    if (placed) AnimMgr::PlayMoveAnimation(*placed, hands, placed->Object().Position(), 0.3f);
    // The second argument is the object on the board and the third is the trophy ball. `placed`
    // may be null here, and the report is sent all the same.
    DataConvert::MonsterLayDown(self, placed, nullptr);
}

void HarvestWorker::LayDownInTrophyBall(int id, Vec3 position) {
    // The higher limit is tested first. Above it no ball is made, and the report has neither an
    // object nor a ball; between the two limits the player is only warned and the ball is still
    // added.
    if (TrophyBallMgr::AreMoreBallsThan(kTooManyBalls)) {
        if (auto* window = UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI")) {
            window->SetDetail(L10NMgr::GetText(kTooManyBallsTitle), L10NMgr::GetText(kTooManyBallsText), nullptr);
        }
        return DataConvert::MonsterLayDown(Self(this), nullptr, nullptr);
    }
    if (TrophyBallMgr::AreMoreBallsThan(kManyBalls)) ShowToast(kManyBallsText);
    DataConvert::MonsterLayDown(Self(this), nullptr,
                                TrophyBallMgr::AddTrophyBall(MapMgr::GetPointByWorldPos(position), id));
}
