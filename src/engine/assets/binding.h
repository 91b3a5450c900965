#pragma once

class Component;
class SceneObject;
struct Field;

/// Sets a reference field to the first object that has the field's name, or to the matching component on that object.
/// Searches the component's own object and all below it, and ignores letter case. If there is no such object, returns
/// false and leaves the field as it is. For fields that are private or hold no reference, does nothing and returns
/// true.
bool BindField(Component& component, const Field& field);
/// Like `BindField` above, for callers that have already looked up the object with the field's name. Pass this object
/// as `named`, or null if there is none.
bool BindField(Component& component, const Field& field, SceneObject* named);
/// Returns true if a reference field points to nothing.
bool IsFieldEmpty(const Component& component, const Field& field);
/// Binds all reference fields of a component that was not created by a layout.
void BindByName(Component& component);
