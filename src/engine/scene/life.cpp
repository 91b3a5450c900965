/*
 * Carries changes of activity through the scene tree and runs the component hooks that follow from
 * them. A change first marks the whole subtree and collects its components in `Due`, and only then
 * calls hooks, so each hook finds the flags already updated. Destruction turns components off,
 * runs their last hooks, unlinks the object and ends its references, while the memory is kept
 * until the Destruction phase. Events of the application reach the active components through the
 * same list.
 */
#include "engine/scene/life.h"

#include <algorithm>
#include <utility>

#include "engine/audio/mixer.h"
#include "engine/base/fields.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "engine/scene/component.h"
#include "engine/scene/frame.h"
#include "engine/scene/object.h"
#include "engine/scene/scene.h"
#include "engine/scene/steps.h"
#include "engine/scene/task.h"
#include "engine/ui/glance.h"

// Destroyed objects are deleted at the end of the frame. So a hook may destroy its own object, and lists of components
// stay valid while hooks run.
namespace {
// Owns objects that are already unlinked from the tree, until DestroyDoomed deletes them.
std::vector<std::unique_ptr<SceneObject>>& Ended() {
    static auto* ended = new std::vector<std::unique_ptr<SceneObject>>;
    return *ended;
}
std::vector<Ref<SceneObject>>& Doomed() {
    static auto* doomed = new std::vector<Ref<SceneObject>>;
    return *doomed;
}
std::int64_t livingObjects = 0;
bool isPaused = false, wasPaused = false, waitsForReturn = false;

/// Components whose hooks are about to run. If a hook activates or destroys other objects, their components are
/// appended, and their hooks run before the remaining ones.
std::vector<Component*>& Due() {
    static auto* due = new std::vector<Component*>;
    return *due;
}

/// The components that one activation, deactivation, destruction or event of the application adds to `Due`, sorted by
/// the order of their classes.
class DueRange {
public:
    // Ranges nest like a stack: a hook that changes other objects opens a range behind this one,
    // and its destructor cuts the list back to where it began.
    DueRange() : begin(Due().size()) {}
    ~DueRange() { Due().resize(begin); }
    void Close() {
        // Fixes the end, so that ForEach does not visit what nested ranges append later.
        end = Due().size();
        const auto order = [](const Component* a, const Component* b) { return a->Class().order < b->Class().order; };
        const auto first = Due().begin() + static_cast<std::ptrdiff_t>(begin);
        // The sort is stable, so components of the same class keep the order in which the tree was
        // walked.
        if (!std::is_sorted(first, Due().end(), order)) std::stable_sort(first, Due().end(), order);
    }
    template <class F>
    void ForEach(F f) const {
        // By index, because a hook may append to `Due` and make the vector move its elements.
        for (std::size_t i = begin; i < end; ++i) f(*Due()[i]);
    }

private:
    std::size_t begin, end = 0;
};
}  // namespace

void Life::Refresh(SceneObject& object) {
    const bool above = !object.parent || object.parent->activeInTree;
    // `dying` forces the result to false, which is how DestroyNow gets everything below the object
    // turned off.
    const bool now = object.active && above && !object.isTemplate && !object.dying;
    if (now == object.activeInTree) return;
    DueRange due;
    Mark(object, now);
    due.Close();
    // Every component in the range gets its Created call before the first TurnedOn, so TurnedOn
    // may rely on its neighbours being set up.
    if (now) due.ForEach(&Create);
    due.ForEach(&Switch);
    // Tested again after the hooks, since one of them may have destroyed the object.
    if (!object.rectangle || object.dying) return;
    if (now) {
        Glance::Came(object);
    } else {
        Glance::Went(object);
    }
}

void Life::Refresh(Component& component) {
    Create(component);
    Switch(component);
}

void Life::Mark(SceneObject& object, bool activeInTree) {
    object.activeInTree = activeInTree;
    if (!activeInTree && object.hasTasks) {
        object.hasTasks = false;
        EndTasksOf(object);
    }
    for (const auto& component : object.components) Due().push_back(component.get());
    for (SceneObject* child : object.children) {
        // A child that is switched off itself is inactive in the tree before and after the change,
        // so its whole branch is skipped.
        if (child->active) Mark(*child, activeInTree);
    }
}

// Runs Created at most once, when the object is first active in the tree, even if the component is
// disabled. The flag is set before the hook, so a Refresh from inside the hook does not call it
// again.
void Life::Create(Component& component) {
    if (component.created || !component.object->activeInTree) return;
    component.created = true;
    Guarded([&] { component.Created(); }, &component);
}

// Compares the wanted state with `on` at the time of the call, not when the component was
// collected. If an earlier hook has disabled this component before its turn, both are false and no
// hook runs.
void Life::Switch(Component& component) {
    const bool now = component.enabled && component.created && component.object->activeInTree;
    if (now == component.on) return;
    component.on = now;
    if (now) {
        Steps::Join(component);
        Guarded([&] { component.TurnedOn(); }, &component);
    } else {
        Guarded([&] { component.TurnedOff(); }, &component);
    }
}

void Life::DestroyLater(SceneObject& object) {
    // Stored as a reference, which is null by the end of the frame if DestroyNow has ended the
    // object in the meantime.
    Doomed().emplace_back(&object);
}

void Life::DestroyNow(SceneObject& object) {
    if (object.dying) return;
    // Set before any hook runs, so a hook that destroys the same object again returns at the check
    // above.
    object.dying = true;
    Refresh(object);

    DueRange due;
    // Includes inactive objects, because a component that was created and later turned off must
    // still get Destroyed. One that was never created gets no hook.
    for (Component* component : object.GetAllBelow<Component>(true)) {
        if (component->created) Due().push_back(component);
    }
    due.Close();
    due.ForEach([](Component& component) {
        // Refresh has already turned the component off, except if a hook destroys the object while its parent is being
        // deactivated.
        Switch(component);
        // Clearing the flag keeps Destroyed to one call, even if a hook destroys a child whose
        // components are in this range too.
        if (!std::exchange(component.created, false)) return;
        Guarded([&] { component.Destroyed(); }, &component);
    });

    // Comes after the hooks, so that they can still reach the parent and find the object through
    // references.
    object.Detach();
    End(object);
    Ended().emplace_back(&object);
}

// Makes references to the whole branch null and takes it out of the count. Templates were never
// counted.
void Life::End(SceneObject& object) {
    if (!object.isTemplate) --livingObjects;
    for (const auto& component : object.components) component->EndRefs();
    object.EndRefs();
    for (SceneObject* child : object.children) End(*child);
}

void Life::TellMoved(SceneObject& object) {
    for (const auto& component : object.components) {
        if (component->on && component->info->hearsPlace) component->PlaceChanged();
    }
}

// Climbs from the given object to its root; null does nothing. Components hear this even when
// turned off, which is why it also works in templates.
void Life::TellTreeChanged(SceneObject* object) {
    for (; object; object = object->parent) {
        if (!object->hearsTree) continue;
        for (const auto& component : object->components) {
            if (component->info->hearsTree) component->TreeChanged();
        }
    }
}

template <class Hook>
void Life::ForAllActive(Hook hook) {
    DueRange due;
    for (SceneObject* root : Scene::Roots()) {
        for (Component* component : root->GetAllBelow<Component>()) Due().push_back(component);
    }
    due.Close();
    due.ForEach([&](Component& component) {
        // An earlier hook may have turned this component off since it was collected.
        if (component.on) Guarded([&] { hook(component); }, &component);
    });
}

void Life::AppPaused(bool paused) {
    isPaused = paused;
    wasPaused |= paused;
    // Reset before the hooks run, so that a hook may call WaitForReturn for the pause that is just
    // beginning.
    waitsForReturn = false;
    Mixer::SetSilent(paused);
    ForAllActive([&](Component& component) { component.AppPaused(paused); });
    if (paused) Preferences::Save();  // the system may end a paused program without warning
}
void Life::AppFocused(bool focused) {
    ForAllActive([&](Component& component) { component.AppFocused(focused); });
}
void Life::AppQuits() {
    ForAllActive([](Component& component) { component.AppQuits(); });
    Preferences::Save();
}

void Life::WaitForReturn() {
    waitsForReturn = isPaused;
}
bool Life::IsWaiting() {
    return waitsForReturn;
}
// `wasPaused` stays set until this is called. If a pause begins and ends between two frames, it is
// true while `isPaused` is false, so the call returns true, and the next one false. During a pause
// both are true and the result is false.
bool Life::IsBack() {
    return std::exchange(wasPaused, isPaused) && !isPaused;
}
static const FrameSystem clocks{Phase::Clocks, [] { FrameClock::Advance(Life::IsBack(), Life::IsWaiting()); }};

std::int64_t Life::CountObjects() {
    return livingObjects;
}

void SceneObject::CountAsLiving() {
    ++livingObjects;
}

namespace {
void DestroyDoomed() {
    auto& doomed = Doomed();
    for (std::size_t i = 0; i < doomed.size(); ++i) {  // by index, because hooks may append to `doomed`
        if (SceneObject* object = doomed[i].Get()) object->DestroyNow();
    }
    doomed.clear();
    // Runs before the deletion below, so objects that a scene change ends here are deleted in the
    // same frame.
    Scene::ChangeIfAsked();
    while (!Ended().empty()) {  // destructors may destroy further objects
        DropEndedTasks();
        Steps::Forget();
        // Takes the batch out of the list first, so destructors append to an empty list instead of
        // the one being destroyed. The loop then handles those objects in its next round.
        const auto ended = std::exchange(Ended(), {});
    }
}
const FrameSystem destruction{Phase::Destruction, &DestroyDoomed};
}  // namespace
