#pragma once

#include "core/time/timer.h"
#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Rectangle;
class Skeleton;
class TutorialUIDataEditor;

/// Shows the player where to drag: a hand slides repeatedly from the first point of `editor->movePostion` to the
/// second.
class FingerAnimation : public Component {
public:
    void FirstStep() override;
    void TurnedOn() override;
    void TurnedOff() override;
    void Step(float seconds) override;

    static constexpr bool kOptionalRefs = true;
    Ref<TutorialUIDataEditor> editor;
    Ref<Skeleton> fingerSkeleton;
    Ref<Rectangle> guideLine;  ///< the line behind the hand; `editor` rotates it

private:
    void PlayAnimation();
    void Slide();
    void DrawLine();
    void Finish();
    void Show(bool isShown);
    Rectangle& Hand() const;

    Tween tweener, tweener2;
    DelayAction wait;  ///< the current pause of the animation
    float startPlayTime = 0.1f;
    bool play = false;  ///< true during the short delay before the first slide
    Vec2 handStartPosition, handOldPosition;

    BOOST_DESCRIBE_CLASS(FingerAnimation, (Component), (editor, fingerSkeleton, guideLine), (), ())
};
