#pragma once

#include <functional>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Skeleton;

/// The cover of a sealed cell, as it opens. Whenever it is switched off it becomes whole again, for its next cell.
class SeallockUnlockEffect : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    /// The action runs when it is open.
    void PlayUnlockAnimation(std::function<void()> callback);
    void PlayIdleAnimation(std::function<void()> callback);  ///< on the island; the action does not run

    void Created() override;
    void TurnedOff() override;

    Ref<SceneObject> seallock;              ///< what is seen of the seal; without one, all of the object
    Ref<Skeleton> seallockUnlockAnimation;  ///< without one it only fades
    float seallockStartHideTime = 2.4f;     ///< seconds until it fades

private:
    void Fade(bool thenFinish);
    void Finish();
    void Reset();
    SceneObject& Seal() const;

    std::function<void()> unlockAnimatioCallback;
    Tween tweener;

    BOOST_DESCRIBE_CLASS(SeallockUnlockEffect, (Component), (seallock, seallockUnlockAnimation, seallockStartHideTime),
                         (), ())
};
