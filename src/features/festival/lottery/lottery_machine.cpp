/*
 * Animates a draw: balls whirl in a drum, fall, and one comes out, grows and fades.
 * `LotteryMachine` keeps a pool of balls and chains the phases by timers, while each `LotteryBall`
 * jumps in a task of its own and leaves the fall to its `FallingBody`. `InitAnimation` belongs
 * before each run, since it removes what is left of the last one. `Event_CloseUI` is raised before
 * the machine has faded out.
 */
#include "features/festival/lottery/lottery_machine.h"

#include <numbers>

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "core/time/timer_mgr.h"
#include "engine/base/random.h"
#include "engine/scene/falling.h"
#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"

template class RegisterClass<LotteryBall>;
template class RegisterClass<LotteryMachine>;

void LotteryBall::Prepare(float radius) {
    Object().SetActive(true);
    random.seed(RandomInt(1000, 99999));
    const float width = Object().GetRectangle()->Width();
    // Keeps the edge of the ball inside the drum: a radius of 100 and a width of 40 let its centre
    // go 80 from the middle.
    xRadius = radius - 0.5f * width;
    Object().Get<FallingBody>()->SetRadius(0.125f * width);
}

void LotteryBall::Drop(float radius) {
    ballImage->SetPicture(
        UISpriteAtlasMgr::LoadSprite(Format("MF_reward_A{0}", RandomInt(7, 12)), AtlasDef::MajorFestivalsActivity));
    // Must come before `Prepare`, which derives both radii from the width of the ball.
    ballImage->SetNativeSize();
    Prepare(radius);
    Object().GetRectangle()->SetAnchoredPosition(GetCirclePoint(RandomFloat(0, xRadius)));
    Release();
}

void LotteryBall::StartMotion(float radius) {
    Prepare(radius);
    moveMount = RandomInt(18, 24);
    // Frozen during the jumps, so that the fall does not work against the tweens; `Release` ends
    // this.
    Object().Get<FallingBody>()->SetFrozen(true);
    StartTask(*this, moveOnePoint(GetCirclePoint(xRadius)));
}

Vec2 LotteryBall::GetCirclePoint(float r) {
    constexpr double kTurn = 2 * std::numbers::pi;
    const auto angle = static_cast<float>(std::uniform_real_distribution(-kTurn, kTurn)(random));
    return {std::cos(angle) * r, std::sin(angle) * r};
}

Task LotteryBall::moveOnePoint(Vec2 point) {
    // The loop includes 0, so a count of 24 makes 25 jumps, nominally about 0.5 s.
    for (; moveMount >= 0; --moveMount) {
        TweenAnchored(*Object().GetRectangle(), point, 0.03f);
        co_await WaitSeconds(0.02f);
        point = GetCirclePoint(xRadius);
    }
    Release();
}

void LotteryBall::Release() {
    Object().Get<FallingBody>()->SetFrozen(false);
}

void LotteryMachine::InitAnimation() {
    timers.clear();
    output.Kill();
    auto& group = *Object().Get<AlphaGroup>();
    // A fade that still runs would overwrite the alpha set below, and its end would deactivate the
    // machine.
    KillTweens(group);
    group.SetAlpha(0);
    for (SceneObject* part : {&Object(), lotteryMachineCenter.Get(), &animationBallImage->Object()})
        part->SetLocalScale({1, 1, 1});
    animationBallImage->Object().GetRectangle()->SetAnchoredPosition({0, -70});
    animationBallImage->SetColor({1, 1, 1, 1});
    animationBallBGImage->SetActive(true);
}

void LotteryMachine::StartPlay(int Mount, int) {
    SoundMgr::PlayLottery();
    Object().SetActive(true);
    CreateBall(Mount);
}

void LotteryMachine::After(float seconds, std::function<void()> action) {
    timers.push_back(TimerMgr::OpenOneTimerWithSecond(seconds, {this, std::move(action)}));
}

// Hides the whole pool and clones only what is lacking. The pool never shrinks: after 12 balls, a
// call for 10 clones none, and the caller wakes the first 10 through `Prepare`.
void LotteryMachine::MakeBalls(int count) {
    for (const Ref<Image>& ball : lotteryBall) ball->Object().SetActive(false);
    while (std::cmp_less(lotteryBall.size(), count)) {
        SceneObject& ball = insImage->Object().Clone(lotteryMachineCenter.Get());
        ball.SetFirstSibling();
        lotteryBall.emplace_back(ball.Get<Image>());
    }
}

void LotteryMachine::Fill(int count) {
    MakeBalls(count);
    for (int i = 0; i < count; ++i) lotteryBall[i]->Object().Get<LotteryBall>()->Drop(maxXRadius);
}

void LotteryMachine::CreateBall(int Mount) {
    MakeBalls(Mount);
    for (int i = 0; i < Mount; ++i) lotteryBall[i]->Object().Get<LotteryBall>()->StartMotion(maxXRadius);
    // The balls are released after 0.8 s and get 0.75 s to fall, so `OutPutBall` starts at 1.55 s.
    After(0.8f, [this] {
        for (const Ref<Image>& ball : lotteryBall) ball->Object().Get<LotteryBall>()->Release();
        After(0.75f, [this] { OutPutBall(); });
    });
}

void LotteryMachine::OutPutBall() {
    SceneObject& ball = animationBallImage->Object();
    Rectangle& place = *ball.GetRectangle();
    // Four steps of 0.2 s each; the joined tweens share the last one, from 0.6 to 0.8 s, in which
    // the ball bursts.
    output = Sequence::Start()
                 .Append(TweenAnchored(place, Axis::Y, -160, 0.2f).SetEase(Ease::OutQuad))
                 .Append(TweenScale(ball, {1.1f, 0.7f, 1}, 0.2f).SetEase(Ease::OutQuad))
                 .Append(TweenScale(ball, {0.9f, 1.1f, 1}, 0.2f))
                 .Append(TweenAnchored(place, Axis::Y, -180, 0.2f).SetEase(Ease::InQuad))
                 .Join(TweenScale(ball, 10, 0.2f).SetEase(Ease::InQuad))
                 .Join(TweenColor(*animationBallImage, ComUtil::Color_A, 0.15f).SetEase(Ease::InQuad))
                 .OnComplete([this] {
                     TweenAlpha(*Object().Get<AlphaGroup>(), 0, 0.8f).OnComplete([this] { Object().SetActive(false); });
                 });
    // These timers run beside the sequence: the background goes as the burst begins, and the event
    // follows in the middle of the burst.
    After(0.6f, [this] { animationBallBGImage->SetActive(false); });
    After(0.7f, [this] { Event_CloseUI(); });
}
