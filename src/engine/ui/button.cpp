/*
 * Turns pointer events into a state, events and stored method calls. State changes pass through
 * `SetState`, which reports only real ones. Whether the pointer is over the button is kept apart
 * from the state, so that a release knows which state to return to.
 */
#include "engine/ui/button.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"

template class RegisterClass<Button>;

bool Button::Reacts() const {
    return interactable && IsOn() && IsInteractableInTree(Object());
}

void Button::SetInteractable(bool now) {
    if (interactable == now) return;
    interactable = now;
    if (!interactable) SetState(ButtonState::Normal);
}

bool Button::AnswersClicks() const {
    return Reacts() && (clicked.HasHandlers() || !onClick.empty());
}

void Button::SetState(ButtonState newState) {
    if (state == newState) return;
    state = newState;
    stateChanged(state);
}

void Button::TurnedOff() {
    // Forgotten here, so that a later release does not highlight the button because of an old
    // hover.
    isOver = false;
    SetState(ButtonState::Normal);
}

void Button::PointerDown(const PointerEvent&) {
    if (!Reacts()) return;
    SetState(ButtonState::Pressed);
    RunAll(onPress);
    pressed();
}

void Button::PointerUp(const PointerEvent&) {
    const bool wasPressed = state == ButtonState::Pressed;
    // Leaves the pressed state even if the button stopped reacting during the press; only
    // `released` is withheld then.
    if (wasPressed) SetState(isOver ? ButtonState::Highlighted : ButtonState::Normal);
    if (Reacts()) released();
}

void Button::PointerClick(const PointerEvent&) {
    if (!Reacts()) return;
    RunAll(onClick);
    clicked();
}

void Button::PointerEnter(const PointerEvent&) {
    isOver = true;
    if (state == ButtonState::Normal && Reacts()) SetState(ButtonState::Highlighted);
}

void Button::PointerExit(const PointerEvent&) {
    isOver = false;
    if (state == ButtonState::Highlighted) SetState(ButtonState::Normal);
}
