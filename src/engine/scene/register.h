#pragma once

#include "engine/base/describe.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

namespace describe_detail {

template <class T>
void DescribeComponentRef(ValueType& type) {
    type.find = [](SceneObject& object) -> Component* { return object.Get<T>(); };
}

/// True if a class overrides a hook. `Hook` is the type of `&T::Step`, for example. Without an override, `&T::Step` is
/// a pointer to a member of Component, not of T.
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

/// Registers a component class for layouts and `SceneObject::Add`. Write this in its source file, outside of
/// namespaces:
///     template class RegisterClass<ConfirmUI>;
/// The class may define these constants:
/// `static constexpr int kOrder`: classes with a lower order run their hooks first.
/// `static constexpr const char* kMainField`: the field that a bare value in a layout sets, as in "Image": "icon_coin".
/// `static constexpr bool kOptionalRefs = true`: no warning if a layout leaves the class's references empty.
template <class T>
class RegisterClass {
public:
    // write `template class RegisterClass<T>;` instead of creating an object
    RegisterClass() = delete;

private:
    static const bool isKnown;
};

template <class T>
const bool RegisterClass<T>::isKnown = describe_detail::AddComponent<T>();
