/*
 * Shows a reward in two steps. `ShowUI` opens the popup with the skeleton and all slots hidden.
 * `Response_Appeared` then plays the skeleton's "in" animation and lets the filled slots grow over
 * the same time. `Created` must have run before, because it fetches the animation times.
 */
#include "ui/rewards/hide_reward_ui_ctrl.h"

#include "assets/scenery/skeleton_animation_time.h"
#include "assets/sound/sound_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/pool_mgr.h"
#include "ui/rewards/get_object_item.h"

template class RegisterClass<HideRewardUICtrl>;

void HideRewardUICtrl::Created() {
    RewardPopup::Created();
    skeletonTime = PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(rewardSkeleton->Plan());
}

HideRewardUICtrl* HideRewardUICtrl::ShowUI(std::vector<ShowObjectData> dataList, std::function<void()> callback,
                                           bool showRaritybool) {
    if (!TakeTurn([=, this] { ShowUI(dataList, callback, showRaritybool); })) return this;
    SoundMgr::PlayLunpan_FeiQiu();
    rewardSkeleton->Object().SetActive(false);
    confirmButton->Object().SetActive(true);
    Open(dataList, std::move(callback), 1.1f);
    // `Open` has filled the slots; they stay hidden until the popup has appeared.
    for (const Ref<GetObjectItem>& slot : itemList) slot->Object().SetActive(false);
    return this;
}

void HideRewardUICtrl::Response_Appeared() {
    rewardSkeleton->Object().SetActive(true);
    rewardSkeleton->Play(0, "in", false);
    const float seconds = skeletonTime->timeDic.at("in").time;
    // Changes to the looping "idle" when "in" has ended.
    TimerMgr::OpenOneTimerWithSecond(seconds, {this, [this] { rewardSkeleton->Play(0, "idle", true); }});
    // All slots are inactive at this point, so the count has to tell which ones are filled.
    for (int i = 0; i < ShownCount(); ++i) {
        GetObjectItem& slot = *itemList[static_cast<std::size_t>(i)];
        slot.Object().SetActive(true);
        VFXMgr::PlayGetObject(slot.Object().Position());
        slot.skeleton->Object().SetActive(false);
        slot.Object().SetLocalScale({});
        // Ends together with the "in" animation.
        TweenScale(slot.Object(), 1, seconds);
    }
}
