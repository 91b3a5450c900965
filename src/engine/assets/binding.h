#pragma once

class Component;
class SceneObject;
struct Field;

/// Gives a reference field the object of its name, or the fitting component on it: the first one on or below the
/// component's object, letter case ignored. False when there is none; the field then keeps its value. Fields that hold
/// something else, or that are not for layouts, need no binding.
bool BindField(Component& component, const Field& field);
/// Binds the field to an object that the caller has looked up; null when there is none.
bool BindField(Component& component, const Field& field, SceneObject* named);
/// Whether a reference field holds nothing.
bool IsFieldEmpty(const Component& component, const Field& field);
/// All reference fields of a component that was not made by a template.
void BindByName(Component& component);
