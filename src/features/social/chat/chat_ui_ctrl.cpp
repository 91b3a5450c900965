/*
 * Runs the input side of the chat window on top of the channel lists it inherits. `OnCreate` wires
 * buttons, settings and emoji picker; `OnShow` slides the panel in and resets the input line;
 * `SlideOut` hides the window once the panel has moved away. Text and emojis take the same path:
 * `MayPost` decides, `selfSend` is set, the message goes to `ChatUIModel`, and `SetCanSend` starts
 * a wait that `Step` counts down. A ban swaps `chatTransform` for `bannedTransform` and closes the
 * picker.
 */
#include "features/social/chat/chat_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/web/text_filter.h"
#include "core/app/game_state.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/text_input.h"
#include "features/player/door_levels.h"
#include "features/social/chat/chat_expression_item.h"
#include "features/social/chat/switch_button.h"
#include "features/social/chat_ui_model.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "ui/lists/loop_scroll_display_text.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"
#include "ui/widgets/event_trigger_listener.h"
#include "ui/windows/ui_def.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ChatUICtrl>;

namespace {

constexpr float SENDPANEL_MOVE_UP = 200, SENDPANEL_MOVE_DOWN = -120;
constexpr float WAIT_SEND_TIME = 5, SET_MOVE_TIME = 0.05f, ANIMATION_TIME = 0.1f;
// Colours of the send button: grey while the player has to wait, purple when the button is ready.
constexpr Color GREEN = HexColor(0x6A6A6A), NORMOL = HexColor(0x914477);
constexpr float kShownX = 405, kHiddenX = -415, kSlideSeconds = 0.2f;
constexpr float kBandWidth = 725, kBandGap = 625, kBandSpeed = 40;
constexpr int kLongestInput = 100;  // bytes

constexpr int kSendText = 26800009, kTooFastText = 26800014, kLevelTooLowText = 26800042, kSaidBefore = 92900016;
constexpr int kBannedText = 26800029, kBannedUntilText = 26800030, kOtherReasonText = 92900001;
constexpr int kReasonTexts[] = {26800020, 26800021, 26800022, 26800023, 26800024, 26800025};
constexpr int kOnText = 26900005, kOffText = 26900006;
constexpr int kOpensAtLevel = 22900015;

// Ties a switch to its caption and to the getter and setter of its option. `CreateSettings` and
// `ShowSettings` both loop over the table, so a new option needs just a new entry and its button.
struct Setting {
    Ref<SwitchButton> ChatUICtrl::* button;
    int nameText;
    bool (*get)();
    void (*set)(bool);
};
constexpr Setting kSettings[] = {
    {&ChatUICtrl::worldChatRemindSwitchButton, 26900004, ChatUIModel::IsWorldChatRemind,
     ChatUIModel::SetIsWorldChatRemind},
    {&ChatUICtrl::areaChatRemindSwitchButton, 26900007, ChatUIModel::IsAreaChatRemind,
     ChatUIModel::SetIsAreaChatRemind},
    {&ChatUICtrl::emojiSwitchButton, 26900008, ChatUIModel::IsEmojiDisabled, ChatUIModel::SetIsEmojiDisabled},
    {&ChatUICtrl::filterAdSwitchButton, 26900009, ChatUIModel::IsFilterAdEnabled, ChatUIModel::SetIsFilterAdEnabled},
};

/// Returns true if the player has to give a phone number before writing in public. Some stores require this.
bool NeedsPhone() {
    const GameProto::Platform_type channel = ZorvGameCallNative::GetChannelID();
    const bool asks = channel == GameProto::PLATFORM_TYPE_XIAOMI || channel == GameProto::PLATFORM_TYPE_VIVO;
    // The alliance channel is exempt, so the answer depends on the tab that is open at the moment
    // of posting.
    return asks && ChatUIModel::state != ChatUIType::Alliance && !PlayerModel::IsMobileBinded;
}

constexpr int kWriterLevel = GlobalVariable::CHAT_USER_LEVEL_LIMIT, kWriterVip = GlobalVariable::CHAT_VIP_LEVEL_LIMIT;

bool HasLevelToWrite() {
    // Either condition is enough: a high VIP level makes up for a low player level.
    return PlayerModel::Data().VipLevel() >= kWriterVip || PlayerModel::Data().Level() >= kWriterLevel;
}

/// Returns the text that is shown in an empty channel.
std::string Invitation() {
    constexpr int kSayHello = 26800043, kSayHelloLater = 92900015;
    if (HasLevelToWrite()) return L10NMgr::GetText(kSayHello);
    return Format(L10NMgr::GetText(kSayHelloLater), kWriterLevel, kWriterVip);
}

}  // namespace

void ChatUICtrl::OnCreate() {
    instance = this;
    CreateChannels();
    CreateSettings();
    CreatePicker();
    closeButton->clicked.Add(this, [this] { SlideOut(nullptr); });
    joinNowButton->clicked.Add(this, &ChatUICtrl::GoToAlliances);
    sendButton->clicked.Add(this, &ChatUICtrl::PostText);
    inputField->filter = GlobalVariable::OnChatValidateInput;
    ChatUIModel::Event_ChatProhibition.Add(this, &ChatUICtrl::RefreshBan);
    UIMgr::Event_UIShow.Add(this, &ChatUICtrl::MakeWayFor);
}

void ChatUICtrl::OnShow() {
    UIBase::OnShow();
    GlobalVariable::inputTextMaxLimit = kLongestInput;
    ChatUIModel::SetMsgMount(0);
    // A slide out may still be running. It has to stop before the panel is put at its start
    // position, or it would work against the slide in and hide the window at its end.
    KillTweens(*chatPanel);
    chatPanel->SetAnchoredX(kHiddenX);
    TweenAnchored(*chatPanel, Axis::X, kShownX, kSlideSeconds).SetEase(uiEnterCurve);
    ShowChannels();
    noMessageTip->SetText(Invitation());
    inputField->SetText("");
    SetCanSend(true);
    RefreshBan();
    joinNowButton->Object().SetActive(IsIn(GameState::MainSceneMode));
    // Reading the flag also clears it, so the band is set up again only after its text has
    // changed. Scrolling itself starts on each opening, since `OnHide` stops it.
    if (std::exchange(ChatUIModel::scrollDisplayTextChanged, false)) {
        loopScrollDisplayText->InitializeUI(kBandWidth, kBandGap, kBandSpeed);
        loopScrollDisplayText->SetData(ChatUIModel::scrollDisplayText);
    }
    loopScrollDisplayText->StartScroll();
}

void ChatUICtrl::OnHide() {
    UIBase::OnHide();
    loopScrollDisplayText->StopScroll();
    // Stops a slide that is still under way when the window is hidden by other means, as
    // `MakeWayFor` does.
    KillTweens(*chatPanel);
    if (settingPanel->IsActive()) TransformExpansion::HideUIAnimation(*settingPanel);
}

// Hides the window only at the end of the slide, then runs `then`, which may be empty.
// `GoToAlliances` uses it to open the next window after the chat has gone.
void ChatUICtrl::SlideOut(std::function<void()> then) {
    KillTweens(*chatPanel);
    TweenAnchored(*chatPanel, Axis::X, kHiddenX, kSlideSeconds).SetEase(uiOutCurve).OnComplete([this, then] {
        Hide();
        if (then) then();
    });
}

void ChatUICtrl::GoToAlliances() {
    constexpr int kLevel = DoorLevels::OpenLeftButtonLevel;
    if (PlayerModel::Data().Level() < kLevel) return ShowToast(kOpensAtLevel, kLevel);
    SlideOut([] { UIMgr::ShowUI("LeagueUI"); });
}

/// Closes the chat if the opened window lies behind it.
void ChatUICtrl::MakeWayFor(UIBase& opened) {
    // A window of equal depth counts as behind too. The chat is then hidden at once, without the
    // slide.
    const bool liesBehind = UIDef::GetDepth(opened.Name()) <= UIDef::GetDepth(Name());
    if (&opened != this && liesBehind && UIMgr::IsOpen(Name())) Hide();
}

// Closing the picker here keeps the emojis of one tab from staying open over the next, and brings
// the send panel back to its lower position.
void ChatUICtrl::OnTabOpened(bool canWrite) {
    sendPanel->Object().SetActive(canWrite);
    ClosePicker();
}

// Runs on each opening and whenever `Event_ChatProhibition` is raised, so it has to set both
// states and not just the banned one.
void ChatUICtrl::RefreshBan() {
    const bool isBanned = ChatUIModel::Banned();
    chatTransform->SetActive(!isBanned);
    bannedTransform->SetActive(isBanned);
    if (!isBanned) return;
    ClosePicker();
    const int reason = ChatUIModel::bannedReasonType;
    // The table covers reasons 0 to 5. A value outside it, such as -1 or 6, gets the general text
    // instead of reading past the array.
    const int reasonText = reason >= 0 && reason < std::ssize(kReasonTexts) ? kReasonTexts[reason] : kOtherReasonText;
    desText->SetText(Format(L10NMgr::GetText(kBannedText), L10NMgr::GetText(reasonText)));
    const std::string end = Format("{0:yyyy-MM-dd HH:mm:ss}", TimerMgr::GetDateTime(ChatUIModel::UnbannedTime));
    remainingTimeText->SetText(Format(L10NMgr::GetText(kBannedUntilText), end));
}

// --- settings

void ChatUICtrl::CreateSettings() {
    for (const Setting& setting : kSettings) {
        SwitchButton& button = *(this->*setting.button);
        button.SetText(L10NMgr::GetText(setting.nameText), L10NMgr::GetText(kOnText), L10NMgr::GetText(kOffText));
        // Copies the setter out of the table entry and saves the options after each flip, so there
        // is no separate step to confirm them.
        button.Event_OnClick.Add(this, [set = setting.set](bool isOn) {
            set(isOn);
            LocalCache::SaveChatSet();
        });
    }
    setButton->clicked.Add(this, &ChatUICtrl::ShowSettings);
    closeSettingButton->clicked.Add(
        this, [this] { TransformExpansion::PlayUIAnimation(*settingPanel, UIAnimationEnum::Hide); });
    settingPanel->SetActive(false);
}

void ChatUICtrl::ShowSettings() {
    settingPanel->SetActive(true);
    TransformExpansion::PlayUIAnimation(*settingPanel, UIAnimationEnum::Appear);
    // Reads the options afresh at each opening. `SetIsOn` doesn't raise `Event_OnClick`, so this
    // neither calls the setters nor saves anything.
    for (const Setting& setting : kSettings) (this->*setting.button)->SetIsOn(setting.get());
}

// --- emoji

void ChatUICtrl::CreatePicker() {
    chatExpression->InitializeWrapContent();
    // Both handlers are added before `RefreshWrapContent` fills the list, so the first cells
    // already get their click handler and picture.
    chatExpression->Event_OnCreateWrapContentItem.Add(this, [this](SceneObject& cell) {
        cell.Get<ChatExpressionItem>()->Event_ButtonClick.Add(this, &ChatUICtrl::PostEmoji);
    });
    chatExpression->Event_OnRefreshWrapContentItem.Add(
        this, [](SceneObject& cell, int index) { cell.Get<ChatExpressionItem>()->Show(index); });
    chatExpression->RefreshWrapContent(ChatExpressionItem::kCount, true);
    choicePicButton->clicked.Add(this, [this] {
        if (choicePicButtonOpen) {
            ClosePicker();
        } else {
            OpenPicker();
        }
    });
    // A press beside the picker closes it with a different ease, which is why `ClosePicker`
    // returns its tween.
    EventTriggerListener::Get(*sendPanelMask).onDown = [this](SceneObject&) { ClosePicker().SetEase(Ease::OutBack); };
}

void ChatUICtrl::OpenPicker() {
    choicePicButtonOpen = true;
    sendPanelMask->SetActive(true);
    // Without this, the end of a closing move could hide the emojis just after they were opened.
    // They appear only when the panel has arrived at its upper position.
    KillTweens(*sendPanel);
    TweenAnchored(*sendPanel, Axis::Y, SENDPANEL_MOVE_UP, ANIMATION_TIME).SetEase(useCurve).OnComplete([this] {
        chatExpression->Object().SetActive(true);
    });
}

// The emojis stay visible until the panel is down. Calling this while the picker is closed is
// fine: the panel just moves to where it already is.
Tween ChatUICtrl::ClosePicker() {
    choicePicButtonOpen = false;
    sendPanelMask->SetActive(false);
    KillTweens(*sendPanel);
    return TweenAnchored(*sendPanel, Axis::Y, SENDPANEL_MOVE_DOWN, SET_MOVE_TIME).OnComplete([this] {
        chatExpression->Object().SetActive(false);
    });
}

// --- posting

/// Returns true if the player may post now. Otherwise tells the player why not.
bool ChatUICtrl::MayPost() const {
    // The checks run from the wait to the level to the phone number, and only the first that fails
    // is reported.
    if (!canSend) {
        ShowToast(kTooFastText);
    } else if (!HasLevelToWrite()) {
        ShowToast(kLevelTooLowText, kWriterLevel, kWriterVip);
    } else if (NeedsPhone()) {
        UIMgr::ShowUI("PhoneChatActivityUI");
    } else {
        return true;
    }
    return false;
}

void ChatUICtrl::PostText() {
    // `MayPost` comes first, so even with an empty input the player learns why posting isn't
    // possible. If it is possible, an empty input is ignored without a message.
    if (!MayPost() || inputField->Text().empty()) return;
    // The filtered copy serves the repeat check only; `SendChatMsg` gets the text as it was typed.
    if (TextFilter::IsRepeatMessage(TextFilter::FilterBlockWords(inputField->Text(), true)))
        return ShowToast(kSaidBefore);
    // Set before sending, so that the flag already holds when the message is added to the list.
    selfSend = true;
    ChatUIModel::SendChatMsg(ChatStringAttributes::Normal, inputField->Text(), ChatUIModel::state);
    inputField->SetText("");
    SetCanSend(false);
}

void ChatUICtrl::PostEmoji(const std::string& name) {
    // During the wait the picker closes first, and `MayPost` then shows the notice. If the level
    // or phone number is the obstacle, the picker stays open.
    if (!canSend) ClosePicker();
    if (!MayPost()) return;
    selfSend = true;
    ChatUIModel::SendChatMsg(ChatStringAttributes::Image, name, ChatUIModel::state);
    TDGAModel::UserDefineEvent(SelfEvent::CHAT_USE_EXPRESSION, name);
    SetCanSend(false);
    ClosePicker();
}

void ChatUICtrl::SetCanSend(bool can) {
    canSend = can;
    // Refilled in both cases, but it counts down only while `canSend` is false. The caption is
    // left alone when the wait begins, because `Step` overwrites it with the seconds.
    currentSendTime = WAIT_SEND_TIME;
    sendButtonImage->SetColor(can ? NORMOL : GREEN);
    if (can) sendButtonText->SetText(L10NMgr::GetText(kSendText));
}

void ChatUICtrl::Step(float seconds) {
    constexpr float kMinute = 60;
    FollowMembership();
    secondsSinceRefresh += seconds;
    if (secondsSinceRefresh >= kMinute) {  // each line says how many minutes old it is
        secondsSinceRefresh = 0;
        RefreshList(ChatUIModel::state);
    }
    if (canSend) return;
    currentSendTime -= seconds;
    // The fraction is cut off: after a first step of 0.02 seconds, 4.98 is shown as "4S". The last
    // second reads "0S" until the wait ends and `SetCanSend` restores the caption.
    sendButtonText->SetText(Format("{0}S", static_cast<int>(currentSendTime)));
    if (currentSendTime <= 0) SetCanSend(true);
}
