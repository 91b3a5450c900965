#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <limits>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/ref.h"

class SceneObject;

/// Base of everything that gives a scene object behaviour or a look. Its class is registered in its source file
/// (`template class RegisterClass<T>;`), and only hooks that a class overrides cost anything.
class Component : public RefTarget {
public:
    Component();
    ~Component() override;

    SceneObject& Object() const { return *object; }
    bool HasObject() const { return object != nullptr; }  ///< not yet inside the constructor
    const ClassInfo& Class() const { return *info; }

    /// The component's own switch.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enabled);
    /// Switched on, on an object that is active in the tree.
    bool IsOn() const { return on; }

    /// Once, when the object is first active in the tree; authored values and bound fields are in place.
    virtual void Created() {}
    /// At each change of IsOn, strictly in turns, inside the call that made the change.
    virtual void TurnedOn() {}
    virtual void TurnedOff() {}
    /// Once, before the first step.
    virtual void FirstStep() {}
    /// Each frame while on, with the scaled frame time.
    virtual void Step(float /*seconds*/) {}
    virtual void LateStep(float /*seconds*/) {}
    /// Once, after TurnedOff, only if Created ran.
    virtual void Destroyed() {}

    virtual void AppPaused(bool /*paused*/) {}
    virtual void AppFocused(bool /*focused*/) {}
    virtual void AppQuits() {}

    /// The object or one of its ancestors was moved, turned or scaled. Not called again until somebody reads the place.
    virtual void PlaceChanged() {}
    /// Somewhere below the object a child came, went, changed its place among its siblings, or was switched on or off.
    virtual void TreeChanged() {}

private:
    friend class SceneObject;
    friend class Life;  // runs the hooks
    friend class Steps;
    friend class StepList;
    friend class Cloner;
    SceneObject* object = nullptr;
    const ClassInfo* info = nullptr;
    std::uint32_t serial;    ///< order of creation
    std::uint32_t turn = 0;  ///< which time of being on this is, so that old entries of step lists are known
    bool enabled = true;
    bool on = false;
    bool created = false;
    bool started = false;

    BOOST_DESCRIBE_CLASS(Component, (), (), (), ())
};

/// The component as one of its classes, base classes or interfaces; null when it is no T. Searches walk thousands of
/// components, so each class is examined only once. For the main thread.
template <class T>
T* As(Component& component) {
    constexpr auto kUnknown = std::numeric_limits<std::ptrdiff_t>::min(), kNone = kUnknown + 1;
    static auto& places = *new std::vector<std::ptrdiff_t>;  // of the T within a component, by the class's number
    const std::size_t number = component.Class().number;
    if (number >= places.size()) places.resize(number + 1, kUnknown);
    auto* start = reinterpret_cast<char*>(&component);
    std::ptrdiff_t& place = places[number];
    if (place == kUnknown) {
        auto* found = dynamic_cast<T*>(&component);
        place = found ? reinterpret_cast<const char*>(found) - start : kNone;
    }
    return place == kNone ? nullptr : reinterpret_cast<T*>(start + place);
}
