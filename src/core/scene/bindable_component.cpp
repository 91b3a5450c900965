/*
 * Fills a component's public reference fields with scene objects of the same names. `Bind` lists
 * the object tree once in a `CacheSceneObject`, then walks the reflected fields and looks each one
 * up in that list. Fields that cannot be set are logged and skipped, so one failure does not stop
 * the rest.
 */
#include "core/scene/bindable_component.h"

#include <algorithm>

#include "engine/assets/binding.h"
#include "engine/base/debug.h"
#include "engine/base/text.h"
#include "engine/scene/register.h"

template class RegisterClass<BindableComponent>;

namespace {
/// True for fields of plain types, such as numbers and texts. `Bind` skips them.
bool HasNoChild(const ValueType& type) {
    using enum ValueKind;
    constexpr ValueKind kPlain[] = {Int32, Float, Double, Text, Vec2, Vec3, Vec4, Rect, AssetRef, Record, Other};
    return std::ranges::find(kPlain, type.kind) != std::end(kPlain);
}

/// Returns "Label" for the type `Ref<Label>`.
std::string TypeName(const ValueType& type) {
    std::string name = describe_detail::ClassName(*type.type);
    // "Ref<Label>" has 10 characters: skipping 4 and keeping 10 - 5 = 5 leaves "Label".
    if (name.starts_with("Ref<") && name.ends_with('>')) name = name.substr(4, name.size() - 5);
    return name;
}

void AddBelow(SceneObject& object, bool includeInactive, std::vector<SceneObject*>& found) {
    // An inactive object hides its whole branch. If the component's own object is inactive, the
    // list stays empty and no name is found.
    if (!includeInactive && !object.IsActiveInTree()) return;
    found.push_back(&object);
    for (SceneObject* child : object.Children()) AddBelow(*child, includeInactive, found);
}
}  // namespace

CacheSceneObject::CacheSceneObject(const Component& parent, bool includeInactive) {
    AddBelow(parent.Object(), includeInactive, allChilds);
}

SceneObject* CacheSceneObject::GetObj(std::string_view name) const {
    // Parents are listed before their children, so the component's own object is compared first,
    // and the first match in depth-first order wins.
    const auto found =
        std::ranges::find_if(allChilds, [&](SceneObject* child) { return SameIgnoringCase(child->Name(), name); });
    return found == allChilds.end() ? nullptr : *found;
}

void BindableComponent::Bind(Component& target, bool includeInactive) {
    const CacheSceneObject children(target, includeInactive);
    std::vector<std::string> bound;
    for (const Field& field : target.Class().fields) {
        // Kinds that are neither plain nor references pass this test and are reported below as not
        // set.
        if (!field.isPublic || HasNoChild(*field.type)) continue;
        SceneObject* child = children.GetObj(field.name);
        if (!child) {
            Debug::LogFormat("<color=red>请注意，这个变量没有赋值(不存在此名字的Object)！！这个变量:[{0}]</color>",
                             field.name);
            continue;
        }
        const bool isReference =
            field.type->kind == ValueKind::ObjectRef || field.type->kind == ValueKind::ComponentRef;
        // Must be read before `BindField` overwrites the field.
        const bool wasEmpty = isReference && IsFieldEmpty(target, field);
        if (!isReference || !BindField(target, field, child)) {
            Debug::LogFormat(
                "<color=red>请注意，这个变量没有赋值！！这个变量:[{0}]1."
                "有对应的SceneObject,但是没有想要的组件：{1}</color>",
                field.name, TypeName(*field.type));
            continue;
        }
        // A field that already had a value is set again too, but only newly filled ones are listed
        // in the log.
        if (!wasEmpty) continue;
        const bool isObject = field.type->kind == ValueKind::ObjectRef;
        bound.push_back(
            Format(isObject ? "Type:{0} Name:<color=blue>{1}</color>" : "Type:{0}  Name:<color=green>{1}</color>",
                   TypeName(*field.type), field.name));
    }
    Debug::LogFormat("赋值列表数：{0}\n", bound.size());
    for (const std::string& line : bound) Debug::Log(line + "\n");
}
