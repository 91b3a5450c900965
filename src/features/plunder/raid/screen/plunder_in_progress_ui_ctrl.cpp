/*
 * Runs one raid from the moment the window shows until the player goes home. `OnCreate` wires up
 * the events once, and `OnShow` then resets the state and calls `InitUI`, which fills the cards
 * and starts the clock of `PlunderInProgressModel`. That model drives the phases: its events
 * switch the panels, move the countdown and end the raid. Retreat and the end of the raid meet in
 * `SendResult`, where `isResultSent` lets one report through per showing. The return button skips
 * the report, and both ways home end in `GoHome`.
 */
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/player/avatars/avatar_component.h"
#include "features/player/tier_badge.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid/screen/plunder_enture_next.h"
#include "features/plunder/raid/screen/plunder_in_progress_item.h"
#include "features/plunder/settlement/plunder_settlement_ui.h"
#include "features/shop/shop_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/finger_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "ui/widgets/qel_slider.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlunderInProgressUICtrl>;

using Raid = PlunderInProgressModel;
using RaidScreen = PlunderInProgressUICtrl;
using enum PlunderInProgressUIState;

// Constant-initialized, so it is null before any dynamic initializer runs. `Created` fills it.
constinit Ref<RaidScreen> RaidScreen::instance;

namespace {
/// Text ids of the phases' names, in the order of `PlunderInProgressUIState`.
constexpr int kNameOfPhase[] = {29300022, 29300023, 29300024, 29300025, 29300026};

// Both exits, retreat and return, call this. The saved flag lets the event through once per stored
// profile, and it is written before the event is sent.
void ReportFirstExit() {
    if (PlayerProfile::LoadFristPlunderExit() != 0) return;
    PlayerProfile::SaveFristPlunderExit(1);
    TDGAModel::UserDefineEvent(SelfEvent::FRIST_PLUNDER_EXIT, TextOf(PlunderUIModel::GetCurrentBattleLineUpMount()));
}

// A guide without an entry counts as past its lock; the result is false only for an entry whose
// state is `Lock`.
bool IsPastLock(TutorialSection guide) {
    const auto found = GuideProgress::TutorialStateDict().find(guide);
    return found == GuideProgress::TutorialStateDict().end() || found->second != TutorialState::Lock;
}
}  // namespace

// Subscribes without a check for earlier subscriptions, so it belongs to the one-time setup and
// not to `OnShow`, which runs again for later raids.
void RaidScreen::OnCreate() {
    LoadCrownSprites();
    InitPanels();
    InitNextOpponent();
    Raid::Event_PlunderProgressChange.Add(this, &RaidScreen::Event_PlunderProgressChange);
    Raid::Event_UpdatePlunderInProgressUITime.Add(this, &RaidScreen::Event_UpdatePlunderInProgressUITime);
    Raid::Event_UpdateScore.Add(this, &RaidScreen::Event_UpdateScore);
    Raid::Event_PlunderTimeOver.Add(this, &RaidScreen::Event_PlunderTimeOver);
    // Shares a handler with the event above. If both are raised, the second one finds
    // `isResultSent` set and sends nothing.
    Raid::Event_PlunderGameOver.Add(this, &RaidScreen::Event_PlunderTimeOver);
    UIMgr::Event_UIHide.Add(this, &RaidScreen::Event_UIHide);
    FingerMgr::Event_Drag.Add(this, &RaidScreen::Event_Drag);
    PlunderSettlementUI::Event_ReturnPlunderUIButtonClick.Add(this, &RaidScreen::OnReturnPlunderUIButtonClick);

    goldBar->Event_OnClick.Add(this, &RaidScreen::OnGoldBarClick);
    gemBar->Event_OnClick.Add([] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); });
    returnButton->clicked.Add(this, &RaidScreen::ReturnHandler);
    startButton->clicked.Add(this, &RaidScreen::OnDeclareWarButtonClick);
    declareWarButton->clicked.Add(this, &RaidScreen::OnDeclareWarButtonClick);
    retreatButton->clicked.Add(this, &RaidScreen::OnRetreatButtonClick);
    collectObjectFG->clicked.Add(this, &RaidScreen::OnCollectObjectFGClick);
    helpButton->clicked.Add(this, &RaidScreen::OnHelpButtonClick);
    int index = 0;
    for (const auto& card : allPlunderList) {
        card->Event_OnClickChoiceButton.Add(this, &RaidScreen::Event_OnClickChoiceButton);
        card->Event_OnDragStart.Add(this, &RaidScreen::Event_OnDragStart);
        card->Event_OnDragEnd.Add(this, &RaidScreen::Event_OnDragEnd);
        // The index equals the card's position in `allPlunderList`. `InitUI` uses it to pick the
        // card's slot, and `GetPlunderCanOperableMonster` returns it.
        card->index = index++;
    }
}

void RaidScreen::OnShow() {
    constexpr float kWholeMap = 11;
    UIBase::OnShow();
    singleRefresh = 0;
    // Must be cleared before `InitUI` starts the clock. If it were still set from the last raid,
    // taps and the war button would be ignored and `SendResult` would return at once.
    isResultSent = false;
    TransformExpansion::HideUIAnimation(plunderEntureNext->Object());
    InitUI();
    goldBar->RefreshValueWithoutAnimation();
    // Frames the map for the start of the raid. Only x and y are set; the camera keeps its own z.
    // Without a camera the step is skipped.
    if (CameraGestureMgr* camera = CameraGestureMgr::Instance()) {
        camera->SetOrthographicSize(kWholeMap);
        camera->SetCameraPosition({3, 15, camera->CameraPosition().z});
    }
}

/// Cleans up after the raid. The creatures must return to their pools before the board is cleared.
void RaidScreen::OnHide() {
    UIBase::OnHide();
    EndSearch();
    Raid::StartTiming = false;
    // Also covers a raid left through `ReturnHandler`, which does not go through `SendResult` and
    // so has not returned the creatures yet.
    if (!PlunderMgr::playerCampList.empty() || !PlunderMgr::enemyCampList.empty()) Raid::AllMonsterEnterPool();
    dragItem = nullptr;
    // The cards hold plain pointers to the slots, so they let go of them here and keep nothing
    // from the finished raid.
    for (const auto& card : allPlunderList) card->SetData(nullptr);
}

// The order matters: the cards read `Raid::MonsterList`, so they are filled after `InitData` has
// received the line-up.
void RaidScreen::InitUI() {
    constexpr int kLeave = 29300011;
    InitNextPlayerButton();
    retreatText->SetText(L10NMgr::GetText(kLeave));
    InitAnimation();
    ShowOpponent();
    Raid::RefreshData(true);
    Raid::InitData(PlunderUIModel::battleLineUpList);
    ShowCheckGetData();
    Raid::StartTiming = true;
    for (const auto& card : allPlunderList) {
        // `at` throws if the list is shorter than the row of cards, so the list needs an entry for
        // each card, with null for an empty slot.
        card->SetData(Raid::MonsterList.at(static_cast<std::size_t>(card->index)));
        card->SetIsChioce(false);
    }
    ShowOwnSide();
    RefreshYoke();
}

// Reacts to whichever window was hidden, but only while this screen is on.
void RaidScreen::Event_UIHide(UIBase&) {
    // The player may have bought currency in the closed window, so update the colour of the price.
    if (IsOn()) InitNextPlayerButton();
}

// --- the phases

void RaidScreen::Event_PlunderProgressChange(PlunderInProgressUIState, PlunderInProgressUIState phase) {
    constexpr int kDefendersStir = 29300018;
    // The observation phase has its own group and panel, and the other four phases share the
    // second set, so one set is visible at a time.
    const bool observes = phase == ObservationPeriod;
    // Stopped on each phase change, so the light stays on only if the branch for
    // `ProbabilityTriggerPeriod` below starts it again.
    StopRedLight();
    for (const auto& part : {observationGroup, observationPanel, noSafeHide, powerImage}) part->SetActive(observes);
    for (SceneObject* part : {&*otherPhaseGroup, &*fightPanel, &helpButton->Object()}) part->SetActive(!observes);
    ShowPurse(observes);
    safeSlider->Object().SetActive(phase == SafetyPeriod);
    declareWarButton->Object().SetActive(phase == SafetyPeriod || phase == ProbabilityTriggerPeriod);
    (observes ? observationText : otherPhaseText)->SetText(L10NMgr::GetText(kNameOfPhase[static_cast<int>(phase)]));

    if (phase == SafetyPeriod) ShowSafety();
    if (phase == ProbabilityTriggerPeriod) {
        ShowToast(kDefendersStir);
        PlayRedLight();
    }
    if (phase == BattlePeriod) {
        for (const auto& card : allPlunderList) card->InitUI();
        PlayPlunderTipAnimation();
    }
    if (phase == BattleOverPeriod) ShowBattleOver();
}

// Prepares `PlunderMgr` with both line-ups and refills the countdown bar. The old colour tween is
// killed first, because it would otherwise go on painting over the normal colour. Clearing
// `changeColor` allows one new colour change.
void RaidScreen::ShowSafety() {
    PlunderMgr::Init(Raid::MonsterList, Raid::EnemyList);
    KillTweens(*safeSlider->foreground);
    safeSlider->foreground->SetColor(NORMAL_COLOR);
    safeSlider->SetValueWithOutAnimation(1);
    changeColor = false;
}

void RaidScreen::ShowBattleOver() {
    constexpr int kFinish = 29300044;
    PlunderMgr::StopEnterFightingAnimation();
    retreatText->SetText(L10NMgr::GetText(kFinish));
    for (const auto& card : allPlunderList) {
        card->InitUI();
        // Writes the flag back with the value just read, so the slot's state stays the same. Empty
        // slots are skipped.
        if (PlunderLineUpData* slot = card->Data()) slot->SetGoToBattle(slot->GoToBattle());
    }
}

void RaidScreen::Event_UpdatePlunderInProgressUITime(float timeLeft, float schedule) {
    constexpr float kNearlyOver = 0.7f;
    // Drops the fraction and stops at zero: 3.9 shows as 3, and -0.2 shows as 0.
    const std::string seconds = TextOf(std::max(static_cast<int>(timeLeft), 0));
    if (Raid::PlunderProgressState == ObservationPeriod) return observationTimeText->SetText(seconds);
    otherPhaseTimeText->SetText(seconds);
    if (Raid::PlunderProgressState != SafetyPeriod) return;
    safeSlider->SetValue(schedule >= 1 ? 1 : 1 - schedule);
    // The exchange starts the fade only once. At 0.6 the first test fails and the flag stays
    // false; at 0.71 the flag is set and the fade begins; at 0.72 the flag is already true, so the
    // running tween is not restarted.
    if (schedule > kNearlyOver && !std::exchange(changeColor, true)) {
        TweenColor(*safeSlider->foreground, TIME_WILL_COLOR, 0.5f);
    }
}

void RaidScreen::OnDeclareWarButtonClick() {
    // The comparison relies on the order of the phases: it rejects the battle and the phase after
    // it, so a second click cannot start the battle again.
    if (isResultSent || Raid::PlunderProgressState >= BattlePeriod) return;
    // The battle is not entered straight from observation, because the safety phase is where
    // `ShowSafety` passes both line-ups to `PlunderMgr`.
    if (Raid::PlunderProgressState == ObservationPeriod) Raid::EnterSafetyPeriod();
    // The cards and the model each keep their own record of what is chosen, so both are cleared
    // before the battle.
    ResetAllMonsterCardItem();
    Raid::RemoveAllChoiceMonster();
    Raid::EnterBattlePeriod();
}

// --- the cards

void RaidScreen::Event_OnClickChoiceButton(PlunderInProgressItem& card) {
    // Expects a card with a slot. Taps do nothing for a dead creature, while `dragItem` is set, or
    // once the result has been sent.
    PlunderLineUpData& slot = *card.Data();
    if (slot.IsDie() || dragItem || isResultSent) return;
    // A creature already on the map can't be chosen again. The tap makes the camera follow it
    // instead, until a drag on the map clears `fllowMapObject`.
    if (slot.GoToBattle()) {
        card.SetIsChioce(false);
        fllowMapObject = slot.monsterObject;
        return;
    }
    fllowMapObject = nullptr;
    card.SetIsChioce(!card.IsChioce());
    if (card.IsChioce()) {
        Raid::AddChoiceMonster(slot);
    } else {
        Raid::RemoveChoiceMonster(slot);
        // With the choice taken back, a press on the map should no longer reach the model, unless
        // `readyEnterSence` is set.
        if (!Raid::readyEnterSence) FingerMgr::Event_FingerDown.Remove(&Raid::Event_FingerDown);
    }
    Raid::Event_ChoiceChanged();
}

// While this is set, `Event_OnClickChoiceButton` ignores taps. `OnHide` clears it.
void RaidScreen::Event_OnDragStart(PlunderInProgressItem& card) {
    dragItem = &card;
}

// Resets only the cards. The model's list of chosen creatures needs
// `Raid::RemoveAllChoiceMonster`.
void RaidScreen::ResetAllMonsterCardItem() {
    for (const auto& card : allPlunderList) card->SetIsChioce(false);
}

int RaidScreen::GetPlunderCanOperableMonster() const {
    for (const auto& card : allPlunderList) {
        const PlunderLineUpData* slot = card->Data();
        // Takes the first card that has a slot, is not on the map yet and has a creature object.
        // With card 0 on the map, card 1 empty and card 2 waiting, the result is 2.
        if (slot && !slot->GoToBattle() && slot->monsterObject) return card->index;
    }
    return -1;
}

/// Keeps the camera on the creature whose card the player has tapped. The last digit of the creature's id tells how
/// tall the creature is.
void RaidScreen::LateStep(float) {
    if (!fllowMapObject || PlunderMgr::plunderTimingPause) return;
    // Gives a size from 1 to 5. An id ending in 3 or 8 gives 3, and one ending in 0 gives 5. The
    // camera then aims at 2 * size / 5 above the feet: 1.2 for size 3, 2 for size 5.
    const int size = (fllowMapObject->Id() + 4) % 5 + 1;
    const Vec3 aboveFeet{0, 2 * static_cast<float>(size) / 5};
    CameraGestureMgr::Instance()->MoveCameraInstant(fllowMapObject->Object().Position() + aboveFeet);
}

// --- the end of the raid

void RaidScreen::OnRetreatButtonClick() {
    ReportFirstExit();
    SendResult();
}

void RaidScreen::Event_PlunderTimeOver() {
    SendResult();
    Debug::Log("掠夺结束");
}

void RaidScreen::SendResult() {
    // A retreat and the end of the time may both get here. The first call sets the flag and goes
    // on, and later ones stop.
    if (std::exchange(isResultSent, true)) return;
    // Built before the creatures go back to their pools below, so the report is taken from the
    // board as the raid left it.
    const auto report =
        Raid::PlunderCheckDataConvertToProtobuffData(PlayerModel::Data().TrophyCount(), Raid::kStarsOfScore);
    // One star is enough for a win.
    Raid::Event_RaidEnded(Raid::StarMount > 0);
    if (Raid::StarMount < 1) SoundMgr::PlayFailure2();
    Raid::StartTiming = false;
    // Call this before `SendReport`, because it also records the damage for the settlement window, which `SendReport`
    // may open at once.
    Raid::AllMonsterEnterPool();
    PlunderMgr::StopEnterFightingAnimation();
    Raid::SendReport(report, Awaited([this](const auto& answer) { RequestCheckDataCallBack(answer); }));
}

// The answer is applied even if the player has left the screen meanwhile; only the settlement
// window depends on `IsOn`.
void RaidScreen::RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer) {
    Raid::ApplyResultAnswer(answer);
    if (IsOn()) UIMgr::ShowUI("PlunderSettlementUI");
}

void RaidScreen::ReturnHandler() {
    ReportFirstExit();
    // Counts as not won, whatever stars were earned.
    Raid::Event_RaidEnded(false);
    GoHome();
    Debug::Log("返回按钮被点击-退回掠夺主界面");
}

void RaidScreen::OnReturnPlunderUIButtonClick(int openMode) {
    // In these cases the player stays here, and only the mode is logged.
    if (openMode == PlunderSettlementUI::kAfterChallenge || PlunderSettlementUI::prohibitTip) {
        return Debug::LogFormat("openMode:{0}", openMode);
    }
    Debug::Log("结算界面返回掠夺主界面");
    GoHome();
    // Sent if at least one of the two guides is still locked.
    if (!IsPastLock(TutorialSection::PlunderWin) || !IsPastLock(TutorialSection::PlunderFail)) {
        TDGAModel::UserDefineEvent(SelfEvent::Trigger_Guide_ID_21130, "");
    }
}

void RaidScreen::GoHome() {
    Raid::RefreshData(false);
    Raid::ClearOnDroppedMsg();
    LocalCache::SavePlunderCacheData();
    Hide();
    VFXMgr::Clear();
    // Set before "MainUI" opens, so that window can already see it.
    PlunderUIModel::ShowPlunderUI = true;
    UIMgr::ShowUI("MainUI");
}

// --- other controls

void RaidScreen::OnCollectObjectFGClick() {
    // The loot window stays shut while `prohibitTip` is set.
    if (!PlunderSettlementUI::prohibitTip) PlunderRewardUI::ShowLootOfRaid();
}

void RaidScreen::OnHelpButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_LINEUP_RESTRAINT_BATTLE, "");
    UIMgr::ShowUI("PlunderAttributeInterUI");
}

void RaidScreen::OnGoldBarClick() {
    UIMgr::ShowUI("ItemInfoUI", static_cast<int>(PlayerDataType::CurrentGold));
}
