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

/// Shows another player's profile, with the line-ups for defence and attack. Open the window first, then call `ShowUI`.
class PlayerDetailedInforUICtrl : public UIBase {
public:
    /// Leaderboard rank of the player in the last `PlayerMsgUI`; 0 if that popup was opened in the chat or in the
    /// arena.
    static constinit inline int ranking = 0;
    static constinit inline int rankIndex = 0;  ///< rank in the arena

    /// Raised when the player challenges the owner of the profile and has enough gems.
    static constinit inline Event<void(int userId)> Event_Challenge;

    void OnCreate() override;
    void ShowUI(const GameProto::Get_more_info_response& profile);
    /// `price` is the price of a challenge in gems.
    void RefreshButtonShow(bool confirm, bool plunderBattle, int price = 0);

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
    /// Ids of the active bonds. Copied from `YokeHelper`, because battles overwrite its results.
    std::vector<int> defenceBonds, attackBonds;
    int challengePrice = 0;
    bool isDefend = true;
    bool hasUnknownId = false;  ///< true if a line-up has a creature that this version of the game doesn't know

    BOOST_DESCRIBE_CLASS(PlayerDetailedInforUICtrl, (UIBase),
                         (avatarComponent, vipImage, leagueIcon, nameText, leagueName, contentSizeText, combatPower,
                          combatPowerAddition, plunderBattleText, defendButton, plunderButton, helpButton,
                          confirmButton, plunderBattleButton, closeButton, monsterInfoList, yokeList, noBondTip),
                         (), ())
};
