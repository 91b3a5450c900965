#pragma once

#include <boost/json/fwd.hpp>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Component;
class SceneObject;
class Template;
struct Field;

/// Builds a tree of objects from a layout file and the layouts that it uses. Sets the components' fields after creating
/// all objects, because a field may refer to any of them. Logs errors in the files, and builds the rest.
class TemplateBuilder {
public:
    static SceneObject& Build(const Template& layout);

private:
    /// A layout that is used in the tree. References in it are looked up below its root object, `top`.
    struct Source {
        std::string file;
        std::shared_ptr<const boost::json::value> layout;
        SceneObject* top;
    };
    struct Assignment {
        Component* component;
        const Field* field;
        const boost::json::value* value;
        const Source* source;
    };

    void Place(const Template& layout, SceneObject& object);
    void Apply(const boost::json::object& layout, SceneObject& object, const Source& source);
    void ApplyMember(std::string_view key, const boost::json::value& value, SceneObject& object, const Source& source);
    void PlaceNamed(const boost::json::value& name, SceneObject& object);
    void ApplyStyles(const boost::json::value& names, SceneObject& object, const Source& source);
    void AddChildren(const boost::json::value& children, SceneObject& object, const Source& source);
    void ChangeInner(const boost::json::value& changes, SceneObject& object, const Source& source);
    void AddComponents(std::string_view className, const boost::json::value& value, SceneObject& object,
                       const Source& source);
    void AddValues(Component& component, const boost::json::value& values, const Source& source);

    void LoadAssets() const;
    void Assign();
    void Bind(SceneObject& object);

    static void Report(const Source& source, const SceneObject& object, std::string_view problem);

    std::vector<std::unique_ptr<Source>> sources;
    std::vector<Assignment> assignments;
    std::set<std::pair<const Component*, const Field*>> authored;
    int objects = 0;
    int styleDepth = 0;
};
