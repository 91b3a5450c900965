#pragma once

#include "core/time/timer.h"
#include "engine/base/math.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Rectangle;
class Skeleton;
class TutorialUIDataEditor;

/// The hand of a guide that slides from one point to another, again and again, and draws a line behind it. The points
/// and the time are those of the guide's screen.
class FingerAnimation : public Component {
public:
    void FirstStep() override;
    void TurnedOn() override;
    void TurnedOff() override;
    void Step(float seconds) override;

    static constexpr bool kOptionalRefs = true;
    Ref<TutorialUIDataEditor> editor;
    Ref<Skeleton> fingerSkeleton;
    Ref<Rectangle> guideLine;  ///< the guide turns it towards the second point

private:
    void PlayAnimation();
    void Slide();
    void DrawLine();
    void Finish();
    void Show(bool isShown);
    Rectangle& Hand() const;

    Tween tweener, tweener2;
    DelayAction wait;  ///< between two runs
    float startPlayTime = 0.1f;
    bool play = false;  ///< the first run is still to come
    Vec2 handStartPosition, handOldPosition;

    BOOST_DESCRIBE_CLASS(FingerAnimation, (Component), (editor, fingerSkeleton, guideLine), (), ())
};
