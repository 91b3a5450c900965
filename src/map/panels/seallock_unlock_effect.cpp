/*
 * Opens a cell's seal: a tween swells, enlarges and fades the seal's drawables, while a skeleton
 * plays its own animation if there is one. `PlayUnlockAnimation` stores the callback, and `Finish`
 * runs it on one of two signals: the skeleton's `completed` event or, without a skeleton, the end
 * of the tween. The unlock fade and the delayed idle start share `tweener`, so each kills whatever
 * the other left running. `Reset` restores the untouched state, both at creation and at switching
 * off.
 */
#include "map/panels/seallock_unlock_effect.h"

#include <cmath>
#include <numbers>

#include "core/app/is_in.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"

template class RegisterClass<SeallockUnlockEffect>;

namespace {
constexpr float kFadeSeconds = 0.25f;
constexpr float kSwing = 0.06f, kLastSwing = 0.18f;  ///< how far a part swells when it begins to stir, and at the end
constexpr float kSwingSeconds = 0.55f;
constexpr float kPartedSize = 1.35f;

/// Lets a part of the seal swell and sink, more and more, until it parts.
Tween Stir(SceneObject& part, float seconds) {
    // The value runs from 0 to `seconds` in `seconds` with linear ease, so `time` is simply the
    // elapsed time. Halfway, the reach is 0.12: the part then grows at most to about 1.12 in one
    // direction while it sinks to 0.88 in the other.
    return TweenValue(0.0f, seconds, seconds,
                      [part = Ref(&part), seconds](float time) {
                          const float reach = kSwing + (kLastSwing - kSwing) * time / seconds;
                          const float swing = reach * std::sin(2 * std::numbers::pi_v<float> * time / kSwingSeconds);
                          part->SetLocalScale({1 + swing, 1 - swing, 1});
                      })
        .SetEase(Ease::Linear)
        .SetTarget(part);
}
}  // namespace

SceneObject& SeallockUnlockEffect::Seal() const {
    return seallock ? *seallock : Object();
}

void SeallockUnlockEffect::Created() {
    Reset();
    if (!seallockUnlockAnimation) return;
    seallockUnlockAnimation->completed.Add({this, [this](const std::string&) {
                                                // The looping idle animation must not count as an
                                                // opening, or it would hide the figure.
                                                if (seallockUnlockAnimation->IsLooping(0)) return;
                                                seallockUnlockAnimation->Object().SetActive(false);
                                                Finish();
                                            }});
}

void SeallockUnlockEffect::PlayUnlockAnimation(std::function<void()> callback) {
    unlockAnimatioCallback = std::move(callback);
    if (seallockUnlockAnimation) {
        seallockUnlockAnimation->Object().SetActive(true);
        if (seallock) seallock->SetActive(!IsIn(GameState::MountainsSeas));
        seallockUnlockAnimation->Play(0, IsIn(GameState::MountainsSeas) ? "idle2" : "idle", false);
    }
    Fade(!seallockUnlockAnimation);
}

void SeallockUnlockEffect::Fade(bool thenFinish) {
    tweener.Kill();
    Sequence fade = Sequence::Start();
    // This fixes the length, 2.4 + 0.25 = 2.65 s by default, so that even a seal without drawables
    // finishes on time.
    fade.Wait(seallockStartHideTime + kFadeSeconds);
    for (Drawable* part : Seal().GetAllBelow<Drawable>()) {
        // The skeleton may lie below the seal, and has to stay visible while it plays.
        if (part == seallockUnlockAnimation.Get()) continue;
        // `Stir` divides by its duration, so it is left out when the fade begins at once.
        if (thenFinish && seallockStartHideTime > 0) fade.Insert(0, Stir(part->Object(), seallockStartHideTime));
        fade.Insert(seallockStartHideTime, TweenScale(part->Object(), kPartedSize, kFadeSeconds));
        fade.Insert(seallockStartHideTime, TweenAlpha(*part, 0, kFadeSeconds));
    }
    tweener = fade.SetTarget(*this);
    if (thenFinish) tweener.OnComplete([effect = Ref(this)] { effect->Finish(); });
}

void SeallockUnlockEffect::Finish() {
    // The callback is taken out before it runs, so it cannot run twice and may itself start
    // another unlocking.
    if (const auto callback = std::exchange(unlockAnimatioCallback, nullptr)) callback();
}

void SeallockUnlockEffect::PlayIdleAnimation(std::function<void()>) {
    if (!IsIn(GameState::MountainsSeas) || !seallockUnlockAnimation) return;
    if (seallock) seallock->SetActive(false);
    seallockUnlockAnimation->Object().SetActive(true);
    // Start at random times, so that neighbours do not move in step.
    tweener.Kill();
    tweener = Sequence::Start()
                  .CallAt(RandomFloat(0.1f, 1), [figure = seallockUnlockAnimation] { figure->Play(0, "idle", true); })
                  .SetTarget(*this);
}

void SeallockUnlockEffect::Reset() {
    tweener.Kill();
    // A seal that is switched off halfway drops its callback without running it.
    unlockAnimatioCallback = nullptr;
    for (Drawable* part : Seal().GetAllBelow<Drawable>(true)) {
        part->SetAlpha(1);
        part->Object().SetLocalScale({1, 1, 1});
    }
    if (!seallockUnlockAnimation) return;
    seallockUnlockAnimation->ClearTrack(0);
    seallockUnlockAnimation->SetToSetupPose();
}

void SeallockUnlockEffect::TurnedOff() {
    Reset();
    if (!IsIn(GameState::MountainsSeas)) return;
    // Undo `PlayIdleAnimation`.
    if (seallock) seallock->SetActive(true);
    if (seallockUnlockAnimation) seallockUnlockAnimation->Object().SetActive(false);
}
