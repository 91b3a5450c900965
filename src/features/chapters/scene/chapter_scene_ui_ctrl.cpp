/*
 * Connects the chapter window's buttons, bars and panels to the game, and decides when the run
 * pauses and goes on. `OnCreate` makes the lasting subscriptions, while `OnShow` restores the
 * saved clock and score and listens for taps on the board until `OnHide`. Panels, some windows and
 * a paused application send `ChapterSignal::Cover`. After a window closes or the application
 * returns, `ResumeAfterWindow` decides between staying paused, showing a time offer again and
 * sending `Uncover`. `hideShopType` carries that offer across the visit to the shop.
 */
#include "features/chapters/scene/chapter_scene_ui_ctrl.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/scene/life.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/chapters/chapter_flow.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/countdown_scene_object.h"
#include "features/chapters/scene/ancient_god_guide_ui_ctrl.h"
#include "features/chapters/scene/chapter_scene_tip_interface.h"
#include "features/handbook/item_sheet/map_object_detail.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/social/chat_ui_model.h"
#include "features/tasks/task_component.h"
#include "features/tasks/task_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_index.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/click_object_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/currency_bars/score_and_exp_bar.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ChapterSceneUICtrl>;

namespace {

// Both `Pauses` and `ResumeAfterWindow` read this list, so a name added here pauses the run when
// its window opens and also holds back the resume until it closes.
constexpr std::string_view kPausingWindows[] = {"ShopUI", "BaseCampHandBookUI", "ItemInfoUI"};

bool Pauses(const UIBase& window) {
    return std::ranges::count(kPausingWindows, window.Name()) > 0;
}

/// True while the player may not leave the chapter. At present, this is only so while the chapters' records are not
/// loaded.
bool IsGuided() {
    return ChapterModel::LockedChaterStartIndex() <= ChapterModel::TUTORIAL_OVER_INDEX;
}

}  // namespace

void ChapterSceneUICtrl::OnCreate() {
    BindButtons();
    BindBars();
    ListenToPanels();
    ListenToGame();
    RefreshChatButton();
    GlobalVariable::chapterSceneCountDown = chapterCountDown;
}

void ChapterSceneUICtrl::BindButtons() {
    backBaseCampButton->clicked.Add([this] {
        Debug::Log("Chapter Model 返回大本营按钮被点击  展示退出页面");
        // This check comes before the choice of panel, so it blocks leaving for challenges and
        // ordinary chapters alike. A challenge then asks first, and its own exit button leads on
        // to the ordinary exit panel.
        if (IsGuided()) return;
        if (ChapterModel::IsChallengeChaper()) return tipInterface->ShowChallengeAskExitInterface();
        tipInterface->ShowBackBaseCampInterface();
    });
    passTaskButton->clicked.Add([this] {
        Debug::Log("Chapter Model Open Check 检查通关任务描述");
        tipInterface->ShowCheckTaskView();
    });
    chapterCountDown->Event_OnClick.Add([this] {
        Debug::Log("Chapter Model Open 打开购买时间的UI");
        tipInterface->AddTime();
    });
    addApButton->clicked.Add([] {
        Debug::Log("Chapter Model Open 打开补充体力页面");
        const PlayerData& player = PlayerModel::Data();
        // Action points equal to the ceiling count as full: 29 of 30 opens `APNotFullUI`, while 30
        // of 30 or more opens `APFullUI`.
        UIMgr::ShowUI(player.CurrentAP() < player.APCeiling() ? "APNotFullUI" : "APFullUI");
    });
    shopButton->clicked.Add([this] {
        Debug::Log("Chapter Model 打开关卡内的商店按钮  挑战模式独有");
        TDGAModel::UserDefineEvent(SelfEvent::CHAPTER_RECHARGEBUTTON_CLICK, "");
        EventShowItemShop(ShopTag::LevelShop, ChapterSceneHideShopType::None);
    });
    chatButton->clicked.Add([] {
        TDGAModel::UserDefineEvent(SelfEvent::MAINUI_CLICK_CHAT, "");
        UIMgr::ShowUI("ChatUI");
    });
    taskComponent->Event_OnTaskButtonClick.Add([] { UIMgr::ShowUI("TaskUI"); });
}

void ChapterSceneUICtrl::BindBars() {
    gemBar->Event_OnClick.Add([this] {
        Debug::Log("Chapter Model  打开购买钻石页面");
        // `None` means that no time offer returns after the shop. Only the add-time panel asks for
        // one, through `Event_ShowShop`.
        EventShowItemShop(ShopTag::PaidGoodsShop, ChapterSceneHideShopType::None);
    });
    goldBar->Event_OnClick.Add([] {
        Debug::Log("Chapter Model 打开金币说明页面");
        UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentGold));
    });
    stoneBar->Event_OnClick.Add([] {
        Debug::Log("Chapter Model Open 进行矿石物品的说明提示页面展示");
        UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentStone));
    });
}

void ChapterSceneUICtrl::ListenToPanels() {
    tipInterface->Event_ShowInterface.Add([] {
        // Close the chat, or it would cover the panel.
        if (UIMgr::IsOpen("ChatUI")) UIMgr::HideUI("ChatUI");
        ChapterFlow::Take(ChapterSignal::Cover);
    });
    tipInterface->Event_HideInterface.Add([] { ChapterFlow::Take(ChapterSignal::Uncover); });
    tipInterface->Event_ShowShop.Add(this, &ChapterSceneUICtrl::EventShowItemShop);
    tipInterface->Event_BackBaseCamp.Add(&ChapterModel::ChapterSceneBackBaseCamp);
    tipInterface->Event_BackChapterSelect.Add(&ChapterModel::ChapterSceneBackChapterSelect);
    // These two events report other windows too, so the handlers filter by name and by whether
    // this window is open.
    UIMgr::Event_UIShow.Add(this, &ChapterSceneUICtrl::EventUIShow);
    UIMgr::Event_UIHide.Add(this, &ChapterSceneUICtrl::EventUIHide);
}

void ChapterSceneUICtrl::ListenToGame() {
    ChatUIModel::Event_ChatSwitchStatus.Add(this, &ChapterSceneUICtrl::RefreshChatButton);

    AncientGodGuideUICtrl::Event_AncientGodGuideUIHide.Add({this, [this] { AllowGuides(); }});
    ChapterModel::Event_ChapterFinishTip.Add({this, [this] { GuideTipOfChapter(); }});
    MapMgr::Event_MapObjectReturnPool.Add({this, [this](MapObject& gone) { ObjectHasGone(gone); }});
    // An object may leave the board while it is selected. Passing null clears the selection and
    // updates the detail view, so that the delete and handbook buttons no longer act on it.
    MapMgr::Event_MapObjectRemove.Add({this, [this](MapObject& removed) {
                                           if (&removed == currentSelectObject.Get()) EventClickObject({}, nullptr);
                                       }});

    // Tasks can finish loading outside a chapter, and then the task list here is left alone.
    TaskModel::Event_TaskInitializeOver.Add({this, [this] {
                                                 if (IsIn(GameState::LevelModel)) taskComponent->RefreshAllTask();
                                             }});
    TaskModel::Event_OneTaskCompleted.Add({this, [this](const auto&) {
                                               if (UIMgr::IsOpen("TaskUI")) taskComponent->RefreshAllTask();
                                           }});
    PlayerModel::Data().Event_ActionPowerChanged.Add({this, [this](int points) { apText->SetText(TextOf(points)); }});
}

void ChapterSceneUICtrl::OnShow() {
    UIBase::OnShow();
    ResetGuides();
    // A named local, because `saved` is a reference that may bind to it. When the last run does
    // not go on, the clock, score and count of added time start from the default values in `blank`
    // rather than from the old run.
    const LocalChapterInfo blank;
    const LocalChapterInfo& run = ChapterModel::CurrentChapterInfo();
    const LocalChapterInfo& saved = run.GoesOn() ? run : blank;
    ChapterModel::timeAddCount = saved.cache_add_time;
    ChapterModel::SetTimerCount(saved.cache_time);
    ChapterModel::ResetChapterScore(saved.cache_score);
    if (GuideProgress::IsTutorialComplete(TutorialSection::RescueAncientGod) && MapIndex::CurrentChapterIndex == 1 &&
        IsGuided()) {
        // Raises the event by hand, as if the guide window had just closed, so that the handler
        // added in `ListenToGame` calls `AllowGuides` in this case too.
        AncientGodGuideUICtrl::Event_AncientGodGuideUIHide();
    }
    RefreshChatButton();
    EventClickObject({}, nullptr);
    // Removing the old handler first keeps a second `OnShow` without an `OnHide` between them from
    // registering it twice, which would handle each tap twice.
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
    ClickObjectMgr::Event_ClickObject.Add(this, &ChapterSceneUICtrl::EventClickObject);
}

void ChapterSceneUICtrl::OnHide() {
    UIBase::OnHide();
    ResetGuides();
    ClickObjectMgr::Event_ClickObject.RemoveOwner(this);
}

// Publishes this window's bars for code that reaches them through `GlobalVariable`, then sets
// their values at once, so that they don't count up from stale numbers.
void ChapterSceneUICtrl::RegisterBars() {
    GlobalVariable::goldBarInChapterSceneUI = goldBar;
    GlobalVariable::stoneBarInChapterSceneUI = stoneBar;
    GlobalVariable::gemBarInChapterSceneUI = gemBar;
    GlobalVariable::scoreBarInChapter = scoreAndExpBar;
    GlobalVariable::taskComponentInChapterSceneUI = taskComponent;
    goldBar->RefreshValueWithoutAnimation();
    stoneBar->RefreshValueWithoutAnimation();
    gemBar->RefreshValueWithoutAnimation();
    scoreAndExpBar->RefreshValueWithoutAnimation();
    chapterCountDown->RefreshValueWithoutAnimation();
}

// --- the selected object

void ChapterSceneUICtrl::EventClickObject(Vec3, MapObject* object) {
    currentSelectObject = object;
    mapObjectDetail->ShowTapped(object);
}

void ChapterSceneUICtrl::OnDeleteItemButtonClick() {
    Debug::Log("在关卡中删除物品的按钮被点击");
    if (!currentSelectObject) return;
    // Entities and other objects leave the board by different calls. The selection isn't reset
    // here; the `Event_MapObjectRemove` listener does that when it reports the selected object.
    if (currentSelectObject->IsEntity()) return MapMgr::RemoveMapObjectEntity(*currentSelectObject);
    MapMgr::RecycleEntityMapObject(*currentSelectObject);
}

void ChapterSceneUICtrl::OnIllustrationClick() {
    Debug::Log("Chapter Model 打开图鉴页面");
    if (currentSelectObject) UIMgr::ShowUI("BaseCampHandBookUI", currentSelectObject->BasicData()->id);
}

// --- pausing the run

/// Pauses a challenge while the application is paused.
void ChapterSceneUICtrl::AppPaused(bool paused) {
    // On return this goes through `ResumeAfterWindow` instead of sending `Uncover` directly, so a
    // challenge stays paused if the shop or a panel was open when the application paused.
    if (!ChapterModel::IsChallengeChaper()) return;
    if (!paused) return ResumeAfterWindow();
    Life::WaitForReturn();
    ChapterFlow::Take(ChapterSignal::Cover);
}

void ChapterSceneUICtrl::EventShowItemShop(ShopTag tab, ChapterSceneHideShopType returnTo) {
    // Set before the shop opens, so the value is ready whenever the shop closes. If no shop comes
    // back from `ShowUI`, the resume below uses it at once: with `ChallengeFailure` and a paused
    // chapter, the failure offer simply appears again.
    hideShopType = returnTo;
    if (auto* shop = UIMgr::ShowUI<ShopUICtrl>("ShopUI")) return shop->RefrshUI(tab);
    ResumeAfterWindow();
}

void ChapterSceneUICtrl::EventUIShow(UIBase& window) {
    if (Pauses(window) && UIMgr::IsOpen(Name())) ChapterFlow::Take(ChapterSignal::Cover);
}

void ChapterSceneUICtrl::EventUIHide(UIBase& window) {
    if (Pauses(window) && UIMgr::IsOpen(Name())) ResumeAfterWindow();
}

void ChapterSceneUICtrl::ResumeIfWon() {
    if (!ChapterModel::IsGoalOnBoard()) return;
    // Both steps must come before the resume. A remembered offer would open a panel again, and a
    // panel still shown would hold back `Uncover`.
    hideShopType = ChapterSceneHideShopType::None;
    tipInterface->Initialze();
    ResumeAfterWindow();
}

void ChapterSceneUICtrl::ResumeAfterWindow() {
    // Returns before `hideShopType` is read. If `ItemInfoUI` closes while `ShopUI` is still open,
    // the offer is kept until the shop closes too.
    if (std::ranges::any_of(kPausingWindows, &UIMgr::IsOpen)) return;
    // Takes the offer and clears it in one step, so it returns at most once. It is cleared even
    // when the chapter turns out not to be paused, or a later window would bring back an old
    // offer.
    const auto returnTo = std::exchange(hideShopType, ChapterSceneHideShopType::None);
    if (ChapterModel::ChapterStatus() != ChapterState::ChapterPause) return;
    // A time offer replaces the resume: its panel covers the chapter, which therefore stays
    // paused. Without an offer, the run goes on only if no panel is still shown.
    if (returnTo == ChapterSceneHideShopType::ChallengeFailure) return tipInterface->ChallengeFaileAddTime();
    if (returnTo == ChapterSceneHideShopType::AddTime) return tipInterface->AddTime();
    if (!tipInterface->IsAnyPanelShown()) ChapterFlow::Take(ChapterSignal::Uncover);
}
