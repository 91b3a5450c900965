/*
 * Runs the countdowns of a map object through one set of functions, with the table `kLedgers`
 * supplying what differs between the kinds. Opening a timer forgets any paused time, and when it
 * ends, the callback from the table is called on the object. `Pause` moves the remaining time out
 * of the timer into `pausedSeconds`, and `Resume` opens a new timer with it. The sign bits are
 * kept apart from the timers: setting or clearing a bit neither starts nor stops a countdown.
 */
#include "map/objects/producers/producer_books.h"

#include <algorithm>
#include <cmath>

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/derivative_progressbar.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"

namespace {

using Way = MapObjectSignStateEnum;

/// shortest time of a timer, in seconds
constexpr float kVerySoon = 0.01f;

}  // namespace

/// Describes one kind of countdown: where `MapObject` keeps it, its callback and its report.
struct ProducerBooks::Ledger {
    Way way;
    // A pointer to a member rather than to a timer, so that one static table serves every object
    // through `self.*countdown`.
    ProducerTimer MapObject::* countdown;
    // Tells from the object's row whether this kind applies; `SecondsLeft` and
    // `TemporarySaveTimerTime` skip the countdown if not.
    bool (*rowHasIt)(const MapObjectData&);
    void (MapObject::*timeOver)();
    GameProto::Object_act_type report;
    const char *gainedText, *lostText;
};

constinit const ProducerBooks::Ledger ProducerBooks::kLedgers[] = {
    {Way::Click, &MapObject::chargeTimer, [](const MapObjectData& row) { return row.canClick; },
     &MapObject::ClickOutPutTimeOver, GameProto::OBJECT_ACT_TYPE_CLICK_UPDATE,
     "+点击事件数据表中新增了该物品:", "从事件表中被移除了"},
    {Way::Collect, &MapObject::collectTimer, [](const MapObjectData& row) { return row.canHarvest; },
     &MapObject::CollectChargeTimeOver, GameProto::OBJECT_ACT_TYPE_COLLECT_UPDATE,
     "+采集事件数据表中新增了该物品:", "从采集表中被移除了"},
    {Way::Derivative, &MapObject::spawnTimer, [](const MapObjectData& row) { return row.canSpawn; },
     &MapObject::DerivativeChargeFinish, GameProto::OBJECT_ACT_TYPE_DERIVATIVE_UPDATE,
     "+衍生事件数据表中新增了该物品:", "从衍生表中被移除了"},
    {Way::Survival, &MapObject::life, [](const MapObjectData& row) { return row.liveTime.size() == 2; },
     &MapObject::SurvivalTimeFinish, GameProto::OBJECT_ACT_TYPE_SURVIVAL_UPDATE,
     "+死亡产出事件数据表中新增了该物品:", "从存活表中被移除了"},
};

// `way` must have an entry in `kLedgers`, so a new kind needs a row there first.
// `SetSignStateToNo` turns `None` away before it gets here.
const ProducerBooks::Ledger& ProducerBooks::LedgerOf(Way way) {
    return *std::ranges::find(kLedgers, way, &Ledger::way);
}

ProducerTimer& ProducerBooks::CountdownOf(Way way) {
    return Self(this).*LedgerOf(way).countdown;
}

bool ProducerBooks::HasSign(Way way) const {
    return (Self(this).MapObjectSignState() & static_cast<int>(way)) == static_cast<int>(way);
}

// Changes the bit without any report; `ReportNewSign` adds the report.
void ProducerBooks::SetSign(Way way) {
    Self(this).SetMapObjectSignState(Self(this).MapObjectSignState() | static_cast<int>(way));
}

void ProducerBooks::SetSignStateToNo(MapObjectSignStateEnum type, int id) {
    if (type == Way::None || !HasSign(type)) return;
    MapObject& self = Self(this);
    // Subtraction clears the bit only because `HasSign` has confirmed that it is set. With a state
    // of 6 and a sign of 2 the result is 4, but a state of 4 would become 2, which is a different
    // sign.
    self.SetMapObjectSignState(self.MapObjectSignState() - static_cast<int>(type));
    const Ledger& ledger = LedgerOf(type);
    Debug::LogWarningFormat("-物体：{0} 坐标：{1}{2}{3}", id, self.StaticPos().ToString(), ledger.lostText,
                            self.MapObjectSignState());
    DataConvert::ReportUpdated(self, ledger.report);
}

void ProducerBooks::ReportNewSign(Way way, bool sendToServer) {
    MapObject& self = Self(this);
    const Ledger& ledger = LedgerOf(way);
    const std::string line =
        Format("{0}{1} 坐标：{2}向服务器更新该物体", ledger.gainedText, self.Id(), self.StaticPos().ToString());
    if (way == Way::Collect) {
        Debug::LogWarning(line);
    } else {
        Debug::LogError(line);
    }
    // The bit is set before either report, so the object that is handed over already has its new
    // state.
    SetSign(way);
    if (sendToServer) {
        DataConvert::ReportUpdated(self, ledger.report);
    } else {
        DataConvert::AddDelayMapObject(self);
    }
}

bool ProducerBooks::CanCountDown() const {
    return Self(this).IsFloatingObject() || Self(this).IsPurified();
}

// `seconds` is passed by value, which matters to `Resume`: it passes `pausedSeconds`, and the
// first step here sets that field to 0.
void ProducerBooks::OpenProducerTimer(Way way, float seconds) {
    MapObject& self = Self(this);
    SetPausedSeconds(way, 0);
    const TimerCallBack timeOver{&self, [&self, way] {
                                     // Wait until the board is loaded.
                                     if (MapMgr::isMapInitializeLoading) return self.OpenProducerTimer(way, kVerySoon);
                                     // While the map is being cleared, the end of the timer is
                                     // ignored and no new timer is opened.
                                     if (!MapMgr::isMapClearing) (self.*LedgerOf(way).timeOver)();
                                 }};
    CountdownOf(way).timer = TimerMgr::OpenOneTimerWithSecond(seconds, timeOver);
    if (way == Way::Survival) self.RefreshSurvivalSlider();
}

// Leaves `isSetUp` and `savedSeconds` alone, so `SecondsLeft` falls back to the last saved time
// after this.
void ProducerBooks::CloseProducerTimer(Way way) {
    CountdownOf(way).timer = {};
    SetPausedSeconds(way, 0);
}

float ProducerBooks::SecondsLeft(Way way) const {
    const MapObject& self = Self(this);
    const Ledger& ledger = LedgerOf(way);
    if (!self.BasicData() || !ledger.rowHasIt(*self.BasicData())) return 0;
    const ProducerTimer& countdown = self.*ledger.countdown;
    if (TimerMgr::IsTimerOpen(countdown.timer)) {
        const float left = std::max(TimerMgr::GetRemainTimeToFloat(countdown.timer), 0.0f);
        // With 2.3 seconds left, a limited life shows 2 and the other kinds show 3.
        return way == Way::Survival ? std::floor(left) : std::ceil(left);
    }
    return countdown.pausedSeconds > 0 ? countdown.pausedSeconds : countdown.savedSeconds;
}

void ProducerBooks::TemporarySaveTimerTime() {
    MapObject& self = Self(this);
    for (const Ledger& ledger : kLedgers) {
        ProducerTimer& countdown = self.*ledger.countdown;
        if (!self.BasicData() || !ledger.rowHasIt(*self.BasicData()) || !TimerMgr::IsTimerOpen(countdown.timer))
            continue;
        const float left = std::max(TimerMgr::GetRemainTimeToFloat(countdown.timer), 0.0f);
        // With 7.8 seconds left, a tap countdown saves 7.8 and the others save 7. A paused
        // countdown is skipped above, so its saved value stays as it was.
        countdown.savedSeconds = ledger.way == Way::Click ? left : std::floor(left);
    }
}

void ProducerBooks::Pause(Way way) {
    ProducerTimer& countdown = CountdownOf(way);
    // A second pause in a row ends here, so it cannot overwrite the time stored by the first.
    if (!countdown.isSetUp || !TimerMgr::IsTimerOpen(countdown.timer)) return;
    // At least `kVerySoon`, because `Resume` does not start a timer with 0 seconds.
    countdown.pausedSeconds = std::max(TimerMgr::GetRemainTimeToFloat(countdown.timer), kVerySoon);
    countdown.timer = {};
}

bool ProducerBooks::Resume(Way way) {
    const ProducerTimer& countdown = CountdownOf(way);
    if (!countdown.isSetUp || countdown.pausedSeconds <= 0 || TimerMgr::IsTimerOpen(countdown.timer)) return false;
    OpenProducerTimer(way, countdown.pausedSeconds);
    return true;
}

void ProducerBooks::RestoreDerivativeChargeTimeTimeOut() {
    MapObject& self = Self(this);
    // `Resume` has opened a new timer, so a visible bar must be linked to it in place of the one
    // that `Pause` closed.
    if (Resume(Way::Derivative) && self.ShowProgressbar() && self.derivativeProgressbarInstance) {
        self.derivativeProgressbarInstance->Init(self.DerivativeChargeTimer(), self);
    }
}

void ProducerBooks::MarkDirtyAtHome() {
    MapObject& self = Self(this);
    // The record is filed under the object's cell, so floating objects are left out.
    if (IsIn(GameState::MainSceneMode) && self.IsGroundObject()) {
        LocalCache::RecordDirtyMapObject(self.StaticPos(), &self);
    }
}
