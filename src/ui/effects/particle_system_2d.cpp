/*
 * Emits copies of a template element that fly outwards until they reach their destination. `Step`
 * advances the round's timer, lets `Emit` start at most one particle, and then moves those in
 * flight. Elements and their data come from pools shared by all emitters and go back on arrival or
 * when the component is turned off.
 */
#include "ui/effects/particle_system_2d.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "core/time/real_time.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"
#include "ui/pools/engine_object_pool.h"

template class RegisterClass<ParticleSystem_2D>;

namespace {

std::map<std::string, EngineObjectPool<Rectangle>, std::less<>>& objectPool() {
    static auto* pools = new std::map<std::string, EngineObjectPool<Rectangle>, std::less<>>;
    return *pools;
}
GenericPool<ParticleData>& dataPool() {
    static auto* pool = new GenericPool<ParticleData>;
    return *pool;
}

// Moves by `step` without overshooting: from (0, 0) to (10, 0), a step of 4 gives (4, 0) and a
// step of 12 gives (10, 0). The comparison also avoids dividing by a distance of zero.
Vec2 MoveTowards(Vec2 from, Vec2 to, float step) {
    const float distance = Length(to - from);
    return distance <= step ? to : from + (to - from) * (step / distance);
}

}  // namespace

Ref<Rectangle> ParticleSystem_2DMgr::GetOneUIRect(Rectangle& templateObject) {
    // Pools are found by the name of the template's object. Templates with equal names share a
    // pool, which keeps the first one as its template.
    return objectPool().try_emplace(templateObject.Object().Name(), &templateObject).first->second.GetInstance();
}
void ParticleSystem_2DMgr::RecycleOneUIRect(const Ref<Rectangle>& element) {
    if (!element) return;
    const auto pool = objectPool().find(element->Object().Name());
    if (pool == objectPool().end()) return;
    element->Object().SetActive(false);
    pool->second.RecycleInstance(element);
}
std::shared_ptr<ParticleData> ParticleSystem_2DMgr::GetOneUIRectData() {
    return dataPool().GetInstance();
}
void ParticleSystem_2DMgr::RecycleOneUIRectData(const std::shared_ptr<ParticleData>& data) {
    dataPool().RecycleInstance(data);
}

void ParticleSystem_2D::Begin() {
    timer = 0;
    currentParticleCount = 0;
    isPlaying = true;
}
// `isPlaying` stays set after the last round, so that `Step` still moves the remaining particles.
// Only `TurnedOff` clears it.
void ParticleSystem_2D::Play() {
    if (!isPlaying) Begin();
}
void ParticleSystem_2D::TurnedOn() {
    if (PlayOnAwake) Begin();
}
void ParticleSystem_2D::TurnedOff() {
    isPlaying = false;
    for (const Particle& particle : particles) Recycle(particle);
    particles.clear();
}

void ParticleSystem_2D::Step(float seconds) {
    if (!isPlaying) return;
    timer += DeltaTime == TimeType::Scaled ? seconds : RealTime::DeltaSeconds();
    // With `StartDelay` 0.25 and `Duration` 1, particles start during the last 0.75 seconds. A
    // looping emitter waits for the delay again in each round.
    if (timer >= StartDelay && timer < Duration) {
        Emit();
    } else if (timer >= StartDelay && Looping) {
        timer = 0;
        currentParticleCount = 0;
    }
    // Movement uses the scaled time even if `DeltaTime` is `Unscaled`.
    Move(seconds);
}

void ParticleSystem_2D::Emit() {
    if (RateOverTime <= 0 || !templateObject) return;
    // Particle n, counted from 0, is due n / `RateOverTime` seconds after the delay: at 30 per
    // second, number 3 starts at 0.1 seconds.
    if (timer - StartDelay < static_cast<float>(currentParticleCount) / static_cast<float>(RateOverTime)) return;
    const Particle particle{ParticleSystem_2DMgr::GetOneUIRect(*templateObject),
                            ParticleSystem_2DMgr::GetOneUIRectData()};
    const Vec2 chance = RandomInDisc();
    const float r = Length(chance);
    // The exact center has no direction, so use a fixed one instead of dividing by zero.
    const Vec2 way = r > 0 ? chance / r : Vec2(1, 0);
    *particle.data = {way * (r + Radius), RandomFloat(StartSpeed, StartSpeed + 10)};

    SceneObject& object = particle.element->Object();
    object.SetParent(&Object(), Keep::World);
    object.SetLocalScale({0.1f, 0.1f, 0.1f});
    // With `Radius` 4000 and `r` 0.5, the particle starts at distance 1000.5 and flies to 4000.5.
    // Set the position after the parent, since it is relative to the parent, and before the
    // element becomes active.
    particle.element->SetAnchoredPosition(way * (r + Radius * 0.25f));
    object.SetActive(true);
    particles.push_back(particle);
    ++currentParticleCount;
}

void ParticleSystem_2D::Move(float seconds) {
    std::erase_if(particles, [&](const Particle& particle) {
        const auto& [element, data] = particle;
        if (!element) return true;
        element->SetAnchoredPosition(
            MoveTowards(element->AnchoredPosition(), data->EndPosition, data->Speed * seconds));
        const bool hasArrived = Length(element->AnchoredPosition() - data->EndPosition) <= 0.1f;
        if (hasArrived) Recycle(particle);
        return hasArrived;
    });
}

void ParticleSystem_2D::Recycle(const Particle& particle) {
    ParticleSystem_2DMgr::RecycleOneUIRect(particle.element);
    ParticleSystem_2DMgr::RecycleOneUIRectData(particle.data);
}
