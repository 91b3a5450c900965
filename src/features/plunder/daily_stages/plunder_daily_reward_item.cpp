/*
 * Draws the stage markers of two bars, the day's wins and the event's points, and the bubble that
 * shows a stage's reward. Both bars use the same Show and differ only in where the threshold and
 * the place come from. A place is the threshold as a share of the last stage's, times the length
 * of the bar. The bubble takes its place from the same functions, so it stays with its marker.
 */
#include "features/plunder/daily_stages/plunder_daily_reward_item.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "engine/input/pointer.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/qitianle_model.h"
#include "features/creatures/creature_portrait.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<PlunderDailyRewardItem>;
template class RegisterClass<PlunderDailyRewardShowItem>;

namespace {
// Both bars are scaled by this stage, so it must be the one at their right end.
constexpr int kLastStage = 3;
constexpr float kBarOfWins = 420, kBarOfPoints = 324;

int WinsOf(int stage) {
    const auto row = TableDataMgr::GetSinglePlunderRewardData(stage);
    // A stage without a row counts as needing 0 wins, which puts its marker at the left end.
    return row ? row->num : 0;
}

const QitianleStageReward* EventStage(int stage) {
    const auto& stages = QitianleModel::CurStageRewardDict();
    const auto found = stages.find(stage);
    return found == stages.end() ? nullptr : &found->second;
}

int PointsOf(int stage) {
    return EventStage(stage) ? EventStage(stage)->needActivePoint : 0;
}

float PlaceOfWins(int stage) {
    // If the last stage needs 10 wins and this one 5, the place is 5 / 10 * 420 = 210.
    return PlunderDailyRewardItem::ShareOfWins(static_cast<float>(WinsOf(stage))) * kBarOfWins;
}

float PlaceOfPoints(int stage) {
    // The divisor is at least 1, so missing event data gives place 0, not a division by zero. With
    // 25 of 100 points the place is 0.25 * 324 = 81.
    return static_cast<float>(PointsOf(stage)) / static_cast<float>(std::max(PointsOf(kLastStage), 1)) * kBarOfPoints;
}
}  // namespace

// --- the marker

float PlunderDailyRewardItem::ShareOfWins(float wins) {
    return wins / static_cast<float>(std::max(WinsOf(kLastStage), 1));
}

void PlunderDailyRewardItem::InitUI() {
    // Stage and state are read at the time of the tap, not when the handler is added, so hooking
    // up the button once is enough for all later refreshes.
    stageButton->clicked.Add({this, [this] { Event_RecieveRewardClick(stage, state); }});
}

void PlunderDailyRewardItem::RefreshUI(PlunderRewardState newState, int newStage) {
    Show(newState, newStage, WinsOf(newStage), PlaceOfWins(newStage));
}

void PlunderDailyRewardItem::QitianleTaskRefreshUI(PlunderRewardState newState, int newStage) {
    Show(newState, newStage, PointsOf(newStage), PlaceOfPoints(newStage));
}

void PlunderDailyRewardItem::Show(PlunderRewardState newState, int newStage, int threshold, float x) {
    constexpr Color kReady = HexColor(0x914477);
    stage = newStage;
    state = newState;
    stageText->SetText(TextOf(threshold));
    Object().GetRectangle()->SetAnchoredPosition({x, 0});

    // The old animation must stop before the light is put back to its place and size, or it could
    // go on changing them. A marker that is refreshed while claimable starts a new one below.
    std::exchange(sequeue, {}).Kill();
    Rectangle& light = *lightImage->Object().GetRectangle();
    light.SetAnchoredPosition({0, -35});
    light.Object().SetLocalScale({1, 1, 1});
    lightImage->SetColor(state == PlunderRewardState::WAIT_RECEIVE ? kReady : ComUtil::Color_A);
    if (state == PlunderRewardState::WAIT_RECEIVE) sequeue = AnimMgr::PlayCanReceiveTipAnimation(light);

    const bool isClaimed = state == PlunderRewardState::RECEIVE;
    // A locked marker stays tappable, because tapping it shows its reward; only a claimed one is
    // switched off and turned grey.
    stageButton->SetInteractable(!isClaimed);
    itemImage->SetMaterial(isClaimed ? GlobalVariable::GetGreyMaterial() : nullptr);
}

// --- the bubble

void PlunderDailyRewardShowItem::ShowReward(int stage) {
    const auto row = TableDataMgr::GetSinglePlunderRewardData(stage);
    if (!row) return;
    // The picture's number is one above the stage: stage 1 shows "goods_2".
    ShowPictureIfAny(*showImage1, UISpriteAtlasMgr::LoadSprite(Format("goods_{0}", stage + 1), AtlasDef::Invade));
    ShowPictureIfAny(*mapObjectImage, UISpriteAtlasMgr::LoadSprite(TextOf(row->icon), ""));
    AppearAt(PlaceOfWins(stage) - 50);
}

void PlunderDailyRewardShowItem::ShowQitianleReward(int stage) {
    const QitianleStageReward* reward = EventStage(stage);
    if (!reward || reward->rewardList.empty()) return;
    // The bubble shows only the first item of the list, even if the stage gives more.
    const CommonRewardData& first = reward->rewardList.front();
    ShowPictureIfAny(*showImage1, ComUtil::GetSprite(TextOf(first.rewardID)));
    countText->SetText(Format("x{0}", first.rewardCount));
    AppearAt(PlaceOfPoints(stage));
}

void PlunderDailyRewardShowItem::AppearAt(float x) {
    constexpr float kSeconds = 0.2f;
    auto& group = Object().GetOrAdd<AlphaGroup>();
    Object().GetRectangle()->SetAnchoredPosition({x, 80});
    // A bubble that is still appearing is stopped first, so that the old tweens do not work
    // against the new start from invisible and size 0. SetTarget below ties the sequence to this
    // component, which is how this call finds it.
    KillTweens(*this);
    group.SetAlpha(0);
    Object().SetLocalScale({});
    Object().SetActive(true);
    Sequence::Start().Append(TweenAlpha(group, 1, kSeconds)).Join(TweenScale(Object(), 1, kSeconds)).SetTarget(*this);
}

void PlunderDailyRewardShowItem::Step(float) {
    // The bubble is only hidden, so the next call of AppearAt can show the same object again.
    if (PrimaryPointer::WasPressed()) Object().SetActive(false);
}
