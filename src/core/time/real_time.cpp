/*
 * Measures each frame as the difference between two readings of a running stopwatch: readings of
 * 1000 and 1016 give 16 milliseconds. `StaticUpdate` has to run once per frame, since both getters
 * return the difference it stored last.
 */
#include "core/time/real_time.h"

#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"

template class RegisterClass<RealTime>;

namespace {
constinit Stopwatch sinceStart;
constinit std::int64_t previousElapsedMilliseconds = 0, deltaMilliseconds = 0;
constinit Ref<RealTime> instance;
}  // namespace

void RealTime::StartTime() {
    sinceStart.Start();
    previousElapsedMilliseconds = 0;
}

void RealTime::StopTime() {
    sinceStart.Stop();
}

void RealTime::StaticUpdate() {
    const std::int64_t now = sinceStart.Milliseconds();
    deltaMilliseconds = now - previousElapsedMilliseconds;
    previousElapsedMilliseconds = now;
}

std::int64_t RealTime::DeltaMilliseconds() {
    return deltaMilliseconds;
}

float RealTime::DeltaSeconds() {
    return static_cast<float>(deltaMilliseconds) / 1000;
}

void RealTime::FirstStep() {
    // The first component takes the role, and a later one destroys its whole object.
    if (instance) {
        Debug::LogWarning("只能有一个RealTime对象,后来者将删除");
        Object().Destroy();
        return;
    }
    instance = this;
    StartTime();
}

void RealTime::Step(float) {
    // A second update in the same frame would measure only the time since the first.
    if (instance == this) StaticUpdate();
}
