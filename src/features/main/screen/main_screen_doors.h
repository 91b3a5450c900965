#pragma once

#include <string_view>

#include "engine/scene/component.h"
#include "features/player/door_levels.h"
#include "ui/windows/over_chat.h"

class Button;
class Label;
class LeagueTaskComponent;
class TaskComponent;
enum class SelfEvent : int;

/// The main screen's buttons that open the game's features.
class MainScreenDoors : public OverChat, public DoorLevels {
public:
    /// Shows the buttons that the player's level has unlocked.
    void TurorialControlButton();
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
