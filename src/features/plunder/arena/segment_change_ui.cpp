/*
 * Shows how a player's tier has changed: the badge moves to its new tier, then a bar shows the
 * points. `Open` sets the static flags that choose the layout and passes on the old trophies.
 * `OnShow` shows the old tier at rest and, after a pause, `StartChange` plays a change of segment
 * or of level; both end in `PopInLabel`, which calls `ShowResult` on completion. Delayed steps are
 * started through `After` and tweens through `Motion`, so that `StopEverything` can cancel them
 * before a replay or when the window closes.
 */
#include "features/plunder/arena/segment_change_ui.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/skeleton_plan.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/text_input.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<SegmentChangeUI>;

// Selects the big panel, used at the end of the week, instead of the small one with the bar.
constinit bool SegmentChangeUI::ShowUI = false;
// If false, `HideUI` leaves the window open, and the test panel returns after each change.
constinit bool SegmentChangeUI::CloseUI = true;

namespace {
constexpr Vec3 kFullSize{1, 1, 1};
constexpr int kAllPoints = Tier::kSegments * Tier::kLevels;

// The animations of a badge.
constexpr std::string_view kArrivesFromBelow = "Segment-1", kLevelUp = "Segment-2", kLevelDown = "Segment-3",
                           kLeavesDownward = "Segment-4", kLeavesUpward = "Segment-5", kArrivesFromAbove = "Segment-6";

constexpr int kSoundLevelDown = 1, kSoundSegmentDown = 2, kSoundLevelUp = 4, kSoundSegmentUp = 8;

// In seconds.
constexpr float kPause = 0.8f, kTimeShown = 4, kSoundDelay = 0.1f;
constexpr float kTextAppearTime = 0.9f, kLaterAfterFlash = 0.55f;
constexpr float kFlashAt = 0.8f;  ///< moment of the flash, as a fraction of the animation's length

// Each badge needs a child "Image" with an `AlphaGroup`, and below it a "Text" with a `Label`.
SceneObject& LabelOf(const Skeleton& badge) {
    return *badge.Object().Child("Image");
}

void WriteNumeral(const Skeleton& badge, Tier tier) {
    badge.Object().Child("Image/Text")->Get<Label>()->SetText(tier.Numeral());
}

/// Plays the animation once, and returns its length in seconds.
float PlayOnce(Skeleton& badge, std::string_view animation) {
    // An earlier change may have left the badge inactive or at size zero, so both are reset before
    // playing.
    badge.Object().SetActive(true);
    badge.Object().SetLocalScale(kFullSize);
    badge.Play(0, animation, false);
    return badge.TrackEnd(0);
}

// On the way up, the label waits for the flash: 0.9 + 0.55 = 1.45 seconds. On the way down nothing
// flashes, so 0.9 is enough.
float LabelDelay(bool isUp) {
    return isUp ? kTextAppearTime + kLaterAfterFlash : kTextAppearTime;
}
}  // namespace

void SegmentChangeUI::Open(int oldTrophies, Occasion occasion) {
    // The flags must be set before the window is shown, because `ChooseLayout` reads them during
    // `OnShow`. `oldTrophies` must be passed as an `int`, the exact type that `OnShow` casts back
    // to.
    ShowUI = occasion == Occasion::EndOfWeek;
    CloseUI = true;
    PlunderUICtrl::enterPlunderInProgressTropy = PlayerModel::Data().TrophyCount();
    UIMgr::ShowUI("SegmentChangeUI", oldTrophies);
}

void SegmentChangeUI::OnCreate() {
    commentButton->clicked.Add(this, &SegmentChangeUI::OnCommentButtonClick);
    replayButton->clicked.Add(this, &SegmentChangeUI::Replay);
    // At first, all skeletons show the bronze badge. Give each one the badge of its segment.
    int firstRank = 1;
    for (const auto& badge : spinData) {
        // Yields 1, 6, 11 and so on. The rank advances even if the badge is skipped below, so
        // later badges still get their own segment.
        const auto rank = TableDataMgr::GetSingleRankData(std::exchange(firstRank, firstRank + Tier::kLevels));
        if (!rank || !badge->Plan()) continue;
        // Changes a copy, so that other skeletons using the same plan keep their picture.
        auto plan = std::make_shared<SkeletonPlan>(*badge->Plan());
        plan->Pictures().Replace(plan->Pictures().Add("bronze_segment"),
                                 GlobalVariable::GetPlunderGrade(rank->needScore).sprite);
        badge->SetPlan(std::move(plan));
    }
}

// `spinData` must hold one badge per segment, in the order of the segments; `at` throws if one is
// missing.
Skeleton& SegmentChangeUI::BadgeOf(Tier tier) const {
    return *spinData.at(static_cast<std::size_t>(tier.segment));
}

// --- opening

void SegmentChangeUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    const int oldScore = std::any_cast<int>(param1);
    // Must come before `ChooseLayout`, whose timer for closing the window would otherwise be
    // cancelled at once.
    StopEverything();
    ChooseLayout();
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear)
        .SetMaskColor({0.09803922f, 0.1254902f, 0.16862746f})
        .SetMaskAlphaIntervalValue(0, 0.9411765f);
    // The new trophies are read when the pause ends, so an update that arrives during the pause is
    // included.
    After(kPause, [this, oldScore] { StartChange(oldScore, PlayerModel::Data().TrophyCount()); });
    ShowAtRest(Tier::OfTrophies(oldScore));
    segmentC->SetActive(Tier::OfTrophies(PlayerModel::Data().TrophyCount()) > Tier::OfTrophies(oldScore));
}

void SegmentChangeUI::ChooseLayout() {
    testPanel->SetActive(!CloseUI);
    bigPanel->SetActive(ShowUI);
    smallPanel->SetActive(!ShowUI);
    badgeGroup->SetAnchoredPosition({0, ShowUI ? -21 : -68.3f});
    if (ShowUI) {
        GameProto::Plunder_event seen;
        seen.set_operate(GameProto::PLUNDER_OPERATE_DISPLAY);
        Ask(CmdProto::PlunderCmdEvent, seen, nullptr);
    } else {
        // The small panel starts with no width, and `ShowResult` unfolds it.
        smallPanel->SetLocalScale({0, 1, 1});
        // This time runs from the opening, not from the result. After a level up, the result
        // begins at 0.8 + 1.45 + 0.3 = 2.55 seconds and its bar is full at 3.25, shortly before
        // the window closes.
        After(kTimeShown, [this] { HideUI(); });
    }
}

void SegmentChangeUI::ShowAtRest(Tier tier) {
    for (const auto& each : spinData) each->Object().SetActive(false);
    for (const auto& extra : {segmentH, segmentS, upCaption, downCaption}) extra->SetActive(false);
    Skeleton& badge = BadgeOf(tier);
    // The animation is started only to make the badge active and full size. Clearing the tracks
    // and returning to the setup pose then leaves it still.
    PlayOnce(badge, kLevelUp);
    badge.ClearTracks();
    badge.SetToSetupPose();
    WriteNumeral(badge, tier);
    LabelOf(badge).Get<AlphaGroup>()->SetAlpha(1);
    LabelOf(badge).SetLocalScale(kFullSize);
}

// --- the change

void SegmentChangeUI::StartChange(int oldScore, int tagertScore) {
    Debug::LogFormat("OldScore:{0} tagertScore:{1}", oldScore, tagertScore);
    oldTier = Tier::OfTrophies(oldScore);
    newTier = Tier::OfTrophies(tagertScore);
    // Tiers are compared, not trophies, so a change of trophies within one level also ends here,
    // without a result.
    if (oldTier == newTier) return Debug::Log("分数变化值为零，无法播放动画");

    downOrUp = newTier > oldTier;
    upCaption->SetActive(downOrUp);
    downCaption->SetActive(!downOrUp);
    if (newTier.segment != oldTier.segment) {
        Debug::Log(downOrUp ? "播放升段动画" : "播放降段动画");
        PlaySegmentChange(downOrUp);
    } else {
        Debug::Log(downOrUp ? "段内升级动画" : "段内降级动画");
        PlayLevelChange(downOrUp);
    }
}

void SegmentChangeUI::PlaySegmentChange(bool isUp) {
    After(kSoundDelay, [isUp] { SoundMgr::PlayPlunderRankChange(isUp ? kSoundSegmentUp : kSoundSegmentDown); });
    BadgeOf(newTier).Object().SetActive(true);
    // The new badge stays invisible at size zero until `RevealNewSegment` plays its arrival.
    BadgeOf(newTier).Object().SetLocalScale({});
    const float length = PlayOnce(BadgeOf(oldTier), isUp ? kLeavesUpward : kLeavesDownward);
    FadeOutLabel(BadgeOf(oldTier), length);
    After(length, [this, isUp] { RevealNewSegment(isUp); });
}

void SegmentChangeUI::RevealNewSegment(bool isUp) {
    BadgeOf(oldTier).Object().SetLocalScale({});
    Skeleton& badge = BadgeOf(newTier);
    const float length = PlayOnce(badge, isUp ? kArrivesFromBelow : kArrivesFromAbove);
    WriteNumeral(badge, newTier);
    if (isUp) After(length * kFlashAt, [this] { segmentH->SetActive(true); });
    PopInLabel(badge, LabelDelay(isUp));
}

void SegmentChangeUI::PlayLevelChange(bool isUp) {
    After(kSoundDelay, [isUp] { SoundMgr::PlayPlunderRankChange(isUp ? kSoundLevelUp : kSoundLevelDown); });
    Skeleton& badge = BadgeOf(newTier);
    const float length = PlayOnce(badge, isUp ? kLevelUp : kLevelDown);
    // Within a segment, the old and the new tier share one badge, so its numeral is replaced
    // halfway through the animation.
    After(length / 2, [this] { WriteNumeral(BadgeOf(newTier), newTier); });
    if (isUp) After(length * kFlashAt, [this] { segmentS->SetActive(true); });
    PopInLabel(badge, LabelDelay(isUp));
}

// The label fades at once but shrinks only after `shrinkDelay`, when the badge's own animation has
// ended.
void SegmentChangeUI::FadeOutLabel(Skeleton& badge, float shrinkDelay) {
    SceneObject& label = LabelOf(badge);
    Motion()
        .Insert(0, TweenAlpha(*label.Get<AlphaGroup>(), 0, 0.3f).From(1.0f))
        .Insert(shrinkDelay, TweenScale(label, 0, 0.3f));
}

// The alpha is already full after 0.3 seconds, but size zero keeps the label hidden until `delay`.
// It then grows to 1.5 and settles at 1, each in 0.15 seconds. The result depends on this sequence
// completing.
void SegmentChangeUI::PopInLabel(Skeleton& badge, float delay) {
    SceneObject& label = LabelOf(badge);
    label.Get<AlphaGroup>()->SetAlpha(0);
    label.SetLocalScale({});
    Motion()
        .Insert(0, TweenAlpha(*label.Get<AlphaGroup>(), 1, 0.3f))
        .Insert(delay, TweenScale(label, 1.5f, 0.15f))
        .Insert(delay + 0.15f, TweenScale(label, 1, 0.15f))
        .OnComplete([this] { ShowResult(); });
}

// --- the result

void SegmentChangeUI::ShowResult() {
    if (!CloseUI) After(kTimeShown, [this] { testPanel->SetActive(true); });
    // The rest fills the small panel, which is inactive in the layout for the end of the week.
    if (ShowUI) return;

    tierText->SetText(newTier.Name());
    // After a rise, the bar fills from 0 and the text shows the final points at once. After a
    // fall, both run down together from the old points, for example from 13 to 12.
    const int from = downOrUp ? 0 : oldTier.Points(), to = newTier.Points();
    ShowPoints(static_cast<float>(from));
    WritePoints(downOrUp ? to : from);
    Sequence motion = Motion();
    motion.Append(TweenScale(*smallPanel, 1, 0.5f).SetEase(Ease::OutExpo));
    motion.Append(
        TweenValue(static_cast<float>(from), static_cast<float>(to), 0.2f, [this](float at) { ShowPoints(at); }));
    if (!downOrUp) motion.Join(TweenValue(from, to, 0.2f, [this](int at) { WritePoints(at); }));
}

/// Fills the bar to `points`. Also moves the bar to the right as it grows, so that its round right end stays visible.
void SegmentChangeUI::ShowPoints(float points) {
    // With 14 of 35 points, the share is 0.4 and the bar lies at 0.4 * 296.6 - 294.6 = -175.96. An
    // empty bar lies at -294.6, a full one at 2.
    const float share = points / kAllPoints;
    sliderImage->SetFillAmount(share);
    sliderImage->Object().GetRectangle()->SetAnchoredPosition({share * 296.6f - 294.6f, -206.66f});
}

void SegmentChangeUI::WritePoints(int points) {
    sliderText->SetText(Format("<color=#FFAF1AFF>{0}/</color>{1}", points, kAllPoints));
}

void SegmentChangeUI::Replay() {
    const int oldScore = ReadNumber<int>(oldScoreInput->Text()).value_or(0);
    // Cancels a change that is still running, so that its remaining steps do not disturb the new
    // one.
    StopEverything();
    testPanel->SetActive(false);
    ShowAtRest(Tier::OfTrophies(oldScore));
    StartChange(oldScore, ReadNumber<int>(newScoreInput->Text()).value_or(0));
}

// --- closing

void SegmentChangeUI::After(float seconds, std::function<void()> action) {
    // Without a delay, the action runs before this call returns, and there is no timer to cancel.
    if (seconds <= 0) return action();
    timers.push_back(
        TimerMgr::OpenOneTimerWithSecond(seconds, [action = std::move(action)](const std::any&) { action(); }));
}

Sequence SegmentChangeUI::Motion() {
    Sequence motion = Sequence::Start();
    // `KillTweens` finds the sequences by this target; one without it would go on after
    // `StopEverything`.
    motion.SetTarget(*this);
    return motion;
}

void SegmentChangeUI::StopEverything() {
    timers.clear();
    KillTweens(*this);
    segmentC->SetActive(false);
}

void SegmentChangeUI::OnCommentButtonClick() {
    // `CloseUI` is false if the window was opened by the testers' button. `HideUI` would then leave it open.
    CloseUI = true;
    HideUI();
}

void SegmentChangeUI::HideUI() {
    // For testers, only `segmentC` is switched off, and the window stays open for another replay.
    if (!CloseUI) return segmentC->SetActive(false);
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide);
    Hide();
}

void SegmentChangeUI::OnHide() {
    UIBase::OnHide();
    // The pending actions use this window's parts, so none may remain once it is hidden.
    StopEverything();
}
