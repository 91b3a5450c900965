#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <limits>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/ref.h"

class SceneObject;

/// Base class of everything that gives a scene object behaviour or a look. Register each subclass in its source file
/// (`template class RegisterClass<T>;`). A `Step` or `LateStep` that is not overridden costs nothing.
class Component : public RefTarget {
public:
    Component();
    ~Component() override;

    SceneObject& Object() const { return *object; }
    bool HasObject() const { return object != nullptr; }  ///< false in the constructor
    const ClassInfo& Class() const { return *info; }
    std::string NameInLog() const override;

    /// True if the component itself is enabled, even while its object is inactive.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enabled);
    /// True if the component is enabled and its object is active in the tree.
    bool IsOn() const { return on; }

    /// Called once, as soon as the component's object is active in the tree, even if the component is disabled. Fields
    /// that a layout file sets already have their values.
    virtual void Created() {}
    /// TurnedOn and TurnedOff are called as soon as IsOn changes.
    virtual void TurnedOn() {}
    virtual void TurnedOff() {}
    /// Called once, before the first Step.
    virtual void FirstStep() {}
    /// Called in each frame while the component is on. `seconds` is the length of the frame, scaled by
    /// FrameClock::TimeScale.
    virtual void Step(float /*seconds*/) {}
    virtual void LateStep(float /*seconds*/) {}
    /// Called once, after TurnedOff, but only if Created was called.
    virtual void Destroyed() {}

    virtual void AppPaused(bool /*paused*/) {}
    virtual void AppFocused(bool /*focused*/) {}
    virtual void AppQuits() {}

    /// Called when the object or an ancestor was moved, turned or scaled, but only if the object's Placement has been
    /// read since the last such change. Also called when the object's render layer has changed. Never called while the
    /// component is off.
    virtual void PlaceChanged() {}
    /// Called when an object below this component's object was added, removed, activated, deactivated or moved among
    /// its siblings, even while the component is off.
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
    /// changes each time the component is turned on, so that StepList recognizes outdated entries
    std::uint32_t turn = 0;
    bool enabled = true;
    bool on = false;
    bool created = false;
    bool started = false;

    BOOST_DESCRIBE_CLASS(Component, (), (), (), ())
};

/// Like dynamic_cast<T*>, but faster, because it remembers the result for each class. For the main thread only.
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
