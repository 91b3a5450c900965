#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class Component;
class SceneObject;

/// Runs the hooks of components: activation, steps, destruction. Only the engine calls this class; game code uses the
/// functions of `SceneObject`.
class Life {
public:
    /// Call after the active flag of the object or an ancestor changed. Turns the object and everything below it on or
    /// off accordingly, and runs the hooks.
    static void Refresh(SceneObject& object);
    /// Call after a single component was added, enabled or disabled.
    static void Refresh(Component& component);

    static void DestroyLater(SceneObject& object);
    static void DestroyNow(SceneObject& object);

    static void TellMoved(SceneObject& object);
    static void TellTreeChanged(SceneObject* object);

    /// Run the hooks for events of the whole application, on all active components.
    static void AppPaused(bool paused);
    static void AppFocused(bool focused);
    static void AppQuits();
    /// Call this when the application is paused, to stop the game's time until the pause ends. Without this call, the
    /// game goes on as long as there are frames, as on a desktop.
    static void WaitForReturn();
    /// True if the next frame must not advance the game's time: the game is waiting for the end of a pause, or the
    /// frame is the first after a pause. Call this only once per frame.
    static bool StandsStill();

    /// Number of living scene objects, without templates.
    static std::int64_t CountObjects();

private:
    friend class SceneObject;
    static void Mark(SceneObject& object, bool activeInTree);
    static void Create(Component& component);
    static void Switch(Component& component);
    static void End(SceneObject& object);
    template <class Hook>
    static void ForAllActive(Hook hook);
};
