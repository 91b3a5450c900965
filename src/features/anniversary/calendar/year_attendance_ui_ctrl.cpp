/*
 * Runs the page of the sign-in calendar, with its day tabs, the free reward and paid packages of
 * the chosen day, and the progress bar. `OnCreate` connects buttons and model events, while
 * `OnShow` builds the tabs and picks a day. Clicks are passed to `YearAttendanceModel`, whose
 * events lead back to `RefreshAssignDay`, which redraws the page for `chosenDay`. After a sign-in
 * or the second package, that redraw waits until the popup is closed and the unlock animation has
 * ended.
 */
#include "features/anniversary/calendar/year_attendance_ui_ctrl.h"

#include "assets/sound/sound_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/anniversary/calendar/year_attendance_items.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/lists/copies.h"
#include "ui/rewards/reward_row.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<YearAttendanceUICtrl>;

using Model = YearAttendanceModel;

namespace {

constexpr int kSignText = 35300002, kMakeUpText = 35300003, kSignedText = 35300006;
constexpr int kBarLength = 870;
constexpr Vec2 kSparkStart{-436.4f, -317}, kMarkerStart{-435.9f, -281};

float BoughtShare() {
    const auto [bought, total] = Model::RewardReceiveProgress();
    // Without loaded days the total is 0, and the test avoids a division by zero.
    return total > 0 ? static_cast<float>(bought) / static_cast<float>(total) : 0;
}

Vec2 SparkAt(float share) {
    // A share of 0.5 gives x = -436.4 + 435 = -1.4, about the middle of the bar.
    return {kSparkStart.x + share * kBarLength, kSparkStart.y};
}

}  // namespace

void YearAttendanceUICtrl::OnCreate() {
    using Self = YearAttendanceUICtrl;
    GlobalVariable::gemBarYearAttendUI = diamondBar;
    signButton->clicked.Add(this, &Self::OnSignButtonClick);
    retroactiveButton->clicked.Add(this, &Self::OnRetroactiveButtonClick);
    diamondBar->Event_OnClick.Add([] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); });
    Model::Event_RechargeSuccessful.Add(this, &Self::Event_RechargeSuccessfulHandler);
    Model::Event_SignInSuccessful.Add(this, &Self::Event_SignInSuccessfulHandler);
    Model::Event_SignInUIShowOverSuccessful.Add(this, &Self::Event_SignInUIShowOverSuccessfulHandler);
    Model::Event_RechargeShowOverSuccessful.Add(this, &Self::Event_RechargeShowOverSuccessfulHandler);
    Model::Event_OneDayOver.Add(this, &Self::Event_OneDayOverHandler);
    Model::Event_RefreshData.Add({this, [this] { RefreshAssignDay(chosenDay); }});
}

void YearAttendanceUICtrl::OnShow() {
    UIBase::OnShow();
    titleText1->SetText(Model::serverTimeConfig().title());
    titleText2->SetText(Model::serverTimeConfig().desc());
    retroactiveButtonText->SetText(Format(L10NMgr::GetText(kMakeUpText), Model::FillSignInCost()));
    diamondBar->RefreshValueWithoutAnimation();
    for (const auto& view : {progressSkeleton, blackUnLockSkeleton, unLockItemCSkeleton})
        view->Object().SetActive(false);
    // Fills `rewardList`, whose size limits the chosen day in the next line.
    MakeTabs();
    // Keeps the day within the tabs: before the start, -1 becomes 0, and with 7 tabs, 9 becomes 6.
    // With no tabs the result is 0, and `RefreshAssignDay` then finds no day.
    chosenDay = std::max(std::min(Model::dayIndex(), static_cast<int>(rewardList.size()) - 1), 0);
    // Set before the refresh, so that `MoveProgress` starts from the current share and the bar
    // does not run up from an old value.
    progressSlider->SetValueWithOutAnimation(BoughtShare());
    RefreshAssignDay(chosenDay);
    RefreshTabs();
}

void YearAttendanceUICtrl::MakeTabs() {
    rewardList.clear();
    for (YearAttendanceTag* tab : ShowCopies(*attendanceTag, Model::tagList.size())) {
        // The list grows by one tab in each turn, so its size is the index of the current tab.
        tab->SetData(Model::tagList[rewardList.size()]);
        // A tab from an earlier opening may still have the handler. Without the removal, one click
        // would be handled twice.
        tab->Event_TagClick.Remove(this, &YearAttendanceUICtrl::Event_TagClickHandler);
        tab->Event_TagClick.Add(this, &YearAttendanceUICtrl::Event_TagClickHandler);
        rewardList.emplace_back(tab);
    }
}

void YearAttendanceUICtrl::RefreshTabs() {
    for (const auto& tab : rewardList) tab->RefreshContent(tab->DayIndex() == chosenDay);
}

void YearAttendanceUICtrl::RefreshAssignDay(int dayIndex) {
    const auto day = Model::Day(dayIndex);
    if (!day) return;
    dailyRewards->Show(day->normolReward->purchaseData->rewards());
    const bool isSigned = day->hasNormolReward();
    // If today is day 4, an unsigned day 2 gets the button for a late sign-in, while day 4 gets
    // the ordinary one. One of the two buttons is shown at a time.
    const bool isMissed = !isSigned && dayIndex < Model::dayIndex();
    dailyRewards->SetReceived(isSigned);
    retroactiveButton->Object().SetActive(isMissed);
    signButton->Object().SetActive(!isMissed);
    signButton->SetInteractable(!isSigned);
    signButtonImage->SetMaterial(isSigned ? GlobalVariable::GetGreyMaterial() : nullptr);
    signButtonText->SetText(L10NMgr::GetText(isSigned ? kSignedText : kSignText));
    packagesLock->SetActive(!isSigned);
    RefreshPackages(dayIndex);
    RefreshMarkers();
    MoveProgress();
}

void YearAttendanceUICtrl::RefreshPackages(int dayIndex) {
    using enum YearAttendanceRewardArrayItem::Expression;
    // The day must exist; `RefreshAssignDay` has checked it before calling.
    const auto day = Model::Day(dayIndex);
    const bool hasA = YearAttendanceRewardData::IsTaken(day->aReward);
    const bool hasB = YearAttendanceRewardData::IsTaken(day->bReward);
    const auto afterB = hasB ? Buyable : Next;
    rewardItemA->Init(day->aReward, Buyable);
    rewardItemB->Init(day->bReward, hasA ? Buyable : Next);
    // With nothing bought, the three packages are `Buyable`, `Next` and `Secret`. After A they are
    // `Buyable`, `Buyable` and `Next`, and after B all can be bought.
    rewardItemC->Init(day->cReward, hasA ? afterB : Secret);
    if (day->hasNormolReward()) return;
    // Undoes the masks that `Init` has just set, as `packagesLock` is shown on a day without a
    // sign-in.
    for (const auto& item : {rewardItemA, rewardItemB, rewardItemC}) item->maskImage->SetActive(false);
}

void YearAttendanceUICtrl::RefreshMarkers() {
    const auto& rewards = Model::serverConfig().package_progress_reward();
    // The length of one package on the bar, in whole units: 7 days give 870 / 21 = 41, so a reward
    // at 6 sits 246 units from the start. The `max` prevents a division by zero before the days
    // are known.
    const int step = kBarLength / (3 * std::max(Model::totalDay, 1));
    auto reward = rewards.begin();
    for (auto* marker : ShowCopies(*prograssItemValue, static_cast<std::size_t>(rewards.size()))) {
        const float x = kMarkerStart.x + static_cast<float>(step) * static_cast<float>(reward->progress());
        marker->Object().GetRectangle()->SetAnchoredPosition({x, kMarkerStart.y});
        marker->Init(static_cast<int>(reward->id()), static_cast<int>(reward->progress()));
        // Moves in step with the markers. Their number equals that of the rewards, so the iterator
        // is not read past the end.
        ++reward;
    }
}

void YearAttendanceUICtrl::MoveProgress() {
    Rectangle& spark = *progressSkeleton->Object().GetRectangle();
    // Stops a movement still under way, which would otherwise pull the spark along with the new
    // one.
    KillTweens(spark);
    spark.Object().SetActive(true);
    // Reads the old value of the slider, so it must stand before `SetValue`. The spark then
    // travels from the old share to the new one.
    spark.SetAnchoredPosition(SparkAt(progressSlider->Value()));
    progressSlider->SetValue(BoughtShare());
    TweenAnchored(spark, Axis::X, SparkAt(BoughtShare()).x, 0.2f).OnComplete([this] {
        progressSkeleton->Object().SetActive(false);
    });
}

// --- the player's actions

void YearAttendanceUICtrl::Event_TagClickHandler(YearAttendanceTag& tab) {
    // Set first, because `RefreshTabs` compares each tab with it.
    chosenDay = tab.DayIndex();
    RefreshTabs();
    RefreshAssignDay(chosenDay);
}

bool YearAttendanceUICtrl::RefusesSigning() const {
    const auto day = Model::Day(chosenDay);
    // Refuses without a tip if the day does not exist or a request is still waiting. This keeps a
    // second click from sending another sign-in.
    if (!day || Model::IsSigning()) return true;
    if (day->hasNormolReward()) AnimMgr::PlayThirdLevelTip("已经签到");
    return day->hasNormolReward();
}

void YearAttendanceUICtrl::OnSignButtonClick() {
    RefreshTabs();
    if (!RefusesSigning()) Model::ReceiveReward(chosenDay);
}

void YearAttendanceUICtrl::OnRetroactiveButtonClick() {
    if (RefusesSigning()) return;
    // Read once, so that the gems are checked against the same price that is sent.
    const int price = Model::FillSignInCost();
    if (HasGemsOrSaysSo(price)) Model::ReceiveReward(chosenDay, price);
}

// --- events of the model

void YearAttendanceUICtrl::Event_OneDayOverHandler() {
    // At midnight another tab may unlock, and an unsigned chosen day may become a missed one. The
    // choice itself stays.
    RefreshTabs();
    RefreshAssignDay(chosenDay);
}

void YearAttendanceUICtrl::Event_SignInSuccessfulHandler() {
    // The page is not refreshed yet: `packagesLock` stays until the animation after the popup has
    // ended.
    for (const auto& item : {rewardItemA, rewardItemB, rewardItemC}) item->maskImage->SetActive(false);
}

void YearAttendanceUICtrl::Event_SignInUIShowOverSuccessfulHandler() {
    PlayUnlock(*blackUnLockSkeleton);
    SoundMgr::PlayQiandao_Jihuoquyu();
}

bool YearAttendanceUICtrl::IsItemCDue() const {
    const auto day = Model::Day(chosenDay);
    return day && YearAttendanceRewardData::IsTaken(day->bReward) && !YearAttendanceRewardData::IsTaken(day->cReward);
}

void YearAttendanceUICtrl::Event_RechargeSuccessfulHandler() {
    // When the third package has just become due, the redraw is left to `PlayUnlock`, so that the
    // package does not appear unlocked before its animation.
    if (!IsItemCDue()) RefreshAssignDay(chosenDay);
}

void YearAttendanceUICtrl::Event_RechargeShowOverSuccessfulHandler() {
    if (IsItemCDue()) PlayUnLockItemCSkeleton();
}

void YearAttendanceUICtrl::PlayUnLockItemCSkeleton() {
    rewardItemC->maskImage->SetActive(false);
    PlayUnlock(*unLockItemCSkeleton);
    SoundMgr::PlayQiandao_Jihuolibao();
}

void YearAttendanceUICtrl::PlayUnlock(Skeleton& view) {
    view.Object().SetActive(true);
    view.Play(0, "idle", false);
    TimerMgr::OpenOneTimerWithSecond(view.TrackEnd(0), [this, shown = Ref(&view)] {
        shown->Object().SetActive(false);
        // Uses the day chosen when the animation ends, so a change of tab in the meantime is
        // respected.
        RefreshAssignDay(chosenDay);
    });
}
