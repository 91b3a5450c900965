#pragma once

#include <map>
#include <memory>
#include <vector>

#include "ui/windows/ui_base.h"

class AvatarComponent;
class Button;
class Image;
class Label;
class MonsterInfo;
class YokeButtonItem;

namespace GameProto {
class Get_more_info_response;
class Monster_data;
}  // namespace GameProto

/// Another player's profile with his two line-ups. Show it, then fill it.
class PlayerDetailedInforUICtrl : public UIBase {
public:
    static constinit inline int ranking = 0;    ///< his place in the ranking that led here
    static constinit inline int rankIndex = 0;  ///< his place in the arena

    void OnCreate() override;
    void ShowUI(const GameProto::Get_more_info_response& profile);
    void RefreshButtonShow(bool confirm, bool plunderBattle);

    Ref<AvatarComponent> avatarComponent;
    Ref<Image> vipImage, leagueIcon;
    Ref<SceneObject> noBondTip;
    Ref<Label> nameText, leagueName, contentSizeText, combatPower, combatPowerAddition, plunderBattleText;
    Ref<Button> defendButton, plunderButton, helpButton, confirmButton, plunderBattleButton, closeButton;
    std::vector<Ref<MonsterInfo>> monsterInfoList;
    std::vector<Ref<YokeButtonItem>> yokeList;

private:
    void CountBonds();
    void ShowTab(bool defence);
    void ShowLineUp();
    void ShowBonds();
    void ShowCreature(const GameProto::Monster_data& creature, const std::map<int, int>& skins);
    void ReportBondTap() const;
    void OnPlunderBattleButtonClick();

    std::shared_ptr<const GameProto::Get_more_info_response> data;
    std::vector<int> defenceBonds, attackBonds;  ///< ids of those in force; the calculator is shared with the battles
    bool isDefend = true;
    bool hasUnknownId = false;  ///< he has a creature that came with a newer game

    BOOST_DESCRIBE_CLASS(PlayerDetailedInforUICtrl, (UIBase),
                         (avatarComponent, vipImage, leagueIcon, nameText, leagueName, contentSizeText, combatPower,
                          combatPowerAddition, plunderBattleText, defendButton, plunderButton, helpButton,
                          confirmButton, plunderBattleButton, closeButton, monsterInfoList, yokeList, noBondTip),
                         (), ())
};
