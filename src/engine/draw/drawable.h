#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>

#include "engine/draw/geometry.h"
#include "engine/draw/material.h"
#include "engine/scene/component.h"

enum class Change : std::uint8_t;

/// Base class of everything visible: sprites, meshes, skeletons, particles, images and labels. A drawable below a
/// canvas is drawn as part of the canvas, in tree order, unless it has a sorting layer or order of its own. All other
/// drawables are sorted individually.
class Drawable : public Component {
public:
    Drawable();
    ~Drawable() override;

    /// Appends the drawable's triangles to `out`, in the colour GetColor(). `place` maps points from local space to
    /// vertex positions. Called only if the drawable has changed. The renderer applies material, group alpha and
    /// clipping later.
    virtual void Build(Geometry& out, const Affine& place) = 0;
    /// Returns the rectangle in local space that the whole picture fills, if the drawable consists of nothing else. The
    /// renderer can then move it without calling `Build` again.
    virtual std::optional<Rect> Quad() const { return std::nullopt; }
    /// The box in local space, for picking, view tests and bounds.
    virtual Rect LocalBounds() const = 0;

    Color GetColor() const { return color; }
    void SetColor(Color color);  ///< costs nothing if the colour stays the same
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { SetColor({color.r, color.g, color.b, alpha}); }
    /// The drawable's own switch. A drawable is shown only if this is on, its component is enabled and its object is
    /// active.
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
    /// Sets a material value such as "_Hue" for this drawable only. It can be read back, and is kept when the object
    /// returns to its pool.
    void SetValue(std::string_view name, float value) { SetValue(name, Vec4{value, 0, 0, 0}); }
    void SetValue(std::string_view name, Vec4 value);
    /// Returns the drawable's own value or, if it has none, the material's.
    Vec4 GetValue(std::string_view name) const { return GetValue(FindMaterialValue(name)); }
    Vec4 GetValue(MaterialValue value) const;

    /// Decides between drawables with equal layer, order and depth: the one with the larger number is in front.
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

    std::unique_ptr<MaterialValues> values;  ///< set on this drawable only; may be null
    std::uint32_t number = 0;                ///< index in Visible::items; 0 while switched off
    std::uint32_t serial;                    ///< see Age()
    int layer = 0;                           ///< the object's render layer at the last PlaceChanged

    BOOST_DESCRIBE_CLASS(Drawable, (Component), (color, sortingLayer, sortingOrder, visible, material), (), ())
};
