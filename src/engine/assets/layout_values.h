#pragma once

#include <string_view>

#include "engine/base/json.h"

class SceneObject;

/// Finds an object by name or path ("row/icon"), ignoring letter case. Searches depth-first, beginning with `start`
/// itself. Returns null if there is none.
SceneObject* FindBelow(SceneObject& start, std::string_view path);

/// Reads the values that only layouts have, such as names of colours and assets, references to objects, and method
/// calls.
class LayoutValues : public JsonFields {
public:
    /// Looks up names of objects first in `object` and below it, then in the whole layout, whose root object is
    /// `layout`.
    LayoutValues(SceneObject& object, SceneObject& layout) : object(object), layout(layout) {}

protected:
    bool ReadSpecial(void* value, const ValueType& type, const boost::json::value& json) override;

private:
    SceneObject& FindObject(std::string_view path) const;
    void ReadComponent(void* value, const ValueType& type, std::string_view path) const;
    void ReadAssetRef(void* value, const ValueType& type, const boost::json::value& json) const;
    void ReadCurve(void* value, std::string_view name) const;
    void ReadCall(void* value, std::string_view text) const;

    SceneObject& object;
    SceneObject& layout;
};
