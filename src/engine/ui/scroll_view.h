#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/rectangle.h"

/// Clips its content to a viewport, inside which the player can drag it. While switched off, it only clips.
class ScrollView : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Called once a frame, after the steps, if the content has moved: by finger, by its own speed or by code. Passes
    /// the normalized position.
    Event<void(Vec2)> moved;

    Ref<Rectangle> viewport;  ///< the object's own rectangle when none is given
    Ref<Rectangle> content;
    /// The handle of a scroll bar. It covers the same part of its parent as the viewport does of the content.
    Ref<Rectangle> thumb;

    bool ScrollsX() const { return horizontal; }
    bool ScrollsY() const { return vertical; }
    void SetAxes(bool horizontal, bool vertical);  ///< with both off, drags pass on to an outer scroll view

    Vec2 ContentPosition() const;
    void SetContentPosition(Vec2 anchored);
    /// From 0 (left or bottom) to 1 on each axis.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);
    Vec2 Velocity() const { return velocity; }
    /// True if the content moves so fast that a tap on it only stops it.
    bool IsGliding() const;
    /// Steps of the mouse wheel; positive ones lead towards the top or the left end.
    void TurnWheel(float steps);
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
    Vec2 WayBack() const;
    void MoveThumb();
    bool Glide(float seconds);
    void GlideAxis(float& place, float& speed, float back, float seconds) const;

    bool horizontal = false, vertical = true;
    bool inertia = true;              ///< glides on when the finger lets go
    bool elastic = true;              ///< can be pulled beyond its ends and springs back
    float elasticity = 0.1f;          ///< approximate seconds that springing back takes
    float decelerationRate = 0.135f;  ///< fraction of the speed that is left after a second

    Vec2 velocity;
    bool dragging = false;
    Vec2 dragStart, contentStart;
    Vec2 reported;  ///< content position at the last frame

    BOOST_DESCRIBE_CLASS(ScrollView, (Component),
                         (viewport, content, thumb, horizontal, vertical, inertia, elastic, elasticity,
                          decelerationRate),
                         (), ())
};
