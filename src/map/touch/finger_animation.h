#pragma once

#include "core/time/timer.h"
#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Rectangle;
class Skeleton;
class TutorialUIDataEditor;

/// The hand of a guide. It slides from one point to another, again and again, and draws a line behind it. `editor`
/// contains the points and the duration.
class FingerAnimation : public Component {
public:
    void FirstStep() override;
    void TurnedOn() override;
    void TurnedOff() override;
    void Step(float seconds) override;

    static constexpr bool kOptionalRefs = true;
    Ref<TutorialUIDataEditor> editor;
    Ref<Skeleton> fingerSkeleton;
    Ref<Rectangle> guideLine;  ///< the guide rotates it towards the second point

private:
    void PlayAnimation();
    void Slide();
    void DrawLine();
    void Finish();
    void Show(bool isShown);
    Rectangle& Hand() const;

    Tween tweener, tweener2;
    DelayAction wait;  ///< the pause between two runs
    float startPlayTime = 0.1f;
    bool play = false;  ///< true until the first run begins
    Vec2 handStartPosition, handOldPosition;

    BOOST_DESCRIBE_CLASS(FingerAnimation, (Component), (editor, fingerSkeleton, guideLine), (), ())
};
