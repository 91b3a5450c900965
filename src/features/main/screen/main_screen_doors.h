#pragma once

#include <string_view>

#include "config/agreed_values.h"
#include "engine/scene/component.h"

class Button;
class Label;
class LeagueTaskComponent;
class TaskComponent;
class UIBase;
class WindowParam;
enum class SelfEvent : int;

/// The buttons of the main screen that lead to the features, and the levels from which a player sees them.
class MainScreenDoors {
public:
    static constexpr int OpenChapterLevel = AgreedValues::ChapterDoorLevel,
                         OpenRightButtonLevel = AgreedValues::RightDoorsLevel,
                         OpenLeftButtonLevel = AgreedValues::LeftDoorsLevel;

    /// Shows the doors that the player's level has opened.
    void TurorialControlButton();
    /// Closes the chat if it is on top, before what opens above it. For the other windows it makes way by itself.
    static void CheckChatUI();
    /// For a window above the chat, which would wait below it.
    static UIBase* ShowOverChat(std::string_view window);
    static UIBase* ShowOverChat(std::string_view window, const WindowParam& param);
    /// Counts the press and opens the window.
    static void Enter(std::string_view window, SelfEvent press);

    Ref<TaskComponent> taskComponent;
    Ref<LeagueTaskComponent> leagueTaskTip;
    Ref<Button> chapterButton, shopButton, handbookButton, monsterButton, activityButton, activityEntranceButton,
        chatButton, leagueButton, plunderUIButton;
    Ref<SceneObject> clickHand;
    Ref<Label> helpTipText;

protected:
    void BindDoors();

private:
    void RefreshChatButton();
    void OnChapterButtonClick();
    void OnLeagueButtonClick();
    void HelpWithFirstLesson(bool isLesson);
    SceneObject& HelpPanel() const;

    BOOST_DESCRIBE_CLASS(MainScreenDoors, (),
                         (taskComponent, leagueTaskTip, chapterButton, shopButton, handbookButton, monsterButton,
                          activityButton, activityEntranceButton, chatButton, leagueButton, plunderUIButton, clickHand,
                          helpTipText),
                         (), ())
};
