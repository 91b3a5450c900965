/*
 * Draws one of the new player's days and runs the animation of a claimable one. `SetData` sets the
 * pictures, texts and marks but starts no animation, so the page calls `PlayCanReceiveAnimation`
 * after it. `ResetMembers` ends that animation and restores the resting pose.
 */
#include "features/activities/check_in/novice_welfare_item.h"

#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/check_activity_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<NoviceWelfareItem>;

namespace {
constexpr int kDayTexts[] = {29100001, 29100002, 29100003, 29100004, 29100005, 29100006, 29100007};
constexpr float kItemSize = 65, kLastItemSize = 150;
}  // namespace

void NoviceWelfareItem::SetData(const NoviceWelfareGameData& noviceDay) {
    const int id = noviceDay.reward.rewardID;
    // The last day gets the large picture: with seven days, index 6 gives 6 + 1 == 7 and so 150
    // instead of 65.
    const float size = noviceDay.index + 1 == std::ssize(CheckActivityModel::NoviceList) ? kLastItemSize : kItemSize;
    itemImage->SetPicture(ComUtil::GetSprite(TextOf(id)));
    itemImage->Object().GetRectangle()->SetSize({size, size});
    itemButton->clicked.Set([id] { UIMgr::ShowUI("MapObjectMsgUI", id); });
    vipScore->SetText(TextOf(noviceDay.vipScore));
    count->SetText(Format("x {0}", noviceDay.reward.rewardCount));
    // A day beyond the seven texts gets an empty label instead of reading past the table.
    day->SetText(noviceDay.index < std::ssize(kDayTexts) ? L10NMgr::GetText(kDayTexts[noviceDay.index]) : "");
    canReceiveImage->SetActive(noviceDay.status == CheckRewardStatus::CanReceive);
    receivedBG->SetActive(noviceDay.status == CheckRewardStatus::Received);
    receivedIcon->Object().SetActive(noviceDay.status == CheckRewardStatus::Received);
    receivedBG->SetLocalScale({1, 1, 1});
    receivedIcon->Object().SetLocalScale({1.5f, 1.5f, 1.5f});
}

void NoviceWelfareItem::PlayCanReceiveAnimation() {
    // Stops a running pair first, so that repeated calls never leave two loops pulling at the same
    // picture.
    ResetMembers();
    canReceiveAnimation = AnimMgr::PlayNoviceWelfareCanReceiveAnimation(*this);
    // Loops without end until `ResetMembers` kills it.
    imageScaleAnimation = TweenScale(itemImage->Object(), 0.9f, 1).SetEase(Ease::Linear).SetLoops(-1, LoopType::Yoyo);
}

void NoviceWelfareItem::ResetMembers() {
    canReceiveAnimation.Kill();
    imageScaleAnimation.Kill();
    lighting_1->SetLocalAngles({});
    lighting_3->SetLocalAngles({});
    itemImage->Object().SetLocalScale({1, 1, 1});
}
