/*
 * Switches objects off when they leave the camera's view and on again when they return. Collectors
 * fill the slots through RegisterRenderer, and LateStep passes the occupied ones to Cull, but only
 * in frames in which the camera has moved. A drawable registered while the camera rests therefore
 * keeps its state until the next movement.
 */
#include "assets/scenery/renderer_cull.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/draw/camera.h"
#include "engine/motion/particles.h"
#include "engine/scene/register.h"
#include "engine/scene/task.h"

template class RegisterClass<RendererCull>;
template class RegisterClass<RendererCullCollector>;

constinit Ref<RendererCull> RendererCull::instance;

void RendererCull::Created() {
    instance = this;
    // At least one slot, because doubling a size of 0 would never make room.
    rendererList.resize(static_cast<std::size_t>(std::max(1, capacity)));
    // Called only to fill the caches with the camera's present state.
    HasCameraMoved();
}

void RendererCull::RegisterRenderer(Drawable& drawable) {
    auto free = std::ranges::find_if(rendererList, [](const Slot& slot) { return !slot.drawable; });
    if (free == rendererList.end()) {
        const std::size_t count = rendererList.size();
        rendererList.resize(count * 2);
        capacity = static_cast<int>(rendererList.size());
        // Resizing invalidates the iterator. The first new slot has the old count as its index:
        // 100 when growing from 100 to 200.
        free = rendererList.begin() + static_cast<std::ptrdiff_t>(count);
    }
    *free = {&drawable};
}

bool RendererCull::HasCameraMoved() {
    constexpr float kTolerance = 0.01f;
    const SceneObject& camera = rendererCamera->Object();
    const Vec3 way = camera.Position() - std::exchange(cameraPosCache, camera.Position());
    const float zoom = rendererCamera->HalfHeight() - std::exchange(cameraOrthCache, rendererCamera->HalfHeight());
    // All three caches are refreshed before the result is formed; a short-circuit among these
    // steps would leave old values behind.
    const bool turned = camera.Angle() != std::exchange(cameraRotation, camera.Angle());
    return std::hypot(way.x, way.y, way.z) > kTolerance || std::abs(zoom) > kTolerance || turned;
}

void RendererCull::LateStep(float) {
    if (!HasCameraMoved()) return;
    for (Slot& slot : rendererList) {
        if (slot.drawable) Cull(slot);
    }
}

void RendererCull::Cull(Slot& slot) const {
    SceneObject& object = slot.drawable->Object();
    const bool isSeen = rendererCamera->Sees(slot.drawable->WorldBounds());
    // An object that is out of view and already inactive isn't marked as culled, so one that other
    // code has hidden isn't switched on here later.
    if (isSeen ? !slot.isCulled : !object.IsActive()) return;
    slot.isCulled = !isSeen;
    object.SetActive(isSeen);
}

// --- collector

/// Registers the particles at the end of the frame, because they have no size before.
static Task RegisterAfterFrame(Ref<Drawable> particles) {
    co_await EndOfFrame();
    // Either may be gone after the wait, so both are tested again.
    if (particles && RendererCull::Instance()) RendererCull::Instance()->RegisterRenderer(*particles);
}

void RendererCullCollector::FirstStep() {
    RendererCull* cull = RendererCull::Instance();
    if (!cull) return;
    for (Drawable* drawable : Object().GetAllBelow<Drawable>(true)) {
        if (dynamic_cast<ParticleEmitter*>(drawable)) {
            StartTask(RegisterAfterFrame(drawable));
        } else {
            cull->RegisterRenderer(*drawable);
        }
    }
}
