#pragma once

#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class AvatarComponent;
class Button;
class Image;
class Label;
class MonsterInfo;
class ProgressBar;
class TabBar;
class YokeButtonItem;

/// The first page of the profile: the player's data and two line-ups, and buttons for settings and help.
class UserInfor_UserInfor : public Component {
public:
    static constexpr std::string_view Default_League_Name = "----";

    Event<void()> Event_OnAvatarButtonClick;

    void Initialize();
    void ShowUI();
    void RefreshUserInfo();
    void RefreshBattleInfo(bool isShowDefend);
    void RefreshBattle(bool isShowDefend);
    void RefreshYoke(bool isShowDefend);

    void TurnedOn() override;
    void TurnedOff() override;

    Ref<AvatarComponent> avatarComponent;
    Ref<Button> changeAvatarButton, deleteAccountButton, changeNameButton, settingButton, faqButton, helpButton;
    Ref<Label> userName, levelText, expText, leagueName, trophyCount;
    Ref<ProgressBar> expSlider;
    Ref<Image> leagueIcon;
    Ref<TabBar> lineUpTabs;  ///< switches between the attack and defence line-ups
    std::vector<Ref<MonsterInfo>> monsterItemList;
    std::vector<Ref<YokeButtonItem>> yokeList;
    /// Hidden label with the texts of `totalPower` and `combatPowerAddition`, which reserves space for them. May be
    /// missing in the layout.
    Ref<Label> contentSizeText;
    Ref<Label> totalPower, combatPowerAddition;

private:
    void EventUserNameChange();
    void ShowExperience();
    void EventOnYokeButtonClickHandler() const;

    bool isDefend = false;

    BOOST_DESCRIBE_CLASS(UserInfor_UserInfor, (Component),
                         (avatarComponent, changeAvatarButton, deleteAccountButton, changeNameButton, settingButton,
                          faqButton, helpButton, userName, levelText, expText, leagueName, trophyCount, expSlider,
                          leagueIcon, lineUpTabs, monsterItemList, yokeList, contentSizeText, totalPower,
                          combatPowerAddition),
                         (), ())
};
