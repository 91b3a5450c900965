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

/// What a camera wipes before it draws.
enum class CameraClear : int { Color, Depth };
BOOST_DESCRIBE_ENUM(CameraClear, Color, Depth)

/// Looks along +z at the objects of its render layers, without perspective. Cameras draw one after the other by their
/// order, and a later one covers the earlier ones.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;

    float HalfHeight() const { return halfHeight; }
    void SetHalfHeight(float units);
    float HalfWidth() const;  ///< follows the shape of its area
    /// The part of the window that it fills, in pixels.
    Rect Area() const;
    void SetArea(const Rect& fractions) { area = fractions; }  ///< of the window; all of it is {0, 0, 1, 1}
    int Order() const { return order; }
    void SetOrder(int order);
    Color Background() const { return background; }
    void SetBackground(Color color) { background = color; }
    CameraClear Clear() const { return clear; }
    void SetClear(CameraClear what) { clear = what; }
    /// Names of the render layers that it draws.
    void SetLayers(std::vector<std::string> names);
    std::uint32_t Mask() const;
    bool Sees(int renderLayer) const { return Mask() >> renderLayer & 1; }
    /// The part of the world that it shows.
    Rect View() const;
    /// Whether a box in the world reaches into it; see Drawable::WorldBounds.
    bool Sees(const Rect& box) const;

    // Viewport points run from 0 to 1, screen points from 0 to the window's size, both from the bottom-left corner.
    Vec3 WorldToViewport(Vec3 world) const;
    Vec3 ViewportToWorld(Vec3 point) const;
    Vec3 WorldToScreen(Vec3 world) const;
    Vec3 ScreenToWorld(Vec3 point) const;
    /// The point of the object's own plane under a screen point, in the object's space; none when the plane stands
    /// edge-on.
    std::optional<Vec2> ScreenToLocal(Vec2 point, const SceneObject& plane) const;

    /// Where the view begins, relative to the tree's origin.
    float NearestDepth() const;
    /// From points relative to the tree's origin to the view, where x and y run from -1 to 1.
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
    float nearPlane = 0.3f;  ///< what is closer to the camera is not drawn
    int order = 0;
    Rect area{0, 0, 1, 1};
    CameraClear clear = CameraClear::Color;
    Color background{0, 0, 0, 1};
    std::vector<std::string> layers{"Default"};

    BOOST_DESCRIBE_CLASS(Camera, (Component), (halfHeight, nearPlane, order, area, clear, background, layers), (), ())
};
