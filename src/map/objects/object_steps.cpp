/*
 * Updates busy board objects in each frame and starts idle movements when they are due. `Join`
 * lists an object as a worker and marks it with `isStepped`; `StepWorkers` drops it once `HasWork`
 * is false. Idle movements wait in a queue ordered by the board's own clock, which stands still
 * while `BoardRuns` is false and in the map editor.
 */
#include "map/objects/object_steps.h"

#include <queue>
#include <vector>

#include "core/app/running_game.h"
#include "engine/base/log.h"
#include "engine/scene/frame.h"
#include "map/board/map_mgr.h"
#include "map/land/terrain_editor_model.h"
#include "map/objects/map_object.h"
#include "net/line/socket_base.h"
#include "net/net_mgr.h"

namespace {

struct Appointment {
    double due;
    Ref<MapObject> object;
    // The comparison is reversed because `std::priority_queue` puts the largest element on top: of
    // the dues 3 and 8, 8 counts as less, so 3 comes out first.
    bool operator<(const Appointment& other) const { return due > other.due; }
};

struct Agenda {
    std::vector<Ref<MapObject>> workers;
    /// objects that wait for an idle movement, the earliest on top
    std::priority_queue<Appointment> idlers;
    double clock = 0;  ///< running time of the board in seconds, without pauses
};

Agenda& TheAgenda() {
    static auto* agenda = new Agenda;
    return *agenda;
}

bool BoardRuns() {
    if (!MapMgr::IsInPlay()) return false;
    if (RunningGame::IsAutoReconnecting) return false;
    return NetMgr::GetClientState() == SocketState::Connected || TerrainEditorModel::IsRunMapEditor();
}

const FrameSystem afterTheComponents{Phase::Steps, [] { ObjectSteps::Run(FrameClock::Seconds()); }, 1};

}  // namespace

void ObjectSteps::Join(MapObject& object) {
    if (object.isStepped || !object.HasWork()) return;
    object.isStepped = true;
    TheAgenda().workers.emplace_back(&object);
}

void ObjectSteps::AwaitIdleAnimation(MapObject& object, float seconds) {
    object.idleAnimationDue = TheAgenda().clock + seconds;
    TheAgenda().idlers.push({object.idleAnimationDue, &object});
}

int ObjectSteps::CountStepped() {
    return static_cast<int>(TheAgenda().workers.size());
}

void ObjectSteps::Run(float seconds) {
    if (seconds <= 0 || !BoardRuns()) return;  // no updates while `FrameClock::TimeScale` is 0
    StepWorkers(seconds);
    if (TerrainEditorModel::IsRunMapEditor()) return;
    TheAgenda().clock += seconds;
    StartIdleAnimations();
}

void ObjectSteps::StepWorkers(float seconds) {
    auto& workers = TheAgenda().workers;
    // Objects that join during this loop wait for the next frame.
    for (std::size_t i = 0, count = workers.size(); i < count && !MapMgr::isMapInitializeLoading; ++i) {
        // Read by index, since an `Update` that leads to `Join` can make the vector grow and move
        // its elements.
        MapObject* object = workers[i].Get();
        if (object && object->HasWork()) {
            Guarded([&] { object->Update(seconds); }, object);
            continue;
        }
        if (object) object->isStepped = false;
        // Emptying the slot keeps the indices valid until the loop ends.
        workers[i] = nullptr;
    }
    std::erase(workers, Ref<MapObject>());
}

void ObjectSteps::StartIdleAnimations() {
    auto& [workers, idlers, clock] = TheAgenda();
    while (!idlers.empty() && idlers.top().due < clock) {
        const Appointment next = idlers.top();
        idlers.pop();
        MapObject* object = next.object.Get();
        // A replaced appointment stays in the queue and is skipped here. With the clock at 10,
        // calls for 5 and then 8 seconds leave the dues 15 and 18; the object's field holds 18, so
        // 15 does nothing.
        if (object && object->idleAnimationDue == next.due) object->IdleAnimationIsDue();
    }
}
