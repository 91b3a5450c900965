/*
 * Reads layout values that are written as names or in a short form, such as objects, assets,
 * colours, curves and method calls. ReadSpecial chooses the way by the field's type and returns
 * false for values that it leaves to the ordinary reading. FindObject resolves names at once,
 * first below `object` and then in `layout`, so the objects they refer to must already exist.
 * Names that cannot be resolved throw BadJson.
 */
#include "engine/assets/layout_values.h"

#include <algorithm>
#include <boost/json.hpp>

#include "engine/assets/asset.h"
#include "engine/assets/reader.h"
#include "engine/assets/style.h"
#include "engine/base/text.h"
#include "engine/draw/layers.h"
#include "engine/motion/curve_file.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/ui/method_call.h"

namespace json = boost::json;

namespace {

/// asset that is shown instead of a missing or broken one
constexpr std::string_view kMissing = "missing";

// The path begins with the name of `start`, and each further name must be that of a direct child.
// If the rest of the path fails below one child, its siblings are tried too: "list/row/icon" finds
// the second "row" if only that one has an "icon".
SceneObject* Follow(SceneObject& start, std::string_view path) {
    const auto slash = path.find('/');
    if (!SameIgnoringCase(start.Name(), path.substr(0, slash))) return nullptr;
    if (slash == path.npos) return &start;
    for (SceneObject* child : start.Children()) {
        if (SceneObject* found = Follow(*child, path.substr(slash + 1))) return found;
    }
    return nullptr;
}

/// Cuts off and returns the text before the mark. If there is no mark, returns an empty text and changes nothing.
std::string_view TakeUntil(std::string_view& text, char mark) {
    const auto at = text.find(mark);
    if (at == text.npos) return {};
    const std::string_view start = text.substr(0, at);
    text.remove_prefix(at + 1);
    return start;
}

// An empty `component` accepts any component. Unlike the names of objects, a component's name must
// match in case.
bool HasMethod(const SceneObject& object, std::string_view component, std::string_view method) {
    return std::any_of(object.Components().begin(), object.Components().end(), [&](const auto& candidate) {
        return (component.empty() || candidate->Class().name == component) && candidate->Class().FindMethod(method);
    });
}

}  // namespace

// Searches the whole branch of one child before the next, so a deep match in the first child wins
// over a direct match in the second. Levels above the first name of the path may be left out, but
// not levels within it.
SceneObject* FindBelow(SceneObject& start, std::string_view path) {
    if (SceneObject* found = Follow(start, path)) return found;
    for (SceneObject* child : start.Children()) {
        if (SceneObject* found = FindBelow(*child, path)) return found;
    }
    return nullptr;
}

SceneObject& LayoutValues::FindObject(std::string_view path) const {
    if (path == ".") return object;
    // The object's own branch comes first, so that repeated parts of a layout can use the same
    // names inside.
    SceneObject* found = FindBelow(object, path);
    if (!found) found = FindBelow(layout, path);
    if (!found) throw BadJson("there is no object \"" + std::string(path) + "\"");
    return *found;
}

bool LayoutValues::ReadSpecial(void* value, const ValueType& type, const json::value& from) {
    const json::string* text = from.if_string();
    switch (type.kind) {
        case ValueKind::ObjectRef:
        case ValueKind::ComponentRef:
            if (from.is_null()) {
                *static_cast<RefId*>(value) = RefId();
            } else if (!text) {
                throw BadJson("the name of an object is expected");
            } else if (type.kind == ValueKind::ObjectRef) {
                *static_cast<RefId*>(value) = RefId(&FindObject(*text));
            } else {
                ReadComponent(value, type, *text);
            }
            return true;
        case ValueKind::AssetRef:
            ReadAssetRef(value, type, from);
            return true;
        case ValueKind::Color:
            if (!text) return false;
            if (const auto color = StyleSheet::FindColor(*text)) {
                *static_cast<Color*>(value) = *color;
                return true;
            }
            throw BadJson("unknown colour \"" + std::string(*text) + "\"");
        case ValueKind::Padding:
            if (!from.is_number()) return false;
            // The number 8 gives 8 on all four sides. The cast needs Padding to consist of four
            // floats in a row.
            for (int side = 0; side < 4; ++side) static_cast<float*>(value)[side] = from.to_number<float>();
            return true;
        case ValueKind::Int32:  // may be given as the name of a sorting layer
            if (!text) return false;
            *static_cast<int*>(value) = SortingLayers().Number(*text);
            if (*static_cast<int*>(value) < 0) throw BadJson("unknown sorting layer \"" + std::string(*text) + "\"");
            return true;
        case ValueKind::List:  // a single value counts as a list of one
            if (from.is_array() || from.is_null()) return false;
            // Empties the list first, so that the element keeps nothing from an earlier value. The
            // text "icon" for a list of objects becomes a list with one reference.
            type.resize(value, 0);
            type.resize(value, 1);
            Read(type.at(value, 0), *type.element(), from);
            return true;
        case ValueKind::Record:
            if (text && *type.type == typeid(MethodCall)) {
                ReadCall(value, *text);
                return true;
            }
            if (text && *type.type == typeid(Curve)) {
                ReadCurve(value, *text);
                return true;
            }
            return false;
        default:
            return false;
    }
}

void LayoutValues::ReadComponent(void* value, const ValueType& type, std::string_view path) const {
    Component* component = type.find(FindObject(path));
    if (!component) throw BadJson("the object \"" + std::string(path) + "\" has no such component");
    *static_cast<RefId*>(value) = RefId(component);
}

/// Reads a reference to an asset. A text is the asset's name, and `null` means no asset. Any other value is the content
/// of the asset itself.
void LayoutValues::ReadAssetRef(void* value, const ValueType& type, const json::value& from) const {
    const std::type_info& kind = *type.asset;
    if (from.is_null()) {
        type.setAsset(value, nullptr);
    } else if (const json::string* name = from.if_string()) {
        // Checked apart from loading, to tell an unknown name from a broken file. Both get the
        // placeholder if this kind has one, but only the unknown name throws, and only after the
        // field is set.
        const bool exists = HasAsset(*name, kind);
        AssetPtr asset = exists ? FindAsset(*name, kind) : nullptr;
        if (!asset && HasResource(kMissing, kind)) asset = LoadResource(kMissing, kind);
        type.setAsset(value, asset);
        if (!exists) throw BadJson("there is no asset \"" + std::string(*name) + "\"");
    } else if (const AssetKind* reader = FindKind(kind)) {
        // Content can be written into the layout only for kinds whose preferred ending is ".json",
        // because the value is turned back into JSON text for the kind's reader.
        if (!reader->endings.front().ends_with(".json")) throw BadJson("the name of a file is expected");
        type.setAsset(value, ReadAsset(*reader, object.Name() + ".json", [&] { return json::serialize(from); }));
    }
}

void LayoutValues::ReadCurve(void* value, std::string_view name) const {
    const auto file = HasAsset(name, typeid(CurveFile)) ? FindAsset(name, typeid(CurveFile)) : nullptr;
    if (!file) throw BadJson("there is no curve \"" + std::string(name) + "\"");
    *static_cast<Curve*>(value) = static_cast<const CurveFile&>(*file).curve;
}

/// Reads a method call such as "panel:ShopUI.SelectPage(2)": object, component, method and argument. If the text names
/// no object, the method is called on `object` or on its nearest parent that has the method.
void LayoutValues::ReadCall(void* value, std::string_view text) const {
    auto& call = *static_cast<MethodCall*>(value);
    std::string_view method = text;
    // The argument is cut off first, so that a dot or colon in it, as in "SetScale(0.5)", is not
    // taken for a separator.
    if (method.ends_with(')')) {
        const auto start = method.find('(');
        if (start == method.npos) throw BadJson("a \"(\" is missing");
        call.argument = method.substr(start + 1, method.size() - start - 2);
        method = method.substr(0, start);
    }
    // "panel:ShopUI.SelectPage" is split into "panel", "ShopUI" and "SelectPage". If a mark is
    // absent, its part stays empty.
    const std::string_view path = TakeUntil(method, ':');
    call.component = TakeUntil(method, '.');
    call.method = method;

    // Only a call without a path climbs to the parents; an object that is named must have the
    // method itself. Above the topmost parent `target` becomes null, which leads to the error
    // below.
    SceneObject* target = path.empty() ? &object : &FindObject(path);
    while (path.empty() && target && !HasMethod(*target, call.component, method)) target = target->Parent();
    if (!target || !HasMethod(*target, call.component, method)) {
        throw BadJson("nobody has the method \"" + std::string(text) + "\"");
    }
    call.object = target;
}
