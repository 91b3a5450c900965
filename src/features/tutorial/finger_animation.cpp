/*
 * Plays a repeating drag hint as a chain of timed stages. TurnedOn arms a short delay that Step
 * counts down, PlayAnimation puts the hand on the first point, Slide moves it to the second while
 * DrawLine stretches the line, and Finish hides both and schedules the next round. Each stage
 * keeps its tween or timer in a member, so that TurnedOff can stop the chain wherever it is.
 */
#include "features/tutorial/finger_animation.h"

#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/tutorial_ui_data_editor.h"

template class RegisterClass<FingerAnimation>;

namespace {
constexpr float kPause = 0.25f, kLineHeight = 10;
constexpr Vec2 kFingertip{-5.8f, -4.3f};
}  // namespace

Rectangle& FingerAnimation::Hand() const {
    return *fingerSkeleton->Object().GetRectangle();
}

void FingerAnimation::FirstStep() {
    guideLine->SetSize({0, kLineHeight});
}

void FingerAnimation::TurnedOn() {
    TurnedOff();
    startPlayTime = 0.1f;
    play = true;
}

void FingerAnimation::TurnedOff() {
    // The references are optional, so either may be unset here.
    if (fingerSkeleton && guideLine) Show(false);
    play = false;
    tweener.Kill();
    tweener2.Kill();
    Timer::Remove(wait);
}

void FingerAnimation::Step(float seconds) {
    // `play` is tested first, so time counts only while the delay is armed. With steps of 0.04 s,
    // 0.1 falls to 0.06, 0.02 and -0.02, and the third step starts the hint.
    if (!play || (startPlayTime -= seconds) >= 0) return;
    play = false;
    PlayAnimation();
}

void FingerAnimation::Show(bool isShown) {
    fingerSkeleton->Object().SetActive(isShown);
    guideLine->Object().SetActive(isShown);
}

void FingerAnimation::PlayAnimation() {
    // With fewer than two points no further stage is scheduled, so the hint stays off until it is
    // turned on again.
    if (editor->movePostion.size() < 2) return;
    Show(true);
    handStartPosition = handOldPosition = editor->movePostion[0];
    Hand().SetAnchoredPosition(handStartPosition);
    guideLine->SetSize({0, kLineHeight});
    guideLine->SetAnchoredPosition(handStartPosition + kFingertip);
    fingerSkeleton->Play(0, "Slide", false);
    tweener = Sequence::Start().Wait(kPause).SetTarget(*this).OnComplete([hint = Ref(this)] { hint->Slide(); });
}

void FingerAnimation::Slide() {
    if (editor->movePostion.size() < 2) return;
    tweener2 = TweenAnchored(Hand(), editor->movePostion[1], editor->moveTime)
                   .SetEase(Ease::Linear)
                   .OnUpdate([hint = Ref(this)] { hint->DrawLine(); })
                   .OnComplete([hint = Ref(this)] {
                       hint->wait = Timer::AddDelayFunc(kPause, {hint.Get(), &FingerAnimation::Finish});
                   });
}

void FingerAnimation::DrawLine() {
    const Vec2 hand = Hand().AnchoredPosition();
    guideLine->SetSize({Distance(hand, handStartPosition), kLineHeight});
    // Moves the line by the hand's latest shift, while its length is measured from the start: a
    // hand that went from (0, 0) to (30, 40) gives a length of 50.
    guideLine->SetAnchoredPosition(guideLine->AnchoredPosition() + hand - std::exchange(handOldPosition, hand));
}

void FingerAnimation::Finish() {
    Show(false);
    wait = Timer::AddDelayFunc(kPause, {this, &FingerAnimation::PlayAnimation});
}
