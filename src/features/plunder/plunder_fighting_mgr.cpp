/*
 * Keeps both squads of living creatures and reacts to the events that the creatures raise. A
 * creature that joins gets its handlers, a health bar and the nearest opponent as its target. When
 * it dies, it moves to `fallen` at once, but the winner is judged only when its death animation
 * has finished. `ClearCombatUnit` then empties all three lists and removes the handlers before the
 * winner is announced.
 */
#include "features/plunder/plunder_fighting_mgr.h"

#include "engine/base/debug.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_mgr.h"
#include "map/objects/map_object.h"

using Fight = PlunderFightingMgr;

constinit Event<void(FightingCamp)> Fight::Event_OnEndOfFighting;
constinit bool Fight::isFighting = false;
constinit Fight::Squad Fight::playerSquad, Fight::enemySquad, Fight::fallen;

static bool Contains(const Fight::Squad& squad, const MapObject& creature) {
    return std::ranges::find(squad, &creature) != squad.end();
}

// --- joining

void Fight::StartFighting(const Squad& own, const Squad& enemies) {
    if (isFighting) return Debug::Log("正在战斗中");
    playerSquad.clear();
    enemySquad.clear();
    isFighting = true;
    // Without enemies no death could decide the fight, so the player wins at once.
    if (enemies.empty()) return Event_OnEndOfFighting(FightingCamp::PlayerCamp);

    PlunderMgr::EnterFightingAnimation();
    playerSquad = own;
    enemySquad = enemies;
    // Both squads must be filled before this loop, because `Enlist` looks for a target in the
    // opposing squad.
    for (MapObject* creature : playerSquad) Enlist(*creature, Player_Color, enemySquad);
    for (MapObject* creature : enemySquad) {
        creature->Object().SetActive(true);
        Enlist(*creature, Enemy_Color, playerSquad);
    }
}

void Fight::SummonMonsterToAttack(Vec2, const PlunderLineUpData& slot) {
    if (PlunderInProgressModel::PlunderProgressState != PlunderInProgressUIState::BattlePeriod) return;
    if (slot.monsterObject) IncreaseCombatUnit(*slot.monsterObject);
}

void Fight::IncreaseCombatUnit(MapObject& creature) {
    playerSquad.push_back(&creature);
    Enlist(creature, Player_Color, enemySquad);
    // Gives the newcomer to enemies that had run out of targets. The others keep their target,
    // even if the newcomer is nearer.
    for (MapObject* enemy : enemySquad) {
        if (!enemy->TargetObject()) enemy->SetTargetObject(MatchingAttackTargetForOne(*enemy, playerSquad));
    }
}

void Fight::Enlist(MapObject& creature, Color color, const Squad& opponents) {
    BindEvent(creature);
    creature.ForeignWarBindHpSlider(color);
    creature.SetTargetObject(MatchingAttackTargetForOne(creature, opponents));
}

void Fight::BindEvent(MapObject& creature) {
    creature.Event_AttackTargetDead.Add(&Response_AttackTagetDead);
    creature.Event_SelfDeadBeforAnimation.Add(&Response_SelfDead);
    creature.Event_DeathAnimationFinish.Add(&Response_JudgeFightingOver);
}

// Leaves the handler of `Event_DeathAnimationFinish` in place, because a dying creature must still
// report the end of its animation.
void Fight::UnbindEvent(MapObject& creature) {
    creature.Event_AttackTargetDead.Remove(&Response_AttackTagetDead);
    creature.Event_SelfDeadBeforAnimation.Remove(&Response_SelfDead);
}

// --- targets

MapObject* Fight::MatchingAttackTargetForOne(const MapObject& creature, const Squad& candidates) {
    constexpr std::string_view kModule = "Fighting";
    MapObject* nearest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (MapObject* candidate : candidates) {
        const float way = Distance(creature.Object().Position(), candidate->Object().Position());
        // At equal distances the later candidate wins: with 5, 3 and 3, the third is chosen.
        if (way > shortest) continue;
        shortest = way;
        nearest = candidate;
    }
    if (nearest) {
        Debug::Log("", kModule,
                   Format("匹配战斗序列：{0}--攻击--{1}", creature.Object().Name(), nearest->Object().Name()));
    } else {
        Debug::Log("", kModule, "无法找到战斗对象");
    }
    return nearest;
}

void Fight::Response_AttackTagetDead(MapObject& creature) {
    // `creature` is the attacker that has lost its target, not the dead one. It is ignored if it
    // is no longer in a squad.
    const bool isOwn = Contains(playerSquad, creature);
    if (!isOwn && !Contains(enemySquad, creature)) return;
    creature.SetTargetObject(MatchingAttackTargetForOne(creature, isOwn ? enemySquad : playerSquad));
}

// --- places

void Fight::MakeRoom(float seconds) {
    for (const Squad* squad : {&playerSquad, &enemySquad}) {
        for (MapObject* creature : *squad) StepAside(*creature, seconds);
    }
}

// Moves the creature along the circle around its target. Each neighbour inside an ellipse of
// `kRoom` pushes it, more strongly the closer it stands, and only the sideways part of the push
// counts.
void Fight::StepAside(MapObject& creature, float seconds) {
    constexpr Vec2 kRoom{3, 3.4f};  // a little more than a creature with its health bar
    constexpr float kSpeed = 2.5f, kTopSpeed = 1.5f;
    if (!creature.TargetObject()) return;
    const Vec3 here = creature.Object().Position();
    const Vec2 target = creature.TargetObject()->Object().Position().XY(), fromTarget = here.XY() - target;
    const float distance = Length(fromTarget);
    if (distance == 0) return;

    // A unit vector at a right angle to the line from the target: for `fromTarget` (5, 0) it is
    // (0, 1).
    const Vec2 side{-fromTarget.y / distance, fromTarget.x / distance};
    float push = 0;
    for (const Squad* squad : {&playerSquad, &enemySquad}) {
        for (const MapObject* other : *squad) {
            if (other == &creature) continue;
            const Vec2 gap = here.XY() - other->Object().Position().XY();
            // 0 means the same place and 1 the edge of the ellipse. A gap of (1.5, 0) gives 0.5.
            const float share = Length(Vec2{gap.x / kRoom.x, gap.y / kRoom.y});
            if (share >= 1) continue;
            const Vec2 away{gap.x / (kRoom.x * kRoom.x), gap.y / (kRoom.y * kRoom.y)};
            // At share 0 there is no direction and `Length(away)` would be 0, so the creature gets
            // the full push along `side`. If two such creatures have the same target, the second
            // is then pushed the other way, because the first has already moved.
            push += (1 - share) * (share > 0 ? Dot(away, side) / Length(away) : 1);
        }
    }
    // A push of 0.5 gives 1.25 units per second; a push of 1 would give 2.5 and is limited to 1.5.
    const float step = Clamp(push * kSpeed, -kTopSpeed, kTopSpeed) * seconds;
    const Vec2 turned = fromTarget + side * step;
    // A straight step sideways leads off the circle, so the result is scaled back. At distance 4 a
    // step of 3 would end at distance 5, hence the factor 4/5.
    creature.Object().SetPosition(Vec3(target + turned * (distance / Length(turned)), here.z));
}

// --- the end

void Fight::Response_SelfDead(MapObject& creature) {
    UnbindEvent(creature);
    RemoveCombatUnitFromSystem(creature);
}

void Fight::RemoveCombatUnitFromSystem(MapObject& creature) {
    if (std::erase(playerSquad, &creature) == 0) std::erase(enemySquad, &creature);
    // Kept so that `ClearCombatUnit` can still recycle the health bar and remove the last handler.
    fallen.push_back(&creature);
}

FightingCamp Fight::CalculateFightingResult() {
    const auto lives = [](const MapObject* creature) { return creature->CurrentHP() >= 1; };
    // `playerCampList` also contains creatures that have not been put down yet, so the player has
    // not lost while one of them lives. This check comes first, so the enemy wins if both sides
    // are dead.
    if (std::ranges::none_of(PlunderMgr::playerCampList, lives)) return FightingCamp::EnemyCamp;
    return enemySquad.empty() ? FightingCamp::PlayerCamp : FightingCamp::None;
}

void Fight::Response_JudgeFightingOver(MapObject& creature) {
    creature.Event_DeathAnimationFinish.Remove(&Response_JudgeFightingOver);
    const FightingCamp winner = CalculateFightingResult();
    if (winner == FightingCamp::None) return;
    // Clear first, so that listeners of the event already find the fight ended and the squads
    // empty.
    ClearCombatUnit();
    Event_OnEndOfFighting(winner);
}

/// Removes the handlers from all creatures. Otherwise creatures that are still fading out would end the fight a second
/// time.
void Fight::ClearCombatUnit() {
    isFighting = false;
    for (Squad* squad : {&playerSquad, &enemySquad, &fallen}) {
        for (MapObject* creature : std::exchange(*squad, {})) {
            creature->RecycleHpSlider();
            creature->Event_DeathAnimationFinish.Remove(&Response_JudgeFightingOver);
            UnbindEvent(*creature);
        }
    }
}
