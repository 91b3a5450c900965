#pragma once

#include "engine/scene/component.h"

/// Fades and locks an object with everything below it. Nested groups multiply, nested canvases included.
class AlphaGroup : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float alpha);
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value) { interactable = value; }
    /// False lets touches through to whatever lies below.
    bool BlocksTouches() const { return blocksTouches; }
    void SetBlocksTouches(bool blocks) { blocksTouches = blocks; }

    void TurnedOn() override;
    void TurnedOff() override;

private:
    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;

    BOOST_DESCRIBE_CLASS(AlphaGroup, (Component), (alpha, interactable, blocksTouches), (), ())
};

/// Whether no group around an object forbids it.
bool IsInteractableInTree(const SceneObject& object);
