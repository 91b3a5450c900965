#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class Component;
class SceneObject;

/// Activates and destroys scene objects, and runs the hooks of their components. Game code calls only WaitForReturn;
/// for everything else, it uses the functions of `SceneObject`.
class Life {
public:
    /// Call after the object's active flag or parent has changed. Turns the components of the object and of everything
    /// below it on or off, and runs their hooks.
    static void Refresh(SceneObject& object);
    /// Call after a single component was added, enabled or disabled.
    static void Refresh(Component& component);

    static void DestroyLater(SceneObject& object);
    static void DestroyNow(SceneObject& object);

    static void TellMoved(SceneObject& object);
    static void TellTreeChanged(SceneObject* object);

    /// AppPaused, AppFocused and AppQuits run the hook of the same name on all active components. Call them when the
    /// application is paused or resumed, gets or loses the focus, or quits.
    static void AppPaused(bool paused);
    static void AppFocused(bool focused);
    static void AppQuits();
    /// Stops the game's time until the application's current pause ends. Without this call, time goes on where frames
    /// still run during a pause, as on a desktop.
    static void WaitForReturn();
    static bool IsWaiting();  ///< true during a pause after WaitForReturn was called
    static bool IsBack();     ///< true in the first frame after any pause; call this only once per frame

    /// Number of scene objects that exist, without those of templates.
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
