#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "features/social/player_chat_data.h"
#include "ui/windows/ui_base.h"

class Button;
class ChatItem;
class Image;
class Label;
class QelWrapContent;

/// The part of the chat window that shows the three channels and their messages.
class ChatChannels : public UIBase {
public:
    /// Returns true if the list should scroll to a new message, and updates the number of unseen messages. `tipLength`
    /// is the greatest distance from the end at which the list still scrolls to other players' messages.
    bool CanMove(float tipLength, ChatUIType channel);
    static Vec2 GetTextSize(std::string_view text, Label& label);

    Ref<QelWrapContent> worldInfoScrollView, areaInfoScrollView, allianceInfoScrollView;
    Ref<Button> worldInfoButton, areaInfoButton, allianceInfoButton;
    Ref<Image> worldInfoButtonImage, areaInfoButtonImage, allianceInfoButtonImage, areaCountryImage;
    Ref<SceneObject> worldRedDotImage, areaRedDotImage, allianceRedDotImage;
    Ref<Label> worldInfoButtonTextTitle, areaInfoButtonTextTitle, allianceInfoButtonTextTitle;
    Ref<Label> noMessageTip, tipNewMsgText;
    Ref<Label> chatTextText;  ///< hidden; used to measure rows before they are created
    Ref<SceneObject> noAddAlliancePanel;
    Ref<Button> toNewDataButton, tipNewMsgButton;

protected:
    void CreateChannels();
    /// Opens a tab with unread messages, or the area tab if there are none.
    void ShowChannels();
    /// Called when a tab was opened. `canWrite` is false in the alliance's tab if the player has no alliance.
    virtual void OnTabOpened(bool /*canWrite*/) {}
    /// Opens the alliance's tab again if the player has joined or left an alliance while looking at it.
    void FollowMembership();

    void RefreshList(ChatUIType channel);

    bool selfSend = false;  ///< true if the next message to be added is the player's own

private:
    struct Tab {
        QelWrapContent& list;
        Button& button;
        Image& image;
        SceneObject& dot;
    };
    Tab TabOf(ChatUIType channel) const;

    void OpenTab(ChatUIType channel);
    void ScrollToEnd(ChatUIType channel);
    void RefreshRedDots();
    void RefreshTip();
    void JumpToNew();
    void RefreshInPlace(ChatUIType channel);
    void OnLineCame(const PlayerChatData& line, ChatUIType channel);

    void PrepareRow(SceneObject& row);
    void FillRow(ChatUIType channel, SceneObject& row, int index);
    Vec2 RowSize(ChatUIType channel, int index) const;
    void ShowWriter(ChatItem& row);

    /// False while `ShowChannels` runs, because messages that it only scrolls past don't count as seen.
    bool startDetectionOldMsgIndex = false;

    BOOST_DESCRIBE_CLASS(ChatChannels, (UIBase),
                         (worldInfoScrollView, areaInfoScrollView, allianceInfoScrollView, worldInfoButton,
                          areaInfoButton, allianceInfoButton, worldInfoButtonImage, areaInfoButtonImage,
                          allianceInfoButtonImage, areaCountryImage, worldRedDotImage, areaRedDotImage,
                          allianceRedDotImage, worldInfoButtonTextTitle, areaInfoButtonTextTitle,
                          allianceInfoButtonTextTitle, noMessageTip, tipNewMsgText, chatTextText, noAddAlliancePanel,
                          toNewDataButton, tipNewMsgButton),
                         (), ())
};
