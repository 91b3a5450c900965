/*
 * Registers layouts as assets, builds their object trees on demand and binds reference fields to
 * objects by name. The reader only parses the JSON; `Root` has `TemplateBuilder` make the tree
 * when it is first needed. `BindField` serves both the builder and `BindByName`.
 */
#include "engine/assets/template.h"

#include <boost/json.hpp>

#include "engine/assets/binding.h"
#include "engine/assets/layout_values.h"
#include "engine/assets/template_builder.h"
#include "engine/base/json.h"
#include "engine/scene/component.h"
#include "engine/scene/scene.h"

namespace {

const AssetReader templates{
    typeid(Template), ".json", [](std::string_view name, std::string_view, std::string bytes) {
        auto layout = std::make_shared<Template>(std::make_shared<const boost::json::value>(ParseJson(bytes)));
        layout->SetName(name);
        return AssetPtr(std::move(layout));
    }};

/// Tells `Scene` to load scenes from layout files, like windows.
[[maybe_unused]] const bool scenesAreLayouts = [] {
    Scene::SetLoader([](std::string_view name) {
        if (const auto scene = LoadResource<Template>("scenes/" + std::string(name))) scene->Create();
    });
    return true;
}();

}  // namespace

Template::Template(std::shared_ptr<const boost::json::value> layout) : layout(std::move(layout)) {
    // `this->` is needed because the parameter of the same name has been moved from. The exception
    // reaches `ReadAsset`, which logs it and returns null.
    if (!this->layout->is_object()) throw BadJson("a layout is one object");
}

Template::~Template() {
    delete root;
}

SceneObject& Template::Root() const {
    if (!root) root = &TemplateBuilder::Build(*this);
    return *root;
}

namespace {
bool IsReference(const Field& field) {
    return field.isPublic && (field.type->kind == ValueKind::ObjectRef || field.type->kind == ValueKind::ComponentRef);
}
}  // namespace

bool BindField(Component& component, const Field& field) {
    return !IsReference(field) || BindField(component, field, FindBelow(component.Object(), field.name));
}

// Returns false only if a reference finds no target, and then leaves the field as it was. Fields
// of other kinds count as done.
bool BindField(Component& component, const Field& field, SceneObject* named) {
    if (!IsReference(field)) return true;
    RefTarget* target = named;
    if (named && field.type->kind == ValueKind::ComponentRef) target = field.type->find(*named);
    // The cast to `void*` gives the address of the complete object, which can differ from that of
    // its `Component` base.
    if (target) *static_cast<RefId*>(field.In(dynamic_cast<void*>(&component))) = RefId(target);
    return target != nullptr;
}

bool IsFieldEmpty(const Component& component, const Field& field) {
    return !static_cast<const RefId*>(field.In(dynamic_cast<const void*>(&component)))->Target();
}

void BindByName(Component& component) {
    // Replaces even a reference that is already set if an object with the field's name exists.
    // Fields without a match are passed over silently.
    for (const Field& field : component.Class().fields) BindField(component, field);
}
