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

/// True if a class overrides a hook. If it does not, `&T::Hook` has the type of a member of Component.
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

/// Makes a component's class known by its name. Write one line in its source file, outside of namespaces:
///     template class RegisterClass<ConfirmUI>;
/// The class may define these constants:
/// `static constexpr int kOrder`: classes with a lower order run their hooks first.
/// `static constexpr const char* kMainField`: the field that a layout may set by a bare value.
/// `static constexpr bool kOptionalRefs = true`: no warning if a layout has no objects for the class's references.
template <class T>
class RegisterClass {
public:
    // deleted, because objects of this class would need names, which could clash between source files
    RegisterClass() = delete;

private:
    static const bool isKnown;
};

template <class T>
const bool RegisterClass<T>::isKnown = describe_detail::AddComponent<T>();
