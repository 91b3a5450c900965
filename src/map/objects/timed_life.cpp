/*
 * Gives a board object a limited life and carries out its end. Both `SurvivalTimeInit` overloads
 * ask `PrepareLife` whether a life applies here, then open the timer through
 * `StartSurvivalTurnOnTheTimer`. At the end `SurvivalTimeFinish` starts the death, and
 * `DisappearAnimationFinish` takes the faded object off the board before `SurvivalOutPut` draws
 * what it leaves behind. The removal and the new object go to the server as one change.
 */
#include "map/objects/timed_life.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "engine/base/debug.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/producer_rules.h"
#include "map/objects/widgets/survival_slider.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"

namespace {

constexpr auto kSurvival = MapObjectSignStateEnum::Survival;
constexpr float kLastMoment = 0.01f;  // seconds; for loaded objects whose life has already run out

// Call this only after `PrepareLife` has returned true, which guarantees that `liveTime` has its
// two entries.
float DrawLife(const MapObject& object) {
    return static_cast<float>(DrawInclusive(object.BasicData()->liveTime));
}

}  // namespace

// A row without exactly two `liveTime` entries has no limited life, so a survival sign left on
// such an object is taken off. The early return leaves both the sign and `isSetUp` as they were.
bool TimedLife::PrepareLife() {
    MapObject& self = Self(this);
    const bool isBoughtBubble =
        self.Id() == MapObject::OBJECT_ID_SPECIAL_BALL && self.MapObjectStatus() == GameProto::MAP_OBJECT_STATUS_NORMAl;
    if (isBoughtBubble || !MapKind::Current().TimePasses()) return false;
    life.isSetUp = self.BasicData()->liveTime.size() == 2;
    if (!life.isSetUp) self.SetSignStateToNo(kSurvival, self.Id());
    return life.isSetUp;
}

void TimedLife::SurvivalTimeInit() {
    if (!PrepareLife()) return;
    StartSurvivalTurnOnTheTimer(DrawLife(Self(this)));
    Self(this).SetSign(kSurvival);
}

// An object that already has the sign continues with `time`: 35 resumes at 35 seconds, while 0 or
// less becomes 0.01, so that the end still comes through the timer. Without the sign it gets a
// newly drawn life, and the new sign is reported.
void TimedLife::SurvivalTimeInit(float time, bool sendToServer) {
    if (!PrepareLife()) return;
    if (Self(this).HasSign(kSurvival)) return StartSurvivalTurnOnTheTimer(time > 0 ? time : kLastMoment);
    StartSurvivalTurnOnTheTimer(DrawLife(Self(this)));
    Self(this).ReportNewSign(kSurvival, sendToServer);
}

void TimedLife::SurvivalTimeClear() {
    Self(this).CloseProducerTimer(kSurvival);
}

// The saved seconds are dropped even if the object cannot count down now and no timer opens.
void TimedLife::StartSurvivalTurnOnTheTimer(float coolDownTime) {
    life.savedSeconds = 0;
    if (Self(this).CanCountDown()) Self(this).OpenProducerTimer(kSurvival, coolDownTime);
}

void TimedLife::StopSurvivalTimer() {
    if (Self(this).BasicData()->liveTime.size() == 2) SurvivalTimeClear();
}

void TimedLife::RefreshSurvivalSlider() {
    if (survivalActivityItemSlider) survivalActivityItemSlider->Refresh(life.timer, Self(this).Id());
}

void TimedLife::SurvivalTimeFinish() {
    MapObject& self = Self(this);
    if (self.IsGroundObject()) {
        const MapGrid* cell = MapMgr::GetMapGridData(self.StaticPos());
        // Only ground objects are checked: if the cell is gone or holds another object, nothing
        // dies.
        if (!cell || cell->entity != &self)
            return Debug::LogError("死亡产出 回调计时器移除的格子上的物体，与自身不相同");
    }
    // Clear the remaining time of the last save, or a save while the object fades would store it again.
    life.savedSeconds = 0;
    self.Dead();
}

void TimedLife::DisappearAnimationFinish() {
    MapObject& self = Self(this);
    self.Event_NaturalDeath(self.Id());
    self.PurifierImmediatelyTriggerPurifier();
    // Read before the removal, so that what is left behind appears where the object faded.
    // `SurvivalOutPut` still reads the id, position and row of the removed object, so these must
    // outlive the removal.
    const Vec3 position = self.Object().Position();
    MapMgr::RemoveMapObjectEntity(self);
    SurvivalOutPut(position);
}

void TimedLife::SurvivalOutPut(Vec3 position) {
    MapObject& self = Self(this);
    SoundMgr::PlayProduceItem();
    const auto remains = DrawLoot(self.BasicData()->deadOutput);
    // When nothing was drawn, the current kind of map may report the loss itself; then no change
    // is opened here.
    if (!remains && MapKind::Current().ReportVanished(self)) return;
    DataConvert::StartAddObjectUpdate(self, false);
    Debug::LogFormat(
        remains ? "物体消亡，物品<color=#C78716FF>{0}</color>，位置:<color=#C78716FF>{1}</color>"
                : "物体消亡，物品<color=#C78716FF>{0}</color>点击产出，位置:<color=#C78716FF>{1}</color> 没有产出物品",
        self.Id(), self.StaticPos().ToString());
    // True means that the drawn object became a bubble, which is listed as a trophy ball.
    // Otherwise the object just placed is taken from `currentAddMapObject`; if that is null,
    // nothing is added to the list.
    if (remains && MapMgr::OutPutOneMapObject(position, *remains, 0, PurificationPowerSourceType::None)) {
        DataConvert::ListBall(TrophyBallMgr::AddTrophyBall(position, remains->id));
        Debug::LogFormat("物体消亡产出气泡<color=#C78716FF>{0}</color>", remains->id);
    } else if (MapObject* placed = remains ? DataConvert::currentAddMapObject : nullptr) {
        DataConvert::addList().push_back(placed);
        Debug::LogFormat("物体消亡产出物品<color=#C78716FF>{0}</color>，位置:<color=#C78716FF>{1}</color>",
                         placed->Id(), placed->StaticPos().ToString());
    }
    // Sent even if nothing was left behind, because the change also tells of the object that died.
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_SURVIVAL);
}
