/*
 * Tracks which creatures walk to or work at which object. `MonsterMovingToCollect` signs a worker
 * in without a timer, `StartCollect` opens the timer, and its end leads through `CollectTimerOver`
 * to `CollectOver`, which signs the worker out. They share the map in `allCollectData`, where a
 * worker belongs to one object at a time. When workers come, start or leave, `ChangeState` derives
 * the object's status from that map. `StopTimer` stores the remaining times in the entries, and
 * `StartTimer` runs the harvests on from there.
 */
#include "map/objects/producers/collect_mgr.h"

#include <algorithm>
#include <vector>

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_progressbar.h"
#include "map/objects/producers/producer_rules.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

constinit Event<void(int, Point)> CollectMgr::Event_OneMonsterStartToCollect;

namespace {

/// Shortest time of a harvest, in seconds. Used if the row contains no time.
constexpr float kShortestHarvest = 0.1f;

// Returns null if no creature works at `carrier` or walks to it. The cast only fits the key type
// of the map.
CollectData* Find(const MapObject& carrier) {
    const auto found = CollectMgr::allCollectData().find(const_cast<MapObject*>(&carrier));
    return found == CollectMgr::allCollectData().end() ? nullptr : &found->second;
}

/// Adds `worker` to the list of creatures at `carrier`, the harvested object. Removes it from the list of its previous
/// object.
CollectSingleMessage& SignIn(MapObject& carrier, MapObject& worker) {
    // Signing out at the former object comes before `data` is fetched, because it can erase an
    // entry of the same map.
    if (MapObject* former = CollectMgr::CarrierOf(worker); former && former != &carrier) {
        CollectMgr::CollectOver(former, &worker);
    }
    CollectData& data = CollectMgr::allCollectData()[&carrier];
    data.carrierObject = &carrier;
    return data.allMessage.emplace(&worker, worker).first->second;
}

template <class Test>
int CountWorkers(const MapObject& carrier, Test test) {
    const CollectData* data = Find(carrier);
    if (!data) return 0;
    return static_cast<int>(
        std::ranges::count_if(data->allMessage, [&](const auto& each) { return test(each.second); }));
}

void RunTimer(CollectSingleMessage& message, MapObject& carrier, float seconds) {
    message.timeout = false;
    // Plain pointers are safe here, because `CollectOver` closes the timer when one of the two objects leaves the
    // board.
    const ObjectParam param{&carrier, message.collectObject};
    // The lower limit keeps the timer above zero when a paused harvest has almost no time left:
    // 0.004 seconds become 0.01.
    message.progressbar->timerOnlyId = TimerMgr::OpenOneTimerWithSecond(
        std::max(seconds, 0.01f),
        TimerCallBack(message.collectObject, [param] { CollectMgr::CollectTimerOver(param); }));
}

// Ends both the creature's status and its entry. `CollectOver` accepts a worker that is no longer
// listed, so it does no harm if the status change has already signed it out.
void SendAway(MapObject& carrier, MapObject& worker) {
    worker.SwitchStatus(StatusName::Idle);
    CollectMgr::CollectOver(&carrier, &worker);
}

}  // namespace

CollectSingleMessage::CollectSingleMessage(MapObject& workingObject)
    : collectObject(&workingObject), progressbar(MapMgr::collectProgressbarPool().GetInstance()) {
    progressbar->init();
    SceneObject& bar = progressbar->Object();
    bar.SetParent(CommonObjectMgr::DerivativeProgressbar(), Keep::Local);
    bar.SetLocalScale({1, 1, 1});
    // The bar stays hidden while the creature walks. `StartCollect` shows it.
    bar.SetActive(false);
}

void CollectSingleMessage::EnterPool() {
    if (!progressbar) return;
    // Closes the timer before the bar goes back to the pool, or it would still fire for a worker
    // that has left.
    progressbar->init();
    MapMgr::collectProgressbarPool().RecycleInstance(std::exchange(progressbar, nullptr));
}

bool CollectSingleMessage::IsWorking() const {
    // A paused harvest has no open timer, so `timeout` stands in for it. A walking worker has
    // neither and does not count.
    return timeout || (progressbar && TimerMgr::IsTimerOpen(progressbar->timerOnlyId));
}

OrderedMap<MapObject*, CollectData>& CollectMgr::allCollectData() {
    static auto* all = new OrderedMap<MapObject*, CollectData>;
    return *all;
}

MapObject* CollectMgr::CarrierOf(const MapObject& worker) {
    // The first match is the only one, because `SignIn` removes a worker from its former object.
    for (const auto& [carrier, data] : allCollectData()) {
        if (data.allMessage.contains(const_cast<MapObject*>(&worker))) return carrier;
    }
    return nullptr;
}

void CollectMgr::MonsterMovingToCollect(MapObject& carrier, MapObject& worker) {
    if (worker.CurrentStatusName() == StatusName::Collecting) {
        // This only logs. The worker is signed in all the same.
        Debug::LogErrorFormat("该龙正在采集，还在命令该龙采集:{0}", worker.Id());
    }
    SignIn(carrier, worker);
    ChangeState(carrier);
}

void CollectMgr::StartCollect(MapObject& carrier, MapObject& worker) {
    const bool isRaid = IsIn(GameState::PlunderMode);
    if (isRaid) Event_OneMonsterStartToCollect(carrier.Id(), CellOf(worker));
    CollectSingleMessage& message = SignIn(carrier, worker);
    CollectProgressbar& bar = *message.progressbar;
    bar.Object().SetActive(true);
    bar.Object().SetPosition(worker.ProgressbarPosition());
    bar.allTime = std::max(GetNeedTime(carrier, worker), kShortestHarvest);
    RunTimer(message, carrier, bar.allTime);
    if (isRaid) Debug::LogFormat("掠夺时龙开始采集 计时器索引：{0} 龙ID{1}", int{bar.timerOnlyId}, worker.Id());
    ChangeState(carrier);
}

float CollectMgr::GetNeedTime(const MapObject& carrier, const MapObject& worker) {
    const auto row = TableDataMgr::GetSingleHarvestEventData(carrier.Id());
    const int time = row ? row->time : 0;
    if (time < 1 || worker.CollectRate() <= 0) {
        Debug::LogWarningFormat("carrierObject:{0} workingObject:{1} allTime:{2} CollectRate:{3}", carrier.Id(),
                                worker.Id(), time, worker.CollectRate());
    }
    // A lower rate means a faster harvest: 20 seconds at a rate of 0.5 give 10. Without a row the
    // result is 0, which `StartCollect` raises to 0.1.
    return static_cast<float>(time) * worker.CollectRate();
}

void CollectMgr::CollectTimerOver(ObjectParam param) {
    GlobalVariable::ExtraChanceOutputLogic(*param.carrierObject, NonObjectType::Collect);
    param.workingObject->CollectSuccess(*param.carrierObject);
    CollectOver(param.carrierObject, param.workingObject);
}

void CollectMgr::CollectOver(MapObject* carrier, MapObject* worker) {
    if (!carrier) return Debug::LogError("carrierObject为Null");
    if (!worker) return Debug::LogError("workingObject为Null");
    if (CollectData* data = Find(*carrier); data && data->allMessage.contains(worker)) {
        data->allMessage.at(worker).EnterPool();
        data->allMessage.erase(worker);
        // An object without workers must lose its entry, because `ChangeState` sets the status
        // `None` only if there is no entry.
        if (data->allMessage.empty()) allCollectData().erase(carrier);
    }
    ChangeState(*carrier);
}

void CollectMgr::CollectOverOneMonsterIsCollecting(MapObject& carrier) {
    if (const CollectData* data = Find(carrier)) {
        MapObject* slowest = nullptr;
        float longest = 0;
        for (const auto& [worker, message] : data->allMessage) {
            if (!message.IsWorking()) continue;
            const float left =
                message.timeout ? message.remainTime : TimerMgr::GetRemainTimeToFloat(message.progressbar->timerOnlyId);
            // Of workers with 3, 8 and 5 seconds left, the one with 8 goes. The null test admits
            // the first worker even if it has 0 seconds left.
            if (!slowest || left > longest) slowest = worker, longest = left;
        }
        if (slowest) SendAway(carrier, *slowest);
    }
    ChangeState(carrier);
}

void CollectMgr::CollectInterrupt(MapObject& carrier, bool stopAll) {
    // Gathers the workers first, because `SendAway` erases entries from the map that the loop
    // walks through.
    std::vector<MapObject*> leaving;
    if (const CollectData* data = Find(carrier)) {
        for (const auto& [worker, message] : data->allMessage) {
            if (stopAll || message.IsWorking()) leaving.push_back(worker);
        }
    }
    for (MapObject* worker : leaving) SendAway(carrier, *worker);
    ChangeState(carrier);
}

bool CollectMgr::IsAllMonsterCollect(const MapObject& carrier) {
    const auto takesRoom = [](const CollectSingleMessage& each) {
        return each.IsWorking() || each.collectObject->IsPlayerOperate();
    };
    // Without the test for an entry, an object with a limit of 0 and no workers would count as
    // full, since 0 >= 0.
    return Find(carrier) && CountWorkers(carrier, takesRoom) >= carrier.CollectAtSameTimeMount();
}

bool CollectMgr::IsAllMonsterCollectWithFocus(const MapObject& carrier) {
    const CollectData* data = Find(carrier);
    return data && std::ssize(data->allMessage) >= carrier.CollectAtSameTimeMount();
}

void CollectMgr::ChangeState(MapObject& carrier) {
    if (MapMgr::isMapClearing) return;
    if (!Find(carrier)) return carrier.SetCurrentItemStatus(ItemStatus::None);
    if (carrier.CollectAtSameTimeMount() == 0) Debug::LogWarning("采集上限为零");
    const int working = CountWorkers(carrier, [](const CollectSingleMessage& each) { return each.IsWorking(); });
    // With a limit of 3, no harvesting worker gives `CollectTarget`, one or two give
    // `BeCollecting`, and three give `CollectMonsterFull`. Workers that are still walking do not
    // count here.
    carrier.SetCurrentItemStatus(working >= carrier.CollectAtSameTimeMount() ? ItemStatus::CollectMonsterFull
                                 : working > 0                               ? ItemStatus::BeCollecting
                                                                             : ItemStatus::CollectTarget);
}

void CollectMgr::StopTimer() {
    for (auto& [carrier, data] : allCollectData()) {
        for (auto& [worker, message] : data.allMessage) {
            // Skip workers that are still walking or already paused.
            OwnedTimer& timer = message.progressbar->timerOnlyId;
            if (!TimerMgr::IsTimerOpen(timer)) continue;
            // Both times must be stored before the timer is closed below. A second call finds the
            // timer closed and leaves the stored values alone.
            message.allTime = message.progressbar->allTime;
            message.remainTime = TimerMgr::GetRemainTimeToFloat(timer);
            message.timeout = true;
            timer = {};
        }
    }
}

void CollectMgr::StartTimer() {
    // Harvests with no time left wait until the loops are done, because `CollectTimerOver` changes
    // the maps that they walk through.
    std::vector<ObjectParam> due;
    for (auto& [carrier, data] : allCollectData()) {
        for (auto& [worker, message] : data.allMessage) {
            if (!std::exchange(message.timeout, false)) continue;
            if (message.remainTime <= 0) {
                due.push_back({carrier, worker});
                continue;
            }
            // The bar gets the full duration and the timer only the rest, so a harvest with 5 of
            // 20 seconds left resumes at 0.75 and not at 0.
            message.progressbar->allTime = message.allTime;
            RunTimer(message, *carrier, message.remainTime);
        }
    }
    for (const ObjectParam param : due) {
        // Skip workers that have been sent away because an earlier one in this list took the last harvest.
        if (CarrierOf(*param.workingObject) == param.carrierObject) CollectTimerOver(param);
    }
}
