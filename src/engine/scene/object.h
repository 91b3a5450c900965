#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/fields.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class Component;
class Rectangle;

template <class T>
T* As(Component& component);

/// What stays the same when an object gets another parent: its place in the world, or its local values.
enum class Keep : int { World, Local };

/// A node of the scene tree: name, switches, place, children and components. Owned by its parent or its scene.
class SceneObject final : public RefTarget {
public:
    /// A new, active object: below the parent, or at the root of the active scene.
    static SceneObject& Create(std::string_view name, SceneObject* parent = nullptr);
    /// The root of a new template. What is created below it belongs to the template; destroy it as usual.
    static SceneObject& CreateTemplate(std::string_view name);
    /// Copy of a template or a living object with its whole subtree, below the given parent, else beside its original
    /// (a template's: at the scene root). Hooks run inside the call. Parts of a template without a render layer of
    /// their own take the parent's.
    SceneObject& Clone(SceneObject* parent = nullptr) const;
    /// At the end of the frame; until then the object works as before.
    void Destroy();
    void DestroyNow();

    const std::string& Name() const { return name; }
    void SetName(std::string_view name);

    // --- tree
    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* parent, Keep keep);
    std::span<SceneObject* const> Children() const { return children; }
    std::size_t ChildCount() const { return children.size(); }
    SceneObject* Child(std::size_t index) const;
    /// By exact name or path ("A/B"), inactive ones included.
    SceneObject* Child(std::string_view path) const;
    /// Place among the children of its parent, or among the roots.
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling();
    bool IsBelow(const SceneObject& ancestor) const;  ///< the object itself counts

    // --- switches
    bool IsActive() const { return active; }              ///< the object's own flag
    bool IsActiveInTree() const { return activeInTree; }  ///< it and all its ancestors
    void SetActive(bool active);

    /// Number of the render layer (see draw/layers.h); cameras choose by it.
    int Layer() const { return layer; }
    void SetLayer(int layer, bool withChildren = false);
    void SetLayer(std::string_view name, bool withChildren = false);

    /// Raised by pools when they take the object back, so that `UseRef` notices reuse.
    unsigned UseNumber() const { return useNumber; }
    void EndUse() { ++useNumber; }

    /// Belongs to a template: outside every scene, its hooks never run, nothing draws it.
    bool IsTemplate() const { return isTemplate; }

    // --- place: degrees, counter-clockwise; a turn about x or y shows as a squash
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    void SetLocalX(float x);
    void SetLocalY(float y);
    void SetLocalZ(float z);
    Vec3 LocalAngles() const { return localAngles; }
    void SetLocalAngles(Vec3 degrees);
    Vec3 LocalScale() const { return localScale; }
    void SetLocalScale(Vec3 scale);
    Vec3 Position() const;
    void SetPosition(Vec3 position);
    float Angle() const;  ///< in the world, about z
    void SetAngle(float degrees);
    Vec3 Scale() const;  ///< in the world, signs of mirrored ancestors included
    void SetScale(Vec3 scale);
    Vec3 ToWorld(Vec3 local) const;
    Vec3 ToLocal(Vec3 world) const;

    /// Placement relative to the origin of the object's tree. Windows live in a tree whose origin is far away, so
    /// everything near them is computed without that distance, which would cost precision.
    const Affine& Placement() const;
    Vec3 Origin() const;
    void SetOrigin(Vec3 origin);  ///< roots only

    /// Box around the object and all its children, in its own space.
    Rect BoundsOfAll() const;

    // --- components
    template <class T>
    T& Add() {
        return static_cast<T&>(AddComponent(ClassOf<T>()));
    }
    Component& AddComponent(const ClassInfo& info);
    std::span<const std::unique_ptr<Component>> Components() const { return components; }

    /// First component of this class, base class or interface on the object; null when there is none.
    template <class T>
    T* Get() const {
        for (const auto& component : components) {
            if (T* found = As<T>(*component)) return found;
        }
        return nullptr;
    }
    template <class T>
    T& GetOrAdd() {
        T* found = Get<T>();
        return found ? *found : Add<T>();
    }
    /// First one on the object or below it, depth first; inactive objects only on request.
    template <class T>
    T* GetBelow(bool withInactive = false) const {
        if (!withInactive && !IsInUse()) return nullptr;
        if (T* found = Get<T>()) return found;
        for (const SceneObject* child : children) {
            if (T* found = child->GetBelow<T>(withInactive)) return found;
        }
        return nullptr;
    }
    template <class T>
    std::vector<T*> GetAllBelow(bool withInactive = false) const {
        std::vector<T*> found;
        CollectBelow(found, withInactive);
        return found;
    }
    /// Nearest one on the object or its ancestors.
    template <class T>
    T* GetAbove() const {
        for (const SceneObject* at = this; at; at = at->parent) {
            if (T* found = at->Get<T>()) return found;
        }
        return nullptr;
    }
    /// For the engine: a component here has started a task, which ends when the object is deactivated.
    void ExpectTasks() { hasTasks = true; }
    /// The object's rectangle when it stands in a canvas, else null.
    Rectangle* GetRectangle() const { return rectangle; }

    ~SceneObject() override;

private:
    friend class Component;
    friend class Life;
    friend class Scene;
    friend class Rectangle;
    friend class TemplateBuilder;
    friend class Cloner;
    SceneObject() = default;
    void Attach(SceneObject* newParent);  ///< as last child or root, without hooks
    void Detach();
    void TellLayout() const;  ///< the layout around it must run again
    std::vector<SceneObject*>& Siblings() const;
    static void CountAsLiving();
    Component& Adopt(const ClassInfo& info);

    template <class T>
    void CollectBelow(std::vector<T*>& found, bool withInactive) const {
        if (!withInactive && !IsInUse()) return;
        for (const auto& component : components) {
            if (T* match = As<T>(*component)) found.push_back(match);
        }
        for (const SceneObject* child : children) child->CollectBelow(found, withInactive);
    }
    /// For look-ups; in a template each object's own flag counts.
    bool IsInUse() const { return isTemplate ? active : activeInTree; }
    void MarkMoved();
    void UpdatePlacement() const;
    Affine LocalPlacement() const;
    void MoveInTree(Vec3 position);  ///< relative to the origin
    Vec3 ScaleForChildren() const;   ///< mirroring by turns about x and y included
    float TurningSense() const;
    void MoveTo(SceneObject* newParent);  ///< with its place in the world

    std::string name;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<std::unique_ptr<Component>> components;
    Rectangle* rectangle = nullptr;

    Vec3 localPosition, localAngles, localScale{1, 1, 1};
    mutable Affine placement;
    mutable Vec3 origin;
    mutable bool moved = true;  ///< the placement is out of date; then everything below is, too
    bool hearsPlace = false;    ///< a component here wants PlaceChanged
    bool hearsTree = false;     ///< a component here wants TreeChanged
    bool hasTasks = false;      ///< a component here has started frame tasks

    bool active = true;
    bool activeInTree = false;
    bool isTemplate = false;
    bool dying = false;
    int layer = 0;
    unsigned useNumber = 0;
};

/// Handle to a pooled object that also notices reuse: reads as none after the pool has taken the object back.
class UseRef {
public:
    UseRef() = default;
    UseRef(SceneObject* object) : object(object), useNumber(object ? object->UseNumber() : 0) {}
    SceneObject* Get() const {
        SceneObject* found = object.Get();
        return found && found->UseNumber() == useNumber ? found : nullptr;
    }
    explicit operator bool() const { return Get() != nullptr; }
    SceneObject* operator->() const { return Get() ? &*object : &*Ref<SceneObject>(); }

private:
    Ref<SceneObject> object;
    unsigned useNumber = 0;
};
