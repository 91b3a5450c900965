#pragma once

#include "engine/scene/component.h"
#include "engine/ui/touchable.h"

class AlphaGroup;
class Canvas;
class Image;
class TouchBox;

/// Lets touches through its object where the target is.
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

/// Darkens the screen but for a hole, which shrinks onto its target and stays on it.
class TutorialHighlightTipRectangle : public Component {
public:
    void RefreshMask(Image& tipArea);
    void Step(float seconds) override;

    Ref<Canvas> canvas;

private:
    Ref<Image> target;
    Vec2 currentOffset, shrinkVelocity;  ///< of half the hole's size
    float shrinkTime = 0.1f;

    BOOST_DESCRIBE_CLASS(TutorialHighlightTipRectangle, (Component), (canvas), (), ())
};

/// A dark screen with a round hole, for a target that its layout names.
class TutorialHighlightTipCircle : public Component {
public:
    void FirstStep() override;
    void Step(float seconds) override;

    Ref<Image> target;

private:
    float radius = 0, currentRadius = 0, shrinkVelocity = 0, shrinkTime = 0.5f;

    BOOST_DESCRIBE_CLASS(TutorialHighlightTipCircle, (Component), (target), (), ())
};

/// The touch boxes of a click frame: one over the target, and four around it that keep fingers from other boxes.
class TutorialRangeLimitInteractionColliderSync : public Component {
public:
    static constexpr float BASIC_VALUE = 1000;  ///< side of the four

    void SetBoxColliderBoundary(float width, float hight);
    void FitTo(float width, float hight);  ///< the same without switching anything on
    void ShowALL() { Switch(true); }
    void HideALL() { Switch(false); }
    void HideMask();
    void SetMakeAlpa();

    Ref<TouchBox> colliderPenetrate, colliderUp, colliderDown, colliderLeft, colliderRight;
    Ref<AlphaGroup> mask, mask1;  ///< the glow and the frame around the target

private:
    void Switch(bool isOn);

    BOOST_DESCRIBE_CLASS(TutorialRangeLimitInteractionColliderSync, (Component),
                         (colliderPenetrate, colliderUp, colliderDown, colliderLeft, colliderRight, mask, mask1), (),
                         ())
};
