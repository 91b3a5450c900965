#pragma once

#include "engine/scene/component.h"

/// Fades an object with everything below it, and can make its buttons unusable. The alphas of nested groups multiply,
/// also across nested canvases.
class AlphaGroup : public Component {
public:
    float Alpha() const { return alpha; }
    void SetAlpha(float alpha);
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value) { interactable = value; }
    /// If false, touches pass through to whatever lies behind.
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

/// False if an `AlphaGroup` on the object or one of its parents is not interactable.
bool IsInteractableInTree(const SceneObject& object);
