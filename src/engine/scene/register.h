#pragma once

#include "engine/base/describe.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

namespace describe_detail {

template <class T>
void DescribeComponentRef(ValueType& type) {
    type.find = [](SceneObject& object) -> Component* { return object.Get<T>(); };
    type.accepts = [](Component& component) { return As<T>(component) != nullptr; };
}

/// A hook that a class does not override is still a member of Component.
template <class Hook>
inline constexpr bool isOverridden = true;
template <class R, class... Args>
inline constexpr bool isOverridden<R (Component::*)(Args...)> = false;

void AddClass(ClassInfo info);

template <class T>
bool AddComponent() {
    static_assert(std::is_base_of_v<Component, T>);
    ClassInfo info{.name = ClassName(typeid(T)), .type = &typeid(T)};
    DescribeInto<T>(info);
    if constexpr (!std::is_abstract_v<T>) {
        info.create = [] { return std::unique_ptr<Component>(std::make_unique<T>()); };
    }
    if constexpr (requires { T::kOrder; }) info.order = T::kOrder;
    if constexpr (requires { T::kMainField; }) info.mainField = T::kMainField;
    if constexpr (requires { T::kOptionalRefs; }) info.optionalRefs = T::kOptionalRefs;
    info.hasFirstStep = isOverridden<decltype(&T::FirstStep)>;
    info.hasStep = isOverridden<decltype(&T::Step)>;
    info.hasLateStep = isOverridden<decltype(&T::LateStep)>;
    info.hearsPlace = isOverridden<decltype(&T::PlaceChanged)>;
    info.hearsTree = isOverridden<decltype(&T::TreeChanged)>;
    AddClass(std::move(info));
    return true;
}

}  // namespace describe_detail

/// One line in a component's source file, outside of namespaces, makes it known by name:
///     template class RegisterClass<ConfirmUI>;
/// `static constexpr int kOrder` in the class states when its hooks run among others; lower first.
/// `static constexpr const char* kMainField` names the field that a layout may set by a bare value.
/// `static constexpr bool kOptionalRefs = true`: nobody is warned when a layout has no objects for its references.
template <class T>
class RegisterClass {
public:
    RegisterClass() = delete;  // nobody makes one: the line has no name that another source could have, too

private:
    static const bool isKnown;
};

template <class T>
const bool RegisterClass<T>::isKnown = describe_detail::AddComponent<T>();
