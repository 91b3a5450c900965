#include "features/league/boss/boss_war_report.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/dm_data_id.h"
#include "config/rows/row_values.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "engine/base/describe.h"
#include "engine/base/format.h"
#include "engine/base/hash.h"
#include "features/activities/qitianle_model.h"
#include "features/activities/seven_days/qitianle_records.h"
#include "features/battle/league_war_model.h"
#include "features/league/boss/league_boss_ready_ui.h"
#include "features/league/boss/league_war_settlement.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/league_timers.h"
#include "features/player/backpack_model.h"
#include "features/social/mail_model.h"
#include "net/requests/request.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"

using GameProto::Alliance_boss_level_event, GameProto::Alliance_boss_level_response;

BOOST_DESCRIBE_STRUCT(CommonRewardData, (), (rewardID, rewardCount))
BOOST_DESCRIBE_STRUCT(FinishedWar, (), (level, bossId, diamonds, hurt, loot))

namespace {

struct UnansweredWar {
    FinishedWar war;
    std::string report;  ///< the serialized `Alliance_boss_level_event`, in Base64
    int attacks = 0;     ///< number of attacks before this war; the server resets this count at `attacksEnd`
    std::int64_t attacksEnd = 0;
    std::int64_t bossesEnd = 0;  ///< when the bosses that this war hurts are revived; 0 in records of older versions
    int leagueId = 0;
    std::int64_t hurtBefore = 0;  ///< the player's damage to this boss in earlier wars, since its last revival
};
BOOST_DESCRIBE_STRUCT(UnansweredWar, (), (war, report, attacks, attacksEnd, bossesEnd, leagueId, hurtBefore))

constexpr Unanswered<UnansweredWar> kWars("UnansweredWar");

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
    MailModel::RequestMailList();  // the alliance's rewards come by mail
}

void GiveLoot(const std::vector<CommonRewardData>& loot) {
    ComUtil::AddPlayerData(loot, false, true);
    for (const CommonRewardData& reward : loot) {
        if (DMDataID{reward.rewardID} == DMDataID::UnionCurrency)
            BackpackModel::RequestServerUpdate(DMDataID::UnionCurrency, reward.rewardCount);
    }
}

void ServerReply_LeagueAttackBoss(const Alliance_boss_level_response& reply, const FinishedWar& war,
                                  std::int64_t attacksEnd) {
    if (reply.status() == GameProto::GAME_COMMON_STATUS_SUCCESS) CountAttack(war, reply.boss_data().is_dead());
    TellIfBossIsDead(reply);
    LeagueBossReadyModel::CountAttack(attacksEnd);  // the server also counts attacks whose result it refuses
    LeagueBossUIModel::LoadServerData();            // on a slow connection, the list of bosses is already shown

    if (war.diamonds > 0) {
        TDGAModel::UserDefineEvent(SelfEvent::League_Boss_BeAttack_Count_For_Diamond, TextOf(war.bossId));
        TDGAModel::UserDefineEvent(SelfEvent::League_Boss_BeAttack_Use_Diamond_Count, TextOf(war.diamonds));
    }
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_BeAttack_Count, TextOf(war.bossId));
    GiveLoot(war.loot);
}

void Report(const Alliance_boss_level_event& event, const UnansweredWar& war) {
    const auto price = std::make_shared<Reserved>(DMDataID::Gem, war.war.diamonds);
    const auto answered = [price, war = war.war, attacksEnd = war.attacksEnd](const auto& answer) {
        if (!answer.Message()) return price->Release();
        price->Pay();  // the server also takes the price of a war whose result it refuses
        ServerReply_LeagueAttackBoss(*answer.Message(), war, attacksEnd);
    };
    Ask<Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss, event, kWars.Until(war, answered));
}

void ReportAgain(const UnansweredWar& war) {
    Alliance_boss_level_event event;
    if (event.ParseFromString(FromBase64(war.report))) Report(event, war);
}

/// Gives the loot of a war that the server has counted although its reply was lost. Skips the alliance's new level and
/// all currencies except alliance coins, because the loaded data already contains them.
void TakeAsAnswered(const FinishedWar& war) {
    CountAttack(war, false);
    std::vector<CommonRewardData> loot = war.loot;
    std::erase_if(loot, [](const CommonRewardData& reward) {
        return IsDMDataID(reward.rewardID) && DMDataID{reward.rewardID} != DMDataID::UnionCurrency;
    });
    GiveLoot(loot);
}

Alliance_boss_level_event Question(GameProto::ACT_BOSS_LEVEL_DATA_TYPE type, int level) {
    Alliance_boss_level_event question;
    question.set_type(type);
    question.set_attack_level(static_cast<std::uint32_t>(level));
    return question;
}

/// True if the bosses have been revived since the war, or the player has left the alliance. Then no ranking shows the
/// war's damage any more.
bool HasOtherBosses(const UnansweredWar& war, const GameProto::Alliance_boss_level_data& bosses) {
    if (war.bossesEnd == 0) return false;
    return !std::cmp_equal(bosses.refresh_time(), war.bossesEnd) || PlayerModel::Data().LeagueId() != war.leagueId;
}

bool IsBeaten(const GameProto::Alliance_boss_level_data& bosses, int level) {
    return std::ranges::any_of(bosses.level_list(), [level](const auto& boss) {
        return std::cmp_equal(boss.level(), level) && boss.is_dead();
    });
}

/// Returns the player's damage in all wars against a boss, or nothing if the player is not in the list.
std::optional<std::int64_t> OwnDamage(const auto& attacks) {
    const auto own = std::ranges::find_if(
        attacks, [](const auto& attack) { return std::cmp_equal(attack.user_id(), PlayerModel::Data().UserID()); });
    if (own == attacks.end()) return std::nullopt;
    return static_cast<std::int64_t>(own->attack_value());
}

std::int64_t DamageBeforeThisWar() {
    // If the bosses have been revived during the war, the server counts the damage for the new bosses.
    if (LeagueTimers::SecondsUntil(LeagueBossReadyModel::bossesEndOfAttack) <= 0) return 0;
    const auto& boss = LeagueWarModel::bossLevelData;  // as it was when the war began
    return boss ? OwnDamage(boss->attack_list()).value_or(0) : 0;
}

/// Gives the loot if the boss's damage ranking shows that the server has already counted the war, or if the server
/// refuses to send the ranking. Otherwise, reports the war again. Call this for paid wars only if they must appear in
/// the ranking once they are counted, or the player may pay twice.
void SettleByDamage(const UnansweredWar& war, bool isBossDead) {
    // The ranking counts the attack that beat the boss only with the life that was left, and leaves out wars without
    // damage.
    const std::int64_t least = isBossDead ? 1 : std::max<std::int64_t>(war.war.hurt, 1);
    Ask<Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss,
                                      Question(GameProto::ACT_BOSS_LEVEL_TYPE_RANK, war.war.level),
                                      kWars.Until(war, [war, least](const auto& answer) {
                                          if (!answer.Message()) return;
                                          if (!answer) return TakeAsAnswered(war.war);
                                          const auto damage = OwnDamage(answer->attack_list());
                                          if (damage && *damage >= war.hurtBefore + least)
                                              return TakeAsAnswered(war.war);
                                          ReportAgain(war);
                                      }));
}

void Settle(const Alliance_boss_level_response& now) {
    // the server's count of attacks, without the wars below that are found to be part of it
    std::int64_t unexplained = now.attack_count();
    kWars.SettleEach([&](const UnansweredWar& war) {
        const bool isSameDay = std::cmp_equal(now.refresh_time(), war.attacksEnd);
        if (unexplained > (isSameDay ? war.attacks : 0)) {
            --unexplained;
            return TakeAsAnswered(war.war);
        }
        if (isSameDay) {
            UnansweredWar again = war;
            again.attacks = Saturated(now.attack_count());
            return ReportAgain(again);
        }
        // If the damage ranking cannot show whether the server has counted a paid war, assume that it has. Otherwise
        // the player may pay twice. Don't assume it for free wars: the player would lose the gold of an uncounted one.
        const bool isBossDead = IsBeaten(now.data(), war.war.level);
        const bool isHidden = war.war.hurt == 0 || isBossDead || HasOtherBosses(war, now.data());
        if (war.war.diamonds > 0 && isHidden) return TakeAsAnswered(war.war);
        SettleByDamage(war, isBossDead);
    });
}

}  // namespace

void BossWarReport::Send(const Alliance_boss_level_event& event, const FinishedWar& war) {
    Report(event, {.war = war,
                   .report = ToBase64(event.SerializeAsString()),
                   .attacks = LeagueBossReadyModel::attackCount,
                   .attacksEnd = LeagueBossReadyModel::dayEndOfAttack,
                   .bossesEnd = LeagueBossReadyModel::bossesEnd,
                   .leagueId = PlayerModel::Data().LeagueId(),
                   .hurtBefore = DamageBeforeThisWar()});
}

void BossWarReport::SettleUnanswered() {
    if (!kWars.HasUnsettled()) return;
    Ask<Alliance_boss_level_response>(CmdProto::AllianceCmdActLevelBoss,
                                      Question(GameProto::ACT_BOSS_LEVEL_TYPE_GET_DATA, 0), [](const auto& answer) {
                                          // Even a refusal contains the attack count. If no reply has arrived, the wars
                                          // are settled the next time the home map is loaded.
                                          if (answer.Message()) Settle(*answer.Message());
                                      });
}
