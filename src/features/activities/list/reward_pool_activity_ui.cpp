/*
 * Shows a reward pool that fills as the player reaches goals, and lets the player buy its content.
 * RefreshUI() takes the activity and redraws the strip of rewards, the progress bar, the price and
 * the countdown from it. The click handlers use the same stored activity, so it has to be set
 * before they run. A hint animation plays while the pool holds something, and a bubble with the
 * current content opens on a click and closes at the next press.
 */
#include "features/activities/list/reward_pool_activity_ui.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/input/pointer.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/rectangle.h"
#include "features/activities/activity_goods.h"
#include "features/activities/activity_normol_reward_item.h"
#include "features/activities/activity_page.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/list/offer_parts.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<RewardPoolItem>;
template class RegisterClass<RewardPoolActivityUI>;

namespace {

constexpr int kProgressText = 28700012, kTimeLeftText = 22600003;
// Items with a lower id don't react to a click.
constexpr int kFirstItemWithDetails = 11;
constexpr Vec2 kHintPlace{-17.09998f, -58.7f};

/// Layouts of the strip with the rewards, for one, two and three rewards.
constexpr struct {
    // The entry is found by the number of rewards minus one, so two rewards use the strip that is
    // 559 wide.
    float width, patchX, patchWidth, padding, spacing;
} kStrips[] = {{476, -131, 122, 27, 0}, {559, -132.2f, 236, 10, 14.64f}, {600, -108, 330, 8, 4}};
constexpr float kStripHeight = 127, kPatchY = -1, kPatchHeight = 108;

std::shared_ptr<Picture> IconOf(int id) {
    constexpr std::string_view kCurrencies[] = {"icon_coin", "icon_stone", "icon_diamond"};
    // Ids 1 to 3 match the array shifted by one: id 3 takes entry 2, the diamond. Ids not handled
    // here or in the next line name their own sprite.
    if (id >= 1 && id <= 3) return UISpriteAtlasMgr::LoadSprite(kCurrencies[id - 1], "VipNew");
    if (id == 4) return UISpriteAtlasMgr::LoadSprite("add_vip_exp", "AllActivity");
    return ComUtil::GetSprite(TextOf(id));
}

}  // namespace

void RewardPoolItem::Created() {
    poolButton->clicked.Add({this, [this] {
                                 if (itemId >= kFirstItemWithDetails) Event_PoolItemClick(itemId);
                             }});
}

void RewardPoolItem::Init(int id, int amount) {
    itemId = id;
    poolAmount->SetText(Format("x{0}", amount));
    poolIcon->SetPicture(IconOf(id));
}

// Turns progress into the filled part of the bar. Each third of the progress has its own length in
// allstringList, so the bar needn't grow evenly. For 2 of 4 goals, thirds is about 1.5, which
// gives the whole first length plus half of the second.
float RewardPoolActivityUI::FillFor(unsigned finishCount, unsigned saveTimes) {
    // Without goals there is nothing to divide by, so the bar stays empty.
    if (saveTimes == 0) return 0;
    const float thirds = static_cast<float>(finishCount) / static_cast<float>(saveTimes) / 0.3333333f;
    // Covers progress beyond the last goal too, and keeps the index below at 2 or less.
    if (thirds >= 3) return 1;
    const auto whole = static_cast<std::size_t>(thirds);
    return std::accumulate(allstringList.begin(), allstringList.begin() + whole, 0.0f) +
           (thirds - static_cast<float>(whole)) * allstringList[whole];
}

void RewardPoolActivityUI::Created() {
    poolRechargeButton->clicked.Add({this, [this] {
                                         // Reads the activity at the time of the click, so a pool
                                         // that is still empty can't be bought.
                                         if (data->Data().prize_pool_data().finish_count() > 0)
                                             ActivityTaskUIModel::Event_RechargeOneActivity(data->Data());
                                     }});
    showCurrentRewardButton->clicked.Add(this, &RewardPoolActivityUI::ShowCurrentReward);
    for (const auto& tip : threeRewardPoolItemTip) {
        tip->Event_PoolItemClick.Add([](int id) { UIMgr::ShowUI("MapObjectMsgUI", id); });
    }
    // The wording is set once. RefreshUI() only changes where the seconds come from.
    poolTime->SetWording([](int seconds) {
        return Format(L10NMgr::GetText(kTimeLeftText), GlobalVariable::GetShieldTimeStr(static_cast<float>(seconds)));
    });
    StartHint();
}

void RewardPoolActivityUI::RefreshUI(const std::shared_ptr<ActivityTaskData>& activity) {
    data = activity;
    const GameProto::Activity_prize_pool_data& pool = data->Data().prize_pool_data();
    const bool holdsSomething = pool.finish_count() > 0;
    // Always stop first, because the hint may still run from Created() or from an activity whose
    // pool wasn't empty.
    StopHint();
    if (holdsSomething) StartHint();
    // Closes a bubble that still shows the content of the activity before.
    showSmallItem = false;
    showItemBG->Object().SetActive(false);

    const auto [name, description] = ActivityTaskUIModel::GetString(*data);
    poolTitle->SetText(name);
    poolDescription->SetText(description);
    poolRechargeButton->caption->SetText(
        ActivityGoods::PriceText(ActivityGoods::ProductOf(data->Data().recharge_code())));
    poolRechargeButton->SetActive(holdsSomething);
    ShowStrip();
    sliderSchedule->SetFillAmount(FillFor(pool.finish_count(), pool.save_times()));
    poolProgress->SetText(L10NMgr::GetText(kProgressText) +
                          Format("{0}/<color=#FDC928FF>{1}</color>", GoalsThatPay(), pool.save_times()));
    // The lambda holds its own shared pointer, so the activity stays alive as long as the label
    // follows it.
    poolTime->Follow([activity] { return SecondsLeftOn(activity->activtyLifeTimer); });
}

// Goals beyond save_times add nothing: 7 finished goals with a limit of 5 count as 5.
unsigned RewardPoolActivityUI::GoalsThatPay() const {
    const GameProto::Activity_prize_pool_data& pool = data->Data().prize_pool_data();
    return std::min(pool.finish_count(), pool.save_times());
}

// Fills one slot for each reward and hides the rest, then fits the strip to their number.
void RewardPoolActivityUI::ShowStrip() {
    const ActivityGoods::Rewards rewards = ActivityGoods::From(data->Data().reward_data_list());
    for (std::size_t i = 0; i < threeRewardPoolItemTip.size(); ++i) {
        threeRewardPoolItemTip[i]->Object().SetActive(i < rewards.size());
        if (i < rewards.size()) threeRewardPoolItemTip[i]->Init(rewards[i].rewardID, rewards[i].rewardCount);
    }
    // There are layouts for one to three rewards only. With any other number the strip keeps its
    // last size.
    if (rewards.empty() || rewards.size() > std::size(kStrips)) return;
    const auto& strip = kStrips[rewards.size() - 1];
    upBg->SetSize({strip.width, kStripHeight});
    Rectangle& patch = *upIconImage->Object().GetRectangle();  // the coloured background behind the rewards
    patch.SetAnchoredPosition({strip.patchX, kPatchY});
    patch.SetSize({strip.patchWidth, kPatchHeight});
    showItemPanel->SetPadding({.left = strip.padding});
    showItemPanel->SetSpacing({strip.spacing, 0});
}

// --- the current content of the pool

void RewardPoolActivityUI::ShowCurrentReward() {
    // The code below reads the first reward, which must exist.
    if (data->Data().reward_data_list().empty()) return;
    SceneObject& bubble = showItemBG->Object();
    // A quick second click may find the bubble still growing. End that animation before the reset,
    // or it would go on changing the scale.
    KillTweens(bubble);
    bubble.SetLocalScale({0, 0, 0});
    showItemBG->SetAlpha(0);
    bubble.SetActive(true);
    const CommonRewardData first(data->Data().reward_data_list(0));
    // The reward is paid once for each goal that counts: 50 coins and 3 goals make 150.
    const int count = first.rewardCount * static_cast<int>(GoalsThatPay());
    currentReward->Init(first.rewardID, count);
    if (count == 0) currentReward->itemCell->cellCount->SetText("x0");  // an `ItemCell` shows no number for 0
    // The bubble grows to 1.1 while it fades in, then settles at 1. SetTarget() ties the sequence
    // to the bubble, so that KillTweens() above finds it. Only at the end does showSmallItem
    // become true, so the press that opened the bubble can't close it.
    Sequence::Start()
        .Append(TweenScale(bubble, 1.1f, 0.2f))
        .Join(TweenAlpha(*showItemBG, 1, 0.2f))
        .Append(TweenScale(bubble, 1, 0.1f))
        .SetTarget(bubble)
        .OnComplete([page = Ref(this)] { page->showSmallItem = true; });
}

// Closes the bubble at a press anywhere, but only once it has opened fully.
void RewardPoolActivityUI::Step(float) {
    if (!showSmallItem || !PrimaryPointer::WasPressed()) return;
    showSmallItem = false;
    showItemBG->Object().SetActive(false);
}

// Ends the blinking of the light and restores colour, place and scale, which an interrupted
// animation leaves half changed.
void RewardPoolActivityUI::ResetHint() {
    KillTweens(*lightImage);
    lightImage->SetColor({1, 1, 1, 1});
    showCurrentRewardAnimation->SetAnchoredPosition(kHintPlace);
    showCurrentRewardAnimation->Object().SetLocalScale({1, 1, 1});
}

void RewardPoolActivityUI::StartHint() {
    // A second start would put another endless blink on the same light.
    if (hint.IsPlaying()) return;
    ResetHint();
    // Swings between full and 0.3 opacity without end. It isn't part of the hint sequence, so
    // killing that doesn't stop it.
    TweenColor(*lightImage, {1, 1, 1, 0.3f}, 1).SetLoops(-1, LoopType::Yoyo);
    hint = AnimMgr::PlayRewardActivityTipAnimation(*showCurrentRewardAnimation);
}

void RewardPoolActivityUI::StopHint() {
    // Kill the sequence before the reset, or it could move the button away from its place again.
    hint.Kill();
    ResetHint();
}
