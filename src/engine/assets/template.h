#pragma once

#include <boost/json/fwd.hpp>

#include "engine/assets/asset.h"
#include "engine/scene/object.h"

/// A tree of objects from a layout file, which can be copied into the scene. Changes to the template appear in all
/// later copies. The format is described in content/windows/README.md.
class Template : public Asset {
public:
    explicit Template(std::shared_ptr<const boost::json::value> layout);
    ~Template() override;

    /// Returns the root object. The first call builds the tree, and must be made on the main thread.
    SceneObject& Root() const;
    /// Creates a copy in the scene, below `parent` or, if that is null, at the root.
    SceneObject& Create(SceneObject* parent = nullptr) const { return Root().Clone(parent); }
    /// Returns a component of the root object.
    template <class T>
    T* Get() const {
        return Root().Get<T>();
    }

private:
    friend class TemplateBuilder;
    std::shared_ptr<const boost::json::value> layout;
    mutable SceneObject* root = nullptr;
};
