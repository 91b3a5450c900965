#pragma once

#include "engine/base/ref.h"

class Component;
class SceneObject;
struct ClassInfo;
struct ValueType;

/// Copies an object with its whole subtree and the described fields of its components. Where the original refers to an
/// object in the subtree, the copy refers to the copy of that object.
class Cloner {
public:
    /// Returns a copy without a parent, before any hook has run. Objects without a render layer of their own get the
    /// given one.
    static SceneObject& Copy(const SceneObject& original, bool asTemplate, int layer);

private:
    static SceneObject& CopyTree(const SceneObject& original, bool asTemplate, int layer);
    static void CopyFields(const ClassInfo& info, void* to, const void* from);
    static void CopyField(const ValueType& type, void* to, const void* from);
    static void CopyRef(RefId& to, const RefId& from);
};
