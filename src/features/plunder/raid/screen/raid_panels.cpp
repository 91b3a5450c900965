/*
 * Fills in the raid screen's labels for both players, shows their bonds, and asks the server what
 * a win or a defeat would change in trophies. `InitUI` of the derived screen calls the show
 * methods for each raid, while `InitPanels` connects the bond buttons once. The stakes arrive
 * later through `ShowCheckGetDataCallBack`, which has to allow for a changed opponent or a lost
 * connection.
 */
#include "features/plunder/raid/screen/raid_panels.h"

#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/text/label.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/line_up/line_up_power_labels.h"
#include "features/player/avatars/avatar_component.h"
#include "features/player/tier_badge.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "map/battle/fighter_looks.h"
#include "net/requests/reload_after_reconnect.h"
#include "protocol/messages.h"

using Raid = PlunderInProgressModel;

// `side` is sent as is: "己方" for the player's own side, "对方" for the opponent's.
static void ReportBondClick(std::string_view side) {
    TDGAModel::UserRightEvent(SelfEvent::Bond_ExploreScene_Click_Check_BondMessage, "己方或对方", side);
}

// Each list gets its own handler, because the handler is what tells the two sides apart in the
// report. A second call would add the lambdas again and report clicks twice.
void RaidPanels::InitPanels() {
    for (const auto& bond : attackYokeList) {
        bond->Event_OnYokeButtonClick.Add([this](int id) { EventOnYokeButtonClickAttackHandler(id); });
    }
    for (const auto& bond : defenderYokeList) {
        bond->Event_OnYokeButtonClick.Add([this](int id) { EventOnYokeButtonClickDefenderHandler(id); });
    }
}

void RaidPanels::ShowOpponent() {
    // Without data about the opponent, a default message gives an empty name and icon. The
    // trophies come from `plunderData` instead.
    const GameProto::Player_data player = Raid::enemyPlayerData.value_or(GameProto::Player_data());
    nameText->SetText(TextFilter::FilterBlockWords(player.name(), true));
    avatarComponent->ShowAvatar(player.icon(), player.url_icon(), Raid::enemyLevel);
    const int trophies = static_cast<int>(Raid::plunderData.trophy());
    enemyTrophyText->SetText(TextOf(trophies));
    enemyTrophyMountText->SetText(TextOf(trophies));
    enemyTier->Show(trophies);
}

void RaidPanels::ShowOwnSide() {
    ShowLineUpPower(PlunderUIModel::battleLineUpList, *powerMountText, *powerAdditionMountText);
    selfTier->Show(PlayerModel::Data().TrophyCount());
    selfTrophyMountText->SetText(TextOf(PlayerModel::Data().TrophyCount()));
}

// --- the trophies at stake

void RaidPanels::ShowCheckGetData() {
    // The question marks stay until a usable answer arrives, and for good if the server refuses.
    for (const auto& stake : {winText, failureText}) stake->SetText("?");
    Ask<GameProto::Plunder_response>(CmdProto::PlunderCmdEvent, Raid::PlunderCheckDataConvertToProtobuffData(),
                                     [this, opponent = Raid::enemyId](const auto& answer) {
                                         // The opponent may have been replaced while the request
                                         // was under way; an answer about the previous one is
                                         // dropped.
                                         if (opponent == Raid::enemyId) ShowCheckGetDataCallBack(answer);
                                     });
}

void RaidPanels::ShowCheckGetDataCallBack(const Answer<GameProto::Plunder_response>& answer) {
    if (answer.IsLost()) {
        return AskAfterReconnect([this] {
            // The cast relies on `PlunderInProgressUICtrl` being the class that derives from this
            // one. The new request asks about whoever is the opponent by then.
            if (static_cast<PlunderInProgressUICtrl*>(this)->IsOn()) ShowCheckGetData();
        });
    }
    // Entries 0 and 1 are read below, so a shorter list is ignored.
    if (!answer || answer->state() != GameProto::PLUNDER_WAR_STATE_SUCCESS || answer->star_data_size() < 2) return;
    const std::int64_t trophies = PlayerModel::Data().TrophyCount();
    const std::int64_t streakBonus = std::int64_t{2} * Raid::winnings;
    // The server sends totals, so the current count is subtracted. With 1000 trophies and 3
    // `winnings`, totals of 990 and 1030 give "-10" for a defeat and "+24" and "+6" for a win: the
    // streak's 2 * 3 is taken out of the 30 and shown separately.
    failureText->SetText(TextOf(answer->star_data(0).my_trophy() - trophies));
    winText->SetText(Format("+{0}<color=#92EB50FF>+{1}</color><sprite name=\"plunder_jiantou\">",
                            answer->star_data(1).my_trophy() - trophies - streakBonus, streakBonus));
}

// --- bonds

void RaidPanels::RefreshYoke() {
    FighterLooks::ShowBondButtons(*attackYoke, attackYokeList, YokeHelper::GetActivatedYoke_Attacker());
    FighterLooks::ShowBondButtons(*defenderYoke, defenderYokeList, YokeHelper::GetActivatedYoke_Defender());
}

// The bond's id is not used; the report says only which side was clicked.
void RaidPanels::EventOnYokeButtonClickAttackHandler(int) {
    ReportBondClick("己方");
}

void RaidPanels::EventOnYokeButtonClickDefenderHandler(int) {
    ReportBondClick("对方");
}
