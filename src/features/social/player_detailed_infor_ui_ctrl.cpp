#include "features/social/player_detailed_infor_ui_ctrl.h"

#include "account/web/text_filter.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/plunder/creature_portrait.h"
#include "features/plunder/plunder_arena_ui_model.h"
#include "ui/lists/copies.h"
#include "ui/widgets/price_button.h"

static const RegisterClass<PlayerDetailedInforUICtrl> registration;

// STUB: the whole file.

void PlayerDetailedInforUICtrl::OnCreate() {
    plunderBattleButton->clicked.Add(this, &PlayerDetailedInforUICtrl::OnPlunderBattleButtonClick);
}

void PlayerDetailedInforUICtrl::ShowUI(const GameProto::Get_more_info_response& profile) {
    userId = static_cast<int>(profile.dst_user_id());
    nameText->SetText(TextFilter::FilterBlockWords(profile.player().name(), true));
    const auto& army = profile.plunder_army_data();
    int slot = 0;
    for (CreaturePortrait* portrait : ShowCopies(*defender, 5)) {
        portrait->ShowOfOtherPlayer(army.defense_army(), slot++, army.skin_map());
    }
    RefreshButtonShow(true, false);
}

void PlayerDetailedInforUICtrl::RefreshButtonShow(bool, bool plunderBattle) {
    PlunderArenaUIModel::ReadPrice();
    plunderBattleButton->Object().SetActive(plunderBattle);
    plunderBattleButton->Show(DMDataID::Gem, PlunderArenaUIModel::PLUNDER_COST_COUNT);
}

void PlayerDetailedInforUICtrl::OnPlunderBattleButtonClick() {
    Hide();
    PlunderArenaUIModel::PlunderBattleStart(userId);
}
