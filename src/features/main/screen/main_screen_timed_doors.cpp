/*
 * Manages the buttons of activities that run for a limited time: festivals, link activity, year
 * attendance, firework, marathon and the limited package. BindTimedDoors wires presses and data
 * events, RefreshTimedDoors brings the buttons up to date on demand, and StepTimedDoors does the
 * repeated work, such as starting countdowns. The templates take a model class with static
 * members, so activities share one logic without a common base. Link and year attendance change
 * their look on data events, firework and marathon in each step.
 */
#include "features/main/screen/main_screen_timed_doors.h"

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/link_activity_model.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/month_main_contrl.h"
#include "features/festival/monthly_activity_model.h"
#include "features/main/main_ui_ctrl.h"
#include "features/shop/limited_time_package_model.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_mgr.h"

namespace {

constexpr int kNotStarted = 22900016;
// The comparison is strict: at level 5 the package is still hidden, at level 6 it can appear.
constexpr int kLastLevelWithoutPackages = 5;
// Text colours of the countdown: the first once the activity has started, the second while it is
// still awaited.
constexpr Color kRunning = HexColor(0xFFCB00), kWaiting = HexColor(0xF2F3E4);

/// Every button for festivals opens the window of the first running activity in this list.
constexpr std::pair<MonthlyActivityType, std::string_view> kFestivalWindows[] = {
    {MonthlyActivityType::MaojorFestival, "MajorFestivalsEntranceUI"},
    {MonthlyActivityType::Exchange, "ExchangeActivityRewardUI"},
    {MonthlyActivityType::Task, "MergeMonsterActivityUI"},
    {MonthlyActivityType::HappyForward, "HappyForwardUI"}};

void SayNotStarted() {
    ShowToast(kNotStarted);
}

// `Model` must offer a static IsStart. It is asked at each press and not at binding, so a button
// bound before the start works as soon as the activity begins. `enter` is a plain function
// pointer, so a lambda passed here can't capture anything.
template <class Model>
void BindDoor(Button& door, CountdownLabel& timeLeft, void (*enter)()) {
    timeLeft.SetWording(GlobalVariable::GetMajorTimeStr);
    door.clicked.Add([enter] {
        if (Model::IsStart()) {
            enter();
        } else {
            SayNotStarted();
        }
    });
}

/// Returns the seconds until the activity starts, or until it ends if it has started.
template <class Model>
int SecondsLeft() {
    // The timer is chosen anew in each call, so the same function counts down to the start first
    // and to the end afterwards.
    return SecondsLeftOn(Model::IsStart() ? Model::overTimer : Model::waitTimer);
}

int PackageSecondsLeft() {
    const auto& package = LimitedTimePackageModel::CurrentData();
    // Without a package the result is 0, which keeps KeepRunning from starting a countdown.
    return package ? SecondsLeftOn(package->TimerID()) : 0;
}

/// Starts the countdown if it is not running and `secondsLeft` returns more than 0.
void KeepRunning(CountdownLabel& timeLeft, int (*secondsLeft)()) {
    // Makes repeated calls harmless to a countdown in progress. The function is handed over
    // instead of its current result, so the label can ask for a fresh value.
    if (!timeLeft.IsRunning() && secondsLeft() > 0) timeLeft.Follow(secondsLeft);
}

void EnterYearAttendance() {
    UIMgr::ShowUI("YearAttendanceUI");
    TDGAModel::UserRightEvent(SelfEvent::YearSign_ClickEntranceCount, "周年签到(签到入口点击统计)", "");
    // The event above counts each entry. The one below is sent only until the flag is saved, so it
    // counts a profile once.
    if (PlayerProfile::Load240_OpenYearAttendUI()) return;
    TDGAModel::UserRightEvent(SelfEvent::YearSign_OpenSignUI, "周年签到(签到参与度)", "");
    PlayerProfile::Save240_OpenYearAttendUI(true);
}

void OnMajorFestivalsButtonClick() {
    OverChat::CheckChatUI();
    // The order of the list is the priority: if Exchange and Task both run,
    // ExchangeActivityRewardUI opens and the loop ends.
    for (const auto& [type, window] : kFestivalWindows) {
        if (!MonthlyActivityModel::GetState(type)) continue;
        UIMgr::ShowUI(window);
        if (type == MonthlyActivityType::HappyForward) {
            TDGAModel::UserRightEvent(SelfEvent::HappyforwardEntranceButtonClickTime,
                                      Format("按钮点击统计-{0}", HappyForwardModel::ActivityTime()), "点击次数");
        }
        return;
    }
    // Reached only if no activity in the list is running.
    SayNotStarted();
}

// True if at least one second is left until the start, or while the activity's data is still being
// requested. The second case keeps a button from vanishing before the answer is known.
bool IsComing(MonthlyActivityType type) {
    return MonthlyActivityModel::WaitMonthlyActivityCountDownTime(type) >= 1 ||
           MonthlyActivityModel::IsRequesting(type);
}

}  // namespace

void MainScreenTimedDoors::BindTimedDoors() {
    using Doors = MainScreenTimedDoors;
    auto& screen = static_cast<MainUICtrl&>(*this);
    // SetGrey compares against this material, so it must be loaded before the first refresh or
    // step.
    grey = GlobalVariable::GetGreyMaterial();
    BindFestivals();
    // No check for a start is needed: the refresh hides the button's parent while no package is
    // offered.
    limitedPackageButton->clicked.Add([] { UIMgr::ShowUI("LimitedTimePackageUI"); });
    BindDoor<LinkActivityModel>(*linkActivityButton, *linkActivityButtonRemainTimeText,
                                LinkActivityModel::OpenLinkActivity);
    BindDoor<YearAttendanceModel>(*yearAttendanceActivityButton, *yearAttendanceActivityButtonRemainTimeText,
                                  EnterYearAttendance);
    BindDoor<FireworkActivityModel>(*fireFestivalActivityButton, *fireFestivalActivityRemainTimeText,
                                    [] { UIMgr::ShowUI("FireworkActivityUI"); });
    BindDoor<MarathonActivityModel>(*marathonActivityButton, *marathonActivityRemainTimeText,
                                    [] { UIMgr::ShowUI("MarathonActivityUI"); });

    screen.On(FireworkActivityModel::Event_RefreshData, &Doors::Event_FireRefreshDataHandler);
    screen.On(MarathonActivityModel::Event_RefreshData, &Doors::Event_MarathonRefreshDataHandler);
    screen.On(LinkActivityModel::Event_RefreshData, &Doors::RefreshLinkActivityUI);
    screen.On(YearAttendanceModel::Event_RefreshData, &Doors::RefreshYearAttendanceActivityUI);
    // A purchase, loaded data and an expired countdown can each change whether there is an offer,
    // so all three lead to the same full refresh.
    screen.On(LimitedTimePackageModel::Event_ExchangeSuccessed, &Doors::RefreshLimitedTimePackageEntrance);
    screen.On(LimitedTimePackageModel::Event_LoadGameDataOver, &Doors::RefreshLimitedTimePackageEntrance);
    screen.On(LimitedTimePackageModel::Event_EndOfCountdown, &Doors::RefreshLimitedTimePackageEntrance);
}

void MainScreenTimedDoors::BindFestivals() {
    bool isAnyKnown = false;
    for (const Ref<MonthMainContrl>& door : monthMainContrlList) {
        MonthlyActivityModel::Event_MonthlyActivityStatueChange.Add(
            door.Get(), &MonthMainContrl::Event_MonthlyActivityStatueChange);
        door->Event_ActivityButtonClick.Add(OnMajorFestivalsButtonClick);
        // A door of an unknown type keeps its present state, but it is already subscribed and can
        // appear when its activity changes.
        if (!MonthlyActivityModel::allMonthActivityDic().contains(door->type)) continue;
        door->Object().SetActive(true);
        isAnyKnown = true;
    }
    // The column is hidden as a whole if no door has a known activity.
    FestivalColumn().SetActive(isAnyKnown);
    MonthlyActivityModel::Event_MonthlyActivityStatueChange.Add(
        static_cast<MainUICtrl*>(this), &MainScreenTimedDoors::Event_MonthlyActivityStatueChange);
}

SceneObject& MainScreenTimedDoors::FestivalColumn() const {
    // Needs at least one door in the list, and assumes that all of them share the same parent.
    return *monthMainContrlList.at(0)->Object().Parent();
}

void MainScreenTimedDoors::RefreshTimedDoors() {
    RefreshLinkActivityUI();
    RefreshYearAttendanceActivityUI();
    RefreshLimitedTimePackageEntrance();
    Event_FireRefreshDataHandler();
    Event_MarathonRefreshDataHandler();
    // Hands each door the current state as if it had just changed, which makes up for events
    // raised before the door was listening.
    for (const Ref<MonthMainContrl>& door : monthMainContrlList)
        door->Event_MonthlyActivityStatueChange(door->type, MonthlyActivityModel::GetState(door->type));
}

void MainScreenTimedDoors::Event_MonthlyActivityStatueChange(MonthlyActivityType type, bool open) {
    // Starts from the reported state and can only be turned on in the loop, so one door whose
    // activity is coming is enough to keep the column.
    bool kept = open;
    for (const Ref<MonthMainContrl>& door : monthMainContrlList) {
        // An activity that isn't open yet can still hold its place: with `open` false and 30
        // seconds to wait, a door of the reported type stays visible.
        const bool isComing = door->type == type && IsComing(type);
        door->Object().SetActive(open || isComing);
        if (isComing) kept = true;
    }
    FestivalColumn().SetActive(kept);
}

void MainScreenTimedDoors::SetGrey(Image& picture, bool isGrey) const {
    // Sets the material only on a real change, because StepDoor comes here repeatedly. A grey
    // picture that should be grey compares true with true and is left alone; null restores the
    // default material.
    if ((picture.GetMaterial() == grey) != isGrey) picture.SetMaterial(isGrey ? grey : nullptr);
}

template <class Model>
void MainScreenTimedDoors::RefreshDoor(Button& door, Image& picture, CountdownLabel& timeLeft) const {
    door.Object().SetActive(Model::IsOpen());
    // A closed activity leaves the text and the picture untouched, since they are hidden with the
    // button.
    if (!Model::IsOpen()) return;
    timeLeft.Object().SetActive(true);
    timeLeft.Object().Get<Label>()->SetColor(Model::IsStart() ? kRunning : kWaiting);
    // Grey means visible but not started. These doors still accept a press then, and BindDoor
    // answers it with a toast.
    SetGrey(picture, !Model::IsStart());
}

void MainScreenTimedDoors::RefreshLinkActivityUI() {
    RefreshDoor<LinkActivityModel>(*linkActivityButton, *linkActivityButtonImage, *linkActivityButtonRemainTimeText);
}

void MainScreenTimedDoors::RefreshYearAttendanceActivityUI() {
    RefreshDoor<YearAttendanceModel>(*yearAttendanceActivityButton, *yearAttendanceActivityButtonImage,
                                     *yearAttendanceActivityButtonRemainTimeText);
}

void MainScreenTimedDoors::RefreshLimitedTimePackageEntrance() {
    SceneObject& door = limitedPackageButton->Object();
    const bool isOffered =
        LimitedTimePackageModel::CurrentData() && PlayerModel::Data().Level() > kLastLevelWithoutPackages;
    // Switches the parent, so that whatever shares it with the button disappears too.
    door.Parent()->SetActive(isOffered);
    // The refresh can come while the button is breathing. Ending the old tween and resetting the
    // scale lets the new one start from normal size.
    KillTweens(door);
    door.SetLocalScale({1, 1, 1});
    if (isOffered) AnimMgr::PlayBreathAnimation(door, 1.15f, 1);
}

void MainScreenTimedDoors::Event_FireRefreshDataHandler() {
    // One dot stands for two hints, so it goes out only when both flags are cleared.
    fireRedDotSceneObject->SetActive(FireworkActivityModel::showSignRedDot ||
                                     FireworkActivityModel::showConsumptionRedDot);
}

void MainScreenTimedDoors::Event_MarathonRefreshDataHandler() {
    marathonRedDotSceneObject->SetActive(MarathonActivityModel::showRedDot);
}

template <class Model>
void MainScreenTimedDoors::StepDoor(Button& door, Image& picture, CountdownLabel& timeLeft, bool isWanted) const {
    // Comes before the visibility check, so the countdown is started even for a door that stays
    // hidden in this step.
    KeepRunning(timeLeft, SecondsLeft<Model>);
    door.Object().SetActive(isWanted && Model::IsOpen());
    if (!door.Object().IsActive()) return;
    // Until the start the button takes no press at all, unlike the doors handled by RefreshDoor.
    door.SetInteractable(Model::IsStart());
    SetGrey(picture, !Model::IsStart());
}

void MainScreenTimedDoors::StepTimedDoors() {
    StepLimitedPackage();
    // These two need only their countdown here; RefreshDoor handles their visibility and colour
    // when data arrives.
    KeepRunning(*linkActivityButtonRemainTimeText, SecondsLeft<LinkActivityModel>);
    KeepRunning(*yearAttendanceActivityButtonRemainTimeText, SecondsLeft<YearAttendanceModel>);
    StepDoor<FireworkActivityModel>(*fireFestivalActivityButton, *fireFestivalActivityButtonImage,
                                    *fireFestivalActivityRemainTimeText, true);
    // The marathon button goes away once everything has been bought, even if the activity is still
    // open.
    StepDoor<MarathonActivityModel>(*marathonActivityButton, *marathonActivityButtonImage,
                                    *marathonActivityRemainTimeText, !MarathonActivityModel::isAllBuy);
}

void MainScreenTimedDoors::StepLimitedPackage() {
    // The two conditions can't both hold, because no package means 0 seconds left. A package whose
    // time is used up matches neither, so the label keeps its state until the package data is
    // gone.
    if (!LimitedTimePackageModel::CurrentData()) countdown->Object().SetActive(false);
    if (PackageSecondsLeft() > 0) countdown->Object().SetActive(true);
    KeepRunning(*countdown, PackageSecondsLeft);
}
