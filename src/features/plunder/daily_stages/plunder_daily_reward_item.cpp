#include "features/plunder/daily_stages/plunder_daily_reward_item.h"

#include "assets/animations/anim_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "engine/input/pointer.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/qitianle_model.h"

static const RegisterClass<PlunderDailyRewardItem> markerRegistration;
static const RegisterClass<PlunderDailyRewardShowItem> bubbleRegistration;

namespace {

constexpr int kLastStage = 3;
constexpr float kRaidBar = 420, kSevenDayBar = 324;
constexpr float kBubbleHeight = 80, kRaidBubbleShift = -50, kBubbleSeconds = 0.2f;
constexpr Vec2 kLightPlace{0, -35};
constexpr Color kLightColor = HexColor(0x914477);

float Along(float length, int threshold, int last) {
    return last > 0 ? Clamp01(static_cast<float>(threshold) / static_cast<float>(last)) * length : length;
}

int WinsFor(int stage) {
    const auto row = TableDataMgr::GetSinglePlunderRewardData(stage);
    return row ? row->num : 0;
}

float RaidPlace(int stage) {
    return Along(kRaidBar, WinsFor(stage), WinsFor(kLastStage));
}

int PointsFor(int stage) {
    const auto& stages = QitianleModel::CurStageRewardDict();
    return stages.contains(stage) ? stages.at(stage).needActivePoint : 0;
}

/// On a day with fewer stages, its last one ends the bar.
float SevenDayPlace(int stage) {
    const int last = std::min(kLastStage, static_cast<int>(QitianleModel::CurStageRewardDict().size()));
    return Along(kSevenDayBar, PointsFor(stage), PointsFor(last));
}

}  // namespace

// --- the marker

void PlunderDailyRewardItem::InitUI() {
    stageButton->clicked.Add({this, [this] { Event_RecieveRewardClick(stage, state); }});
}

void PlunderDailyRewardItem::RefreshUI(PlunderRewardState newState, int newStage) {
    Show(newState, newStage, WinsFor(newStage), RaidPlace(newStage));
}

void PlunderDailyRewardItem::QitianleTaskRefreshUI(PlunderRewardState newState, int newStage) {
    Show(newState, newStage, PointsFor(newStage), SevenDayPlace(newStage));
}

void PlunderDailyRewardItem::Show(PlunderRewardState newState, int newStage, int threshold, float x) {
    stageText->SetText(TextOf(threshold));
    Object().GetRectangle()->SetAnchoredPosition({x, 0});
    stage = newStage;
    state = newState;
    sequeue.Kill();
    Rectangle& light = *lightImage->Object().GetRectangle();
    light.SetAnchoredPosition(kLightPlace);
    light.Object().SetLocalScale({1, 1, 1});
    const bool isReady = state == PlunderRewardState::WAIT_RECEIVE, isReceived = state == PlunderRewardState::RECEIVE;
    lightImage->SetColor(isReady ? kLightColor : ComUtil::Color_A);
    if (isReady) sequeue = AnimMgr::PlayCanReceiveTipAnimation(light);
    stageButton->SetInteractable(!isReceived);
    itemImage->SetMaterial(isReceived ? GlobalVariable::GetGreyMaterial() : nullptr);
}

// --- the bubble

void PlunderDailyRewardShowItem::ShowReward(int stage) {
    const auto row = TableDataMgr::GetSinglePlunderRewardData(stage);
    if (!row) return;
    showImage1->SetPicture(UISpriteAtlasMgr::LoadSprite(Format("goods_{0}", stage + 1), "Inavde"));
    mapObjectImage->SetPicture(ComUtil::GetSprite(TextOf(row->icon)));
    Appear(RaidPlace(stage) + kRaidBubbleShift, true);
}

void PlunderDailyRewardShowItem::ShowQitianleReward(int stage) {
    const auto& stages = QitianleModel::CurStageRewardDict();
    if (!stages.contains(stage) || stages.at(stage).rewardList.empty()) return;
    const Item& reward = stages.at(stage).rewardList.front();
    showImage1->SetPicture(ComUtil::GetSprite(TextOf(reward.id)));
    countText->SetText(Format("x{0}", reward.count));
    Appear(SevenDayPlace(stage), false);
}

void PlunderDailyRewardShowItem::Appear(float x, bool showsSecond) {
    mapObjectImage->Object().SetActive(showsSecond);
    countText->Object().SetActive(!showsSecond);
    Object().GetRectangle()->SetAnchoredPosition({x, kBubbleHeight});
    KillTweens(Object());
    KillTweens(*fade);
    fade->SetAlpha(0);
    Object().SetLocalScale({0, 0, 0});
    Object().SetActive(true);
    Sequence::Start().Append(TweenAlpha(*fade, 1, kBubbleSeconds)).Join(TweenScale(Object(), 1, kBubbleSeconds));
}

void PlunderDailyRewardShowItem::Step(float) {
    if (PrimaryPointer::WasPressed()) Object().SetActive(false);
}
