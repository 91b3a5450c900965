/*
 * Runs the main screen of the island: its numbers, badges, buttons, music and blossom effect.
 * `OnCreate` binds the buttons and subscribes to the models' events, most of which lead to small
 * methods that read the current values afresh. `OnShow` repeats many of these refreshes, since
 * values may have changed while the screen was hidden, and starts listening for taps until
 * `OnHide`. Countdowns are checked in `Step` instead. Buttons tied to tutorials are switched
 * together in `UnLockGuideButton`.
 */
#include "features/island/screen/ms_ui_ctrl.h"

#include "assets/sound/island_playlist.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/resources/atlas_def.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/guide/island_arrows.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/offers/ms_activity_panel.h"
#include "features/island/screen/ms_currency_bar.h"
#include "features/island/screen/ms_map_object_detail.h"
#include "features/social/chat_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_object_mgr.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "map/weather/weather_model.h"
#include "ui/currency_bars/canvas_layer_change.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/progress_bar.h"

template class RegisterClass<MSUICtrl>;

constinit Ref<MSUICtrl> MSUICtrl::Instance;

namespace {
constexpr float kBlossomSeconds = 10;

// The label's parent is switched, so the badge disappears along with its number: a count of 3
// shows "3", and 0 hides both.
void ShowBadge(Label& number, int count) {
    number.SetText(TextOf(count));
    number.Object().Parent()->SetActive(count > 0);
}

/// Shows the countdown and its background, or hides both if `time` is null.
void ShowTime(CountdownLabel& label, const TimeFormData* time, std::int64_t& shownEnd) {
    label.Object().Parent()->SetActive(time != nullptr);
    // `Step` calls this again and again, so the countdown is started only when the end time
    // changes. If `shownEnd` is 100 and the timer ends at 160, 160 is stored and `RunUntil` is
    // called; the next call finds them equal and does nothing.
    if (time && std::exchange(shownEnd, time->overTimeStamp) != time->overTimeStamp) label.RunUntil(shownEnd);
}
}  // namespace

void MSUICtrl::Created() {
    UIBase::Created();
    Instance = this;
}

void MSUICtrl::OnCreate() {
    BindButtons();
    GlobalVariable::mountainsSeasCurrencyBar = currencyBar;
    GlobalVariable::gemBarInMountainsSeasUI = gemBar;
    for (const auto& countdown : {foxBarTimeText, strengthTimeBarText})
        countdown->SetWording([](int seconds) { return GlobalVariable::GetMSUITimeStr(static_cast<float>(seconds)); });
    BindEvents();
}

void MSUICtrl::BindEvents() {
    // Connects an event to a refresh method. The generic lambda accepts and drops whatever
    // arguments the event has, so events with different signatures can share the same methods.
    const auto on = [this](auto& event, void (MSUICtrl::*refresh)()) {
        event.Add(this, [this, refresh](auto&&...) { (this->*refresh)(); });
    };
    ChatUIModel::Event_ChatSwitchStatus.Add(
        this, [this](auto&&...) { chatButton->Object().SetActive(ChatUIModel::ChatSwitch()); });
    on(MSShopUIModel::Event_ShopBuyOver, &MSUICtrl::RefreshShopDot);
    on(MSShopUIModel::Event_ShopTimeOver, &MSUICtrl::RefreshShopDot);
    on(MSHandBookModel::Event_MSHandBookRedDotChange, &MSUICtrl::RefreshHandbookDot);
    on(MapMgr::Event_MapInitialzeLoadFinish, &MSUICtrl::OnMapLoaded);
    on(MSModel::Event_FoxCountChange, &MSUICtrl::RefreshFoxes);
    on(MSModel::Event_StrenghtChange, &MSUICtrl::RefreshStamina);
    on(MSGloryModel::Event_DataChange, &MSUICtrl::RefreshGloryRewards);
    on(MSGloryModel::Event_ActivateGlorySucceed, &MSUICtrl::RefreshGloryIcon);
    on(MSGloryModel::Event_ActivateGlorySucceed, &MSUICtrl::RefreshGloryRewards);
    on(MSGloryModel::Event_ExpChange, &MSUICtrl::RefreshGloryBar);
    // The level affects the reward badge, the bar, the buttons and the shop's dot, so all four are
    // refreshed.
    for (const auto refresh : {&MSUICtrl::RefreshGloryRewards, &MSUICtrl::RefreshGloryBar, &MSUICtrl::UnLockGuideButton,
                               &MSUICtrl::RefreshShopDot})
        on(MSGloryModel::Event_LevelChange, refresh);
    on(GuideProgress::Event_SectionComplete, &MSUICtrl::UnLockGuideButton);
    on(MapMgr::Event_UnLockHighAreaOver, &MSUICtrl::UnLockGuideButton);
    ActivityTaskUIModel::Event_DaviDivActivityAppear.Add(this, [this](auto&&...) {
        // An open panel is left alone, so that `Init` does not run on it again.
        if (!mSActivityPanel->Object().IsActive()) ShowActivities(true);
    });
}

void MSUICtrl::OnShow() {
    UIBase::OnShow();
    gemBar->RefreshValueWithoutAnimation();
    currencyBar->RefreshValueWithoutAnimation();
    // Removing the old subscription first keeps a single one if the screen is shown twice without
    // being hidden; otherwise one tap would be handled twice.
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
    ClickObjectMgr::Event_ClickObject.Add(this, &MSUICtrl::EventSelectItem);
    RefreshFoxes();
    RefreshStamina();
    RefreshGloryRewards();
    RefreshGloryIcon();
    RefreshShopDot();
    RefreshHandbookDot();
    chatButton->Object().SetActive(ChatUIModel::ChatSwitch());

    IslandPlaylist::PlayMSBGM();
    // Needed besides the call in the playlist, which comes only after its pause, and not at all
    // while the player has muted the music.
    SoundMgr::PlayWeatherBGM(WeatherEnum::SunnyDay);
    taoHuaEffect->SetActive(true);
    // Keeping the timer in a member lets `OnHide` cancel it, and a new showing replaces it, so the
    // blossoms get their full ten seconds.
    taoHuaTimer = TimerMgr::OpenOneTimerWithSecond(kBlossomSeconds, {this, [this] { taoHuaEffect->SetActive(false); }});
}

void MSUICtrl::OnHide() {
    taoHuaTimer = {};
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
    UIBase::OnHide();
}

void MSUICtrl::Step(float) {
    // True for exactly one fox beyond the residents, who come first in the list. With two
    // residents, for example, a count of 3 makes this true and the extra fox is at index 2.
    const bool hasExtraFox = MSModel::GetFoxCount() == MSModel::kResidentFoxes + 1;
    ShowTime(*foxBarTimeText, hasExtraFox ? &MSModel::foxList[MSModel::kResidentFoxes]->overTimer : nullptr,
             shownFoxEnd);
    ShowTime(*strengthTimeBarText, MSModel::strengthTimer.IsOpen() ? &MSModel::strengthTimer : nullptr,
             shownStaminaEnd);
}

void MSUICtrl::EventSelectItem(Vec3, MapObject* mapObject) {
    // The selection is stored at once, whereas the panel waits until the press is known not to be
    // a drag.
    currentSelectObject = mapObject;
    mapObjectDetail->ShowTapped(mapObject);
}

void MSUICtrl::OnMapLoaded() {
    if (!island::IsPlayed()) return;
    UnLockGuideButton();
    ShowActivities(!MSModel::allMSActivityData.empty());
}

// --- numbers and badges

void MSUICtrl::RefreshFoxes() {
    const int all = MSModel::GetFoxCount();
    // Shows idle foxes out of all foxes: with three foxes and one at work, the text is "2/3".
    foxBarText->SetText(Format("{0}/{1}", all - MSModel::FoxAtWorkCount(), all));
}

void MSUICtrl::RefreshStamina() {
    strengthBarText->SetText(Format("{0}/{1}", MSModel::strengthCount, MSModel::StrengthUpperLimit()));
}

void MSUICtrl::RefreshGloryRewards() {
    prestigeLevelText->SetText(TextOf(MSGloryModel::GloryLevel()));
    ShowBadge(*prestigeReadCountText, MSGloryModel::GetRedCountPoint());
    RefreshGloryBar();
}

void MSUICtrl::RefreshGloryBar() {
    // The highest level has no next one to gain experience for, so the bar gets its own display
    // instead of a ratio.
    if (MSGloryModel::GloryLevel() >= MSGloryModel::MaxLevel()) return prestigeSlider->ShowHighest();
    prestigeSlider->Show(MSGloryModel::Exp(), MSGloryModel::MaxExp());
}

void MSUICtrl::RefreshGloryIcon() {
    const bool hasPass = MSGloryModel::GloryPlayer;
    const float scale = hasPass ? 0.6f : 0.75f;
    prestigeIconImage->SetPicture(
        UISpriteAtlasMgr::LoadSprite(hasPass ? "icon_hight" : "icon_normol", AtlasDef::MountainsSeas));
    // Must follow `SetPicture`, since it takes the size from the current picture. The scale then
    // shrinks that size: a picture 100 wide appears 60 wide with the pass and 75 without it.
    prestigeIconImage->SetNativeSize();
    prestigeIconImage->Object().SetLocalScale({scale, scale, scale});
}

void MSUICtrl::RefreshShopDot() {
    shopRedDot->SetActive(MSShopUIModel::GetAllRedDotCount().first != 0);
}

void MSUICtrl::RefreshHandbookDot() {
    ShowBadge(*handBookRedCountText, MSHandBookModel::GetAllRedDotCount().first);
}

// --- buttons that appear after their tutorials

void MSUICtrl::UnLockGuideButton() {
    using enum TutorialSection;
    // Several of the events that lead here are not tied to the island, so the buttons are left
    // alone unless it is being played.
    if (!island::IsPlayed()) return;
    chatButton->Object().SetActive(ChatUIModel::ChatSwitch());
    handBookButton->Object().SetActive(GuideProgress::IsTutorialComplete(MSGetOnceCollectChest));
    strenghtBarButton->Object().SetActive(GuideProgress::IsTutorialComplete(MSWorkerGuide));
    foxBarButton->Object().SetActive(GuideProgress::IsTutorialComplete(MSWorkerGuide));
    orderButton->Object().SetActive(GuideProgress::IsTutorialComplete(MSMergeNpcGuide));
    ShowShopButton();
}

// The shop button appears before its tutorial is complete, so that the arrow has something to
// point at. At index 103 it is hidden, and from 104 it is shown with the arrow. Once the section
// is complete it stays visible without the arrow, whatever the index.
void MSUICtrl::ShowShopButton() {
    constexpr int kShopOpensBefore = 104;
    const bool isKnown = GuideProgress::IsTutorialComplete(TutorialSection::MSShopUnLockGuide);
    const bool isNew = !isKnown && IslandArrows::GetMSMapUnlockSliderMinIndex() >= kShopOpensBefore;
    shopButton->Object().SetActive(isKnown || isNew);
    if (isNew) IslandArrows::MSShopUnLockGuideArrow().PointAtButton(shopButton->Object());
}

void MSUICtrl::ShowActivities(bool show) {
    mSActivityPanel->Object().SetActive(show);
    // The panel is filled only when it is shown, and after it has been activated.
    if (show) mSActivityPanel->Init();
}
