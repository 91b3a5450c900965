#include "features/league/boss/league_war_settlement.h"

#include <optional>
#include <utility>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "assets/animations/anim_mgr.h"
#include "config/league_rows.h"
#include "config/map_rows.h"
#include "config/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/dm_data_id.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/activities/activity_normol_reward_item.h"
#include "features/activities/qitianle_model.h"
#include "features/activities/seven_days/qitianle_records.h"
#include "features/handbook/handbook_model.h"
#include "features/handbook/item_sheet/creature_sheet.h"
#include "features/league/boss/league_boss_ready_ui.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_war_model.h"
#include "features/main/backpack_model.h"
#include "features/plunder/plunder_line_up_data.h"
#include "features/plunder/settlement/hurt_information_model.h"
#include "features/plunder/settlement/hurt_information_ui.h"
#include "features/plunder/world_war_mgr.h"
#include "map/board/is_in.h"
#include "map/board/map_mgr.h"
#include "monsters/skins/monster_skin_model.h"
#include "net/request.h"
#include "protocol/messages.h"
#include "ui/lists/copies.h"
#include "ui/motion/ui_animation.h"
#include "ui/rewards/common_reward_data.h"

template class RegisterClass<LeagueWarSettlement>;

using GameProto::Alliance_boss_level_event, GameProto::Alliance_boss_level_response;

namespace {

constexpr std::size_t kMostRows = 5;

/// What the server's answer needs; the next war may have begun by then.
struct FinishedWar {
    int level = 0, bossId = 0, diamonds = 0;
    std::int64_t hurt = 0;
    std::vector<CommonRewardData> rewardDataList;
};

/// One whose report was lost with the connection.
struct UnansweredWar {
    Alliance_boss_level_event event;
    FinishedWar war;
    int attacksBefore = 0;  ///< today
    int userId = 0;
};
std::optional<UnansweredWar> unansweredWar;

GameProto::Attack_army_data ArmyOfLineUp() {
    ComUtil::GetAttackBossArmyDataBoss_Server();
    for (const PlunderLineUpData* creature : LeagueBossReadyModel::GetCurrentLineupData()) {
        if (creature)
            ComUtil::GetMonsterDataBoss_Server(creature->monsterOnlyId, creature->objectData->id,
                                               creature->monsterName);
    }
    return *ComUtil::attack_Boss;
}

/// Lets the server check the damage.
GameProto::Client_calculate_data Calculation() {
    GameProto::Client_calculate_data data;
    data.set_sign_coefficient(HandbookModel::HandbookBonus());
    data.set_alliance_attack_bonus(LeagueModel::GetOwnerTechnologyAddon(GameProto::BLACK_TECH_TYPE_ATTACK));
    for (const HurtInformationBaseClass& fighter : HurtInformationModel::selfList) {
        auto& item = *data.add_monster_calculate_list();
        item.set_monster_id(static_cast<std::uint32_t>(fighter.id));
        item.set_shoot_event_trigger_count(static_cast<std::uint32_t>(fighter.shootTrigerCount));
        item.set_shoot_event_hit_count(static_cast<std::uint32_t>(fighter.shootHitCount));
        item.set_bullet_real_damage(static_cast<std::uint32_t>(fighter.bulletDamage));
        item.set_yoke_coefficient(fighter.yoke);
        item.set_restraint_coefficient(fighter.restraint);
        item.set_skin_coefficient(fighter.skin);
    }
    return data;
}

void CountAttack(const FinishedWar& war, bool isBossDead) {
    const int hurt = Saturated(war.hurt);
    LeagueModel::UpdateTask(TaskType::BossCumulativeDamage, hurt);
    LeagueModel::UpdateTask(TaskType::BossSingleDamage, hurt);
    LeagueModel::UpdateTask(TaskType::BossAttackCount, 1);
    QitianleModel::UpdateTaskProGress(Qitianle_TaskType::AttackAllianceBoss, 1, 0);
    if (!isBossDead) return;
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_BeKill, TextOf(war.bossId));
    if (const LeagueBaseData* league = LeagueModel::BaseData())
        LeagueWarSettlement::GetLeagueLevel(league->Level, war.level);
}

void GiveLoot(const std::vector<CommonRewardData>& loot) {
    ComUtil::AddPlayerData(loot, false, true);
    for (const CommonRewardData& reward : loot) {
        if (DMDataID{reward.rewardID} == DMDataID::UnionCurrency)
            BackpackModel::RequestServerUpdate(DMDataID::UnionCurrency, reward.rewardCount);
    }
}

void ServerReply_LeagueAttackBoss(const Alliance_boss_level_response* reply, const FinishedWar& war) {
    if (reply && reply->status() == GameProto::GAME_COMMON_STATUS_SUCCESS)
        CountAttack(war, reply->boss_data().is_dead());
    if (reply) TellIfBossIsDead(*reply);

    if (war.diamonds > 0) {
        PlayerModel::ChangePlayerData(PlayerDataType::CurrentGem, -war.diamonds);
        TDGAModel::UserDefineEvent(SelfEvent::League_Boss_BeAttack_Count_For_Diamond, TextOf(war.bossId));
        TDGAModel::UserDefineEvent(SelfEvent::League_Boss_BeAttack_Use_Diamond_Count, TextOf(war.diamonds));
    }
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_BeAttack_Count, TextOf(war.bossId));
    GiveLoot(war.rewardDataList);
}

void Report(const Alliance_boss_level_event& event, const FinishedWar& war) {
    Ask<Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss, event, [event, war](const auto& answer) {
        if (!answer.IsLost()) return ServerReply_LeagueAttackBoss(answer.Message(), war);
        unansweredWar = {event, war, LeagueBossReadyModel::attackCount, PlayerModel::Data().UserID()};
    });
}

/// After the game has been loaded anew: the server may know of the war or not.
void SettleUnansweredWar() {
    if (!unansweredWar || !IsIn(GameState::MainSceneMode)) return;
    if (unansweredWar->userId != PlayerModel::Data().UserID()) return unansweredWar.reset();
    Alliance_boss_level_event question;
    question.set_type(GameProto::ACT_BOSS_LEVEL_TYPE_GET_DATA);
    Ask<Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss, question, [](const auto& answer) {
        if (!answer || !unansweredWar) return;
        const UnansweredWar lost = *std::exchange(unansweredWar, std::nullopt);
        if (std::cmp_less_equal(answer->attack_count(), lost.attacksBefore)) return Report(lost.event, lost.war);
        // The server has given the currencies itself.
        std::vector<CommonRewardData> loot = lost.war.rewardDataList;
        std::erase_if(loot, [](const CommonRewardData& reward) {
            return IsDMDataID(reward.rewardID) && DMDataID{reward.rewardID} != DMDataID::UnionCurrency;
        });
        GiveLoot(loot);
    });
}

void ClientRequest_LeagueAttackBoss(const FinishedWar& war) {
    Alliance_boss_level_event event;
    event.set_type(GameProto::ACT_BOSS_LEVEL_TYPE_ATTACK_RESULT);
    event.set_attack_level(static_cast<std::uint32_t>(war.level));
    event.set_attack_value(static_cast<std::uint64_t>(war.hurt));
    event.set_use_diamond(static_cast<std::uint32_t>(war.diamonds));
    *event.mutable_army_data() = ArmyOfLineUp();
    *event.mutable_calculate_data() = Calculation();

    const std::string magnitude = "1" + std::string(TextOf(war.hurt).size() - 1, '0');
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_Attack_Boss_Damage, magnitude);
    Report(event, war);
}

}  // namespace

void LeagueWarSettlement::Initialize() {
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&SettleUnansweredWar);
    MapMgr::Event_MapInitialzeLoadFinish.Add(&SettleUnansweredWar);
    confirmButton->clicked.Add(this, &LeagueWarSettlement::OnConfirmButtonClick);
    actionButton->clicked.Add(this, &LeagueWarSettlement::OnMonsterActionButtonClick);
    monsterSkeleton->completed.Add(this, &LeagueWarSettlement::AnimationCompleted);
}

void LeagueWarSettlement::Init() {
    const auto& fighters = HurtInformationModel::selfList;
    const FinishedWar war{.level = LeagueWarModel::levelId,
                          .bossId = LeagueWarModel::bossId,
                          .diamonds = LeagueBossReadyModel::diamondsOfAttack,
                          .hurt = HurtInformationModel::TotalOf(fighters),
                          .rewardDataList = LeagueWarModel::GetBossReward()};
    finishParticle->SetActive(false);
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(*popupPanel, UIAnimationEnum::Appear)
        .SetMaskColor({0, 0, 0, 0})
        .SetMaskAlphaIntervalValue(0, 0.8f)
        .OnComplete([sparks = finishParticle] { sparks->SetActive(true); });

    const auto items = ShowCopies(*rewardItem, std::min(war.rewardDataList.size(), kMostRows));
    for (std::size_t i = 0; i < items.size(); ++i)
        items[i]->Init(war.rewardDataList[i].rewardID, war.rewardDataList[i].rewardCount);
    const auto rows = ShowCopies(*hurtRow, std::min(fighters.size(), kMostRows));
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i]->Init(fighters[i]);
    resultSelfText->SetText(GlobalVariable::IntToString(static_cast<float>(war.hurt)));
    ShowBestFighter();
    ClientRequest_LeagueAttackBoss(war);
}

bool LeagueWarSettlement::GetLeagueLevel(int leagueLevel, int bossLevel) {
    const auto levels = TableDataMgr::GetAllLeagueLevelDatas();
    const int highest = static_cast<int>(levels.size());
    if (leagueLevel >= highest) return false;
    int reached = leagueLevel;
    for (const auto& level : levels) {
        if (level->bossLevelCeiling == bossLevel) reached = std::min(level->id + 1, highest);
    }
    if (reached <= leagueLevel) return false;  // the early bosses come back every week
    LeagueModel::BaseData()->Level = reached;
    TDGAModel::UserDefineEvent(SelfEvent::League_Level_Up, TextOf(reached));
    return true;
}

// --- the best fighter

void LeagueWarSettlement::ShowBestFighter() {
    const int id = HurtInformationModel::MaxId;
    monsterSkeleton->SetPlan(CreatureSheet::PlanOf(id, MonsterSkinModel::GetUseSkin(id).skinId));
    monsterSkeleton->Initialize();
    if (!floatingTweener) floatingTweener = AnimMgr::PlayFloatingAnimation(monsterSkeleton->Object(), -30, 30, 0.8f);
    AnimationCompleted("attack");
}

void LeagueWarSettlement::OnMonsterActionButtonClick() {
    if (std::exchange(isPlayingAttackAnimation, true)) return;
    floatingTweener.Pause();
    monsterSkeleton->ClearTracks();
    monsterSkeleton->SetToSetupPose();
    monsterSkeleton->Play(0, "attack", false);
}

void LeagueWarSettlement::AnimationCompleted(const std::string& animation) {
    if (animation != "attack") return;
    isPlayingAttackAnimation = false;
    monsterSkeleton->Play(0, "idle", true);
    floatingTweener.Resume();
}

void LeagueWarSettlement::OnConfirmButtonClick() {
    floatingTweener.Kill();
    Hide();
    WorldWarMgr::Instance()->Recovery();
}
