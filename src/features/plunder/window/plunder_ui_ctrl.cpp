/*
 * Runs the raid window: it shows the trophies, the price and the red dots, switches tabs, and
 * opens the line-up editor or the trophy page in place of the main page. OnCreate connects the
 * handlers, and OnShow refreshes what may have changed while the window was closed. The current
 * page is kept in PlunderUIModel::uiState, outside the window, so ShowLastTab can restore it.
 * Trophies are drawn first from the local player data and again when the server replies, and that
 * reply can also open the animation for a change of tier.
 */
#include "features/plunder/window/plunder_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/hex_color.h"
#include "core/text/price_outline.h"
#include "engine/base/debug.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/player/tier_badge.h"
#include "features/plunder/arena/plunder_arena_ui.h"
#include "features/plunder/arena/plunder_des_ui_ctrl.h"
#include "features/plunder/arena/segment_change_ui.h"
#include "features/plunder/arena/segment_change_ui_model.h"
#include "features/plunder/history/plunder_battle_combat_record_ui.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/window/plunder_line_up_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "protocol/messages.h"
#include "ui/motion/ui_animation.h"
#include "ui/widgets/qel_slider.h"
#include "ui/widgets/tab_bar.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlunderUICtrl>;
template class RegisterClass<PlunderTagItem>;
template class RegisterClass<PlunderTest>;

constinit Ref<PlunderUICtrl> PlunderUICtrl::instance;

namespace {
// These values are the indices that the tab bar takes in Select and passes to OnTabSelected, so
// their order must match the order of the tabs.
enum Tab : int { kRaidTab, kRecordTab, kArenaTab };
}

void PlunderTest::FirstStep() {
    UIMgr::ShowUI("PlunderUI");
}

void PlunderUICtrl::Created() {
    instance = this;
}

void PlunderUICtrl::OnCreate() {
    // Must run before the price is written below, because it replaces the default
    // PLUNDER_COST_COUNT with the value from the config table.
    InitRaidStart();
    InitDailyStages();
    plunderButtonMountText->SetText(TextOf(PLUNDER_COST_COUNT));
    tabs->selected.Add(this, &PlunderUICtrl::OnTabSelected);
    battleUIButton->clicked.Add(this, &PlunderUICtrl::OnBattleUIButtonClick);
    defensiveUIButton->clicked.Add(this, &PlunderUICtrl::OnDefensiveUIButtonClick);
    closeButton->clicked.Add(this, &PlunderUICtrl::OnCloseButtonClick);
    trophyDesButton->clicked.Add(this, &PlunderUICtrl::OnTrophyDesButtonClick);
    checkButton->clicked.Add(this, &PlunderUICtrl::OnCheckButtonClick);
    PlunderUIModel::Event_RedotRefresh.Add(this, &PlunderUICtrl::Event_RedotRefresh);
    PlunderInitialPromptUIModel::Event_FreeTimesChange.Add(this, &PlunderUICtrl::ShowRaidButton);
    plunderlineUpUI->Init();
}

void PlunderUICtrl::OnShow() {
    UIBase::OnShow();
    ShowTrophies();
    ShowStagesUnknown();
    ShowRaidButton();
    Event_RedotRefresh();
    // ForgetSearch in OnHide stops a search but leaves its faded groups, shrunken buttons and mask
    // as they were. Reset them here, so that the window doesn't open in the middle of a search.
    InitAnimation();
    plunderStartMask->SetActive(false);
    TransformExpansion::HideUIAnimation(plunderlineUpUI->Object());
    TransformExpansion::HideUIAnimation(plunderDesUI->Object());
    TransformExpansion::PlayUIAnimation(*plunderMainUI, UIAnimationEnum::Appear);
    ShowLastTab();
    PlunderUIModel::Event_LineUpEdited();

    RequestPlunderDailyRewardData();
    RequestPlunderCurrentTCount();
    CheckAbnormalData();
}

void PlunderUICtrl::OnHide() {
    UIBase::OnHide();
    plunderlineUpUI->EndEditing();
    // Without this, an opponent found after the window has closed would still start the raid.
    ForgetSearch();
}

void PlunderUICtrl::OnCloseButtonClick() {
    if (IsGuidedSearchOn()) return;  // the guide waits for the raid
    TransformExpansion::PlayUIAnimation(*plunderMainUI, UIAnimationEnum::Hide);
    Hide();
}

void PlunderUICtrl::ShowRaidButton() {
    constexpr Color kTooDear = HexColor(0xED4671), kAffordable = HexColor(0xF2F3F8);
    // The price itself is enough: at a price of 5, a player with 5 gold can pay and one with 4
    // can't.
    const bool canPay = PlayerModel::Data().CurrentGold() >= PLUNDER_COST_COUNT;
    ColourPrice(*plunderButtonMountText, canPay, kAffordable, kTooDear);
    // The guided raid is free whatever the number of free raids. With the guide complete, 1 free
    // raid shows `free` and 0 shows `normol`.
    const bool costsGold = GuideProgress::IsTutorialComplete(TutorialSection::PlunderFighting) &&
                           PlunderInitialPromptUIModel::PlunderFreeTimes() < 1;
    normol->SetActive(costsGold);
    free->SetActive(!costsGold);
}

void PlunderUICtrl::Event_RedotRefresh() {
    battleRedDot->SetActive(PlunderUIModel::ShowBattleRedDot());
    defensiveRedDot->SetActive(PlunderUIModel::ShowDefensiveRedDot());
}

// --- tabs

/// Shows the tab that was open last. Until the player has completed the guide after the first raid, shows the raid tab.
void PlunderUICtrl::ShowLastTab() {
    if (!GuideProgress::IsTutorialComplete(TutorialSection::PlunderWin) &&
        !GuideProgress::IsTutorialComplete(TutorialSection::PlunderFail)) {
        PlunderUIModel::uiState = PlunderUIEnum::PlunderMainUI;
    }
    // The arena is the fallback for every state other than the two tested below.
    Tab tab = kArenaTab;
    if (PlunderUIModel::uiState == PlunderUIEnum::PlunderMainUI) tab = kRaidTab;
    if (PlunderUIModel::uiState == PlunderUIEnum::PlunderBattleCombatRecordUI) tab = kRecordTab;
    // While this is set, OnTabSelected ignores the selection, so restoring a tab isn't reported to
    // analytics as a tap by the player.
    isShowingLastTab = true;
    tabs->Select(tab);
    isShowingLastTab = false;
    // The handler that normally fills the record list was skipped above, so fill it here.
    if (tab == kRecordTab) battleCombatRecordUI->Init();
}

void PlunderUICtrl::OnTabSelected(int tab) {
    if (isShowingLastTab) return;
    if (tab == kRaidTab) OnPlunderUIButtonClick();
    if (tab == kRecordTab) OnBattlePlaybackUIButtonClick();
    if (tab == kArenaTab) OnArenaUIButtonClick();
}

void PlunderUICtrl::OnPlunderUIButtonClick() {
    PlunderUIModel::uiState = PlunderUIEnum::PlunderMainUI;
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_TAP_MAIN, "点击掠夺页签");
}

void PlunderUICtrl::OnBattlePlaybackUIButtonClick() {
    PlunderUIModel::uiState = PlunderUIEnum::PlunderBattleCombatRecordUI;
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_TAP_COMBATRECORD, "点击掠夺战斗记录页签");
    battleCombatRecordUI->Init();
}

void PlunderUICtrl::OnArenaUIButtonClick() {
    PlunderUIModel::uiState = PlunderUIEnum::PlunderArenaUI;
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_TAP_ARENA, "点击竞技场页签");
    arenaUI->Init();
}

// --- line-ups

void PlunderUICtrl::EditLineUp(PlunderUIEnum which) {
    // Open takes no argument. The choice between the battle and the defensive line-up travels in
    // uiState, so set it first.
    PlunderUIModel::uiState = which;
    plunderMainUI->SetActive(false);
    plunderlineUpUI->Open();
}

void PlunderUICtrl::OnBattleUIButtonClick() {
    EditLineUp(PlunderUIEnum::PlunderBattleUI);
    if (PlunderLineUpUICtrl::IsGuided()) TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_14055, "");
}

void PlunderUICtrl::OnDefensiveUIButtonClick() {
    EditLineUp(PlunderUIEnum::PlunderDefensiveUI);
}

void PlunderUICtrl::EnterPlunderUICtrl() {
    TransformExpansion::HideUIAnimation(plunderlineUpUI->Object());
    plunderMainUI->SetActive(true);
}

// --- trophies

void PlunderUICtrl::ShowTrophies() {
    const int trophies = PlayerModel::Data().TrophyCount();
    ownTier->Show(trophies);
    trophyNumberText->SetText(TextOf(trophies));
}

void PlunderUICtrl::OnTrophyDesButtonClick() {
    plunderDesUI->Init(PlayerModel::Data().TrophyCount());
    plunderMainUI->SetActive(false);
}

void PlunderUICtrl::OnCheckButtonClick() {
    SegmentChangeUI::ShowUI = SegmentChangeUI::CloseUI = false;
    // A later trophy reply from the server overwrites this value.
    PlayerModel::UpdateTrophyMount(500);
    UIMgr::ShowUI("SegmentChangeUI", 3000);
}

void PlunderUICtrl::RequestPlunderCurrentTCount() {
    GameProto::Plunder_event event;
    event.set_operate(GameProto::PLUNDER_OPERATE_GET_TROPHY);
    Ask<GameProto::Plunder_response>(CmdProto::PlunderCmdEvent, event, [](const auto& answer) {
        // No answer, or any state other than success, leaves the trophies as they are.
        if (!answer || answer->state() != GameProto::PLUNDER_WAR_STATE_SUCCESS) return;
        // This request is static and can be made without a window. With a window, the callback
        // also redraws the trophies and may play a tier change; without one, only the player data
        // is updated.
        if (instance) return instance->GetPlunderCurrentCallBack(*answer);
        PlayerModel::UpdateTrophyMount(static_cast<int>(answer->trophy()));
    });
}

void PlunderUICtrl::GetPlunderCurrentCallBack(const GameProto::Plunder_response& reply) {
    // Don't update the trophies while the settlement is open, or it would show the loss at the end of a season as part
    // of the raid's result. The raid window requests the trophies again when it opens.
    if (UIMgr::IsOpen("PlunderSettlementUI")) return;
    // Compare with the trophies before the last fight, in case the player left its settlement before the new tier was
    // shown.
    int before = enterPlunderInProgressTropy;
    // Read the local count before UpdateTrophyMount overwrites it below. For example, with -1
    // stored, 620 trophies known locally and 600 in the reply, the comparison runs from 620 to
    // 600.
    if (before < 0) before = PlayerModel::Data().TrophyCount();
    const int now = static_cast<int>(reply.trophy());
    PlayerModel::UpdateTrophyMount(now);
    ShowTrophies();
    // Don't cover a question or a search. The server repeats the season's result when this window opens again.
    if (UIMgr::CurrentUI() != this || plunderStartMask->IsActive()) return;

    const int lastWeek = static_cast<int>(reply.last_week_data().trophy());
    // One reply opens at most one animation, and the weekly result goes first. It starts from last
    // week's trophies, while a raid's result starts from `before`, and an unchanged count plays
    // nothing.
    if (reply.last_week_data().is_display() && SegmentChangeUIModel::CanPlayAnimation(lastWeek, now)) {
        Debug::Log("周赛结算段位变化");
        SegmentChangeUI::Open(lastWeek, SegmentChangeUI::Occasion::EndOfWeek);
    } else if (before != now && SegmentChangeUIModel::CanPlayAnimation(before, now)) {
        SegmentChangeUI::Open(before, SegmentChangeUI::Occasion::Raid);
        Debug::Log("掠夺段位变化");
    }
    // Reached only when the window was free to show a change. The early returns above skip this
    // line, so a known earlier count is kept and the next reply can still be compared with it.
    enterPlunderInProgressTropy = now;
}
