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

/// A rectangle that cuts off what stands in it, such as the viewport of a scroll view.
struct ClipArea {
    const SceneObject* object = nullptr;
    Rect local;      ///< in the object's space
    int outer = -1;  ///< the clip area that this one stands in
    friend bool operator==(const ClipArea&, const ClipArea&) = default;
};

/// One drawable of a group as the group shows it.
struct GroupPart {
    Drawable* drawable = nullptr;
    float alpha = 1;  ///< product of all alpha groups around it
    int clip = -1;    ///< index of a clip area
};

struct GroupParts {
    std::vector<GroupPart> parts;  ///< back to front
    std::vector<ClipArea> clips;
};

/// Drawables that take one place in the common order, as a canvas does with all that it holds. It is drawn while it
/// lives between Renderer::Add and Renderer::Remove.
class DrawGroup {
public:
    /// Names the drawables of all active objects, switched on or not; asked only after Renderer::GroupChanged. Only
    /// those whose alpha or clip differs from before are built again, so it may be called for a mere fade.
    virtual void ListParts(GroupParts& out) = 0;

    int sortingLayer = 0;
    int sortingOrder = 0;

    /// Among equals of layer, order and depth the larger one is in front.
    std::uint64_t Age() const { return static_cast<std::uint64_t>(front) << 32 | serial; }

protected:
    ~DrawGroup() = default;

private:
    friend class Renderer;
    friend class DrawList;
    std::uint32_t number = 0;  ///< among what is visible
    std::uint32_t serial = 0;  ///< the younger is in front
    std::uint32_t front = 0;   ///< when it was last brought to front
};

/// Keeps everything visible as triangles in drawing order, and draws what the cameras show. Only what changed since
/// the last frame is built again.
class Renderer {
public:
    static void Add(DrawGroup& group, const SceneObject& object);
    static void Remove(DrawGroup& group);
    /// The group's parts, their order, alpha or clip, or its own place in the order have changed.
    static void GroupChanged(DrawGroup& group);
    static void BringToFront(DrawGroup& group);
    static void MaterialChanged(const Material& material);
    /// Numbers drawables and groups by age.
    static std::uint32_t NextSerial();

    /// Draws all cameras; does nothing without a window.
    static void Draw();
    /// The part of drawing that needs no window: brings all triangles up to date.
    static void Update();
    static void StartBlending();
    /// The finished picture; call it at the end of a frame.
    static Pixels ReadScreen();

    struct Statistics {
        int drawCalls = 0;
        int builtDrawables = 0;
        int triangles = 0;
    };
    static const Statistics& LastFrame();
    /// How much of the window each drawable painted in the last frame and with which pixel program, counted at points
    /// all over it: 1 is all of it.
    static void TellPainted(
        const std::function<void(const Drawable& painter, ShaderLevel program, double share)>& hear);

private:
    static void RenewCopies();
    static void DrawTogether(std::span<Camera* const> cameras);
};
