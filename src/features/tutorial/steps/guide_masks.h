#pragma once

#include "engine/scene/component.h"
#include "engine/ui/touchable.h"

class AlphaGroup;
class Canvas;
class Image;
class TouchBox;

/// Lets touches pass through this object where it covers `targetImage`.
class CanvasRaycastPenetrateImage : public Component, public TouchFilter {
public:
    void SetTargetImage(Image* image);
    bool IsRaycastLocationValid(Vec2 screenPoint, const Camera* camera) const;
    bool AcceptsTouch(Vec2 screenPoint, const Camera* camera) const override {
        return IsRaycastLocationValid(screenPoint, camera);
    }

private:
    Ref<Image> targetImage;

    BOOST_DESCRIBE_CLASS(CanvasRaycastPenetrateImage, (Component), (), (), ())
};

/// Darkens the screen except for a hole, which shrinks to the size of its target and follows it.
class TutorialHighlightTipRectangle : public Component {
public:
    void RefreshMask(Image& tipArea);
    void Step(float seconds) override;

    Ref<Canvas> canvas;

private:
    Ref<Image> target;
    Vec2 currentOffset, shrinkVelocity;  ///< half the size of the hole, and how fast it changes
    float shrinkTime = 0.1f;

    BOOST_DESCRIBE_CLASS(TutorialHighlightTipRectangle, (Component), (canvas), (), ())
};

/// Darkens the screen except for a round hole over `target`.
class TutorialHighlightTipCircle : public Component {
public:
    void FirstStep() override;
    void Step(float seconds) override;

    Ref<Image> target;

private:
    float radius = 0, currentRadius = 0, shrinkVelocity = 0, shrinkTime = 0.5f;

    BOOST_DESCRIBE_CLASS(TutorialHighlightTipCircle, (Component), (target), (), ())
};

/// Restricts touches to a step's target with touch boxes: one over the target, and four around it that catch the
/// touches beside it.
class TutorialRangeLimitInteractionColliderSync : public Component {
public:
    static constexpr float BASIC_VALUE = 1000;  ///< side length of the four boxes around the target

    void SetBoxColliderBoundary(float width, float hight);
    /// Fits the boxes and the glow to a target of this size. Does not enable or show them.
    void FitTo(float width, float hight);
    void ShowALL() { Switch(true); }
    void HideALL() { Switch(false); }
    void HideMask();
    void SetMakeAlpa();

    Ref<TouchBox> colliderPenetrate, colliderUp, colliderDown, colliderLeft, colliderRight;
    Ref<AlphaGroup> mask, mask1;  ///< the glow around the target, and the pale tint over it

private:
    void Switch(bool isOn);

    BOOST_DESCRIBE_CLASS(TutorialRangeLimitInteractionColliderSync, (Component),
                         (colliderPenetrate, colliderUp, colliderDown, colliderLeft, colliderRight, mask, mask1), (),
                         ())
};
