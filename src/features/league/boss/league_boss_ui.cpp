/*
 * Drives the screen of a running boss war, whose facts it reads from the static LeagueWarModel.
 * OnCreate attaches the handlers, OnShow starts the war, and Step redraws the boss's life and the
 * clock while the state is Wait or Start. The over event and the exit button both lead to
 * settlement->Init, which shows and reports the result.
 */
#include "features/league/boss/league_boss_ui.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/monster_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/rectangle.h"
#include "features/battle/battle_enums.h"
#include "features/battle/battle_system.h"
#include "features/battle/league_war_model.h"
#include "features/battle/logic/logic_battle_system.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/league/boss/league_war_settlement.h"
#include "features/league/league_view.h"
#include "map/battle/fighter_looks.h"
#include "map/creatures/yoke_helper.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueBossUI>;

void LeagueBossUI::OnCreate() {
    settlement->Initialize();
    exitButton->clicked.Add(this, &LeagueBossUI::OnExitButtonClick);
    speedButton->clicked.Add(this, &LeagueBossUI::OnSpeedButtonClick);
    LeagueWarModel::Event_LeagueWarOver.Add(this, &LeagueBossUI::Event_LeagueWarOver);
    for (const auto& bond : yokeList) {
        bond->Event_OnYokeButtonClick.Add(
            [](int) { TDGAModel::UserDefineEvent(SelfEvent::Bond_BOSSScene_Click_Check_BondMessage, ""); });
    }
}

void LeagueBossUI::OnShow() {
    UIBase::OnShow();
    settlement->Hide();
    RefreshSpeed();
    if (auto* war = LeagueWarModel::Instance()) war->StartLeagueBossWar();
    RefreshYoke();
    // No real life or time is -1, so the next drawing Step writes both labels even if the values
    // equal those of the previous war.
    shownLife = shownSeconds = -1;
}

void LeagueBossUI::ShowLife() {
    constexpr Vec2 kFullBar{644, 27};
    const std::int64_t life = LeagueWarModel::BossRemainLife();
    // exchange stores the new life and returns the old one, so an unchanged life costs no redraw.
    if (std::exchange(shownLife, life) == life) return;
    bossLifeText->SetText(LeagueWarModel::BOSSProgressString());
    // The clamp keeps the bar inside its frame: a progress of 0.5 gives a width of 322, and 1.2
    // still gives 644.
    bossLifeBar->SetSize({std::clamp(LeagueWarModel::BOSSProgress(), 0.0f, 1.0f) * kFullBar.x, kFullBar.y});
}

void LeagueBossUI::Step(float) {
    const LeagueWarProgressState state = LeagueWarModel::state;
    if (state != LeagueWarProgressState::Wait && state != LeagueWarProgressState::Start) return;
    ShowLife();
    // Before the battle begins, show its full duration, because the battle's clock still has the time of the previous
    // battle.
    const bool hasClock = BattleSystem::CurrentProgress() == BattleProgress::Battle;
    const std::int64_t seconds =
        hasClock ? BattleSystem::logicBattleSystem().battleSurplusTimerMS / 1000 : LeagueWarModel::WAR_TIME;
    if (std::exchange(shownSeconds, seconds) != seconds) bossTimeText->SetText(TextOf(seconds));
}

void LeagueBossUI::RefreshSpeed() {
    speedText->SetText(Format("x{0}", LeagueWarModel::AddSpeedIndex));
}

void LeagueBossUI::RefreshYoke() {
    FighterLooks::ShowBondButtons(*yokeGroup, yokeList, YokeHelper::GetActivatedYoke_Attacker());
}

void LeagueBossUI::OnSpeedButtonClick() {
    if (LeagueWarModel::state == LeagueWarProgressState::Null) return;
    constexpr int kVipLevelNeeded = 4, kLevelNeeded = 40, kNotYet = 25500063;
    const PlayerData& player = PlayerModel::Data();
    // One of the two levels is enough: VIP level 0 with level 40 passes, VIP level 3 with level 39
    // does not.
    if (player.VipLevel() < kVipLevelNeeded && player.Level() < kLevelNeeded) return ShowToast(kNotYet);
    LeagueWarModel::Instance()->AddSpeed();
    RefreshSpeed();
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_Use_Speed_X2, "");
}

void LeagueBossUI::OnExitButtonClick() {
    if (LeagueWarModel::state == LeagueWarProgressState::Null) return;
    LeagueWarModel::Instance()->AbnormalDisconnectionInit(true);
    // Leaving early is settled like a finished war, so the damage done so far is shown and
    // reported.
    settlement->Init();
}

void LeagueBossUI::Event_LeagueWarOver(int, BattleType type) {
    if (type != BattleType::LegueBoss || !UIMgr::IsOpen("LeagueBossUI")) return;
    // Step draws nothing once the state is neither Wait nor Start, so this call makes sure that
    // the final life is shown.
    ShowLife();
    settlement->Init();
}
