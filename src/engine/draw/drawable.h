#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>

#include "engine/draw/geometry.h"
#include "engine/draw/material.h"
#include "engine/scene/component.h"

enum class Change : std::uint8_t;

/// Base class of everything visible: sprites, meshes, skeletons, particles, images and labels. A drawable whose object
/// has a `Rectangle` is drawn as part of the canvas around it, in tree order, unless its sorting layer or order is set.
/// All other drawables are sorted individually.
class Drawable : public Component {
public:
    Drawable();
    ~Drawable() override;

    /// Appends the drawable's triangles to `out`, in the colour GetColor(). `place` maps points from local space to
    /// vertex positions. Not called in every frame: call `MarkChanged` when the triangles must be built again. The
    /// renderer applies material, group alpha and clipping later.
    virtual void Build(Geometry& out, const Affine& place) = 0;
    /// If the drawable is a single rectangle that shows a whole picture, returns the rectangle in local space. The
    /// renderer can then move it without calling `Build` again.
    virtual std::optional<Rect> Quad() const { return std::nullopt; }
    /// Returns the bounding box in local space.
    virtual Rect LocalBounds() const = 0;

    Color GetColor() const { return color; }
    void SetColor(Color color);  ///< costs nothing if the colour stays the same
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { SetColor({color.r, color.g, color.b, alpha}); }
    /// True unless hidden by `SetVisible`. To be shown, the drawable must also be enabled, and its object active.
    bool IsVisible() const { return visible; }
    void SetVisible(bool visible);

    int SortingLayer() const { return sortingLayer; }
    int SortingOrder() const { return sortingOrder; }
    void SetSorting(int layer, int order);
    void SetSortingLayer(std::string_view name);
    void SetSortingOrder(int order) { SetSorting(sortingLayer, order); }
    /// True if the drawable is sorted on its own instead of being drawn as part of a canvas.
    bool StandsAlone() const;

    /// Null restores the default.
    void SetMaterial(std::shared_ptr<Material> material);
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    /// Sets a material value such as "_Hue" for this drawable only. Pooled objects keep the value when they are reused.
    void SetValue(std::string_view name, float value) { SetValue(name, Vec4{value, 0, 0, 0}); }
    void SetValue(std::string_view name, Vec4 value);
    /// Returns the drawable's own value or, if it has none, the material's.
    Vec4 GetValue(std::string_view name) const { return GetValue(FindMaterialValue(name)); }
    Vec4 GetValue(MaterialValue value) const;

    /// Returns a serial number, which is larger for newer drawables. If layer, order and depth are equal, the newer
    /// drawable is in front.
    std::uint32_t Age() const { return serial; }

    /// The axis-aligned box around the drawable in world space; also valid while the drawable is inactive.
    Rect WorldBounds() const;

    /// Call after changing anything that Build reads.
    void MarkChanged();

    void TurnedOn() override;
    void TurnedOff() override;
    void PlaceChanged() override;

protected:
    Color color;
    int sortingLayer = 0;
    int sortingOrder = 0;
    bool visible = true;
    std::shared_ptr<Material> material;

private:
    friend class Renderer;
    friend class DrawList;
    void Mark(Change change);

    std::unique_ptr<MaterialValues> values;  ///< material values set for this drawable only; may be null
    std::uint32_t number = 0;                ///< index in Visible::items; 0 while switched off
    std::uint32_t serial;                    ///< see Age()
    int layer = 0;                           ///< the object's render layer at the last PlaceChanged

    BOOST_DESCRIBE_CLASS(Drawable, (Component), (color, sortingLayer, sortingOrder, visible, material), (), ())
};
