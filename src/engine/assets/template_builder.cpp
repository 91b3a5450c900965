/*
 * Builds the object tree of a template from its JSON. `Place` and `Apply` call each other to
 * create objects and components, layout within layout, but only list the field values in
 * `assignments`. Once the whole tree stands, `LoadAssets` warms the caches, `Assign` writes the
 * values in the order listed, and `Bind` fills the remaining references by field name. Errors in
 * the content are logged with file and object path, and the rest is still built.
 */
#include "engine/assets/template_builder.h"

#include <boost/json.hpp>
#include <cctype>

#include "engine/assets/binding.h"
#include "engine/assets/layout_place.h"
#include "engine/assets/layout_values.h"
#include "engine/assets/style.h"
#include "engine/assets/template.h"
#include "engine/base/log.h"
#include "engine/draw/layers.h"
#include "engine/scene/component.h"

namespace json = boost::json;

namespace {

/// Limits far above what any window needs. They stop layouts that contain each other from growing without end.
constexpr int kMostObjects = 20'000;
// Counts all layouts placed in one build, also those side by side. If each layout used the next
// one twice, twelve levels below the first would already make 1 + 2 + ... + 4096 = 8191.
constexpr std::size_t kMostLayouts = 5'000;
// Limits how deep styles may use other styles, not how many an object may list.
constexpr int kMostStyles = 10;
/// Limits how deep objects and layouts may be nested, because deeper ones could overflow the stack.
constexpr int kDeepest = 200;

std::string PathOf(const SceneObject& object) {
    return object.Parent() ? PathOf(*object.Parent()) + "/" + object.Name() : object.Name();
}

// The root has depth 0.
int DepthOf(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* at = object.Parent(); at; at = at->Parent()) ++depth;
    return depth;
}

// This and the next two functions return the value in the expected type or throw `BadJson`, which
// `guarded` in `Apply` turns into a log entry for the member concerned.
const json::string& Text(const json::value& value) {
    if (const json::string* text = value.if_string()) return *text;
    throw BadJson("a text is expected");
}
const json::object& Members(const json::value& value) {
    if (const json::object* members = value.if_object()) return *members;
    throw BadJson("an object is expected");
}
bool Flag(const json::value& value) {
    if (const bool* flag = value.if_bool()) return *flag;
    throw BadJson("true or false is expected");
}

int RenderLayer(const json::value& value) {
    const int layer = value.is_int64() ? static_cast<int>(value.get_int64()) : RenderLayers().Number(Text(value));
    if (layer < 0 || layer > 31) throw BadJson("unknown render layer");
    return layer;
}

}  // namespace

SceneObject& TemplateBuilder::Build(const Template& layout) {
    TemplateBuilder builder;
    SceneObject& root = SceneObject::CreateTemplate(layout.Name());
    builder.Place(layout, root);
    builder.LoadAssets();
    // Must follow `Place`, because a value may name an object that comes later in the layout, and
    // precede `Bind`, which skips the fields recorded here.
    builder.Assign();
    builder.Bind(root);
    return root;
}

void TemplateBuilder::Report(const Source& source, const SceneObject& object, std::string_view problem) {
    LogError(source.file + ".json: " + PathOf(object) + ": " + std::string(problem));
}

// --- objects and components

void TemplateBuilder::Place(const Template& layout, SceneObject& object) {
    int around = 0;
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        for (const auto& source : sources) {
            // Only layouts placed on this object or on one above it count as being around it. The
            // same layout may therefore appear many times side by side, but not within itself.
            if (source->top != at) continue;
            if (source->layout == layout.layout) throw BadJson("the layout contains itself");
            if (++around == kDeepest) throw BadJson("too many layouts around each other");
        }
    }
    if (sources.size() >= kMostLayouts) throw BadJson("too many layouts inside each other");
    // Each source is allocated on its own, so the pointers to it in `assignments` survive the
    // growth of the list. It also shares ownership of the JSON, into which the assignments point.
    const Source& source = *sources.emplace_back(new Source{layout.Name(), layout.layout, &object});
    Apply(Members(*source.layout), object, source);
}

/// Applies a layout, a style or the changes from `ChangeInner` to an object. The members of `layout` override those of
/// the layouts and styles that it uses, but its children are added to theirs.
void TemplateBuilder::Apply(const json::object& layout, SceneObject& object, const Source& source) {
    const auto guarded = [&](std::string_view key, auto action) {
        try {
            action();
        } catch (const std::exception& error) {
            Report(source, object, std::string(key) + ": " + error.what());
        }
    };
    // Set first, so that the log entries for the other members can show the name in the object's
    // path.
    if (const json::value* name = layout.if_contains("name")) guarded("name", [&] { object.SetName(Text(*name)); });
    if (const json::value* used = layout.if_contains("use")) {
        guarded("use", [&] { PlaceNamed(*used, object); });
        // The used layout may have a "name" of its own, which has just replaced this one, so it is
        // set again.
        if (const json::value* name = layout.if_contains("name")) guarded("name", [&] { object.SetName(Text(*name)); });
    }
    if (const json::value* style = layout.if_contains("style")) {
        guarded("style", [&] { ApplyStyles(*style, object, source); });
    }
    // Gets the whole layout rather than a single member; `ApplyMember` later passes over the place
    // keys.
    guarded("place", [&] { ReadPlace(object, layout); });
    for (const auto& [key, value] : layout) {
        guarded(key, [&, &key = key, &value = value] { ApplyMember(key, value, object, source); });
    }
}

void TemplateBuilder::ApplyMember(std::string_view key, const json::value& value, SceneObject& object,
                                  const Source& source) {
    // Keys that begin with a capital are component classes. The cast is needed because `isupper`
    // is undefined for negative values, which a plain `char` can have.
    if (!key.empty() && std::isupper(static_cast<unsigned char>(key.front()))) {
        AddComponents(key, value, object, source);
    } else if (key == "active") {
        object.SetActive(Flag(value));
    } else if (key == "layer") {
        object.SetLayer(RenderLayer(value), true);
    } else if (key == "children") {
        AddChildren(value, object, source);
    } else if (key == "inside") {
        ChangeInner(value, object, source);
    } else if (key != "name" && key != "use" && key != "style" && !IsPlaceKey(key)) {
        throw BadJson("objects have no such member");
    }
}

void TemplateBuilder::PlaceNamed(const json::value& name, SceneObject& object) {
    // Checked separately so that the message names the object that asks for the layout. A null
    // from `FindAsset` below then means that loading failed.
    if (!HasAsset(Text(name), typeid(Template)))
        throw BadJson("there is no layout \"" + std::string(Text(name)) + "\"");
    const auto found = std::dynamic_pointer_cast<Template>(FindAsset(Text(name), typeid(Template)));
    if (!found) return;  // the error is already in the log
    // Only a default: a name from the outer layout stays, and a "name" in the placed layout still
    // replaces this one.
    if (object.Name().empty()) object.SetName(found->Name());
    Place(*found, object);
}

void TemplateBuilder::ApplyStyles(const json::value& names, SceneObject& object, const Source& source) {
    if (const json::array* several = names.if_array()) {
        // Later styles override earlier ones. An unknown name throws, so the styles after it are
        // not applied.
        for (const json::value& name : *several) ApplyStyles(name, object, source);
        return;
    }
    const json::object* style = StyleSheet::FindStyle(Text(names));
    if (!style) throw BadJson("there is no style \"" + std::string(Text(names)) + "\"");
    if (styleDepth == kMostStyles) throw BadJson("the style contains itself");
    ++styleDepth;
    // Passes on the source of the layout that uses the style, so object names in the style are
    // looked up in that layout. `Apply` catches the errors of the members, so the depth is counted
    // down again.
    Apply(*style, object, source);
    --styleDepth;
}

void TemplateBuilder::AddChildren(const json::value& children, SceneObject& object, const Source& source) {
    const json::array* list = children.if_array();
    if (!list) throw BadJson("a list of objects is expected");
    // An equality test is enough, because each child is just one level deeper than its parent.
    if (DepthOf(object) == kDeepest) throw BadJson("too many objects inside each other");
    for (const json::value& child : *list) {
        const json::object* layout = child.if_object();
        if (!layout) {
            Report(source, object, "children: an object is expected");
            continue;
        }
        // Counts over the whole build. Once the limit is passed, every further child fails here
        // too.
        if (++objects > kMostObjects) throw BadJson("too many objects");
        SceneObject& added = SceneObject::Create("", &object);
        // Children start on their parent's layer, which their own "layer" can override.
        added.SetLayer(object.Layer());
        Apply(*layout, added, source);
    }
}

/// Changes objects below `object`. The keys of `changes` are their names or paths:
///     {"title": {"Label": "Shop"}, "row/icon": {"active": false}}
void TemplateBuilder::ChangeInner(const json::value& changes, SceneObject& object, const Source& source) {
    for (const auto& [path, change] : Members(changes)) {
        // Finds only objects that exist by now, such as those from "use", which `Apply` handles
        // earlier. If several match, only the first is changed.
        if (SceneObject* inner = FindBelow(object, path)) {
            Apply(Members(change), *inner, source);
        } else {
            Report(source, object, "there is no object \"" + std::string(path) + "\" inside");
        }
    }
}

/// Adds the component `className` unless the object has it, and lists the values of its fields, which `Assign` sets
/// later. If `value` is a list, its first element is for the first component of this class, the second for the second,
/// and so on.
void TemplateBuilder::AddComponents(std::string_view className, const json::value& value, SceneObject& object,
                                    const Source& source) {
    const ClassInfo* info = FindClass(className);
    if (!info || !info->create) throw BadJson("there is no such component");
    std::vector<Component*> present;
    for (const auto& component : object.Components()) {
        if (&component->Class() == info) present.push_back(component.get());
    }
    // With two components present and a list of three, the first two are changed and a third is
    // added. A list always means one entry per component, so a field that takes a list itself must
    // be written out with its name.
    const json::array* several = value.if_array();
    const std::size_t count = several ? several->size() : 1;
    for (std::size_t i = 0; i < count; ++i) {
        Component& component = i < present.size() ? *present[i] : object.AddComponent(*info);
        AddValues(component, several ? (*several)[i] : value, source);
    }
}

void TemplateBuilder::AddValues(Component& component, const json::value& values, const Source& source) {
    const ClassInfo& info = component.Class();
    const auto add = [&](std::string_view name, const json::value& value) {
        const Field* field = info.FindField(name);
        if (!field || !field->isPublic) {
            return Report(source, component.Object(), info.name + " has no field \"" + std::string(name) + "\"");
        }
        // Keeps pointers, not copies; the JSON is held by the source or by the style sheet. If a
        // field is listed twice, the later value wins in `Assign`.
        assignments.push_back({&component, field, &value, &source});
    };
    const json::object* members = values.if_object();
    if (!members) {
        // A bare value such as {"Label": "Shop"} goes to the main field of the class.
        if (info.mainField.empty()) throw BadJson("its fields are expected");
        return add(info.mainField, values);
    }
    for (const auto& [name, value] : *members) {
        if (name == "enabled") {
            component.SetEnabled(Flag(value));
        } else {
            add(name, value);
        }
    }
}

// --- values and bindings

/// Loads assets for the components' fields into the cache, in parallel, so that windows open faster.
void TemplateBuilder::LoadAssets() const {
    std::set<std::pair<const std::type_info*, std::string_view>> named;
    for (const Assignment& assignment : assignments) {
        const json::string* name = assignment.value->if_string();
        if (name && assignment.field->type->kind == ValueKind::AssetRef) {
            named.emplace(assignment.field->type->asset, *name);
        }
    }
    // A single asset gains nothing from a worker, so `Assign` loads it itself.
    if (named.size() < 2) return;
    std::vector<Pending<AssetPtr>> loading;
    for (const auto& [kind, name] : named) {
        // Missing assets are left to `Assign`, which knows the object and the field.
        if (!HasAsset(name, *kind)) continue;
        loading.push_back(
            Pending<AssetPtr>::Start([kind = kind, name = std::string(name)] { return FindAsset(name, *kind); }));
    }
    // The results are dropped here, since the caches hold them. Without the wait, `Assign` could
    // read the same files a second time.
    for (const auto& asset : loading) asset.Wait();
}

void TemplateBuilder::Assign() {
    for (const auto& [component, field, value, source] : assignments) {
        // Recorded before reading, so that `Bind` leaves the field alone even if its value is
        // invalid.
        authored.emplace(component, field);
        try {
            // Names are looked up from the component's object and then in the layout that contains
            // the value, not in the whole window. Layouts placed twice thus find their own
            // objects.
            LayoutValues(component->Object(), *source->top)
                .Read(field->In(dynamic_cast<void*>(component)), *field->type, *value);
        } catch (const std::exception& error) {
            Report(*source, component->Object(),
                   component->Class().name + "." + std::string(field->name) + ": " + error.what());
        }
    }
}

void TemplateBuilder::Bind(SceneObject& object) {
    for (const auto& component : object.Components()) {
        std::string missing;
        for (const Field& field : component->Class().fields) {
            // Fields that are not references count as bound, so only references without a matching
            // object are collected, for one warning per component.
            if (authored.contains({component.get(), &field}) || BindField(*component, field)) continue;
            missing += " " + std::string(field.name);
        }
        if (!missing.empty() && !component->Class().optionalRefs) {
            LogWarning(PathOf(object) + ": " + component->Class().name + " finds no objects for" + missing);
        }
    }
    for (SceneObject* child : object.Children()) Bind(*child);
}
