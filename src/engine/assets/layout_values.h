#pragma once

#include <string_view>

#include "engine/base/json.h"

class SceneObject;

/// Finds an object by name or path ("row/icon"), letter case ignored: the first one in depth-first order, the start
/// itself included. Null when there is none.
SceneObject* FindBelow(SceneObject& start, std::string_view path);

/// Reads the values that only layouts have: colours by name, assets, references to objects of the layout, calls.
class LayoutValues : public JsonFields {
public:
    /// Names are looked up below the object first, then in its whole layout.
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
