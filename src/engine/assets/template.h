#pragma once

#include <boost/json/fwd.hpp>

#include "engine/assets/asset.h"
#include "engine/scene/object.h"

/// A tree of objects outside every scene, read from a layout file (content/windows/README.md describes the format).
/// The player only ever sees copies of it. Its fields can be read and set like those of any object, and later copies
/// carry what was set.
class Template : public Asset {
public:
    explicit Template(std::shared_ptr<const boost::json::value> layout);
    ~Template() override;

    /// Built at the first call, which must come from the main thread.
    SceneObject& Root() const;
    /// A living copy: below the parent, or at the root of the scene.
    SceneObject& Create(SceneObject* parent = nullptr) const { return Root().Clone(parent); }
    /// Component of the root object.
    template <class T>
    T* Get() const {
        return Root().Get<T>();
    }

private:
    friend class TemplateBuilder;
    std::shared_ptr<const boost::json::value> layout;
    mutable SceneObject* root = nullptr;
};
