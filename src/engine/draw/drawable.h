#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>

#include "engine/draw/geometry.h"
#include "engine/draw/material.h"
#include "engine/scene/component.h"

enum class Change : std::uint8_t;

/// Base of everything visible: sprites, meshes, skeletons, particles, images and labels. Below a canvas a drawable is
/// drawn as part of it, in tree order, unless it has a sorting layer or order of its own; elsewhere it stands for
/// itself.
class Drawable : public Component {
public:
    Drawable();
    ~Drawable() override;

    /// Appends the triangles, local points mapped through `place`, with GetColor() in the vertices. Called only after
    /// something changed. The renderer adds material, group alpha and clipping.
    virtual void Build(Geometry& out, const Affine& place) = 0;
    /// For plain rectangles: the corners (0, 0) and (1, 1) of the picture in local space. The renderer then moves the
    /// rectangle without building it again.
    virtual std::optional<Rect> Quad() const { return std::nullopt; }
    /// The untransformed box, for picking, view tests and bounds.
    virtual Rect LocalBounds() const = 0;

    Color GetColor() const { return color; }
    void SetColor(Color color);  ///< setting what is already set costs nothing
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { SetColor({color.r, color.g, color.b, alpha}); }
    /// A switch of its own, apart from the component's and the object's.
    bool IsVisible() const { return visible; }
    void SetVisible(bool visible);

    int SortingLayer() const { return sortingLayer; }
    int SortingOrder() const { return sortingOrder; }
    void SetSorting(int layer, int order);
    void SetSortingLayer(std::string_view name);
    void SetSortingOrder(int order) { SetSorting(sortingLayer, order); }
    /// Takes a place of its own in the common order instead of being part of a canvas.
    bool StandsAlone() const;

    /// None restores the default.
    void SetMaterial(std::shared_ptr<Material> material);
    const std::shared_ptr<Material>& GetMaterial() const { return material; }
    /// Values such as "_Hue", on this drawable alone; they survive pooling and can be read back.
    void SetValue(std::string_view name, float value) { SetValue(name, Vec4{value, 0, 0, 0}); }
    void SetValue(std::string_view name, Vec4 value);
    /// The drawable's own value, else the material's.
    Vec4 GetValue(std::string_view name) const { return GetValue(FindMaterialValue(name)); }
    Vec4 GetValue(MaterialValue value) const;

    /// Among equals of layer, order and depth the larger one is in front.
    std::uint32_t Age() const { return serial; }

    /// The box around it in the world, upright; known also while it is inactive.
    Rect WorldBounds() const;

    /// Something that Build reads has changed.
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

    std::unique_ptr<MaterialValues> values;  ///< its own ones, if it has any
    std::uint32_t number = 0;                ///< among what is visible; 0: it is off
    std::uint32_t serial;                    ///< the younger is in front
    int layer = 0;                           ///< the render layer that it was last seen on

    BOOST_DESCRIBE_CLASS(Drawable, (Component), (color, sortingLayer, sortingOrder, visible, material), (), ())
};
