#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class Component;
class SceneObject;

/// Runs the hooks of components: activation, steps, destruction. Engine code only; games call the scene object.
class Life {
public:
    /// The object's own flag or its ancestors' have changed: switches whatever follows from that, hooks included.
    static void Refresh(SceneObject& object);
    /// Refreshes one component that was added or whose own switch has changed.
    static void Refresh(Component& component);

    static void DestroyLater(SceneObject& object);
    static void DestroyNow(SceneObject& object);

    static void TellMoved(SceneObject& object);
    static void TellTreeChanged(SceneObject* object);

    /// Hooks for the whole application, on active components.
    static void AppPaused(bool paused);
    static void AppFocused(bool focused);
    static void AppQuits();
    /// For whoever hears of a pause: the game stands still until its end. Else it goes on as long as there are frames,
    /// as on a desktop.
    static void WaitForReturn();
    /// Whether the coming frame has no length for the game: it waits, or the frame spans a phone's whole absence.
    static bool StandsStill();

    /// Living scene objects, templates left out.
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
