/*
 * Runs the main screen by calling its parts, which are base classes of this one object, at the
 * right moments. OnCreate binds their events, OnShow brings everything up to date, and Step lets
 * the parts follow values that change while the screen is open. OnHide here removes only the
 * handler for taps on the map; the other handlers stay bound. The class itself handles what
 * belongs to no single part: weather notices, tapped objects, windows that close and the animation
 * for bought backpack articles.
 */
#include "features/main/main_ui_ctrl.h"

#include <algorithm>

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/row_values.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer.h"
#include "engine/base/format.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "features/activities/roulette/lottery_activity_panel.h"
#include "features/festival/month_main_contrl.h"
#include "features/handbook/item_sheet/map_object_detail.h"
#include "features/hit_brick/hit_brick_game_mgr.h"
#include "features/league/league_task_component.h"
#include "features/player/avatars/avatar_component.h"
#include "features/player/backpack_model.h"
#include "features/tasks/task_component.h"
#include "map/touch/click_object_mgr.h"
#include "map/weather/weather_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/currency_bars/score_and_exp_bar.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/notices/tip_fly_message.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/progress_bar.h"
#include "ui/windows/ui_mgr.h"

// Explicit instantiation also defines the static members of the template, so no registration
// object is declared here.
template class RegisterClass<MainUICtrl>;

namespace {

struct Forecast {
    WeatherEnum weather;
    int textId;
    std::string_view picture;
};
// Weather without an entry here gives no notice. To announce another kind, add its text id and
// sprite name.
constexpr Forecast kForecasts[] = {{WeatherEnum::RainyDay, 32700001, "rain"},
                                   {WeatherEnum::Windy, 32700002, "wind"},
                                   {WeatherEnum::Night, 32700003, "night"}};

}  // namespace

void MainUICtrl::OnCreate() {
    UIBase::OnCreate();
    BindTimedDoors();
    BindPlayer();
    BindDoors();
    BindBadges();
    BindMenu();
    weatherTip->SetActive(false);
    WeatherModel::Event_WeatherWillChange.Add(this, &MainUICtrl::Event_WeatherWillChangeHandler);
    UIMgr::Event_UIHide.Add(this, &MainUICtrl::AfterWindowHid);
    // This is an assignment, not an Add: the screen becomes the one receiver and replaces an
    // earlier one.
    BackpackModel::Event_BuyBackPackArticle() = {this, &MainUICtrl::Event_BuyBackPackArticle};
    On(LotteryActivityPanel::Event_LatePrize, &MainScreenPlayer::RefreshStock);
    HitBrickGameMgr::Event_FieldShown.Add(this, &MainUICtrl::MakeWayForField);
    leagueTaskTip->Initialized();
}

void MainUICtrl::FirstStep() {
    FollowAvatar();
    FollowMail();
    BuildExpandList();
}

void MainUICtrl::OnShow() {
    UIBase::OnShow();
    // The player may have hidden all buttons before leaving. Show them first, because the calls below hide some again.
    if (showAllButton->Object().IsActive()) SetAllShown(true);
    RefreshUserLevel();
    RefreshPlayer();
    RefreshBadges();
    SoundMgr::PlayLoginAndBaseCampBGM();
    RefreshTimedDoors();
    TurorialControlButton();
    RefreshChapterButton();
    leagueTaskTip->Reset();
    // Remove the handler first, because this window may be shown twice without being hidden in between.
    ClickObjectMgr::Event_ClickObject.Remove(this, &MainUICtrl::ShowTapped);
    ClickObjectMgr::Event_ClickObject.Add(this, &MainUICtrl::ShowTapped);
}

void MainUICtrl::OnBecameTopCauseByOtherUIClose() {
    UIBase::OnBecameTopCauseByOtherUIClose();
    RefreshExtendRedPoint();
}

void MainUICtrl::OnHide() {
    UIBase::OnHide();
    // Pairs with the Add in OnShow, so that taps on the board don't reach the detail panel while
    // this screen is hidden.
    ClickObjectMgr::Event_ClickObject.Remove(this, &MainUICtrl::ShowTapped);
}

/// Runs whenever the main screen becomes visible, for example after a battle.
void MainUICtrl::TurnedOn() {
    // use this screen's gem bar again, because another map may have set its own
    GlobalVariable::gemBarInMainUI = gemBar;
    RefreshStock();
    PlayVipButtonAnim();
}

// The elapsed time is not passed on; each part finds out by itself what has changed.
void MainUICtrl::Step(float) {
    FollowExperience();
    StepTimedDoors();
    StepBadges();
}

void MainUICtrl::MakeWayForField(bool isFieldShown) {
    // Switches off the canvas and not the whole object, so the screen itself stays active while
    // the field is shown and needs no new OnShow afterwards.
    Object().Get<Canvas>()->SetEnabled(!isFieldShown);
}

void MainUICtrl::ShowTapped(Vec3, MapObject* tapped) {
    mapObjectDetail->ShowTapped(tapped);
}

// Windows are recognised by name, so renaming one of them means changing the text here too.
// Closing other windows refreshes nothing in this handler.
void MainUICtrl::AfterWindowHid(UIBase& hidden) {
    if (hidden.Name() == "BaseCampHandBookUI") RefreshHandbookButton();
    if (hidden.Name() == "YearAttendanceUI" || hidden.Name() == "AllActivityUI") RefreshStock();
}

void MainUICtrl::Event_WeatherWillChangeHandler(WeatherEnum weatherEnum, float showTime) {
    // For weather that is not in the table, the search returns the end of the array. The result
    // may therefore be read only if isNews is true.
    const auto forecast = std::ranges::find(kForecasts, weatherEnum, &Forecast::weather);
    const bool isNews = forecast != std::end(kForecasts);
    weatherTip->SetActive(isNews);
    // Without news the old text and picture stay in place, which doesn't matter because the tip
    // has just been hidden.
    if (isNews) {
        weatherTipText->SetText(L10NMgr::GetText(forecast->textId));
        weatherImage->SetPicture(UISpriteAtlasMgr::LoadSprite(forecast->picture, ""));
    }
    Timer::AddDelayFunc(showTime, {this, [this] { weatherTip->SetActive(false); }});
}

void MainUICtrl::Event_BuyBackPackArticle(Vec3 position, int id) {
    // The article's id, written as text, is the name of its icon: id 1203 looks for "1203". The
    // start is a place on the map, whereas the end is the activity button of this screen.
    AnimMgr::PlayTipFlyAnimation({.startPos = position,
                                  .iconName = TextOf(id),
                                  .startFromMap = true,
                                  .endPos = activityButton->Object().Position(),
                                  .count = 1});
}
