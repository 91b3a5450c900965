/*
 * Runs a fight on top of `BattleSystem` by listening to the events of the creatures.
 * `StartFighting` copies both sides into squads and binds the events. A death then takes the
 * creature out of its squad, and the end of its death animation checks whether a side has won. The
 * squads hold only creatures that have not reported their death, and `isFighting` marks the time
 * in which a result still counts.
 */
#include "features/battle/league_boss_war_fighting_mgr.h"

#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "features/battle/battle_system.h"
#include "features/battle/hurt_information_model.h"
#include "features/battle/league_boss_war_mgr.h"
#include "features/battle/logic/logic_battle_system.h"
#include "map/objects/map_object.h"

template class RegisterClass<LeagueBossWarFightingMgr>;

namespace {
constexpr int kFullLineUp = 5, kAllStars = 3;

bool Contains(const std::vector<MapObject*>& squad, const MapObject* creature) {
    return std::ranges::find(squad, creature) != squad.end();
}
}  // namespace

constinit Ref<LeagueBossWarFightingMgr> LeagueBossWarFightingMgr::instance;
constinit bool LeagueBossWarFightingMgr::isFighting = false;
constinit int LeagueBossWarFightingMgr::liveNumber = kFullLineUp;
constinit int LeagueBossWarFightingMgr::StarMount = 0;

// `liveNumber` starts at five and falls by one with each own death, so a win with two losses
// scores `ScoreOfSurvivors(3)`.
float LeagueBossWarFightingMgr::ScoreFormula(FightingCamp camp) {
    return camp == FightingCamp::PlayerCamp ? ScoreOfSurvivors(liveNumber) : 0;
}

void LeagueBossWarFightingMgr::StartFighting(std::span<MapObject* const> own, std::span<MapObject* const> enemies) {
    if (isFighting) return Debug::Log("正在战斗中");
    playerSquad.clear();
    enemySquad.clear();
    findList.clear();
    liveNumber = kFullLineUp;
    StarMount = 0;
    isFighting = true;
    // Without enemies, no death could end the fight, so it is won at once with all stars, and
    // `BattleSystem` is not started.
    if (enemies.empty()) {
        StarMount = kAllStars;
        // clears the damage of the previous fight
        HurtInformationModel::GetHurtInformation(LogicUnits(), LogicUnits());
        ClearCombatUnit();
        return Event_OnEndOfFighting(FightingCamp::PlayerCamp);
    }

    LeagueBossWarMgr::Instance()->EnterFightingAnimation();
    playerSquad.assign(own.begin(), own.end());
    enemySquad.assign(enemies.begin(), enemies.end());
    for (const auto& [squad, color] : {std::pair{&playerSquad, Player_Color}, std::pair{&enemySquad, Enemy_Color}}) {
        for (MapObject* creature : *squad) {
            creature->Object().SetActive(true);
            BindEvent(*creature);
            creature->ForeignWarBindHpSlider(color);
        }
    }
    BattleSystem::EnterDisplayProgress(LeagueWarModel::type, playerSquad, enemySquad);
    // Has to follow `EnterDisplayProgress`, which starts the battle at normal speed.
    LeagueWarModel::Instance()->SetTimeScale(LeagueWarModel::AddSpeedIndex);
}

void LeagueBossWarFightingMgr::BindEvent(MapObject& creature) {
    creature.Event_AttackTargetDead.Add(this, &LeagueBossWarFightingMgr::Response_AttackTagetDead);
    creature.Event_SelfDeadBeforAnimation.Add(this, &LeagueBossWarFightingMgr::Response_SelfDead);
    creature.Event_DeathAnimationFinish.Add(this, &LeagueBossWarFightingMgr::Response_JudgeFightingOver);
}

// Leaves `Event_DeathAnimationFinish` bound, because a dead creature still has to report the end
// of its animation, which is what can end the fight.
void LeagueBossWarFightingMgr::UnbindEvent(MapObject& creature) {
    creature.Event_AttackTargetDead.RemoveOwner(this);
    creature.Event_SelfDeadBeforAnimation.RemoveOwner(this);
}

// --- creatures that need a new target

void LeagueBossWarFightingMgr::Response_AttackTagetDead(MapObject& creature) {
    StartTask(*this, FindTagert(&creature));
}

Task LeagueBossWarFightingMgr::FindTagert(MapObject* creature) {
    creature->SwitchStatus(StatusName::FreezeStatus);
    findList.push_back(creature);
    co_await WaitSeconds(RandomFloat(0.2f, 0.6f));
    if (findList.empty()) co_return;

    // Takes the creature that has waited longest, which need not be the one this task was started
    // for. If A queues with a wait of 0.6 s and B right after it with 0.2 s, B's task serves A.
    MapObject* next = findList.front();
    findList.pop_front();
    const bool isOwn = Contains(playerSquad, next);
    // A creature that died while it waited, or whose fight was cleared, is in neither squad and
    // gets no new target.
    if (!isOwn && !Contains(enemySquad, next)) co_return;
    next->SwitchStatus(StatusName::Idle);
    next->SetTargetObject(MatchingAttackTargetForOne(*next, isOwn ? enemySquad : playerSquad));
}

MapObject* LeagueBossWarFightingMgr::MatchingAttackTargetForOne(const MapObject& creature,
                                                                const std::vector<MapObject*>& candidates) {
    constexpr std::string_view kModule = "Fighting";
    if (candidates.empty()) {
        Debug::Log("", kModule, "无法找到战斗对象");
        return nullptr;
    }
    MapObject* target = candidates.front();
    Debug::Log("", kModule, Format("匹配战斗序列：{0}--攻击--{1}", creature.Object().Name(), target->Object().Name()));
    return target;
}

// --- deaths, and the end of the fight

void LeagueBossWarFightingMgr::Response_SelfDead(MapObject& creature) {
    // Counts only creatures found in the player's squad, so enemy deaths and a repeated report
    // leave the number alone.
    if (std::erase(playerSquad, &creature) > 0) --liveNumber;
    std::erase(enemySquad, &creature);
    UnbindEvent(creature);
}

FightingCamp LeagueBossWarFightingMgr::CalculateFightingResult() const {
    const auto lives = [](const MapObject* creature) { return creature->CurrentHP() >= 1; };
    // Checked first, so the enemy wins if both sides are dead. An empty `playerCampList` also
    // counts as a defeat.
    if (std::ranges::none_of(LeagueBossWarMgr::playerCampList, lives)) return FightingCamp::EnemyCamp;
    return enemySquad.empty() ? FightingCamp::PlayerCamp : FightingCamp::None;
}

void LeagueBossWarFightingMgr::Response_JudgeFightingOver(MapObject& creature) {
    creature.Event_DeathAnimationFinish.RemoveOwner(this);
    // ignore death animations that finish after the end of the fight
    if (!isFighting) return;
    const FightingCamp winner = CalculateFightingResult();
    if (winner == FightingCamp::None) return;
    // Set `StarMount` before raising the event, because `BattleSystem` may not set it until one step later.
    StarMount = BattleSystem::logicBattleSystem().GetStar();
    // Clears before the event is raised, so that listeners find `isFighting` false and both squads
    // empty.
    ClearCombatUnit();
    Event_OnEndOfFighting(winner);
}

void LeagueBossWarFightingMgr::ClearCombatUnit() {
    isFighting = false;
    for (auto* squad : {&playerSquad, &enemySquad}) {
        // The member is emptied before the loop begins, so code called from here no longer finds
        // these creatures in it.
        for (MapObject* creature : std::exchange(*squad, {})) {
            creature->RecycleHpSlider();
            creature->Event_DeathAnimationFinish.RemoveOwner(this);
            UnbindEvent(*creature);
        }
    }
}
