#pragma once

#include "engine/base/ref.h"

class Component;
class SceneObject;
struct ClassInfo;
struct ValueType;

/// Copies an object with everything below it, and the fields of its components that BOOST_DESCRIBE_CLASS lists.
/// References between copied objects and components point to the copies.
class Cloner {
public:
    /// Returns a copy that has no parent and whose hooks have not run. Objects on render layer 0 get `layer` instead.
    static SceneObject& Copy(const SceneObject& original, bool asTemplate, int layer);

private:
    static SceneObject& CopyTree(const SceneObject& original, bool asTemplate, int layer);
    static void CopyFields(const ClassInfo& info, void* to, const void* from);
    static void CopyField(const ValueType& type, void* to, const void* from);
    static void CopyRef(RefId& to, const RefId& from);
};
