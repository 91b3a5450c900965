/*
 * Copies a tree of scene objects in two passes. CopyTree first creates every object and component,
 * and notes each copy in its original's `copy` and in the list that Pairs() returns. Only then
 * does Copy fill in the fields, so that CopyRef finds the copy of any target in the tree, even one
 * that comes later. The list and the marks are shared, so one Copy must end before another begins.
 */
#include "engine/scene/cloner.h"

#include <cstring>
#include <vector>

#include "engine/base/fields.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"

namespace {
struct Pair {
    const RefTarget* original;
    Component* copy;  ///< null if the original is a scene object
};
/// The objects and components that are being copied, with the copies of the components.
std::vector<Pair>& Pairs() {
    static auto* pairs = new std::vector<Pair>;
    return *pairs;
}
}  // namespace

SceneObject& Cloner::Copy(const SceneObject& original, bool asTemplate, int layer) {
    SceneObject& copy = CopyTree(original, asTemplate, layer);
    for (const Pair& pair : Pairs()) {
        if (!pair.copy) continue;
        const auto* from = static_cast<const Component*>(pair.original);
        // The offsets in `copySteps` count from the start of the complete object, which a
        // dynamic_cast to void* returns.
        CopyFields(*from->info, dynamic_cast<void*>(pair.copy), dynamic_cast<const void*>(from));
    }
    // A mark left behind would make a later Copy redirect references to this copy.
    for (const Pair& pair : Pairs()) pair.original->copy = nullptr;
    Pairs().clear();
    return copy;
}

SceneObject& Cloner::CopyTree(const SceneObject& original, bool asTemplate, int layer) {
    auto* copy = new SceneObject;
    copy->name = original.name;
    copy->localPosition = original.localPosition;
    copy->localAngles = original.localAngles;
    copy->localScale = original.localScale;
    copy->active = original.active;
    // With `layer` 3, an original on layer 0 gets 3, and one on layer 5 keeps 5.
    copy->layer = original.layer != 0 ? original.layer : layer;
    copy->isTemplate = asTemplate;
    if (!asTemplate) copy->CountAsLiving();
    original.copy = copy;
    Pairs().push_back({&original, nullptr});

    copy->components.reserve(original.components.size());
    for (const auto& component : original.components) {
        Component& added = copy->Adopt(*component->info);
        added.enabled = component->enabled;
        component->copy = &added;
        Pairs().push_back({component.get(), &added});
    }
    copy->children.reserve(original.children.size());
    for (const SceneObject* child : original.children) {
        SceneObject& added = CopyTree(*child, asTemplate, layer);
        added.parent = copy;
        copy->children.push_back(&added);
    }
    return *copy;
}

void Cloner::CopyFields(const ClassInfo& info, void* to, const void* from) {
    for (const CopyStep& step : info.copySteps) {
        auto* target = static_cast<std::byte*>(to) + step.offset;
        const auto* source = static_cast<const std::byte*>(from) + step.offset;
        // Values with a type may contain references to redirect; the rest is copied as raw bytes.
        if (step.type) {
            CopyField(*step.type, target, source);
        } else {
            std::memcpy(target, source, step.size);
        }
    }
}

void Cloner::CopyField(const ValueType& type, void* to, const void* from) {
    switch (type.kind) {
        case ValueKind::ObjectRef:
        case ValueKind::ComponentRef:
            return CopyRef(*static_cast<RefId*>(to), *static_cast<const RefId*>(from));
        case ValueKind::Record:
            return CopyFields(type.record(), to, from);
        case ValueKind::List: {
            const std::size_t count = type.count(from);
            // Gives both lists the same length first, then copies each element by its type, so
            // that references in lists are redirected too.
            type.resize(to, count);
            for (std::size_t i = 0; i < count; ++i) {
                CopyField(*type.element(), type.at(to, i), type.at(const_cast<void*>(from), i));
            }
            return;
        }
        default:
            if (type.copy) type.copy(to, from);
    }
}

void Cloner::CopyRef(RefId& to, const RefId& from) {
    const RefTarget* target = from.Target();
    // A null reference, or one to something outside the copied tree, stays as it is.
    to = target && target->copy ? RefId(target->copy) : from;
}
