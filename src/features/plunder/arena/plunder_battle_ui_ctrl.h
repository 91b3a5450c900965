#pragma once

#include <vector>

#include "features/battle/battle_enums.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;
class YokeButtonItem;

namespace GameProto {
class Report_plunder_result_response;
}

/// The window of an arena challenge. Starts the fight, reports its result and then opens `PlunderSettlementUI`.
class PlunderBattleUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    void Event_LeagueWarOver(int bossId, BattleType type);
    void OnReturnPlunderUIButtonClick(int openMode);
    void OnHelpButtonClick();
    void RefreshYoke();
    void EventOnYokeButtonClickAttackHandler(int index);
    void EventOnYokeButtonClickDefenderHandler(int index);

    Ref<Button> helpButton;
    Ref<Label> ownNameText, enemyNameText;
    Ref<SceneObject> bothSides;  ///< parent of both players' names and bonds, and of the swords between them
    Ref<SceneObject> attackYoke, defenderYoke;
    std::vector<Ref<YokeButtonItem>> attackYokeList, defenderYokeList;

private:
    void MakeRoom();
    void RequestCheckDataCallBack(const Answer<GameProto::Report_plunder_result_response>& answer);

    BOOST_DESCRIBE_CLASS(PlunderBattleUICtrl, (UIBase),
                         (helpButton, ownNameText, enemyNameText, bothSides, attackYoke, defenderYoke, attackYokeList,
                          defenderYokeList),
                         (), ())
};
