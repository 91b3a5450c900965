#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <limits>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/ref.h"

class SceneObject;

/// Base class of everything that gives a scene object behaviour or a look. Register each class in its source file
/// (`template class RegisterClass<T>;`). Hooks cost nothing unless a class overrides them.
class Component : public RefTarget {
public:
    Component();
    ~Component() override;

    SceneObject& Object() const { return *object; }
    bool HasObject() const { return object != nullptr; }  ///< false in the constructor
    const ClassInfo& Class() const { return *info; }

    /// The component's own switch; see also IsOn.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enabled);
    /// True if the component is enabled and its object is active in the tree.
    bool IsOn() const { return on; }

    /// Called once, when the object is first active in the tree. Values and references from the layout are already set.
    virtual void Created() {}
    /// Called alternately whenever IsOn changes, before the call that changed it returns.
    virtual void TurnedOn() {}
    virtual void TurnedOff() {}
    /// Called once, before the first Step.
    virtual void FirstStep() {}
    /// Called in each frame while the component is on, with the scaled length of the frame.
    virtual void Step(float /*seconds*/) {}
    virtual void LateStep(float /*seconds*/) {}
    /// Called once, after TurnedOff, but only if Created was called.
    virtual void Destroyed() {}

    virtual void AppPaused(bool /*paused*/) {}
    virtual void AppFocused(bool /*focused*/) {}
    virtual void AppQuits() {}

    /// Called when the object or one of its ancestors was moved, turned or scaled, or when the object's render layer
    /// changed. Further moves are not reported until the placement is read.
    virtual void PlaceChanged() {}
    /// Called when an object below this one was added, removed, switched on or off, or moved among its siblings.
    virtual void TreeChanged() {}

private:
    friend class SceneObject;
    friend class Life;  // runs the hooks
    friend class Steps;
    friend class StepList;
    friend class Cloner;
    SceneObject* object = nullptr;
    const ClassInfo* info = nullptr;
    std::uint32_t serial;  ///< order of creation
    /// changes each time the component is turned on, which makes old entries of step lists invalid
    std::uint32_t turn = 0;
    bool enabled = true;
    bool on = false;
    bool created = false;
    bool started = false;

    BOOST_DESCRIBE_CLASS(Component, (), (), (), ())
};

/// Casts a component to one of its classes, base classes or interfaces; null if it is not a T. Searches look at
/// thousands of components, so the result is remembered for each class. For the main thread only.
template <class T>
T* As(Component& component) {
    constexpr auto kUnknown = std::numeric_limits<std::ptrdiff_t>::min(), kNone = kUnknown + 1;
    static auto& places = *new std::vector<std::ptrdiff_t>;  // offset of the T within a component, by class number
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
