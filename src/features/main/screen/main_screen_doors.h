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

/// The main screen's buttons that open the game's features, and the player levels that unlock some of them.
class MainScreenDoors {
public:
    static constexpr int OpenChapterLevel = AgreedValues::ChapterDoorLevel,
                         OpenRightButtonLevel = AgreedValues::RightDoorsLevel,
                         OpenLeftButtonLevel = AgreedValues::LeftDoorsLevel;

    /// Shows the buttons that the player's level has unlocked.
    void TurorialControlButton();
    /// Closes the chat if it is the top window.
    static void CheckChatUI();
    /// Closes the chat and opens the window. Use this for windows that lie above the chat, because the chat would stay
    /// open behind them.
    static UIBase* ShowOverChat(std::string_view window);
    static UIBase* ShowOverChat(std::string_view window, const WindowParam& param);
    /// Opens the window, and reports the button press to the analytics service.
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
