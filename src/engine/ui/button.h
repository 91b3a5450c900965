#pragma once

#include <boost/describe/enum.hpp>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/ui/method_call.h"
#include "engine/ui/pointer_events.h"

enum class ButtonState : int { Normal, Highlighted, Pressed };
BOOST_DESCRIBE_ENUM(ButtonState, Normal, Highlighted, Pressed)

/// Reacts to presses on its object and the elements below it. Its look is up to other components, which handle
/// `stateChanged`.
class Button : public Component, public PointerHandler {
public:
    Event<void()> pressed;
    Event<void()> released;
    Event<void()> clicked;
    Event<void(ButtonState)> stateChanged;

    /// As set by SetInteractable, even if an `AlphaGroup` keeps the button from reacting. A button that does not react
    /// still blocks touches to the objects behind it.
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool interactable);
    bool AnswersClicks() const;  ///< false if the button is disabled, or if nothing handles its clicks
    ButtonState State() const { return state; }

    void TurnedOff() override;

    unsigned PointerUses() const override { return TakesPress | TakesClick | TakesHover; }
    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    void PointerEnter(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;

private:
    bool Reacts() const;
    void SetState(ButtonState newState);

    bool interactable = true;
    std::vector<MethodCall> onPress, onClick;
    ButtonState state = ButtonState::Normal;
    bool isOver = false;

    BOOST_DESCRIBE_CLASS(Button, (Component), (interactable, onPress, onClick), (), ())
};
