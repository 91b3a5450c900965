#pragma once

#include <functional>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Skeleton;

/// Plays the animation that opens a cell's seal. When switched off, resets the seal, so that another cell can use it.
class SeallockUnlockEffect : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    /// `callback` runs when the seal is open.
    void PlayUnlockAnimation(std::function<void()> callback);
    void PlayIdleAnimation(std::function<void()> callback);  ///< works only on the island; never runs `callback`

    void Created() override;
    void TurnedOff() override;

    Ref<SceneObject> seallock;              ///< the part that fades out; if null, the whole object fades
    Ref<Skeleton> seallockUnlockAnimation;  ///< if null, the seal itself stirs before it fades
    float seallockStartHideTime = 2.4f;     ///< seconds until the seal begins to fade out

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
