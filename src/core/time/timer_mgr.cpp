/*
 * Keeps countdown timers by id and runs their callbacks when they end. Opening takes a timer from
 * a pool or creates it, gives it a new id, and links it into a set sorted by end if it is running
 * and not paused. Each step takes expired timers from the front of that set: looping ones run at
 * once and start again, while the others are listed as due and run after the sweep. Closing marks
 * a timer and lists its id, and a later step returns it to the pool. Changes to a timer's end,
 * running or pause state go through ChangeTimer, which keeps the set sorted.
 */
#include "core/time/timer_mgr.h"

#include <algorithm>
#include <boost/intrusive/set.hpp>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/basics/saturated.h"
#include "core/time/date_timer.h"
#include "core/time/owned_timer.h"
#include "core/time/time_util.h"
#include "core/time/timer.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "engine/input/keys.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"

template class RegisterClass<TimerMgr>;

namespace {
// A timer that does not loop goes from Counting to Due when it expires, and to Closed just before
// its callback runs. Closing it early leads to Closed directly. It then stays in `used` until it
// is recycled.
enum class TimerState : int { Counting, Due, Closed };

// The set links the timers themselves instead of copies. This works because a map node keeps its
// address when the map grows or when the node moves between `used` and `pool`.
struct UsedTimer : TimerData, boost::intrusive::set_base_hook<> {
    TimerState state = TimerState::Counting;
    bool isDate = false;  ///< true if the timer ends at a fixed date, which `MoveCountdowns` does not change

    struct Deadline {
        using type = std::int64_t;
        type operator()(const UsedTimer& timer) const { return timer.endTimestamp; }
    };
};

using TimerDic = std::unordered_map<int, UsedTimer>;
using ByDeadline = boost::intrusive::multiset<UsedTimer, boost::intrusive::key_of_value<UsedTimer::Deadline>>;

struct Timers {
    TimerDic used;
    TimerDic pool;        ///< closed timers, kept to reuse their memory
    ByDeadline counting;  ///< running timers that are not paused, sorted by their end
    // These lists hold ids instead of pointers, because a callback may recycle a timer that is
    // still listed.
    std::vector<int> due, closed;
};
Timers& All() {
    static auto* timers = new Timers;  // never destroyed: static objects may close their timers when the program ends
    return *timers;
}

constinit int lastID = 0;
constinit bool isPaused = false;
constinit double pausedRealtime = 0;

UsedTimer* Find(int id) {
    const auto found = All().used.find(id);
    return found == All().used.end() ? nullptr : &found->second;
}

UsedTimer* FindRunning(int id) {
    UsedTimer* timer = Find(id);
    return timer && timer->running ? timer : nullptr;
}

/// Changes a timer and keeps `counting` sorted. Use this to change a timer's end, or to start, pause or stop it.
template <class F>
void ChangeTimer(UsedTimer& timer, F change) {
    ByDeadline& counting = All().counting;
    // The end is the sort key, so it must not change while the timer is linked. For example,
    // raising an end from 1000 to 9000 in place would leave it at the front and hide timers that
    // end at 2000.
    if (timer.is_linked()) counting.erase(counting.iterator_to(timer));
    change(timer);
    if (timer.running && !timer.pause) counting.insert(timer);
}

TimerDic::node_type TakeFromPool() {
    TimerDic& pool = All().pool;
    // The key 0 is a placeholder that `Open` replaces before the node enters `used`.
    if (pool.empty()) pool.try_emplace(0);
    return pool.extract(pool.begin());
}

template <class Initialize>
int Open(Initialize initialize) {
    auto node = TakeFromPool();
    // This must come before `initialize`, which reads `lastID` to store the id in the timer.
    node.key() = ++lastID;
    auto result = All().used.insert(std::move(node));
    if (!result.inserted) {
        All().pool.insert(std::move(result.node));
        Debug::LogError("获取到了一个正在使用的计时器" + std::to_string(lastID));
        return lastID;
    }
    UsedTimer& timer = result.position->second;
    // A pooled timer still has the state and the date flag of its last use.
    timer.state = TimerState::Counting;
    timer.isDate = false;
    ChangeTimer(timer, initialize);
    return timer.onlyID;
}

void RecycleTimer(int id) {
    auto node = All().used.extract(id);
    if (!node) return Debug::Log("", "TimerMgrError", "要回收的计时器不在使用列表中:" + std::to_string(id));
    // Unlinks the timer before it goes to the pool. As `running` is false, ChangeTimer does not
    // link it again. Dropping the callback and data also frees what they hold.
    ChangeTimer(node.mapped(), [](TimerData& timer) {
        timer.running = false;
        timer.callBack = nullptr;
        timer.data.reset();
    });
    All().pool.insert(std::move(node));
}

/// Runs the callback of a looping timer and starts the next period, unless the callback has closed the timer.
void CompletePeriod(UsedTimer& timer) {
    const int id = timer.onlyID;
    // These are copies because the callback may clear all timers, which empties the fields of this
    // one while it runs. For the same reason the timer is looked up again by id afterwards.
    const TimerCallBack callBack = timer.callBack;
    const std::any data = timer.data;
    Guarded([&] { callBack(data); });
    if (FindRunning(id)) TimerMgr::Reset(id);
}

// Expects an expired timer from the front of `counting`. Both branches must unlink it or move its
// end, or `Sweep` would meet the same timer again.
void Timing(UsedTimer& timer) {
    if (timer.loop) return CompletePeriod(timer);
    ChangeTimer(timer, [](TimerData& due) { due.running = false; });
    timer.state = TimerState::Due;
    All().due.push_back(timer.onlyID);
}

void Sweep() {
    // The time is read once per sweep. With ends at 1000, 1500 and 2200 and a time of 1500, the
    // first two are handled and the loop stops at the third. The front is fetched anew in each
    // round, because callbacks may change the set.
    const std::int64_t now = TimerMgr::MServerTimestampLong();
    ByDeadline& counting = All().counting;
    while (!counting.empty() && counting.begin()->endTimestamp <= now) Timing(*counting.begin());
}

/// Runs the callbacks of all due timers. The callbacks may open and close timers.
void ProcessDeleteListWithCallback() {
    std::vector<int>& due = All().due;
    // Goes by index and checks the size each time, because a callback may call `ClearAllTimer`,
    // which empties this list.
    for (std::size_t i = 0; i < due.size(); ++i) {
        const int id = due[i];
        UsedTimer* timer = Find(id);
        if (!timer || timer->state != TimerState::Due) continue;  // closed by an earlier callback
        // Set before the callback runs, so that closing the timer from its own callback does
        // nothing and does not list it for a second recycling.
        timer->state = TimerState::Closed;
        const TimerCallBack callBack = std::exchange(timer->callBack, nullptr);
        const std::any data = std::move(timer->data);
        Guarded([&] { callBack(data); });
        RecycleTimer(id);
    }
    due.clear();
}

void ProcessDeleteListNoCallback() {
    std::vector<int>& closed = All().closed;
    // Goes by index because destroying a callback or its data may close further timers, which
    // appends to this list.
    for (std::size_t i = 0; i < closed.size(); ++i) RecycleTimer(closed[i]);
    closed.clear();
}

void UpdateAllTimer() {
    if (isPaused) return;
    // The closed list comes last, so timers that callbacks close during this step are recycled in
    // the same step.
    Sweep();
    ProcessDeleteListWithCallback();
    ProcessDeleteListNoCallback();
}
}  // namespace

int TimerMgr::OpenOneTimerWithSecond(float totalTime, TimerCallBack callBack, std::any param, bool loop) {
    // The comparison is also false for NaN, which is therefore rejected like zero and negative
    // times.
    if (totalTime > 0) {
        return Open([&](TimerData& timer) {
            timer.InitializeWithSecond(lastID, totalTime, std::move(callBack), std::move(param), loop);
        });
    }
    Debug::LogErrorFormat("计时器的计时时间存在问题：{0}", totalTime);
    return 0;
}

int TimerMgr::OpenOneTimerWithMillisecond(std::int64_t totalTime, TimerCallBack callBack, std::any param, bool loop) {
    if (totalTime > 0) {
        return Open([&](TimerData& timer) {
            timer.InitializeWithMillisecond(lastID, totalTime, std::move(callBack), std::move(param), loop);
        });
    }
    Debug::LogErrorFormat("计时器的计时时间存在问题：{0}", totalTime);
    return 0;
}

int OpenOneTimerUntil(std::int64_t second, TimerCallBack callBack) {
    // prevents an overflow, because the server may send any number
    constexpr std::int64_t kForEver = 1'000'000'000'000;
    // The largest result is 10^15 milliseconds, which fits easily into 64 bits. Negative input
    // becomes 0.
    const std::int64_t millisecond = std::clamp<std::int64_t>(second, 0, kForEver) * 1000;
    // A date that has already passed opens no timer, and the callback does not run.
    if (millisecond <= TimerMgr::MServerTimestampLong()) return 0;
    return OpenOneTimerUntilMillisecond(millisecond, std::move(callBack));
}

int OpenOneTimerUntilMillisecond(std::int64_t millisecond, TimerCallBack callBack) {
    // A past date still gets 1 millisecond: with a time of 10000 and a target of 9000, -1000
    // becomes 1. The positive time guarantees a valid id, which the unchecked `Find` below relies
    // on.
    const std::int64_t left = std::max<std::int64_t>(millisecond - TimerMgr::MServerTimestampLong(), 1);
    const int id = TimerMgr::OpenOneTimerWithMillisecond(left, std::move(callBack));
    // Must follow the opening, because `Open` clears this flag.
    Find(id)->isDate = true;
    return id;
}

std::int64_t EndOfUtcDaySecond() {
    return TimeUtil::GetTodayEndTimestamp() / 1000;
}

// A paused timer counts as open, while one that is due and waits for its callback does not.
bool TimerMgr::IsTimerOpen(int onlyID) {
    return FindRunning(onlyID) != nullptr;
}

void TimerMgr::CloseOneTimer(int onlyID) {
    UsedTimer* timer = Find(onlyID);
    // A due timer is no longer running but can still be closed. A second call for the same timer
    // stops here, so its id is listed once.
    if (!timer || (!timer->running && timer->state != TimerState::Due)) return;
    timer->state = TimerState::Closed;
    All().closed.push_back(onlyID);
    ChangeTimer(*timer, [](TimerData& closed) { closed.running = false; });
    // Last, because what the callback holds may close timers as well when it is destroyed.
    const TimerCallBack dropped = std::exchange(timer->callBack, nullptr);
}

OwnedTimer::~OwnedTimer() {
    if (id > 0) TimerMgr::CloseOneTimer(id);
}

std::int64_t TimerMgr::GetRemainTimeToLong(int id) {
    // Uses `Find` instead of `FindRunning`, so due and closed timers still answer until they are
    // recycled.
    if (const UsedTimer* timer = Find(id)) return timer->GetRemainTimeToLong();
    Debug::LogError("计时器已经结束，还在获取剩余时间");
    return 0;
}

float TimerMgr::GetRemainTimeToFloat(int id) {
    if (const UsedTimer* timer = Find(id)) return timer->GetRemainTimeToFloat();
    Debug::LogErrorFormat("计时器已经结束，还在获取剩余时间{0}", id);
    return 0;
}

int TimerMgr::GetRemainTimeToInt(int id) {
    if (const UsedTimer* timer = Find(id)) return Saturated(timer->GetRemainTimeToFloat());
    Debug::LogError("计时器已经结束，还在获取剩余时间");
    return 0;
}

void TimerMgr::Reset(int onlyID) {
    if (UsedTimer* timer = FindRunning(onlyID)) ChangeTimer(*timer, [](TimerData& running) { running.Reset(); });
}

void TimerMgr::AppendTime(int onlyID, float delayTime) {
    if (UsedTimer* timer = FindRunning(onlyID)) {
        ChangeTimer(*timer, [=](TimerData& running) { running.IncreaseTime(ToMilliseconds(delayTime)); });
    }
}

static void SetPause(int onlyID, bool pause) {
    if (UsedTimer* timer = FindRunning(onlyID)) {
        // ChangeTimer takes a paused timer out of `counting`, where `Sweep` cannot reach it, and
        // links it again when it continues. `running` stays true throughout.
        ChangeTimer(*timer, [=](TimerData& running) { running.pause = pause; });
    }
}

void TimerMgr::TimerPause(int onlyID) {
    SetPause(onlyID, true);
}

void TimerMgr::TimerContinue(int onlyID) {
    SetPause(onlyID, false);
}

// Tells about the timer's own pause; `Pause` for all timers does not set this flag.
bool TimerMgr::TimerIsPause(int onlyID) {
    if (const UsedTimer* timer = Find(onlyID)) return timer->pause;
    Debug::LogError("未发现该计时器");
    return false;
}

void TimerMgr::ClearAllTimer() {
    Debug::Log("", "TimerMgr", "清除所有计时器（全部加入删除列表且不触发结束事件）");
    All().due.clear();
    // Emptied first because closed timers are still in `used`, so the loop below would list them
    // twice.
    All().closed.clear();
    // Collects the ids before recycling, because recycling removes entries from `used` and would
    // break this iteration.
    for (const auto& [id, timer] : All().used) All().closed.push_back(id);
    ProcessDeleteListNoCallback();
}

void TimerMgr::Pause() {
    if (isPaused) return;  // a second call must not overwrite the start of the pause
    isPaused = true;
    pausedRealtime = FrameClock::RealTime();
}

void TimerMgr::Resume() {
    if (!isPaused) return;
    isPaused = false;
    const float elapsed = FrameClock::RealTime() - pausedRealtime;
    Debug::Log("", "TimerMgr", Format("TimerMgr 被暂停了：{0}秒", elapsed));
    MoveCountdowns(ToMilliseconds(elapsed));
}

void MoveCountdowns(std::int64_t milliseconds) {
    for (auto& [id, timer] : All().used) {
        // Skip timers that end at a fixed date, and closed ones that are only waiting to be recycled.
        if (timer.state == TimerState::Closed || timer.isDate) continue;
        // Timers that are due or paused on their own are moved as well. ChangeTimer relinks
        // entries of `counting` but leaves `used` alone, so the loop stays valid.
        ChangeTimer(timer, [=](TimerData& open) { open.IncreaseTime(milliseconds); });
    }
}

bool TimerMgr::IsPaused() {
    return isPaused;
}

void TimerMgr::Step(float) {
    Timer::Update();
    if (Keys::IsHeld(Key::LeftControl) && Keys::WasPressed(Key('q'))) {
        Debug::Log("", "TimerMgr", Format("服务器时间：{0}", GetDateTime()));
    }
    UpdateAllTimer();
}
