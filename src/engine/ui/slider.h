#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/rectangle.h"

/// Lets the player choose a number by dragging a handle.
class Slider : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Called at each change, including changes by code.
    Event<void(float)> changed;

    float Value() const { return value; }
    void SetValue(float value);
    float Fraction() const;
    void SetRange(float min, float max);

    /// the filled part of the track, from its start to the value
    Ref<Rectangle> fill;
    /// moves inside its parent to show the value
    Ref<Rectangle> handle;

    void Created() override;
    unsigned PointerUses() const override { return TakesPress | TakesDrag; }
    void PointerDown(const PointerEvent& event) override;
    void Dragged(const PointerEvent& event) override;

private:
    void MoveParts();
    void Follow(const PointerEvent& event);

    float value = 0, min = 0, max = 1;
    bool interactable = true;
    Edge start = Edge::Left;

    BOOST_DESCRIBE_CLASS(Slider, (Component), (value, min, max, interactable, start, fill, handle), (), ())
};
