/*
 * Runs one card of the activity list: its label, red dot, countdown and the animations between the
 * folded and the unfolded shape. Both buttons raise the same event, and the listener decides
 * whether to call Expand or Fold. Expand stores the card's position, which Fold and InitAnimation
 * use for the way back. The card counts as expanded from the start of Expand until Fold has
 * finished or InitAnimation resets it.
 */
#include "features/shop/consumption/consumption_activity_item.h"

#include "core/app/global_variable.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/shop/shop_looks.h"
#include "protocol/messages.h"

template class RegisterClass<ConsumptionActivityItem>;

namespace {

constexpr Vec2 kFoldedSize{375, 614}, kUnfoldedSize{1066, 614};
constexpr float kBodyY = 4.5f;
constexpr int kEndsSoonSeconds = 4 * 3600;

/// For each `ConsumptionAStartDer`: the pivot and position of the unfolded body, and the position of the card.
constexpr struct {
    // The pivot fixes the side that stays in place while the body widens. The folded body is 375
    // wide and centered on 0, so its left edge is at -187.5; pivot 0 at that x keeps the left edge
    // still and lets the body grow to the right.
    float pivotX, bodyX, cardX;
} kUnfoldings[] = {{0, -187.5f, 198}, {0.5f, 0, 541}, {1, 187.5f, 894}};

constexpr std::pair<GameProto::ACTIVITY_TYPE, std::string_view> kPictures[] = {
    {GameProto::ACTIVITY_SHARE, "share_icon"},
    {GameProto::ACTIVITY_MARKET, "market_icon"},
    {GameProto::ACTIVITY_ROULETTE, "lucky_lottery"},
};

}  // namespace

void ConsumptionActivityItem::Created() {
    choiceButton->clicked.Add([this] { Event_ActivityConsumptionButtonClick(*this); });
    enterButton->clicked.Add(this, &ConsumptionActivityItem::OnEnterButtonClick);
}

void ConsumptionActivityItem::SetData(std::shared_ptr<ActivityTaskData> activity) {
    data = std::move(activity);
    // Forgets the last shown value, so that Step writes the countdown again even if the new
    // activity has as many seconds left as the previous one.
    shownSeconds = -1;
    // SetData also runs when the list is refreshed; a rotation that is already playing goes on, so
    // the light doesn't jump.
    if (!rotateTween.IsPlaying()) {
        lightImage->SetLocalAngles({});
        rotateTween =
            TweenAngles(*lightImage, {0, 0, -359}, 10, RotateMode::FastBeyond360).SetEase(Ease::Linear).SetLoops(-1);
    }
    activityNameText->SetText(ActivityTaskUIModel::GetString(*data)[0]);
    enterRedDot->SetActive(ActivityTaskUIModel::ResidentActivityRedDotState(static_cast<int>(data->Data().only_id())));
    // An activity type that isn't in the table leaves the button's picture as it is.
    for (const auto& [type, picture] : kPictures) {
        if (type == data->Data().activity_type()) ShopLooks::ShowWhole(*choiceButtonImage, picture);
    }
}

int ConsumptionActivityItem::ActivityTime() const {
    return data ? SecondsLeftOn(data->activtyLifeTimer) : 0;
}

void ConsumptionActivityItem::Step(float) {
    const bool isRunning = data && TimerMgr::IsTimerOpen(data->activtyLifeTimer);
    timeBGImage->SetActive(isRunning);
    const int seconds = ActivityTime();
    // Step runs often, but the text is rewritten when the number of seconds changes. Without a
    // running timer the exchange is skipped and the remembered value stays.
    if (!isRunning || std::exchange(shownSeconds, seconds) == seconds) return;
    // With 14399 seconds left the text takes the warning color, with 14400 it doesn't yet. Share
    // activities keep the normal color.
    const bool endsSoon = seconds < kEndsSoonSeconds && data->Data().activity_type() != GameProto::ACTIVITY_SHARE;
    timeText->SetColor(endsSoon ? endSoonColor : normolColor);
    timeText->SetText(GlobalVariable::GetShieldTimeStr(static_cast<float>(seconds)));
}

void ConsumptionActivityItem::OnEnterButtonClick() {
    Event_ActivityConsumptionButtonClick(*this);
    if (data->Data().activity_type() == GameProto::ACTIVITY_SHARE) return;
    enterRedDot->SetActive(false);
    // The dot has to be removed from the model too, or the next SetData would show it again.
    ActivityTaskUIModel::RemoveResidentActivityDot(static_cast<int>(data->Data().only_id()));
}

void ConsumptionActivityItem::SetCatchesTouch(bool catches) {
    Object().Get<AlphaGroup>()->SetBlocksTouches(catches);
}

// Sets the folded end state at once. Pivot and position belong together: resetting one alone would
// shift the body.
void ConsumptionActivityItem::ShowFolded() {
    isExpand = false;
    choiceButton->SetInteractable(true);
    canvasGroup1->SetBlocksTouches(true);
    body->SetPivot({0.5f, 0.5f});
    body->SetAnchoredPosition({0, kBodyY});
    body->SetSize(kFoldedSize);
}

void ConsumptionActivityItem::InitAnimation() {
    // A sequence that is still running would otherwise keep moving the card after the reset.
    moveTween.Kill();
    // Has to come before ShowFolded, which clears isExpand. For a card that isn't expanded, the
    // stored position may be unset or out of date.
    if (isExpand) Object().GetRectangle()->SetAnchoredPosition(originalPostion);
    ShowFolded();
    canvasGroup1->SetAlpha(1);
    canvasGroup2->SetAlpha(0);
    enterButtonArrowImage->SetLocalAngles({});
    SetCatchesTouch(true);
}

void ConsumptionActivityItem::Expand(ConsumptionAStartDer der, float offset) {
    // Starting from the folded state makes sure that the position stored below is the resting
    // place and not a point in the middle of an animation.
    InitAnimation();
    isExpand = true;
    choiceButton->SetInteractable(false);
    canvasGroup1->SetBlocksTouches(false);
    Rectangle& card = *Object().GetRectangle();
    originalPostion = card.AnchoredPosition();
    const auto& way = kUnfoldings[static_cast<std::size_t>(der)];
    body->SetPivot({way.pivotX, 0.5f});
    body->SetAnchoredPosition({way.bodyX, kBodyY});
    // The arrow turns first, then the card moves while the body widens and the first group fades
    // out. The second group fades in from 0.35 s to 0.65 s, which ends the sequence. With an
    // offset of -600, a card in the middle moves to x = 600 + 541 = 1141.
    moveTween = Sequence::Start()
                    .Append(TweenAngles(*enterButtonArrowImage, {0, 0, 180}, 0.2f))
                    .Append(TweenAnchored(card, Axis::X, std::abs(offset) + way.cardX, 0.3f))
                    .Join(TweenAlpha(*canvasGroup1, 0, 0.2f))
                    .Join(TweenSize(*body, kUnfoldedSize, 0.2f))
                    .Insert(0.35f, TweenAlpha(*canvasGroup2, 1, 0.3f));
}

void ConsumptionActivityItem::Fold(std::function<void()> done) {
    moveTween.Kill();
    moveTween = Sequence::Start()
                    .Append(TweenAngles(*enterButtonArrowImage, {}, 0.2f))
                    .Append(TweenAlpha(*canvasGroup1, 1, 0.3f))
                    .Join(TweenAlpha(*canvasGroup2, 0, 0.2f))
                    .Join(TweenAnchored(*Object().GetRectangle(), Axis::X, originalPostion.x, 0.3f))
                    .Join(TweenSize(*body, kFoldedSize, 0.3f));
    // The card may be destroyed before the animation ends, in which case `done` isn't called.
    // ShowFolded comes first, so that `done` finds a card that is no longer expanded.
    moveTween.OnComplete([card = Ref(this), done = std::move(done)] {
        if (!card) return;
        card->ShowFolded();
        done();
    });
}
