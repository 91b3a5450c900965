/*
 * Enters a drawable in `Visible` while it is on and reports there what kind of change happened to
 * it. The setters that report changes do so only if the value really differs. `Mark` does nothing
 * while `number` is 0, so a drawable can be set up before it is switched on.
 */
#include "engine/draw/drawable.h"

#include "engine/draw/layers.h"
#include "engine/draw/renderer.h"
#include "engine/draw/triangles/visible.h"
#include "engine/scene/register.h"

template class RegisterClass<Drawable>;

Drawable::Drawable() : serial(Renderer::NextSerial()) {}

Drawable::~Drawable() = default;

void Drawable::TurnedOn() {
    number = Visible::Get().Add(Object(), this);
}

void Drawable::TurnedOff() {
    Visible::Get().Remove(number);
    number = 0;
}

void Drawable::Mark(Change change) {
    if (number != 0) Visible::Get().Mark(number, change);
}

void Drawable::PlaceChanged() {
    // Compares with the remembered layer before updating it: moving to another render layer is
    // reported as a change of order, not just of place.
    Mark(layer == Object().Layer() ? Change::Place : Change::Order);
    layer = Object().Layer();
}

void Drawable::MarkChanged() {
    Mark(Change::Look);
}

void Drawable::SetColor(Color newColor) {
    if (color == newColor) return;
    color = newColor;
    MarkChanged();
}

void Drawable::SetVisible(bool now) {
    if (visible == now) return;
    visible = now;
    Mark(Change::Order);
}

void Drawable::SetSorting(int layer, int order) {
    if (sortingLayer == layer && sortingOrder == order) return;
    sortingLayer = layer, sortingOrder = order;
    Mark(Change::Order);
}

void Drawable::SetSortingLayer(std::string_view name) {
    SetSorting(SortingLayers().Known(name), sortingOrder);
}

bool Drawable::StandsAlone() const {
    // Layer 0 with order 0 counts as not set, so a drawable with a rectangle then stays part of
    // its canvas.
    return !Object().GetRectangle() || sortingLayer != 0 || sortingOrder != 0;
}

void Drawable::SetMaterial(std::shared_ptr<Material> newMaterial) {
    if (material == newMaterial) return;
    material = std::move(newMaterial);
    MarkChanged();
}

void Drawable::SetValue(std::string_view name, Vec4 value) {
    if (!values) values = std::make_unique<MaterialValues>();
    if (values->Set(FindMaterialValue(name), value)) MarkChanged();
}

Vec4 Drawable::GetValue(MaterialValue value) const {
    // Stands in for a missing material, so the lookup then returns a default material's value.
    static const Material plain;
    const Vec4* own = values ? values->Find(value) : nullptr;
    return own ? *own : (material ? *material : plain).GetValue(value);
}

Rect Drawable::WorldBounds() const {
    const Rect box = LocalBounds();
    const Affine& place = Object().Placement();
    const Vec2 half = box.Size() / 2, middle = place.Apply(box.Center()) + Object().Origin().XY();
    // The absolute values give the reach for any rotation or mirroring. Half sizes of 2 and 1,
    // turned by 90 degrees, give 0 * 2 + 1 * 1 = 1 across and 1 * 2 + 0 * 1 = 2 up.
    const Vec2 reach{std::abs(place.a) * half.x + std::abs(place.c) * half.y,
                     std::abs(place.b) * half.x + std::abs(place.d) * half.y};
    return {middle.x - reach.x, middle.y - reach.y, 2 * reach.x, 2 * reach.y};
}
