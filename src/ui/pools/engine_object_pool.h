#pragma once

#include "engine/assets/template.h"
#include "engine/scene/object.h"
#include "ui/pools/generic_pool.h"

/// Interface of the pools that keep their unused objects below a parent object.
class ITranformParent {
public:
    virtual SceneObject* Parent() const = 0;
    virtual void SetParent(SceneObject* parent) = 0;

protected:
    ~ITranformParent() = default;
};

/// A pool of scene objects, or of components on them. They are copies of one template and have its name. Callers set
/// the parent and the position of each object that they take.
template <class T>
class EngineObjectPool : public GenericPool<T, Ref<T>> {
public:
    explicit EngineObjectPool(T* templateObject) : templateObject(templateObject) {}
    explicit EngineObjectPool(std::shared_ptr<Template> layout)
        : templateObject(layout ? PartOf(layout->Root()) : nullptr), layout(std::move(layout)) {}

    Ref<T> CreateInstance() override { return PartOf(ObjectOf(*templateObject).Clone(home.Get())); }

protected:
    static SceneObject& ObjectOf(T& item) {
        if constexpr (std::is_same_v<T, SceneObject>) {
            return item;
        } else {
            return item.Object();
        }
    }
    static T* PartOf(SceneObject& object) {
        if constexpr (std::is_same_v<T, SceneObject>) {
            return &object;
        } else {
            return object.Get<T>();
        }
    }
    void EndUse(T& item) override { ObjectOf(item).EndUse(); }
    std::string NameOf(T& item) const override { return ObjectOf(item).Name(); }

    Ref<T> templateObject;
    Ref<SceneObject> home;  ///< the parent of new copies

private:
    std::shared_ptr<Template> layout;  ///< keeps the template alive
};

/// A pool that keeps its unused items inactive, as children of a scene object of its own.
template <class T>
class RestingPool : public EngineObjectPool<T>, public ITranformParent {
public:
    /// Takes an item from the pool without activating it.
    Ref<T> GetInstanceActiveFalse() {
        const Ref<T> item = this->Take();
        MoveHome(*item);
        return item;
    }
    /// Destroys the unused items.
    void Clear() override {
        for (const Ref<T>& item : this->GetPoolData()) {
            if (item) this->ObjectOf(*item).Destroy();
        }
        EngineObjectPool<T>::Clear();
    }

    SceneObject* Parent() const override { return this->home.Get(); }
    void SetParent(SceneObject* parent) override { this->home = parent; }

protected:
    template <class Pattern>
    RestingPool(Pattern pattern, SceneObject* parent) : EngineObjectPool<T>(std::move(pattern)) {
        const T* original = this->templateObject.Get();
        this->home = &SceneObject::Create(original ? this->ObjectOf(*this->templateObject).Name() : "");
        if (parent) this->home->SetParent(parent, Keep::World);
    }
    void MoveHome(T& item) { this->ObjectOf(item).SetParent(Parent(), Keep::Local); }
    void Park(T& item) override {
        MoveHome(item);
        this->ObjectOf(item).SetActive(false);
    }
};
