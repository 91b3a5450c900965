#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/pixels.h"

class Camera;
class Drawable;
class Material;
class SceneObject;
enum class ShaderLevel : std::uint8_t;

/// A rectangle that clips its content, such as the viewport of a scroll view.
struct ClipArea {
    const SceneObject* object = nullptr;
    Rect local;      ///< in the object's space
    int outer = -1;  ///< index of the clip area around this one, or -1
    friend bool operator==(const ClipArea&, const ClipArea&) = default;
};

/// A drawable of a group, with the alpha and clipping that the group applies to it.
struct GroupPart {
    Drawable* drawable = nullptr;
    float alpha = 1;  ///< product of the alphas of all AlphaGroups around the drawable
    int clip = -1;    ///< index of the innermost clip area in GroupParts::clips, or -1
};

struct GroupParts {
    std::vector<GroupPart> parts;  ///< back to front
    std::vector<ClipArea> clips;
};

/// Drawables that are sorted as one unit, such as the content of a canvas. `Renderer::Add` starts drawing a group, and
/// `Renderer::Remove` ends it.
class DrawGroup {
public:
    /// Lists the drawables of all active objects in the group, including disabled drawables. Called by the next
    /// Renderer::Update after Renderer::Add or Renderer::GroupChanged.
    virtual void ListParts(GroupParts& out) = 0;

    int sortingLayer = 0;
    int sortingOrder = 0;

    /// Larger for newer groups, and larger still after Renderer::BringToFront. Of two groups with equal layer, order
    /// and depth, the one with the larger value is drawn in front.
    std::uint64_t Age() const { return static_cast<std::uint64_t>(front) << 32 | serial; }

protected:
    ~DrawGroup() = default;

private:
    friend class Renderer;
    friend class DrawList;
    std::uint32_t number = 0;  ///< index in Visible::items
    std::uint32_t serial = 0;  ///< set when the group is first added; larger for later groups
    std::uint32_t front = 0;   ///< larger for groups that were brought to the front later
};

/// Draws everything that the cameras show. Only drawables that changed since the last frame are built again.
class Renderer {
public:
    static void Add(DrawGroup& group, const SceneObject& object);
    static void Remove(DrawGroup& group);
    /// Call after changing the group's sorting, its list of parts, or the alpha or clipping of a part.
    static void GroupChanged(DrawGroup& group);
    static void BringToFront(DrawGroup& group);
    static void MaterialChanged(const Material& material);
    /// Returns a new serial number for a drawable or group, larger than all earlier ones.
    static std::uint32_t NextSerial();

    /// Draws all cameras; does nothing without a window.
    static void Draw();
    /// Brings all triangles up to date. This is the part of drawing that works without a window.
    static void Update();
    static void StartBlending();
    /// Returns the window's finished picture. Call this in Phase::EndOfFrame or later, or between frames.
    static Pixels ReadScreen();

    struct Statistics {
        int drawCalls = 0;
        int builtDrawables = 0;
    };
    static const Statistics& LastFrame();
    /// Calls `hear` for each drawable that paints anything, with its pixel shader and the share of the camera's view
    /// that it paints (1 is the whole view, 2 the whole view twice). A drawable whose opaque part is drawn by another
    /// shader is reported twice. The share is estimated from sample points.
    static void TellPainted(
        const std::function<void(const Drawable& painter, ShaderLevel program, double share)>& hear);

private:
    static void RenewCopies();
    static void DrawTogether(std::span<Camera* const> cameras);
};
