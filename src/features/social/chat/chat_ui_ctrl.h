/*
 * Declares the part of the chat window around the message lists. `ChatChannels` calls back through
 * `OnTabOpened` when a tab opens, and this class answers by showing or hiding the send panel.
 * `canSend` and `currentSendTime` belong together and change through `SetCanSend` and `Step`,
 * while `choicePicButtonOpen` follows `OpenPicker` and `ClosePicker`.
 */
#pragma once

#include <functional>
#include <string>

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "features/social/chat/chat_channels.h"

class LoopScrollDisplayText;
class Rectangle;
class SwitchButton;
class TextInput;

/// The chat window, which slides in from the left. This class handles the input line, the emojis, bans and settings.
class ChatUICtrl : public ChatChannels {
public:
    // Refers to no window until `OnCreate` has run.
    static ChatUICtrl* Instance() { return instance.Get(); }

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void Step(float seconds) override;

    Ref<Rectangle> chatPanel, sendPanel;
    Ref<Button> closeButton, sendButton, choicePicButton, joinNowButton, setButton, closeSettingButton;
    Ref<TextInput> inputField;
    Ref<Image> sendButtonImage;
    Ref<Label> sendButtonText, desText, remainingTimeText;
    Ref<SceneObject> sendPanelMask, settingPanel, chatTransform, bannedTransform;
    Ref<QelWrapContent> chatExpression;
    Ref<SwitchButton> worldChatRemindSwitchButton, areaChatRemindSwitchButton, emojiSwitchButton, filterAdSwitchButton;
    Ref<LoopScrollDisplayText> loopScrollDisplayText;
    // Eases for raising the send panel, sliding the window in and sliding it out, in this order.
    Curve useCurve, uiEnterCurve, uiOutCurve;

private:
    void OnTabOpened(bool canWrite) override;
    void SlideOut(std::function<void()> then);
    void GoToAlliances();
    void MakeWayFor(UIBase& opened);
    void RefreshBan();

    void CreateSettings();
    void ShowSettings();

    void CreatePicker();
    void OpenPicker();
    // Returns the running tween so that a caller can change its ease.
    Tween ClosePicker();

    bool MayPost() const;
    void PostText();
    void PostEmoji(const std::string& name);
    void SetCanSend(bool can);

    static constinit inline Ref<ChatUICtrl> instance;
    bool canSend = true;
    // Runs from 0 to 60 and then starts again; opening the window doesn't reset it.
    float secondsSinceRefresh = 0;
    float currentSendTime = 0;  ///< seconds until the player may post again; meaningless while `canSend` is true
    // Changes as soon as the panel starts to move, so a second tap during the move turns it back.
    bool choicePicButtonOpen = false;

    BOOST_DESCRIBE_CLASS(ChatUICtrl, (ChatChannels),
                         (chatPanel, sendPanel, closeButton, sendButton, choicePicButton, joinNowButton, setButton,
                          closeSettingButton, inputField, sendButtonImage, sendButtonText, desText, remainingTimeText,
                          sendPanelMask, settingPanel, chatTransform, bannedTransform, chatExpression,
                          worldChatRemindSwitchButton, areaChatRemindSwitchButton, emojiSwitchButton,
                          filterAdSwitchButton, loopScrollDisplayText, useCurve, uiEnterCurve, uiOutCurve),
                         (), ())
};
