/*
 * Builds and rearranges the scene tree and attaches components to its objects. Roots have no
 * parent and stand in `RootList`, and `Siblings` hides that difference from the functions that
 * add, remove or reorder. Changes of parent or activity update the links and flags first, then
 * call Life::Refresh to run hooks, and finally report the changed tree to the ancestors.
 */
#include "engine/scene/object.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/base/log.h"
#include "engine/draw/layers.h"
#include "engine/scene/cloner.h"
#include "engine/scene/component.h"
#include "engine/scene/life.h"
#include "engine/scene/scene.h"
#include "engine/ui/rectangle.h"

namespace {
std::vector<SceneObject*>& RootList() {
    static auto* roots = new std::vector<SceneObject*>;
    return *roots;
}
}  // namespace

std::span<SceneObject* const> Scene::Roots() {
    return RootList();
}

SceneObject& SceneObject::Create(std::string_view name, SceneObject* parent) {
    auto* object = new SceneObject;
    object->name = name;
    // Attach copies the parent's template flag, so it must come before the test that decides
    // whether the object is counted.
    object->Attach(parent);
    // Adopt runs no hooks; the rectangle gets them from the Refresh of the whole object below.
    if (parent && parent->rectangle) object->Adopt(ClassOf<Rectangle>());
    if (!object->isTemplate) object->CountAsLiving();
    Life::Refresh(*object);
    Life::TellTreeChanged(parent);
    return *object;
}

// The root of a template is not attached, so it is missing from `RootList` and no walk over the
// scene's roots meets it.
SceneObject& SceneObject::CreateTemplate(std::string_view name) {
    auto* object = new SceneObject;
    object->name = name;
    object->isTemplate = true;
    return *object;
}

SceneObject::~SceneObject() {
    // Deletes the branch without hooks or unlinking; Life::DestroyNow has run the hooks for all of
    // it beforehand.
    for (SceneObject* child : children) delete child;
}

SceneObject& SceneObject::Clone(SceneObject* newParent) const {
    // Without a new parent, a template yields null and the copy becomes a root, while an ordinary
    // object yields its own parent.
    SceneObject* target = newParent || isTemplate ? newParent : parent;
    // Objects of a template that are on render layer 0 get the new parent's layer.
    const int layerAround = isTemplate && target ? target->layer : 0;
    SceneObject& copy = Cloner::Copy(*this, target && target->isTemplate, layerAround);
    copy.Attach(target);
    // Attach has just set the origin of the new root to zero.
    if (!target) copy.origin = origin;
    Life::Refresh(copy);
    Life::TellTreeChanged(target);
    return copy;
}

void SceneObject::Destroy() {
    Life::DestroyLater(*this);
}

void SceneObject::DestroyNow() {
    Life::DestroyNow(*this);
}

void SceneObject::SetName(std::string_view newName) {
    name = newName;
}

// --- tree

std::vector<SceneObject*>& SceneObject::Siblings() const {
    return parent ? parent->children : RootList();
}

void SceneObject::Attach(SceneObject* newParent) {
    // Must be set first, because `Siblings` picks the list by it.
    parent = newParent;
    if (parent) {
        isTemplate = parent->isTemplate;
    } else {
        origin = {};
    }
    Siblings().push_back(this);
    MarkMoved();
    if (rectangle) rectangle->ParentWasSet();
    TellLayout();
}

void SceneObject::TellLayout() const {
    if (parent && parent->rectangle) parent->rectangle->ChildrenChanged();
}

void SceneObject::Detach() {
    auto& siblings = Siblings();
    // Searches from the end. In A, B, C the reverse iterator found for B has its base at C, so the
    // erase steps once further to get B. The root of a template is in no list, and then nothing is
    // erased.
    const auto found = std::find(siblings.rbegin(), siblings.rend(), this);
    if (found != siblings.rend()) siblings.erase(std::next(found).base());
    TellLayout();
    // Clears `parent` before the old ancestors are told; TellLayout above still needed it.
    Life::TellTreeChanged(std::exchange(parent, nullptr));
}

void SceneObject::SetParent(SceneObject* newParent, Keep keep) {
    if (newParent == parent) return;
    // IsBelow is also true for the object itself, so this refuses both a cycle and an object as
    // its own parent.
    if (newParent && newParent->IsBelow(*this)) throw std::logic_error("An object cannot stand below itself: " + name);
    // Attach changes the template flag of the moved object only, so crossing the border would
    // leave its children with the wrong one. No parent counts as outside a template.
    if (isTemplate != (newParent && newParent->isTemplate))
        throw std::logic_error("Clone a template instead of moving it: " + name);
    if (keep == Keep::World) {
        MoveTo(newParent);
    } else {
        Detach();
        Attach(newParent);
    }
    // The new parent may differ from the old one in being active, which turns the moved branch on
    // or off.
    Life::Refresh(*this);
    Life::TellTreeChanged(newParent);
}

SceneObject* SceneObject::Child(std::size_t index) const {
    return index < children.size() ? children[index] : nullptr;
}

SceneObject* SceneObject::Child(std::string_view path) const {
    return FindByPath(children, path);
}

// Matches the part before the first slash and searches the children for the rest: "Panel/Button"
// looks for "Panel", then for "Button" below it. If several objects share a name, the search goes
// on to the next when the rest of the path is not found below the first. `onlyActive` tests the
// own flag of each object on the path.
SceneObject* FindByPath(std::span<SceneObject* const> objects, std::string_view path, bool onlyActive) {
    const auto slash = path.find('/');
    for (SceneObject* object : objects) {
        if (object->Name() != path.substr(0, slash) || (onlyActive && !object->IsActive())) continue;
        SceneObject* found =
            slash == path.npos ? object : FindByPath(object->Children(), path.substr(slash + 1), onlyActive);
        if (found) return found;
    }
    return nullptr;
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    const auto from = std::find(siblings.begin(), siblings.end(), this);
    // An index outside the list is moved to the nearest end.
    const auto to = siblings.begin() + std::clamp<std::ptrdiff_t>(index, 0, std::ssize(siblings) - 1);
    if (from == to) return;
    if (from < to) {
        // Shifts the objects in between by one place: in A, B, C, D, moving B to index 3 gives A,
        // C, D, B. The other branch does the reverse, so moving D to index 1 gives A, D, B, C.
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
    TellLayout();
    Life::TellTreeChanged(parent);
}

void SceneObject::SetLastSibling() {
    SetSiblingIndex(static_cast<int>(Siblings().size()) - 1);
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    const SceneObject* at = this;
    while (at && at != &ancestor) at = at->parent;
    return at != nullptr;
}

// Below an inactive ancestor only the flag changes and Refresh finds nothing to do; the flag takes
// effect when the ancestor is activated.
void SceneObject::SetActive(bool now) {
    if (active == now) return;
    active = now;
    TellLayout();
    Life::Refresh(*this);
    Life::TellTreeChanged(parent);
}

void SceneObject::SetLayer(int newLayer, bool withChildren) {
    if (layer != newLayer) {
        layer = newLayer;
        // A change of layer is reported through PlaceChanged, like a movement.
        Life::TellMoved(*this);
    }
    if (!withChildren) return;
    // Children are visited even if this object already had the layer, because theirs may differ.
    for (SceneObject* child : children) child->SetLayer(newLayer, true);
}

void SceneObject::SetLayer(std::string_view layerName, bool withChildren) {
    const int number = RenderLayers().Number(layerName);
    // An unknown name is logged and leaves all layers as they were.
    if (number < 0) return LogError("There is no render layer " + std::string(layerName), this);
    SetLayer(number, withChildren);
}

// --- components

Component& SceneObject::AddComponent(const ClassInfo& info) {
    if (!info.create) throw std::logic_error("The class " + info.name + " is abstract and cannot be added to " + name);
    if (info.isRectangle && rectangle) return *rectangle;  // an object in a canvas already has a rectangle
    Component& component = Adopt(info);
    if (info.isRectangle) rectangle->LocalPositionWasSet();
    Life::Refresh(component);
    return component;
}

// Creates and links a component without running its hooks, so the caller must call Life::Refresh
// afterwards. The object takes ownership.
Component& SceneObject::Adopt(const ClassInfo& info) {
    Component& component = *components.emplace_back(info.create());
    component.object = this;
    component.info = &info;
    // The object's flags sum up those of its components, so that TellTreeChanged can pass over
    // objects where nothing listens.
    hearsPlace |= info.hearsPlace;
    hearsTree |= info.hearsTree;
    if (info.isRectangle) {
        rectangle = static_cast<Rectangle*>(&component);
        TellLayout();
    }
    return component;
}
