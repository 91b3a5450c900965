#pragma once

#include "engine/base/ref.h"

class Component;
class SceneObject;
struct ClassInfo;
struct ValueType;

/// Copies an object with its subtree and the listed fields. References inside the subtree point into the copy.
class Cloner {
public:
    /// A copy without a parent, which no hook has seen yet. Whatever has no render layer of its own takes the given
    /// one.
    static SceneObject& Copy(const SceneObject& original, bool asTemplate, int layer);

private:
    static SceneObject& CopyTree(const SceneObject& original, bool asTemplate, int layer);
    static void CopyFields(const ClassInfo& info, void* to, const void* from);
    static void CopyField(const ValueType& type, void* to, const void* from);
    static void CopyRef(RefId& to, const RefId& from);
};
