#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/rectangle.h"

/// Clips its content to a viewport and lets the player scroll it. While switched off, it only clips.
class ScrollView : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Called once a frame if the content has moved for any reason. Passes the normalized position.
    Event<void(Vec2)> moved;

    Ref<Rectangle> viewport;  ///< clips the content; if null, the object's own rectangle does
    Ref<Rectangle> content;
    /// The handle of a scroll bar, which is the handle's parent. Shows which part of the content is visible.
    Ref<Rectangle> thumb;

    bool ScrollsX() const { return horizontal; }
    bool ScrollsY() const { return vertical; }
    /// Chooses the axes on which the player can scroll. If both are false, drags go to a scroll view around this one.
    void SetAxes(bool horizontal, bool vertical);

    Vec2 ContentPosition() const;
    void SetContentPosition(Vec2 anchored);
    /// The scroll position on each axis: 0 is left or bottom, 1 is right or top. Lies outside this range while the
    /// content is pulled past its end; 0 if all of the content is visible.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);
    Vec2 Velocity() const { return velocity; }
    /// True if the content moves so fast that a tap only stops it, without clicking anything.
    bool IsGliding() const;
    /// Scrolls by this many steps of the mouse wheel. Positive steps scroll up or left. Steps to the right move only
    /// horizontal lists.
    void TurnWheel(float steps, float stepsToRight = 0);
    void Stop() { velocity = {}; }

    /// Returns the scroll views that a finger could drag at this point, the innermost first.
    static std::vector<ScrollView*> AllAt(Vec2 screenPoint);
    /// The rectangle that clips the content.
    const Rectangle& Viewport() const;

    void TurnedOn() override;
    void TurnedOff() override;
    void LateStep(float seconds) override;

    unsigned PointerUses() const override { return IsEnabled() && (horizontal || vertical) ? TakesDrag : TakesNothing; }
    void DragBegins(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;
    void DragEnds(const PointerEvent& event) override;

private:
    Rect ContentBox() const;
    float PullOf(const PointerEvent& event) const;
    Vec2 WayBack() const;
    void MoveThumb();
    bool Glide(float seconds);
    void GlideAxis(float& place, float& speed, float back, float seconds) const;

    bool horizontal = false, vertical = true;
    bool inertia = true;   ///< the content glides on after the finger is lifted
    float wheelStep = 80;  ///< how far a step of the mouse wheel moves the content

    Vec2 velocity;
    bool dragging = false;
    Vec2 dragStart, contentStart;
    float pull = 1;  ///< see `PullOf`
    Vec2 reported;   ///< content position at the last frame

    BOOST_DESCRIBE_CLASS(ScrollView, (Component), (viewport, content, thumb, horizontal, vertical, inertia, wheelStep),
                         (), ())
};
