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

/// What an object keeps when it gets another parent: its position, angle and scale in the world, or its local ones.
enum class Keep : int { World, Local };

/// A node of the scene tree, with a name, a placement, children and components. Owned by its parent or, for a root, by
/// the scene.
class SceneObject final : public RefTarget {
public:
    /// Creates an active object below the parent; without a parent, at the root of the scene.
    static SceneObject& Create(std::string_view name, SceneObject* parent = nullptr);
    /// Creates the root of a new template. Objects that are created below it belong to the template. Destroy it like
    /// any other object.
    static SceneObject& CreateTemplate(std::string_view name);
    /// Copies an object or template with everything below it, and runs the copy's hooks. Without `parent`, the copy
    /// becomes a sibling of the original or, for a template, a root of the scene. Template objects on render layer 0
    /// get the parent's layer.
    SceneObject& Clone(SceneObject* parent = nullptr) const;
    /// Destroys the object at the end of the frame; until then it works as before.
    void Destroy();
    void DestroyNow();

    const std::string& Name() const { return name; }
    std::string NameInLog() const override { return name; }
    void SetName(std::string_view name);

    // --- tree
    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* parent, Keep keep);
    std::span<SceneObject* const> Children() const { return children; }
    std::size_t ChildCount() const { return children.size(); }
    SceneObject* Child(std::size_t index) const;
    /// Finds a child by its exact name or path ("A/B"), even if it is inactive.
    SceneObject* Child(std::string_view path) const;
    /// Index among the children of the parent, or among the scene's roots.
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetFirstSibling() { SetSiblingIndex(0); }
    void SetLastSibling();
    bool IsBelow(const SceneObject& ancestor) const;  ///< also true for the object itself

    // --- switches
    bool IsActive() const { return active; }              ///< as set by SetActive, even if an ancestor is inactive
    bool IsActiveInTree() const { return activeInTree; }  ///< the object and all its ancestors are active
    void SetActive(bool active);

    /// Number of the render layer (see draw/layers.h), which decides which cameras show the object.
    int Layer() const { return layer; }
    void SetLayer(int layer, bool withChildren = false);
    void SetLayer(std::string_view name, bool withChildren = false);

    /// Increased when a pool takes the object back, so that each `UseRef` to it becomes null.
    unsigned UseNumber() const { return useNumber; }
    void EndUse() { ++useNumber; }

    /// True for the objects of a template. They are outside of every scene: nothing draws them, and none of their hooks
    /// run except TreeChanged.
    bool IsTemplate() const { return isTemplate; }

    // --- placement: angles are in degrees, counter-clockwise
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
    float Angle() const;  ///< in degrees about z, in the world
    void SetAngle(float degrees);
    Vec3 Scale() const;  ///< in the world; negative on a mirrored axis
    void SetScale(Vec3 scale);
    Vec3 ToWorld(Vec3 local) const;
    Vec3 ToLocal(Vec3 world) const;

    /// Placement relative to Origin(), which all objects below one root share. Windows are so far from the world's zero
    /// point that world coordinates would be too imprecise.
    const Affine& Placement() const;
    Vec3 Origin() const;
    void SetOrigin(Vec3 origin);  ///< for roots only

    /// Box around the object and all active objects below it, in the object's space.
    Rect BoundsOfAll() const;

    // --- components
    template <class T>
    T& Add() {
        return static_cast<T&>(AddComponent(ClassOf<T>()));
    }
    Component& AddComponent(const ClassInfo& info);
    std::span<const std::unique_ptr<Component>> Components() const { return components; }

    /// Returns the object's first component that is a T or derives from T, or null if there is none.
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
    /// Returns the first component of this class on the object or below it, depth first. Skips inactive objects unless
    /// `withInactive` is set.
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
    /// Returns the nearest component of this class on the object or its ancestors.
    template <class T>
    T* GetAbove() const {
        for (const SceneObject* at = this; at; at = at->parent) {
            if (T* found = at->Get<T>()) return found;
        }
        return nullptr;
    }
    /// For the engine: call this when a component of the object starts a task, so that the task ends when the object is
    /// deactivated.
    void ExpectTasks() { hasTasks = true; }
    /// The object's rectangle if it is part of a canvas, else null.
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
    void Attach(SceneObject* newParent);  ///< adds the object as last child or root; call Life::Refresh afterwards
    void Detach();
    void TellLayout() const;  ///< makes the parent's layout run again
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
    /// True if a search for active objects includes this one. Objects of a template are never active in the tree, so
    /// only their own flag counts.
    bool IsInUse() const { return isTemplate ? active : activeInTree; }
    void MarkMoved();
    void UpdatePlacement() const;
    Affine LocalPlacement() const;
    void MoveInTree(Vec3 position);  ///< the position is relative to Origin(), which the whole tree shares
    /// Like Scale(), but the object's own angles count too: a turn of more than 90 degrees about x or y mirrors an
    /// axis.
    Vec3 ScaleForChildren() const;
    float TurningSense() const;
    void MoveTo(SceneObject* newParent);  ///< keeps the object's position, angle and scale in the world

    std::string name;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<std::unique_ptr<Component>> components;
    Rectangle* rectangle = nullptr;

    Vec3 localPosition, localAngles, localScale{1, 1, 1};
    mutable Affine placement;
    mutable Vec3 origin;
    mutable bool moved = true;  ///< true if `placement` is out of date here and in all objects below
    bool hearsPlace = false;    ///< a component overrides PlaceChanged
    bool hearsTree = false;     ///< a component overrides TreeChanged
    bool hasTasks = false;      ///< a component has started a task

    bool active = true;
    bool activeInTree = false;
    bool isTemplate = false;
    bool dying = false;
    int layer = 0;
    unsigned useNumber = 0;
};

/// Finds an object by its path, such as "Panel/Button", which begins with the name of one of `objects`. Returns null if
/// there is none.
SceneObject* FindByPath(std::span<SceneObject* const> objects, std::string_view path, bool onlyActive = false);

/// Reference to a pooled object. It is null after the pool has taken the object back.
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
