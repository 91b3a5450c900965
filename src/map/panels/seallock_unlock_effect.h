#pragma once

#include <functional>

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Skeleton;

/// Plays the opening of a sealed cell's cover. When switched off, the cover is restored, so that it can be reused for
/// another cell.
class SeallockUnlockEffect : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    /// `callback` runs when the cover is open.
    void PlayUnlockAnimation(std::function<void()> callback);
    void PlayIdleAnimation(std::function<void()> callback);  ///< only on the island; `callback` is not called

    void Created() override;
    void TurnedOff() override;

    Ref<SceneObject> seallock;              ///< the visible part of the seal; if null, the whole object
    Ref<Skeleton> seallockUnlockAnimation;  ///< if null, the seal only fades out
    float seallockStartHideTime = 2.4f;     ///< seconds until the seal fades out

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
