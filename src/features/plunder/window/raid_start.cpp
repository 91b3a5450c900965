/*
 * Searches for an opponent and starts the raid, and offers to continue or give up an interrupted
 * one. StartPlunder runs the request and the animation side by side. Whichever finishes last
 * enters the raid: RequestCallBack if the animation is done, TryToStartPlunder if the opponent is
 * already stored. Both rely on flags that ForgetSearch clears together, while a new searchNumber
 * makes replies to older requests void. Continuing a raid uses the same number but skips the
 * animation. Gold is paid on entering the raid, not when the search begins.
 */
#include "features/plunder/window/raid_start.h"

#include "account/analytics/adjust_model.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_battle_combat_record_model.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid/raid_match.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "features/shop/shop_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "ui/dialogs/tip_info_ui_ctrl.h"
#include "ui/notices/link_server_data.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

using Defence = PlunderInitialPromptUIModel;
using History = PlunderBattleCombatRecordModel;

// InitRaidStart replaces this default if the config table has a price.
constinit int RaidStart::PLUNDER_COST_COUNT = 5;
std::array<std::string, 4> RaidStart::Plunder_Text_Animation_Value;

namespace {
constexpr float kFadeSeconds = 0.5f;

// RaidStart has no base class, so its tasks are started on the window that contains it. The cast
// is valid only as long as every RaidStart is a base of a PlunderUICtrl.
PlunderUICtrl& Window(RaidStart* facet) {
    return static_cast<PlunderUICtrl&>(*facet);
}

/// True until the player has completed the first raid, which is free and guided.
bool IsGuidedRaid() {
    return !GuideProgress::IsTutorialComplete(TutorialSection::PlunderFighting);
}

// Changes both settings together, so that a hidden group neither reacts to touches nor keeps them
// from what lies behind it.
void SetTakesInput(AlphaGroup& group, bool takes) {
    group.SetInteractable(takes);
    group.SetBlocksTouches(takes);
}

void SetShown(AlphaGroup& group, bool shown) {
    // A fade that is still running would go on changing the alpha set below.
    KillTweens(group);
    group.SetAlpha(shown ? 1 : 0);
    SetTakesInput(group, shown);
}

// Input stays off after the fade unless the caller turns it on in OnComplete.
// StartPlunderAnimation leaves it off for the group that it fades out.
Tween FadeWithoutInput(AlphaGroup& group, float alpha) {
    KillTweens(group);
    SetTakesInput(group, false);
    return TweenAlpha(group, alpha, kFadeSeconds);
}

// Returns the button's parent, which is what the search scales, so the button must have one.
// Stopping its tweens first keeps shrinking and growing from working against each other when a
// search is cancelled early.
SceneObject& HolderAtRest(const Button& button) {
    SceneObject& holder = *button.Object().Parent();
    KillTweens(holder);
    return holder;
}

GameProto::Plunder_event EventAgainst(GameProto::Plunder_operate operate, std::uint32_t enemyId) {
    GameProto::Plunder_event event;
    event.set_operate(operate);
    event.set_enemy_id(enemyId);
    event.mutable_check_data()->set_ai_flag(true);
    return event;
}

void ReportPrice() {
    // With 2 free raids the reported text ends in "Free2"; with 0 it ends in "Coin".
    const int free = Defence::PlunderFreeTimes();
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_MATCH_COST,
                               free >= 1 ? Format("掠夺匹配消耗 Free{0}", free) : "掠夺匹配消耗 Coin");
}

void ReportFirstLineUp() {
    if (PlayerProfile::LoadFristBattleNumber() != 0) return;
    // Marks the line-up as reported, so another attempt at the guided raid doesn't report it
    // again.
    PlayerProfile::SaveFristBattleNumber(1);
    TDGAModel::UserDefineEvent(SelfEvent::FRIST_PLUNDER_DRAGON_COUNT,
                               TextOf(PlunderUIModel::GetCurrentBattleLineUpMount()));
}

void ReportRaidStart() {
    // Read this once, before the first event is sent, so that both reports below agree on whether
    // this is the first raid. Every later raid counts as the second.
    const bool hasRaided = AdjustModel::CheckEventRecorded(AdjustModel::Adjust_Event_First_Start_Match_Plunder);
    AdjustModel::SendAdjustEventNoRepeat(hasRaided ? AdjustModel::Adjust_Event_Second_Start_Match_Plunder
                                                   : AdjustModel::Adjust_Event_First_Start_Match_Plunder);
    ZorvGameCallNative::EventTouTiaoCustomizeEvent(hasRaided ? "attack_start_2" : "attack_start_1", "player_level",
                                                   TextOf(PlayerModel::Data().Level()));
}

// Runs after a reconnect, when the player may have left the window, so it looks the window up
// again instead of keeping a pointer to it.
void OfferOnceMore() {
    if (UIMgr::IsOpen("PlunderUI")) PlunderUICtrl::Instance()->CheckAbnormalData();
}

/// Deletes the interrupted raid, both in memory and on the device.
void EndRecovery() {
    // Clear the memory first: the saves take no arguments, so they can only write what is left
    // there.
    PlunderUIModel::ForgetInterruptedRaid();
    LocalCache::SavePlunderCacheData();
    LocalCache::SavePlunderHistoryArmyData();
}
}  // namespace

void RaidStart::InitRaidStart() {
    constexpr int kSearching = 29300027;
    // Without a row in the table, the default price stays.
    if (const auto row = TableDataMgr::GetSingleConstValue(ConstValues::PlunderMatchSpend))
        PLUNDER_COST_COUNT = row->value;
    // The index equals the number of dots: entry 0 has none and entry 3 ends in "...".
    for (std::size_t dots = 0; dots < Plunder_Text_Animation_Value.size(); ++dots) {
        Plunder_Text_Animation_Value[dots] = L10NMgr::GetText(kSearching) + std::string(dots, '.');
    }
    plunderButton->clicked.Add([this] { OnPlunderButtonClick(); });
    plunderCancelButton->clicked.Add([this] { OnPlunderCancelButtonClick(); });
}

// --- searching

void RaidStart::OnPlunderButtonClick() {
    // A tap during a search would otherwise start a second one.
    if (startRequestPlunderData) return;
    // An interrupted raid is still open if the player has said no to a question about it.
    if (CheckAbnormalData()) return;
    ChosenOpponent::AfterQuestions([this] { StartPlunder(); });
}

void RaidStart::StartPlunder() {
    // The guided raid needs no gold, so it skips the check. Any other player who can't pay is sent
    // to the shop, and no search begins.
    if (IsGuidedRaid()) {
        ReportFirstLineUp();
    } else if (!RaidMatch::CanPay()) {
        return ShopUICtrl::ShowTag(ShopTag::CommonShop);
    }
    // Must come before the flag is set, because it clears that flag. It also gives this search its
    // own number.
    ForgetSearch();
    startRequestPlunderData = true;
    // Start the animation before the request, so that a failed reply always has an animation to
    // cancel.
    StartPlunderAnimation();
    RequestPlunderData();
}

void RaidStart::RequestPlunderData() {
    // Keeps the number by value. If search 3 is cancelled, searchNumber becomes 4, and the late
    // reply that still carries 3 is dropped.
    const auto whenFound = [this, search = searchNumber](const Found& answer) {
        if (search == searchNumber) RequestCallBack(answer);
    };
    GameProto::Plunder_event event;
    if (!IsGuidedRaid()) {
        PlunderInProgressModel::NextCount = 0;
        event.set_operate(GameProto::PLUNDER_OPERATE_MATCH);
        Ask<GameProto::Plunder_response>(CmdProto::PlunderCmdEvent, event, whenFound);
        return;
    }
    // The guided raid has a fixed opponent, so it asks for a revenge on that user id instead of a
    // match.
    Ask<GameProto::Plunder_response>(CmdProto::PlunderCmdEvent,
                                     EventAgainst(GameProto::PLUNDER_OPERATE_REVENGE, TUTORIAL_ID), Awaited(whenFound));
    event.set_operate(GameProto::PLUNDER_CREATE_INIT_DATA);
    Ask(CmdProto::PlunderCmdEvent, event, nullptr);
}

// No answer ends the search. In an ordinary raid, an opponent who can't be used leaves the search
// on the screen until the player cancels it.
void RaidStart::RequestCallBack(const Found& answer) {
    constexpr int kOpponentTooNew = 34700001;
    if (!answer) return CancelPlunderAnimation();
    if (UnknownIDHandlerModel::CheckDefenseHasUnknownID(answer->defense_army())) {
        ShowToast(kOpponentTooNew);
    } else if (TakeOpponent(*answer)) {
        // A reply 1 s after the start enters at once, because the fade was over at 0.8 s. A reply
        // after 0.5 s is only stored, and TryToStartPlunder enters at 2 s.
        if (plunderAnimPlayedOnce) EnterPlunderScene(true);
        return;
    }
    // The player has no cancel button in the guided raid, so end the search here.
    if (IsGuidedRaid()) CancelPlunderAnimation();
}

bool RaidStart::TakeOpponent(const GameProto::Plunder_response& reply) {
    if (!RaidMatch::CheckUsable(reply)) return false;
    RaidMatch::ReportFound(reply);
    // Keep a copy, because the raid may have to wait for the animation. A rejected reply doesn't
    // reach this line, so the stored opponent and the flag stay unchanged.
    plunderData = reply;
    getPlunderData = true;
    return true;
}

void RaidStart::ForgetSearch() {
    // This changes only the state of the search. The mask, the groups and the buttons are reset by
    // InitAnimation or CancelPlunderAnimation.
    ++searchNumber;
    startRequestPlunderData = getPlunderData = plunderAnimPlayedOnce = false;
    entryTask.Stop();
    dotsTask.Stop();
}

bool RaidStart::IsGuidedSearchOn() const {
    return startRequestPlunderData && IsGuidedRaid();
}

void RaidStart::EnterPlunderScene(bool useCoin) {
    ForgetSearch();
    plunderStartMask->SetActive(false);
    // A continued raid passes false and isn't charged here, and neither is the guided raid.
    if (useCoin && !IsGuidedRaid()) {
        ReportPrice();
        RaidMatch::Pay();
    }
    InitAnimation();
    // Every path to this point has filled plunderData through TakeOpponent.
    RaidMatch::Enter(plunderData);
    RaidMatch::ReportStrengths();
    ReportRaidStart();
}

// --- the animation of the search

void RaidStart::InitAnimation() {
    dotsTask.Stop();
    // Jumps straight to the final look, because the window is just opening or about to give way to
    // the raid. CancelPlunderAnimation fades back instead.
    SetShown(*plunderArryGroup, true);
    SetShown(*plunderCancelGroup, false);
    if (matchingVFX->Object().IsActive()) matchingVFX->Play(0, "idle", true);
    for (const auto& button : {battleUIButton, defensiveUIButton}) HolderAtRest(*button).SetLocalScale({1, 1, 1});
}

void RaidStart::StartPlunderAnimation() {
    plunderStartMask->SetActive(true);
    matchingVFX->Play(0, "idle2", true);
    plunderCancelDesText->SetText(Plunder_Text_Animation_Value[0]);
    plunderCancelButton->Object().SetActive(!IsGuidedRaid());
    FadeWithoutInput(*plunderArryGroup, 0).SetDelay(0.1f);
    for (const auto& button : {battleUIButton, defensiveUIButton}) {
        TweenScale(HolderAtRest(*button), 0, kFadeSeconds).SetEase(useCurve);
    }
    // The cancel group takes input only once it is fully visible, 0.3 + 0.5 = 0.8 s after the
    // start. From then on a reply may enter the raid at once.
    FadeWithoutInput(*plunderCancelGroup, 1).SetDelay(0.3f).OnComplete([this] {
        SetTakesInput(*plunderCancelGroup, true);
        plunderAnimPlayedOnce = true;
        dotsTask = StartTask(Window(this), PlayPlunderTextAnimation());
    });
    entryTask = StartTask(Window(this), TryToStartPlunder());
}

Task RaidStart::TryToStartPlunder() {
    // Covers a reply that came before the fade was over. If none has come after 2 s, the task ends
    // and RequestCallBack enters the raid later.
    co_await WaitSeconds(2);
    plunderAnimPlayedOnce = true;
    if (getPlunderData) EnterPlunderScene(true);
}

Task RaidStart::PlayPlunderTextAnimation() {
    // Counts 0, 1, 2, 3 and back to 0, so one round takes 4 * 0.5 = 2 s. The loop has no end of
    // its own and runs until dotsTask is stopped.
    for (std::size_t dots = 0;; dots = (dots + 1) % Plunder_Text_Animation_Value.size()) {
        plunderCancelDesText->SetText(Plunder_Text_Animation_Value[dots]);
        co_await WaitSeconds(0.5f);
    }
}

void RaidStart::OnPlunderCancelButtonClick() {
    if (!IsGuidedRaid()) CancelPlunderAnimation();
}

void RaidStart::CancelPlunderAnimation() {
    ForgetSearch();
    plunderStartMask->SetActive(false);
    matchingVFX->Play(0, "idle", true);
    // Hiding the group at once also stops its fade-in, which would otherwise bring it back.
    SetShown(*plunderCancelGroup, false);
    FadeWithoutInput(*plunderArryGroup, 1).OnComplete([group = plunderArryGroup] { SetTakesInput(*group, true); });
    for (const auto& button : {battleUIButton, defensiveUIButton}) {
        TweenScale(HolderAtRest(*button), 1, kFadeSeconds).SetEase(Ease::OutBack);
    }
}

// --- an interrupted raid

bool RaidStart::CheckAbnormalData() {
    constexpr int kTitle = 92700020, kQuestion = 92700021, kGiveUp = 92700022, kGoOn = 92700023;
    AbnormalCheck = !IsGuidedRaid() && PlunderUIModel::abnormalPlunderEvent;
    auto* question = AbnormalCheck ? UIMgr::ShowUI<TipInfoUICtrl>("TipInforUI") : nullptr;
    // Returns false if there is no raid to continue. If there is one but its question can't be
    // shown, the result is still true, so that OnPlunderButtonClick doesn't start another raid
    // over it.
    if (!question) return AbnormalCheck;
    // Mind the names: TipInfoUICtrlCancelClick continues the raid and goes with the kGoOn label,
    // while TipInfoUICtrlOkClick gives the raid up and goes with kGiveUp.
    question->SetDetail(
        L10NMgr::GetText(kTitle), L10NMgr::GetText(kQuestion), [this] { TipInfoUICtrlCancelClick(); },
        [this] { TipInfoUICtrlOkClick(); });
    question->confirmButtonText->SetText(L10NMgr::GetText(kGoOn));
    question->closeText->SetText(L10NMgr::GetText(kGiveUp));
    return true;
}

void RaidStart::TipInfoUICtrlCancelClick() {
    AbnormalCheck = false;
    if (PlunderUIModel::abnormalPlunderEvent) ChosenOpponent::AfterQuestions([this] { ContinueRaid(); });
}

void RaidStart::ContinueRaid() {
    // AfterQuestions may run this later, when the raid has already been forgotten, so check again
    // before reading it.
    if (!PlunderUIModel::abnormalPlunderEvent) return;
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_MATCH_GO_ON_FIGHTING, "PLUNDER_GO_ON_FIGHTING");
    const std::uint32_t enemyId = PlunderUIModel::abnormalPlunderEvent->enemy_id();
    // Takes a new number, so the reply is ignored if the window closes or a search begins in the
    // meantime.
    ForgetSearch();
    GlobalVariable::ShowLinkServer({LinkServerEnum::Plunder_FindePlayer, nullptr});
    Ask<GameProto::Plunder_response>(CmdProto::PlunderCmdEvent,
                                     EventAgainst(GameProto::PLUNDER_OPERATE_CONTINUE, enemyId),
                                     [this, search = searchNumber](const Found& answer) {
                                         // Hide the notice before comparing the numbers, or it
                                         // would stay on the screen when the reply is ignored.
                                         GlobalVariable::HideLinkServer(LinkServerEnum::Plunder_FindePlayer);
                                         if (search == searchNumber) AbnormalRequestCallBack(answer);
                                     });
}

void RaidStart::AbnormalRequestCallBack(const Found& answer) {
    // A lost connection settles nothing, so the raid is kept and the question is asked again after
    // the reconnect. Any other answer, even a refusal, deletes the interrupted raid before the
    // reply is examined.
    if (answer.IsLost()) return AskAfterReconnect(&OfferOnceMore);
    History::PlunderHistoryAbnormalDataAttackList.clear();
    EndRecovery();
    // The server refuses if the player has begun another raid on another device.
    if (answer && ChosenOpponent::CheckState(*answer) && TakeOpponent(*answer)) EnterPlunderScene(false);
}

void RaidStart::TipInfoUICtrlOkClick() {
    AbnormalCheck = false;
    const auto event = PlunderUIModel::abnormalPlunderEvent;
    if (!event) return;
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_MATCH_GIVE_UP_FIGHTING, "PLUNDER_GIVE_UP_FIGHTING");
    // If no attack was recorded, there is no result to report, so only tell the server that the player quits.
    if (History::PlunderHistoryAbnormalDataAttackList.empty()) {
        event->set_operate(GameProto::PLUNDER_OPERATE_QUIT);
        Ask(CmdProto::PlunderCmdEvent, *event, nullptr);
    } else {
        PlunderUIModel::CancelAbnormalRestore();
    }
    // Comes last, because the steps above still need the raid that this deletes.
    EndRecovery();
}

int RaidStart::GetOBEnemyId() {
    // The list from the running game goes before the loaded data, and the last entry counts. If
    // that entry has enemyId 42 and nextMount 3, this returns 42 and sets NextCount to 3.
    const auto& running = PlunderInProgressModel::abnormalExitList;
    const auto& raids = running.empty() ? PlunderUIModel::abnormalData : running;
    const int enemyId = raids.empty() ? 0 : raids.back().enemyId;
    // Testing for 0 first also keeps back() from being called on an empty list.
    PlunderInProgressModel::NextCount = enemyId == 0 ? 0 : raids.back().nextMount;
    return enemyId;
}

void RaidStart::CancelOBCheck() {
    PlunderUIModel::ForgetInterruptedRaid();
    // This is the list that GetOBEnemyId looks at first. Unlike EndRecovery, nothing here calls
    // the LocalCache saves.
    PlunderInProgressModel::abnormalExitList.clear();
}
