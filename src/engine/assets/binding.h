#pragma once

class Component;
class SceneObject;
struct Field;

/// Sets a public reference field to the object with the field's name, or to a component of that object. Searches the
/// component's own object and all below it, ignoring case. Returns false if nothing fits. Does nothing and returns true
/// if the field is not a public reference.
bool BindField(Component& component, const Field& field);
/// Like above, but without a search: `named` is the object with the field's name, or null if there is none.
bool BindField(Component& component, const Field& field, SceneObject* named);
/// Returns true if a reference field points to nothing.
bool IsFieldEmpty(const Component& component, const Field& field);
/// Calls `BindField` for all fields. Needed only for components that were not created by a layout.
void BindByName(Component& component);
