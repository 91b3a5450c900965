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
    float alpha = 1;  ///< product of all alpha groups around the drawable
    int clip = -1;    ///< index of a clip area, or -1
};

struct GroupParts {
    std::vector<GroupPart> parts;  ///< back to front
    std::vector<ClipArea> clips;
};

/// Drawables that are sorted as one unit, such as the content of a canvas. A group is drawn from Renderer::Add until
/// Renderer::Remove.
class DrawGroup {
public:
    /// Lists the drawables of all active objects in the group, including disabled drawables. Called only after
    /// Renderer::GroupChanged. This is cheap even during a fade, because only drawables whose alpha or clip area
    /// changed are built again.
    virtual void ListParts(GroupParts& out) = 0;

    int sortingLayer = 0;
    int sortingOrder = 0;

    /// Decides between groups with equal layer, order and depth: the one with the larger number is in front.
    std::uint64_t Age() const { return static_cast<std::uint64_t>(front) << 32 | serial; }

protected:
    ~DrawGroup() = default;

private:
    friend class Renderer;
    friend class DrawList;
    std::uint32_t number = 0;  ///< index in Visible::items
    std::uint32_t serial = 0;  ///< larger for younger groups
    std::uint32_t front = 0;   ///< larger the later the group was brought to front
};

/// Keeps the triangles of everything visible in drawing order, and draws those that the cameras show. Only drawables
/// that changed since the last frame are built again.
class Renderer {
public:
    static void Add(DrawGroup& group, const SceneObject& object);
    static void Remove(DrawGroup& group);
    /// Call after changing the group's sorting, or its parts and their order, alpha or clipping.
    static void GroupChanged(DrawGroup& group);
    static void BringToFront(DrawGroup& group);
    static void MaterialChanged(const Material& material);
    /// Returns a new serial number for a drawable or group; it is larger than all before.
    static std::uint32_t NextSerial();

    /// Draws all cameras; does nothing without a window.
    static void Draw();
    /// Brings all triangles up to date. This is the part of drawing that works without a window.
    static void Update();
    static void StartBlending();
    /// Returns the finished picture; call this at the end of a frame.
    static Pixels ReadScreen();

    struct Statistics {
        int drawCalls = 0;
        int builtDrawables = 0;
        int triangles = 0;
    };
    static const Statistics& LastFrame();
    /// Reports which share of the window each drawable paints, and with which pixel shader. The share is measured at
    /// sample points all over the window; 1 is the whole window.
    static void TellPainted(
        const std::function<void(const Drawable& painter, ShaderLevel program, double share)>& hear);

private:
    static void RenewCopies();
    static void DrawTogether(std::span<Camera* const> cameras);
};
