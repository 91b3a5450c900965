#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class DrawList;

/// What a camera clears before it draws. A camera that clears only `Depth` draws over the picture of earlier cameras.
enum class CameraClear : int { Color, Depth };
BOOST_DESCRIBE_ENUM(CameraClear, Color, Depth)

/// Shows the objects of its render layers, looking along +z without perspective. Cameras draw in ascending `Order()`,
/// so later ones cover earlier ones.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;

    float HalfHeight() const { return halfHeight; }
    void SetHalfHeight(float units);
    float HalfWidth() const;  ///< half height times the aspect ratio of Area()
    /// The part of the window that the camera fills, in pixels.
    Rect Area() const;
    void SetArea(const Rect& fractions) { area = fractions; }  ///< {0, 0, 1, 1} is the whole window
    int Order() const { return order; }
    void SetOrder(int order);
    Color Background() const { return background; }
    void SetBackground(Color color) { background = color; }
    CameraClear Clear() const { return clear; }
    void SetClear(CameraClear what) { clear = what; }
    /// Names of the render layers to draw.
    void SetLayers(std::vector<std::string> names);
    std::uint32_t Mask() const;
    bool Sees(int renderLayer) const { return Mask() >> renderLayer & 1; }
    /// The visible part of the world.
    Rect View() const;
    /// True if a box in world space overlaps the view; see Drawable::WorldBounds.
    bool Sees(const Rect& box) const;

    // Viewport points run from 0 to 1 across `Area()`, screen points from 0 to the window's size. Both start at the
    // bottom-left corner.
    Vec3 WorldToViewport(Vec3 world) const;
    Vec3 ViewportToWorld(Vec3 point) const;
    Vec3 WorldToScreen(Vec3 world) const;
    Vec3 ScreenToWorld(Vec3 point) const;
    /// Projects a screen point onto the plane of the object `plane`. Returns the point in that object's local space, or
    /// nullopt if the object is seen edge-on or scaled to 0.
    std::optional<Vec2> ScreenToLocal(Vec2 point, const SceneObject& plane) const;

    /// Returns the smallest z that the camera draws, relative to `SceneObject::Origin`, which all objects of a tree
    /// share.
    float NearestDepth() const;
    /// Returns the transformation to the view, where x and y run from -1 to 1. It expects positions relative to
    /// `SceneObject::Origin`, like those in `Placement`.
    Affine ToView() const;

    void TurnedOn() override;
    void TurnedOff() override;

    /// The cameras that are on, in drawing order.
    static const std::vector<Camera*>& All();

private:
    friend class Renderer;
    Vec2 ScreenToViewport(Vec2 point) const;
    std::unique_ptr<DrawList> list;

    mutable std::uint32_t mask = 0;

    float halfHeight = 5;
    float nearPlane = 0.3f;  ///< objects closer to the camera than this are not drawn
    int order = 0;
    Rect area{0, 0, 1, 1};
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    std::vector<std::string> layers{"Default"};

    BOOST_DESCRIBE_CLASS(Camera, (Component), (halfHeight, nearPlane, order, area, clear, background, layers), (), ())
};
