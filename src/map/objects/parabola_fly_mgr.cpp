/*
 * Flies objects along arcs, computing each position from the flight's elapsed time instead of
 * adding up small moves. `Step` places each object, advances its time and calls `MoveOverCallBack`
 * once the time has passed the total. A flight without an object is over and is erased at the end
 * of `Step`.
 */
#include "map/objects/parabola_fly_mgr.h"

#include "engine/scene/register.h"
#include "map/objects/map_object.h"

template class RegisterClass<ParabolaFlyMgr>;

constinit Ref<ParabolaFlyMgr> ParabolaFlyMgr::instance;

void ParabolaFlyData::MoveToTarget() {
    constexpr float kGravity = 100;
    // This also keeps a flight with a total time of 0 from dividing by zero below.
    if (time >= totalTimeSeconds) return;
    const Vec3 way = endPostion - startPostion;
    const double total = totalTimeSeconds;
    // The upward speed solves `way.y = v * total - 50 * total * total`. For 1 second and a rise of
    // 2, it is 52, and 52 - 50 gives 2 at the end.
    velocity = {way.x / totalTimeSeconds, static_cast<float>((kGravity / 2 * total * total + way.y) / total)};
    copyMapObject->Object().SetPosition(startPostion +
                                        Vec3{velocity.x * time, velocity.y * time - kGravity / 2 * time * time, 0});
}

std::vector<ParabolaFlyData>& ParabolaFlyMgr::allParabolaMapObjectList() {
    static auto* flights = new std::vector<ParabolaFlyData>;
    return *flights;
}

void ParabolaFlyMgr::AddFlyMapObject(ParabolaFlyData data) {
    allParabolaMapObjectList().push_back(std::move(data));
}

// Does not erase the flight, because `Step` may be going through the list. `Step` erases it later.
void ParabolaFlyMgr::RemoveFlyMapObject(const MapObject& flying) {
    for (ParabolaFlyData& flight : allParabolaMapObjectList()) {
        if (flight.copyMapObject == &flying) flight.copyMapObject = nullptr;
    }
}

void ParabolaFlyMgr::Step(float seconds) {
    auto& flights = allParabolaMapObjectList();
    for (std::size_t i = 0; i < flights.size(); ++i) {
        ParabolaFlyData& flight = flights[i];
        if (!flight.copyMapObject) continue;
        flight.MoveToTarget();
        flight.time += seconds;
        if (flight.time <= flight.totalTimeSeconds) continue;
        flight.copyMapObject = nullptr;
        // The callback is moved out before the call, because it may add a flight, which can move
        // the list's elements and leave `flight` dangling.
        if (const auto arrive = std::move(flight.MoveOverCallBack)) arrive();
    }
    std::erase_if(flights, [](const ParabolaFlyData& flight) { return !flight.copyMapObject; });
}
