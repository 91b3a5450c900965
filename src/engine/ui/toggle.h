#pragma once

#include "engine/base/event.h"
#include "engine/draw/drawable.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"

/// Switches between on and off at each click.
class Toggle : public Component, public PointerHandler {
public:
    static constexpr bool kOptionalRefs = true;

    /// Called at each change, including changes by code.
    Event<void(bool)> changed;

    bool IsChecked() const { return checked; }
    void SetChecked(bool checked);
    void SetInteractable(bool value) { interactable = value; }

    Ref<Drawable> mark;  ///< shown while the toggle is on

    void Created() override;
    unsigned PointerUses() const override { return TakesPress | TakesClick; }
    void PointerClick(const PointerEvent& event) override;

private:
    bool checked = false;
    bool interactable = true;

    BOOST_DESCRIBE_CLASS(Toggle, (Component), (checked, interactable, mark), (), ())
};
