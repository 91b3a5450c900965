#pragma once

#include "protocol/forward.h"
#include "ui/windows/ui_base.h"

class CreaturePortrait;
class Label;
class PriceButton;

/// Another player's profile. Show it, then fill it.
// STUB: only the name, the defenders and the challenge, so that the arena can be played.
class PlayerDetailedInforUICtrl : public UIBase {
public:
    void OnCreate() override;
    void ShowUI(const GameProto::Get_more_info_response& profile);
    void RefreshButtonShow(bool confirm, bool plunderBattle);

    static constinit inline int rankIndex = 0;  ///< the player's place in the arena

    Ref<Label> nameText;
    Ref<CreaturePortrait> defender;
    Ref<PriceButton> plunderBattleButton;

private:
    void OnPlunderBattleButtonClick();

    int userId = 0;

    BOOST_DESCRIBE_CLASS(PlayerDetailedInforUICtrl, (UIBase), (nameText, defender, plunderBattleButton), (), ())
};
