/*
 * Keeps the dots and counts on the main screen's buttons in step with the models. BindBadges and
 * FollowMail tie model events to single refreshes, RefreshBadges runs most of them in one pass,
 * and StepBadges handles the island, league and plunder badges, which have no event bound here.
 * The refreshes take their values from the models when they run, so events need to carry no data.
 * RefreshChapterButton differs in that it also remembers whether its dot was already shown.
 */
#include "features/main/screen/main_screen_badges.h"

#include <algorithm>

#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "engine/motion/clip_player.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/check_activity_model.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/handbook/hand_book_reward_model.h"
#include "features/handbook/handbook_model.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/main/main_ui_ctrl.h"
#include "features/player/monthly_card_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/shop/shop_ui_model.h"
#include "features/social/mail_model.h"
#include "features/tasks/task_component.h"
#include "features/tasks/task_model.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kLargestCount = 99;

SceneObject& BadgeOf(const Label& count) {
    // The label must have a parent, as the result is dereferenced without a check.
    return *count.Object().Parent();
}

// A count of 0 hides the badge, 5 shows "5" and 140 shows "99". A negative count is also hidden,
// with the text held at "0".
void ShowCount(Label& label, int count) {
    BadgeOf(label).SetActive(count > 0);
    label.SetText(TextOf(std::clamp(count, 0, kLargestCount)));
}

}  // namespace

void MainScreenBadges::BindBadges() {
    using Badges = MainScreenBadges;
    // static_cast makes no check at run time, so this class may be used only as a base of
    // MainUICtrl.
    auto& screen = static_cast<MainUICtrl&>(*this);
    // RefreshBadges leaves the chapter dot out, so its hidden state at the start has to be set
    // here.
    chapterRedDot->SetActive(false);

    screen.On(MapMgr::Event_MapInitialzeLoadFinish, &Badges::AfterMapLoaded);
    screen.On(PlayerModel::Data().Event_ActionPowerChanged, &Badges::RefreshChapterButton);
    screen.On(MapMgr::Event_AllMonsterSleep, &Badges::RefreshChapterButton);
    screen.On(MapObject::Event_AddMonsterWhenGameProgress, &Badges::RefreshMonsterCanMergeCount);
    screen.On(MapObject::Event_RemoveMonsterWhenGameProgress, &Badges::RefreshMonsterCanMergeCount);
    screen.On(CheckActivityModel::Event_CheckableRewardCountChanged, &Badges::RefreshCheckableRewardCount);
    screen.On(ActivityTaskUIModel::Event_RefreshMianUIRedDot, &Badges::RefreshCheckableRewardCount);
    screen.On(ChapterChestModel::Event_StateChange, &Badges::RefreshCheckableRewardCount);
    screen.On(TaskModel::Event_OneTaskRefresh, &Badges::AfterTaskChanged);
    screen.On(TaskModel::Event_OneTaskCompleted, &Badges::AfterTaskChanged);
    screen.On(HandbookModel::Event_CanClickCountChanged, &Badges::RefreshHandbookButton);
    screen.On(HandbookModel::Event_UnlockOneHandbook, &Badges::RefreshHandbookButton);
    screen.On(ShopUIModel::Event_RefreshRedPoint, &Badges::RefreshShopButton);
    screen.On(GlobalVariable::Event_GameStateChange, &Badges::RefreshShopButton);
}

void MainScreenBadges::FollowMail() {
    auto& screen = static_cast<MainUICtrl&>(*this);
    screen.On(MailModel::Event_MailUnReadCountChange, &MainScreenBadges::EventMailRedCountChange);
    screen.On(MailModel::Event_MailWillExpireCountChange, &MainScreenBadges::EventMailRedCountChange);
    screen.On(MailModel::Event_MailDataRefresh, &MainScreenBadges::EventMailDataRefresh);
    // Mail that arrived before these subscriptions raised no event here, so the badges are brought
    // up to date once by hand.
    RefreshExtendRedPoint();
}

void MainScreenBadges::RefreshBadges() {
    RefreshExtendRedPoint();
    RefreshMonsterCanMergeCount();
    RefreshCheckableRewardCount();
    RefreshHandbookButton();
    RefreshShopButton();
    Response_TaskInitializeOver();
}

void MainScreenBadges::StepBadges() {
    RefreshActivityEntranceCount();
    RefreshLeagueButton();
    PlunderRedDotRefresh();
}

void MainScreenBadges::AfterMapLoaded() {
    // Loading a map in another game state leaves the merge count as it was.
    if (IsIn(GameState::MainSceneMode)) RefreshMonsterCanMergeCount();
}

void MainScreenBadges::AfterTaskChanged() {
    // Task events refresh the list only while TaskUI is open. RefreshBadges calls the refresh
    // without this condition.
    if (UIMgr::IsOpen("TaskUI")) Response_TaskInitializeOver();
}

void MainScreenBadges::Response_TaskInitializeOver() {
    static_cast<MainUICtrl&>(*this).taskComponent->RefreshAllTask();
}

void MainScreenBadges::RefreshExtendRedPoint() {
    EventMailDataRefresh();
    EventMailRedCountChange();
}

void MainScreenBadges::EventMailDataRefresh() {
    const bool hasMail = MailModel::UnReadMailCount() > 0 || MailModel::WillExpireMailCount() > 0;
    // While expandContent is open the dot stays off, even if there is mail.
    extendRedPoint->SetActive(hasMail && !static_cast<MainUICtrl&>(*this).expandContent->IsActive());
}

void MainScreenBadges::EventMailRedCountChange() {
    // Adds both kinds of mail, so 3 unread and 2 about to expire show 5.
    ShowCount(*mailUnReadCountText, MailModel::UnReadMailCount() + MailModel::WillExpireMailCount());
}

void MainScreenBadges::RefreshMonsterCanMergeCount() {
    ShowCount(*monsterCanMergeCountText, MonsterIllustrationMsgModel::CanMergeMonsterMount());
}

// Chooses between three states: the big dot with a number for a nonzero count, the small dot if
// the count is 0 but there is news, and otherwise no dot. The two dots are never on together.
void MainScreenBadges::RefreshCheckableRewardCount() {
    const int count = CheckActivityModel::CheckableRewardCount() + ActivityTaskUIModel::GetActivityShowMount();
    const bool hasNews = ActivityTaskUIModel::HaveActivity || MonthlyCardModel::CanReceive();
    activityBigRedDot->Object().SetActive(count != 0);
    activitySmallRedDot->Object().SetActive(count == 0 && hasNews);
    if (count != 0) checkableRewardCountText->SetText(TextOf(std::min(count, kLargestCount)));
    // The trigger is set only while the animator is active in the scene tree, so a change made
    // while it is hidden reaches it with the first refresh after it is visible again.
    if (activityAnimator->Object().IsActiveInTree()) activityAnimator->SetTrigger(count < 1 ? "idle" : "play");
}

void MainScreenBadges::RefreshActivityEntranceCount() {
    const bool calls =
        MSModel::IsIslandOpen() && PlayerModel::Data().Level() >= MSModel::ENTRANCE_UNLOCK_LEVEL() &&
        (MSGloryModel::GetRedCountPoint() >= 1 || MSModel::strengthCount >= MSModel::StrengthUpperLimit());
    // The condition becomes a count of 1 or 0, so this badge reads "1" however many rewards wait.
    ShowCount(*activityEntranceCountText, calls ? 1 : 0);
}

void MainScreenBadges::RefreshHandbookButton() {
    int count = 0;
    // Passes count to be filled with the rewards, and the clickable entries are added afterwards.
    // With 2 rewards and 3 entries the badge shows 5.
    HandBookRewardModel::CheckHaveReward(count);
    count += HandbookModel::CanClickCount();
    const bool calls = count >= 1;
    handbookIconAnim->SetActive(calls);
    // The animated icon takes the place of the still one, so the two are switched in opposite
    // directions.
    handbookIcon->SetEnabled(!calls);
    handbookText->SetText(calls ? TextOf(count) : "");
    BadgeOf(*handbookText).SetActive(calls);
}

void MainScreenBadges::RefreshShopButton() {
    shopRedPoint->SetActive(ShopUIModel::GetBuildingShopCanClickCount() + ShopUIModel::GetEggShopCanClickCount() != 0);
}

void MainScreenBadges::RefreshLeagueButton() {
    // Membership in a league is required first. After that, either a waiting application or the
    // boss tip is enough.
    leagueRedPoint->SetActive(LeagueModel::LeaguePlayer() &&
                              (!LeagueModel::ApplyList().empty() || LeagueBossUIModel::showTip));
}

void MainScreenBadges::PlunderRedDotRefresh() {
    plunderRedDot->SetActive(PlunderUIModel::ShowDefensiveRedDot() || PlunderUIModel::ShowBattleRedDot());
}

void MainScreenBadges::RefreshChapterButton() {
    const PlayerData& player = PlayerModel::Data();
    // All conditions must hold in the same call: the dot was not shown before, no creature is
    // active, the main scene is running, the level is reached and at least 1 energy is left.
    const bool hints = !alreadyShowChapterRedDot && MapMgr::activeMonsterList().empty() &&
                       IsIn(GameState::MainSceneMode) && player.Level() >= MainScreenDoors::OpenChapterLevel &&
                       player.CurrentAP() >= 1;
    chapterRedDot->SetActive(hints);
    // Set in the same call that shows the dot, and not reset by any method here. The next bound
    // event therefore computes hints as false and hides the dot, even if energy remains.
    if (hints) alreadyShowChapterRedDot = true;
}
