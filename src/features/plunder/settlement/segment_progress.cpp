/*
 * Shows the player's trophies as a bar within a rank and plays the change after a fight.
 * `InitSegment` first puts the display at the old number. `AddTropySucceedFly` then starts a
 * chain: when the trophy lands, `TipFlyCallback` starts the bar's runs, an effect or the arrow for
 * a loss, and a delayed check for a new tier. The lower limits of the ranks decide how the change
 * is cut into runs, and `ShowBar` draws every step of them.
 */
#include "features/plunder/settlement/segment_progress.h"

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/plunder/arena/segment_change_ui.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/animations/timeline.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly_message.h"

template class RegisterClass<SegmentProgress>;

namespace {
int Trophies() {
    return PlayerModel::Data().TrophyCount();
}

// Takes the ranks to be numbered from 1 without gaps, so that the number of rows is also the
// highest rank.
int TopRank() {
    return static_cast<int>(TableDataMgr::GetAllRankDatas().size());
}

/// Returns the rank for this number of trophies. If there are too few for any rank, returns the first one.
int RankOf(int trophies) {
    return std::max(GlobalVariable::GetDuanIndex(trophies), 1);
}

// A rank without a row counts as starting at 0 trophies.
int BottomOf(int rank) {
    const auto row = TableDataMgr::GetSingleRankData(rank);
    return row ? row->needScore : 0;
}
}  // namespace

std::vector<SegmentSliderAnimation> SegmentProgress::StartPlayTropyChangeAnimation(int oldTropy, int newTropy) {
    std::vector<SegmentSliderAnimation> playList;
    const int goal = RankOf(newTropy);
    // With ranks that start at 0, 100 and 250, a climb from 80 to 120 gives {80, 100, 100} and
    // then {0, 20, 150}. The top rank has no next limit to measure a span by, so the loop ends
    // there.
    for (int from = oldTropy, rank = RankOf(from); rank < TopRank(); from = BottomOf(rank)) {
        const int bottom = BottomOf(rank), span = BottomOf(rank + 1) - bottom;
        if (rank == goal) {
            playList.push_back({from - bottom, newTropy - bottom, span});
            break;
        }
        playList.push_back({from - bottom, goal > rank ? span : 0, span});
        rank += goal > rank ? 1 : -1;
    }
    return playList;
}

// --- without animation

void SegmentProgress::InitScore(int score) {
    const Tier tier = Tier::OfTrophies(score);
    segmentImage->SetPicture(GlobalVariable::GetPlunderGrade(score).sprite);
    segmentDesText->SetText(tier.Name());
    segmentLevelText->SetText(tier.Numeral());
    segmentDelImage->Object().SetActive(false);
    const int rank = RankOf(score);
    // Without a next rank, the total is measured against the top rank's own lower limit.
    if (rank >= TopRank()) return ShowBar(score, BottomOf(rank));
    ShowBar(score - BottomOf(rank), BottomOf(rank + 1) - BottomOf(rank));
}

void SegmentProgress::InitSegment(int oldTropy) {
    const int change = Trophies() - oldTropy;
    sellTropyText->SetText((change > 0 ? "+" : "") + TextOf(change));
    InitScore(oldTropy);
}

/// Fills the bar up to `value` of `base` trophies. The picture is cut off at its left end and moved to the left, so
/// that the right end of the bar stays round.
void SegmentProgress::ShowBar(int value, int base) {
    // A base of 0 would divide by zero, so it counts as full. The text below is not clamped and
    // can read 3200/3000 on a full bar.
    const float share = base > 0 ? Clamp01(static_cast<float>(value) / static_cast<float>(base)) : 1;
    sliderImage->SetFillAmount(share);
    sliderImage->Object().GetRectangle()->SetAnchoredPosition({share * 296.6f - 397.9f, 9});
    sliderText->SetText(Format("<color=#FFAF1AFF>{0}/</color>{1}", value, base));
}

// --- the animation

void SegmentProgress::AddTropySucceedFly(const Image& trophy) {
    TipFlyMessage flight = TipFlyMessage::From(trophy);
    flight.endPos = segmentImagePostion->Position();
    flight.callback = [self = Ref(this)](TipFly&) {
        if (self && self->IsOn()) self->TipFlyCallback();  // the player may have closed the window in the meantime
    };
    AnimMgr::PlayTipFlyAnimation(flight);
}

void SegmentProgress::TipFlyCallback() {
    const int oldTropy = PlunderUICtrl::enterPlunderInProgressTropy;
    if (Trophies() < oldTropy) {
        PlayLoss();
    } else {
        VFXMgr::PlayGetResourceVFX(segmentImage->Object().Position(), "UIEffect");
    }
    StartTask(*this, PlaySAnimation(oldTropy, Trophies()));
    Sequence::Start().CallAt(0.5f, [oldTropy] { ShowSegmentChangeUI(oldTropy); }).SetTarget(*this);
}

void SegmentProgress::PlayLoss() {
    Rectangle& arrow = *segmentDelImage->Object().GetRectangle();
    arrow.Object().SetActive(true);
    // Resets the place and the opacity, which an earlier playing may have left changed.
    arrow.SetAnchoredPosition({-111.94f, 3.62f});
    segmentDelImage->SetAlpha(0);
    Timeline line;
    line.Rise(arrow, {{0, 1, 54.77f}});
    line.Fade(*segmentDelImage, {{0, 0.2f, 1}, {0.4f, 0.4f, 0}});
    line.SetTarget(*this);
}

Task SegmentProgress::PlaySAnimation(int oldTropy, int newTropy) {
    if (oldTropy == newTropy) co_return;
    auto playList = StartPlayTropyChangeAnimation(oldTropy, newTropy);
    // The list is empty for a start in the top rank, so one run over the totals replaces it.
    if (RankOf(oldTropy) >= TopRank()) playList = {{oldTropy, newTropy, BottomOf(TopRank())}};
    for (const SegmentSliderAnimation& run : playList) {
        TweenValue(run.startValue, run.endValue, 0.5f, [this, base = run.basevalue](int value) {
            ShowBar(value, base);
        }).SetTarget(*this);
        // Slightly longer than the run, so that two runs do not move the bar at once.
        co_await WaitSeconds(0.51f);
    }
}

void SegmentProgress::ShowSegmentChangeUI(int oldTropy) {
    if (!SegmentChangeUIModel::CanPlayAnimation(oldTropy, Trophies())) return;
    SegmentChangeUI::Open(oldTropy, SegmentChangeUI::Occasion::Raid);
    Debug::Log("掠夺结算段位变化");
}

void SegmentProgress::TurnedOff() {
    // This includes the delayed call from `TipFlyCallback`, which could otherwise open
    // `SegmentChangeUI` after the settlement window has closed.
    KillTweens(*this);
}
